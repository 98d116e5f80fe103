/*
 * Touches and taps by code both go through touch() to notify(), which applies the tap gap and runs
 * the handler inside a guard. Copies are made in three steps: the subclass creates its own kind,
 * then the common properties and the child widgets follow.
 */
#include "engine/ui/Widget.h"

#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "engine/core/Guard.h"

namespace engine {

Widget::Widget() {
    setAnchor({0.5f, 0.5f});
    setChildOrigin(ChildOrigin::Center);
}

Widget::~Widget() = default;

void Widget::onTouch(TouchHandler handler) {
    handler_ = std::move(handler);
    // Removing the handler leaves the widget touchable, so it still takes touches.
    if (handler_) touchable_ = true;
}

void Widget::onTap(std::function<void()> handler) {
    onTouch([handler = std::move(handler)](const Touch &touch) {
        if (touch.phase == TouchPhase::Ended) handler();
    });
}

void Widget::tap() {
    // Keeps the widget alive if its handler removes it from the scene.
    auto self = shared();
    touch({});
}

void Widget::touch(const Touch &touch) {
    notify(touch);
}

void Widget::notify(const Touch &touch) {
    if (!handler_) return;
    if (touch.phase == TouchPhase::Ended && tapGapMs_ > 0) {
        int64_t now = Engine::get().clock().monotonicMs();
        // With a gap of 500, taps at 1000, 1400 and 1600 ms give two calls: 1400 is dropped, and
        // 1600 is measured from 1000.
        if (lastTapMs_ >= 0 && now - lastTapMs_ < tapGapMs_) return;
        lastTapMs_ = now;
    }
    TouchHandler handler = handler_;  // it may be replaced from inside
    guard("touch", [&] { handler(touch); });
}

std::shared_ptr<Widget> Widget::clone() const {
    std::shared_ptr<Widget> copy = cloneSelf();
    copy->copyProperties(*this);
    copy->cloneChildren(*this);
    return copy;
}

void Widget::cloneChildren(const Widget &from) {
    for (auto &child : from.children()) {
        if (child->isWidget()) add(static_cast<const Widget &>(*child).clone());
    }
}

void Widget::copyProperties(const Widget &from) {
    Node::copyProperties(from);
    tapGapMs_ = from.tapGapMs_;
    touchable_ = from.touchable_;
    focused_ = from.focused_;
    holdsTouch_ = from.holdsTouch_;
}

}  // namespace engine
