/*
 * Stands child widgets one after another and tells the scroll view how long they are together.
 * Changes to the children only set two flags: known() brings rows_ up to date when the rows are
 * next asked for, and layOutContent measures and places them while the list is stale. The order of
 * rows_ counts, not that of the children, and code that reads rows_ directly must have called
 * known() first.
 */
#include "engine/ui/ListView.h"

#include <unordered_set>

namespace engine {

ListView::ListView(Size size, ScrollDirection direction) : ScrollView(size, direction) {}

// --- rows

void ListView::insert(std::shared_ptr<Widget> row, int index) {
    if (!row) return;
    // Detached before counting, so the index is meant without this row: with A, B, C, inserting A
    // at 2 gives B, C, A.
    row->detach();
    size_t place = size_t(std::clamp(index, 0, count()));
    // Entered before add, or known() would take it for a new child and put it at the end.
    rows_.insert(rows_.begin() + std::ptrdiff_t(place), {row, row->position()});
    add(std::move(row));
}

void ListView::removeRow(int index) {
    if (Widget *row = this->row(index)) row->remove();
}

void ListView::clear() {
    removeAllChildren();
    rows_.clear();
}

// Children come and go through the tree's own operations: new ones join at the end.
const std::vector<ListView::Row> &ListView::known() const {
    if (!unknown_) return rows_;
    unknown_ = false;
    std::erase_if(rows_, [this](const Row &row) { return row.widget->parent() != this; });
    std::unordered_set<const Node *> has;
    for (const Row &row : rows_) has.insert(row.widget.get());
    for (const auto &child : children()) {
        if (!child->isWidget() || has.contains(child.get())) continue;
        // The present position serves as the old place, so the first layout brings the row exactly
        // to its new one.
        rows_.push_back({std::static_pointer_cast<Widget>(child), child->position()});
    }
    return rows_;
}

int ListView::count() const {
    return int(known().size());
}

Widget *ListView::row(int index) const {
    return index >= 0 && index < count() ? rows_[size_t(index)].widget.get() : nullptr;
}

int ListView::indexOf(const Node *inside) const {
    while (inside && inside->parent() != this) inside = inside->parent();
    for (size_t i = 0; inside && i < known().size(); ++i) {
        if (rows_[i].widget.get() == inside) return int(i);
    }
    return -1;
}

std::vector<std::shared_ptr<Widget>> ListView::rows() const {
    std::vector<std::shared_ptr<Widget>> rows;
    for (const Row &row : known()) rows.push_back(row.widget);
    return rows;
}

// --- layout

void ListView::setGap(float gap) {
    gap_ = gap;
    stale_ = true;
}

void ListView::setGravity(ListGravity gravity) {
    gravity_ = gravity;
    stale_ = true;
}

void ListView::setStackedFromEnd(bool fromEnd) {
    fromEnd_ = fromEnd;
    stale_ = true;
}

void ListView::setSize(Size size) {
    stale_ |= size != this->size();
    ScrollView::setSize(size);
}

void ListView::layOut() {
    stale_ = true;
    layOutContent();
}

void ListView::layOutContent() {
    if (!stale_) return;
    bool sideways = direction() == ScrollDirection::Horizontal;
    float length = 0;
    for (const Row &row : known()) {
        row.widget->settleSize();
        length += (sideways ? row.widget->size().width : row.widget->size().height) + gap_;
    }
    // The loop adds a gap after the last row too: three rows of 50 with a gap of 10 make 180, less
    // 10.
    length -= rows_.empty() ? 0 : gap_;
    stale_ = false;

    float room = sideways ? size().width : size().height, inner = std::max(length, room);
    // Rows of 170 in a view of 300 begin at 130; once they overfill the view this is 0.
    float along = fromEnd_ ? inner - length : 0;
    for (Row &row : rows_) {
        // Moved by the way from its old place: a row that is just coming in goes on doing so.
        Vec2 place = placeOf(*row.widget, along, inner);
        // A row at 140 on its way to 100, whose new place is 60, goes to 100: still 40 away.
        row.widget->setPosition(row.widget->position() + place - row.place);
        row.place = place;
        along += (sideways ? row.widget->size().width : row.widget->size().height) + gap_;
    }
    setInnerSize(sideways ? Size{inner, size().height} : Size{size().width, inner});
}

// The position of a row that begins `along` points after the list's beginning: from the left, or from the top.
Vec2 ListView::placeOf(const Widget &row, float along, float inner) const {
    Size free{size().width - row.size().width, size().height - row.size().height};
    Vec2 corner;
    if (direction() == ScrollDirection::Horizontal) {
        float share = gravity_ == ListGravity::Top ? 1 : gravity_ == ListGravity::Bottom ? 0 : 0.5f;
        corner = {along, free.height * share};
    } else {
        float share = gravity_ == ListGravity::Right ? 1 : gravity_ == ListGravity::CenterHorizontal ? 0.5f : 0;
        // y grows upwards while rows run down: with an inner length of 300, a row of 50 that
        // begins at 60 has its lower edge at 190.
        corner = {free.width * share, inner - along - row.size().height};
    }
    return corner + Vec2{row.anchor().x * row.size().width, row.anchor().y * row.size().height};
}

// --- copies

std::shared_ptr<Widget> ListView::cloneSelf() const {
    auto copy = std::make_shared<ListView>();
    copy->copyScroll(*this);
    copy->gap_ = gap_;
    copy->gravity_ = gravity_;
    copy->fromEnd_ = fromEnd_;
    return copy;
}

void ListView::cloneChildren(const Widget &from) {
    // Copied in the order of the rows, which may differ from that of the children.
    for (const auto &row : static_cast<const ListView &>(from).rows()) append(row->clone());
}

}  // namespace engine
