// Rows one after another, scrolled like a ScrollView. It lays itself out again when rows came, left or changed their
// size; hidden rows keep their place. Its child widgets are its rows.
#pragma once

#include "engine/ui/ScrollView.h"

namespace engine {

// Where rows stand across the list: the first three in a vertical one, the others in a horizontal one.
enum class ListGravity : uint8_t { Left = 0, Right = 1, CenterHorizontal = 2, Top = 3, Bottom = 4, CenterVertical = 5 };

class ListView : public ScrollView {
public:
    explicit ListView(Size size = {}, ScrollDirection direction = ScrollDirection::Vertical);

    // All changes are safe while walking the list, and keep the scroll place.
    void append(std::shared_ptr<Widget> row);
    template <class T>
    T *append(std::shared_ptr<T> row) {
        T *raw = row.get();
        append(std::static_pointer_cast<Widget>(std::move(row)));
        return raw;
    }
    void insert(std::shared_ptr<Widget> row, int index);  // an index beyond the ends is clamped
    void removeRow(int index);
    void clear();

    int count() const;
    Widget *row(int index) const;          // from 0; null when there is none
    int indexOf(const Widget *row) const;  // -1 when it isn't here
    int touchedRow() const;                // the row last touched, or a row that held what was touched; -1 for none
    const std::vector<std::shared_ptr<Widget>> &rows() const;

    void setGap(float gap);
    float gap() const { return gap_; }
    void setGravity(ListGravity gravity);
    // While the rows don't fill the view, they stand at its end instead of its beginning.
    void setStackedFromEnd(bool fromEnd);
    void layOut();  // now, instead of before the next drawing

    bool pan(const Touch &touch) override;

protected:
    std::shared_ptr<Widget> cloneSelf() const override;
    void cloneChildren(const Widget &from) override;
    void childrenChanged() override { stale_ = true; }
    void layOutContent() override;

private:
    void collectRows() const;
    void placeRows();

    mutable std::vector<std::shared_ptr<Widget>> rows_;
    std::weak_ptr<Widget> touched_;
    int touchedIndex_ = -1;
    float gap_ = 0;
    ListGravity gravity_ = ListGravity::Left;
    bool fromEnd_ = false;
    mutable bool stale_ = true;
};

}  // namespace engine
