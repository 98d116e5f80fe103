/*
 * Keeps a list view at as many lines as its entries need, each line a clone of the template or a
 * panel of several clones. The constructor takes the template out of the layout, fill() adds or
 * removes lines at the end and hands the cells in use to the caller, and row() turns an entry's
 * index into its cell for filling and marking alike. The chosen index is kept here while its frame
 * hangs on the cell, so select() changes both together.
 */
#include "app/ui/RowList.h"

#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Panel.h"

namespace ui {

namespace {

constexpr int SELECTION = 7260;

// Stays in the middle of its parent. It is no widget, so that neither a list nor a box gives it a place.
class Middle : public engine::Node {
public:
    explicit Middle(engine::Node *cover = nullptr) : cover_(cover) {}

protected:
    // Reads the parent's size anew each time, so the node follows a parent that is resized.
    // Subtracting childOrigin() turns a point measured from the parent's corner into the
    // coordinates its children are placed in.
    void prepare() override {
        engine::Size size = parent()->size();
        setPosition(engine::Vec2{size.width / 2, size.height / 2} - parent()->childOrigin());
        if (cover_ && cover_->size() != size) cover_->setSize(size);
    }

private:
    engine::Node *cover_;  // a child that is as large as the parent
};

}  // namespace

RowList::RowList(engine::ListView *list, engine::Widget *rowTemplate, int perLine, float cellGap)
    : list_(list), perLine_(std::max(1, perLine)), cellGap_(cellGap) {
    if (!rowTemplate) return;
    // Holding it here first keeps the template alive when remove() makes its parent let go of it.
    template_ = std::static_pointer_cast<engine::Widget>(rowTemplate->shared());
    template_->remove();
    template_->setVisible(true);
}

std::shared_ptr<engine::Widget> RowList::makeLine() const {
    if (perLine_ == 1) return template_->clone();
    engine::Size cell = template_->size();
    // Gaps lie between cells only, so the last one is taken off: 3 cells of 100 with a gap of 10
    // make 3 * 110 - 10 = 320, and they start at 0, 110 and 220.
    auto line = std::make_shared<engine::Panel>(
        engine::Size{float(perLine_) * (cell.width + cellGap_) - cellGap_, cell.height});
    for (int i = 0; i < perLine_; ++i) {
        auto copy = template_->clone();
        copy->align({0, 0}, {float(i) * (cell.width + cellGap_), 0});
        line->add(std::move(copy));
    }
    return line;
}

void RowList::fill(size_t count, const Fill &fill, ScrollPlace place) {
    if (!list_ || !template_) return;
    // Comes before lines are removed or refilled, so that the frame is taken off the cell that
    // wore it.
    if (selected_ >= int(count)) select(-1);
    count_ = int(count);
    if (empty_) empty_->setVisible(count == 0);
    // Rounds up: 7 entries at 3 per line give (7 + 2) / 3 = 3 lines, whose last 2 cells are hidden
    // below. No entries give no lines, so clear() can pass a null function that is not called.
    int lines = (count_ + perLine_ - 1) / perLine_;
    while (list_->count() > lines) list_->removeRow(list_->count() - 1);
    while (list_->count() < lines) list_->append(makeLine());
    for (int i = 0; i < lines * perLine_; ++i) {
        LayoutView cell = row(i);
        cell.root()->setVisible(i < count_);
        if (i < count_) fill(i, cell);
    }
    if (place == ScrollPlace::Top) list_->scrollToTop();
    if (place == ScrollPlace::Bottom) list_->scrollToBottom();
}

void RowList::setEmptyText(std::string_view text) {
    if (!list_) return;
    // The parent is the Middle made below, so the old label goes together with it.
    if (empty_) empty_->parent()->remove();
    auto label = std::make_shared<engine::Label>(text, 22, engine::Layout::color("dim"));
    label->setName("Label_empty");
    label->setVisible(count_ == 0);
    empty_ = list_->add(std::make_shared<Middle>())->add(std::move(label));
    empty_->align({0.5, 0.5}, {0, 0});
}

void RowList::reveal(int index) const {
    const int lastLine = (count_ - 1) / perLine_;
    if (lastLine > 0) list_->scrollToPercent(100 * float(std::clamp(index / perLine_, 0, lastLine)) / float(lastLine));
}

void RowList::select(int index) {
    mark(selected_, false);
    selected_ = index >= 0 && index < count_ ? index : -1;
    mark(selected_, true);
}

void RowList::mark(int index, bool selected) const {
    engine::Widget *cell = row(index).root();
    if (!cell) return;
    cell->removeByTag(SELECTION);
    if (!selected) return;
    auto frame = std::make_shared<engine::ImageView>("#row_selected.png");
    frame->setName("ImageView_selected");
    frame->setSliced(true);
    frame->align({0.5, 0.5}, {0, 0});
    // Middle stretches the frame to the cell's size, and owns it as a child, which keeps its plain
    // pointer to it valid.
    cell->add(std::make_shared<Middle>(frame.get()), 1, SELECTION)->add(frame);
}

LayoutView RowList::row(int index) const {
    engine::Widget *line = list_ && index >= 0 ? list_->row(index / perLine_) : nullptr;
    if (!line || perLine_ == 1) return LayoutView(line);
    return LayoutView(static_cast<engine::Widget *>(line->children()[size_t(index % perLine_)].get()));
}

}  // namespace ui
