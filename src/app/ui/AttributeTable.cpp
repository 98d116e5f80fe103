/*
 * Fills a column with attribute rows that show a value now and after a step. Rows are kept between
 * calls: show adds or removes just the difference in number, then rewrites the contents of all
 * that remain. The power line is a separate widget, made on first use and updated afterwards.
 * Without a column, both calls do nothing.
 */
#include "app/ui/AttributeTable.h"

#include "app/resmng/NumberText.h"
#include "app/ui/LayoutView.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"

namespace ui {

namespace {

void write(engine::Widget &widget, const std::string &text, const std::string &name, const char *color) {
    auto &label = static_cast<engine::Label &>(widget);
    label.setText(text);
    label.setColor(engine::Layout::color(color));
    if (!name.empty()) label.setName(name);
}

}  // namespace

// Braced values are evaluated from left to right, so the row joins the column before its two
// labels are looked up. Both labels must exist in the layout, as show dereferences them.
AttributeTable::Row AttributeTable::addRow() {
    LayoutView row("interface/UI_Attribute_Line");
    return {column_->add(row.take()), row.get<engine::Label>("Label_now"), row.get<engine::Label>("Label_next")};
}

void AttributeTable::show(const std::vector<AttributeLine> &lines) {
    if (!column_) return;
    while (rows_.size() < lines.size()) rows_.push_back(addRow());
    // The widget leaves the column before its pointers are dropped.
    for (; rows_.size() > lines.size(); rows_.pop_back()) rows_.back().root->remove();

    for (size_t i = 0; i < lines.size(); ++i) {
        const AttributeLine &line = lines[i];
        // An empty next value means no further step, and an equal one no gain; neither gets the
        // arrow or the green.
        bool changes = !line.next.empty() && line.next != line.now;
        LayoutView row(rows_[i].root);
        row.setText("Label_caption", line.caption);
        row.setVisible("ImageView_arrow", changes);
        write(*rows_[i].now, line.now, line.name, "text");
        write(*rows_[i].next, line.next, line.nextName, changes ? "good" : "text");
    }
}

void AttributeTable::showPower(int now, int next) {
    if (!column_) return;
    // It is appended below whatever rows exist at this moment, hence the call after show.
    if (!power_) power_ = column_->add(LayoutView("interface/UI_Attribute_Power").take());
    LayoutView(power_).setText("Digits_now", now > 0 ? std::to_string(now) : "");
    LayoutView(power_).setText("Digits_next", next > 0 ? std::to_string(next) : "");
}

std::string shareText(int hundredths) {
    // The floating divisor keeps the fraction: 150 gives 1.5, where whole numbers would give 1.
    return resmng::numberText(hundredths / 100.0) + "%";
}

}  // namespace ui
