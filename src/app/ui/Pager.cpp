/*
 * Keeps a page number between 1 and the page count and shows it on two buttons and a label. Taps,
 * new entry counts and outside calls all go through setPage, where the number is clamped and the
 * controls are redrawn.
 */
#include "app/ui/Pager.h"

#include <algorithm>

namespace ui {

void Pager::wire(const LayoutView &view, std::string_view previous, std::string_view next, std::string_view label,
                 std::function<void()> turned) {
    view_ = LayoutView(view.root());
    previous_ = previous;
    next_ = next;
    label_ = label;
    turned_ = std::move(turned);
    view_.onTap(previous, [this] { turn(-1); });
    view_.onTap(next, [this] { turn(1); });
    setPage(page_);
}

void Pager::setEntries(size_t entries) {
    entries_ = entries;
    setPage(page_);
}

void Pager::setPage(int page) {
    page_ = std::clamp(page, 1, pages());
    if (!view_) return;
    view_.setText(label_, std::to_string(page_) + "/" + std::to_string(pages()));
    view_.setBright(previous_, page_ > 1);
    view_.setBright(next_, page_ < pages());
}

int Pager::pages() const {
    // Rounds up: 11 entries at 5 a page give (11 + 4) / 5 = 3.
    return std::max(int((entries_ + perPage_ - 1) / perPage_), 1);
}

size_t Pager::shown() const {
    // Page 3 of those 11 starts at index 10, so it shows 1.
    return std::min(perPage_, entries_ - first());
}

void Pager::turn(int step) {
    const int before = page_;
    setPage(page_ + step);
    if (page_ != before && turned_) turned_();
}

}  // namespace ui
