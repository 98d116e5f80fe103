// Rows of a list, copied from one template that the layout holds.
//
//     ui::RowList rows_{view().get<engine::ListView>("ListView_friends"), view().get("Panel_row")};
//     rows_.fill(friends.size(), [&](int i, const ui::LayoutView &row) { row.setText("Label_name", friends[i].name);
//     });
#pragma once

#include <functional>
#include <memory>

#include "app/ui/LayoutView.h"
#include "engine/ui/ListView.h"

namespace ui {

enum class ScrollPlace : uint8_t { Keep, Top, Bottom };

class RowList {
public:
    RowList() = default;
    // Takes the template out of the layout. `perLine` cells of it stand beside each other in a row.
    RowList(engine::ListView *list, engine::Widget *rowTemplate, int perLine = 1, float cellGap = 0);

    using Fill = std::function<void(int index, const LayoutView &row)>;
    // Reuses the rows that are there; makes and removes only the difference.
    void fill(size_t count, const Fill &fill, ScrollPlace place = ScrollPlace::Keep);
    void clear() { fill(0, nullptr); }
    int count() const { return count_; }
    LayoutView row(int index) const;  // empty when there is none
    void reveal(int index) const;     // scrolls so that it is seen
    engine::ListView *list() const { return list_; }

    // Stands in the middle of the list whenever it is filled with nothing.
    void setEmptyText(std::string_view text);

    // One row may wear a golden frame. The choice outlasts fill() while there is such a row.
    void select(int index);                     // -1: none
    int selected() const { return selected_; }  // -1: none

private:
    std::shared_ptr<engine::Widget> makeLine() const;
    void mark(int index, bool selected) const;

    engine::Widget *empty_ = nullptr;
    int selected_ = -1;
    engine::ListView *list_ = nullptr;
    std::shared_ptr<engine::Widget> template_;
    int perLine_ = 1, count_ = 0;
    float cellGap_ = 0;
};

}  // namespace ui
