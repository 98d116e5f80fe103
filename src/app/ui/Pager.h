// Page n of m of a long list: two buttons and the label "2/5".
//
//     ui::Pager pager_{5};
//     pager_.wire(view(), "Button_prev", "Button_next", "Label_page", [this] { refresh(); });
//     pager_.setEntries(guilds.size());
//     rows_.fill(pager_.shown(), [&](int i, const ui::LayoutView &row) { fill(row, guilds[pager_.first() + i]); });
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "app/ui/LayoutView.h"

namespace ui {

class Pager {
public:
    explicit Pager(size_t perPage) : perPage_(perPage) {}
    Pager(const Pager &) = delete;  // its buttons know it

    // `turned` is called when a tap has led to another page. A button that leads nowhere is dimmed.
    void wire(const LayoutView &view, std::string_view previous, std::string_view next, std::string_view label,
              std::function<void()> turned);

    void setEntries(size_t entries);  // keeps the page while the list has it, else goes to the last
    void setPage(int page);           // held to the pages that there are

    int page() const { return page_; }                             // from 1
    int pages() const;                                             // an empty list has one
    size_t first() const { return size_t(page_ - 1) * perPage_; }  // the index of the page's first entry
    size_t shown() const;                                          // entries on this page

private:
    void turn(int step);

    size_t perPage_, entries_ = 0;
    int page_ = 1;
    LayoutView view_;
    std::string previous_, next_, label_;
    std::function<void()> turned_;
};

}  // namespace ui
