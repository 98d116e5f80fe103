// Rows one after another, scrolled like a ScrollView. It lays itself out again when rows came, left or changed their
// size; hidden rows keep their place. Its child widgets are its rows, however they were added.
#pragma once

#include "engine/ui/ScrollView.h"

namespace engine {

// Where rows stand across the list: the first three in a vertical one, the others in a horizontal one, which centres
// them if nothing else is said.
enum class ListGravity : uint8_t { Left = 0, Right = 1, CenterHorizontal = 2, Top = 3, Bottom = 4, CenterVertical = 5 };

class ListView : public ScrollView {
public:
    explicit ListView(Size size = {}, ScrollDirection direction = ScrollDirection::Vertical);

    // All changes are safe while walking the list, and keep the scroll place.
    template <class T>
    T *append(std::shared_ptr<T> row) {
        return add(std::move(row));
    }
    void insert(std::shared_ptr<Widget> row, int index);  // an index beyond the ends is clamped
    void removeRow(int index);
    void clear();

    int count() const;
    Widget *row(int index) const;           // from 0; null when there is none
    int indexOf(const Node *inside) const;  // of a row, or of the row that holds this node; -1 when none does
    std::vector<std::shared_ptr<Widget>> rows() const;

    void setGap(float gap);
    float gap() const { return gap_; }
    void setGravity(ListGravity gravity);
    // While the rows don't fill the view, they stand at its end instead of its beginning.
    void setStackedFromEnd(bool fromEnd);
    void layOut();  // now, instead of before the next drawing

    void setSize(Size size) override;

protected:
    std::shared_ptr<Widget> cloneSelf() const override;
    void cloneChildren(const Widget &from) override;
    void childrenChanged() override { stale_ = unknown_ = true; }
    void layOutContent() override;

private:
    struct Row {
        std::shared_ptr<Widget> widget;
        Vec2 place;  // where the list put it; it may be on its way there
    };

    const std::vector<Row> &known() const;  // rows as they are now
    Vec2 placeOf(const Widget &row, float along, float inner) const;

    mutable std::vector<Row> rows_;
    float gap_ = 0;
    ListGravity gravity_ = ListGravity::Left;
    bool fromEnd_ = false, stale_ = true;
    mutable bool unknown_ = false;  // children came or left
};

}  // namespace engine
