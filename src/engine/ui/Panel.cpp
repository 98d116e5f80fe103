/*
 * Draws a rectangle with an optional fill and a picture over it, and has its children placed from
 * its corner.
 */
#include "engine/ui/Panel.h"

namespace engine {

Panel::Panel(Size size) {
    setChildOrigin(ChildOrigin::Corner);
    setAnchor({0, 0});
    Node::setSize(size);
}

void Panel::setBackground(std::string_view picture, PictureSource source) {
    background_.set(picture, source);
}

void Panel::draw(Renderer &renderer, const DrawState &state) {
    Rect area{0, 0, size().width, size().height};
    if (fill_.a > 0) renderer.fill(area, fill_, state);
    if (background_) background_.draw(renderer, area, state, tint(), true);
}

std::shared_ptr<Widget> Panel::cloneSelf() const {
    auto copy = std::make_shared<Panel>();
    copy->copyPanel(*this);
    return copy;
}

// PageView's cloneSelf calls this too; a new field must be copied here or clones lose it.
void Panel::copyPanel(const Panel &from) {
    fill_ = from.fill_;
    background_ = from.background_;
    clipping_ = from.clipping_;
}

}  // namespace engine
