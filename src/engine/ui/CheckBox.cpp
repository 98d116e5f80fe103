/*
 * Draws a box and, while selected, a mark over the same area, and flips the selection when a touch
 * ends. The new state is set before Widget::touch() runs and announced after it, so a touch
 * handler already reads the new value, and a setSelected() from inside it decides what announce()
 * reports.
 */
#include "engine/ui/CheckBox.h"

#include "engine/core/Guard.h"

namespace engine {

CheckBox::CheckBox(std::string_view box, std::string_view mark, PictureSource source) {
    setTouchable(true);
    if (!box.empty()) setPictures(box, mark, source);
}

void CheckBox::setPictures(std::string_view box, std::string_view mark, PictureSource source) {
    box_.set(box, source);
    mark_.set(mark, source);
    // Node::setSize() is called directly because the class's own would set sized_ and stop later
    // boxes from giving their size.
    if (!sized_ && box_ && box_.get()) Node::setSize(box_.size());
}

void CheckBox::setSize(Size size) {
    sized_ = true;
    Node::setSize(size);
}

void CheckBox::touch(const Touch &touch) {
    if (touch.phase == TouchPhase::Ended) selected_ = !selected_;
    Widget::touch(touch);
    if (touch.phase == TouchPhase::Ended) announce();
}

void CheckBox::announce() {
    auto changed = changed_;  // it may be replaced from inside
    if (changed) guard("check box", [&] { changed(selected_); });
}

void CheckBox::draw(Renderer &renderer, const DrawState &state) {
    Rect area{0, 0, size().width, size().height};
    box_.draw(renderer, area, state, tint(), false);
    if (selected_) mark_.draw(renderer, area, state, tint(), false);
}

std::shared_ptr<Widget> CheckBox::cloneSelf() const {
    auto copy = std::make_shared<CheckBox>();
    copy->box_ = box_;
    copy->mark_ = mark_;
    copy->selected_ = selected_;
    copy->sized_ = sized_;
    return copy;
}

}  // namespace engine
