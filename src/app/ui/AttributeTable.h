// What a step of growth brings: a line for each attribute, with its value now and after the step. A value that the step
// changes is green.
//
//     table_ = ui::AttributeTable(view().get("Panel_attributes"));  // a column that stretches its children
//     table_.show({{"物理攻击", rangeText(1, 2), rangeText(2, 4)}, {"暴击几率", ui::shareText(4), ""}});
//
// Headings fit above it in a row whose children grow by 3, 3 and 3.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/Widget.h"

namespace ui {

struct AttributeLine {
    std::string caption, now, next;        // no next: there is no further step
    std::string name = {}, nextName = {};  // of the two labels, where somebody looks for them
};

class AttributeTable {
public:
    AttributeTable() = default;
    explicit AttributeTable(engine::Widget *column) : column_(column) {}

    void show(const std::vector<AttributeLine> &lines);
    void showPower(int now, int next);  // a last line in golden digits, once the others are there; 0 is left out

private:
    struct Row {
        engine::Widget *root, *now, *next;
    };
    Row addRow();

    engine::Widget *column_ = nullptr, *power_ = nullptr;
    std::vector<Row> rows_;
};

std::string shareText(int hundredths);  // of a percent: 150 is "1.5%"

}  // namespace ui
