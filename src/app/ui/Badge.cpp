/*
 * Puts a red dot, and if wanted a glow, on a button as tagged children. Each mark is made when it
 * is first needed, then found again by its tag and merely moved, shown or hidden. hasBadge reads
 * the dot's visibility, so no separate state is kept.
 */
#include "app/ui/Badge.h"

namespace ui {

namespace {

constexpr int DOT = 7220, GLOW = 7221;

// Children are placed relative to the child origin, so it is subtracted from the middle.
engine::Vec2 centreOf(const engine::Widget &button) {
    return engine::Vec2{button.size().width / 2, button.size().height / 2} - button.childOrigin();
}

std::shared_ptr<engine::Sprite> makeDot() {
    auto dot = std::make_shared<engine::Sprite>("#tishi.png");
    dot->setName("RedDot");
    return dot;
}

void show(engine::Widget &button, int tag, bool visible, engine::Vec2 place, int z,
          const std::function<std::shared_ptr<engine::Sprite>()> &make) {
    engine::Node *mark = button.childByTag(tag);
    // A button that never had a mark gets no hidden sprite.
    if (!mark && !visible) return;
    if (!mark) mark = button.add(make(), z, tag);
    mark->setPosition(centreOf(button) + place);
    mark->setVisible(visible);
}

}  // namespace

void setBadge(engine::Widget *button, int count, const FrameEffect *glow) {
    if (!button) return;
    // Eight units in from the corner: on a button of 100 by 40 the dot stands at 42, 12 from the
    // centre.
    setBadge(button, count, {button->size().width / 2 - 8, button->size().height / 2 - 8}, glow);
}

void setBadge(engine::Widget *button, int count, engine::Vec2 place, const FrameEffect *glow) {
    if (!button) return;
    // Without a glow the mark isn't visible, so the maker, which dereferences the pointer, isn't
    // called.
    show(*button, GLOW, count > 0 && glow, {}, 1, [glow] { return glow->looping(); });
    show(*button, DOT, count > 0, place, 2, makeDot);
}

bool hasBadge(const engine::Widget *button) {
    engine::Node *dot = button ? button->childByTag(DOT) : nullptr;
    return dot && dot->visible();
}

}  // namespace ui
