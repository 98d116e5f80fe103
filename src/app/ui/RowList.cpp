#include "app/ui/RowList.h"

#include "engine/ui/Panel.h"

namespace ui {

RowList::RowList(engine::ListView *list, engine::Widget *rowTemplate, int perLine, float cellGap)
    : list_(list), perLine_(std::max(1, perLine)), cellGap_(cellGap) {
    if (!rowTemplate) return;
    template_ = std::static_pointer_cast<engine::Widget>(rowTemplate->shared());
    template_->remove();
    template_->setVisible(true);
}

std::shared_ptr<engine::Widget> RowList::makeLine() const {
    if (perLine_ == 1) return template_->clone();
    engine::Size cell = template_->size();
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
    count_ = int(count);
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

LayoutView RowList::row(int index) const {
    engine::Widget *line = list_ && index >= 0 ? list_->row(index / perLine_) : nullptr;
    if (!line || perLine_ == 1) return LayoutView(line);
    return LayoutView(static_cast<engine::Widget *>(line->children()[size_t(index % perLine_)].get()));
}

}  // namespace ui
