/*
 * Finds who takes a touch and leads the finger's moves and release to the same node. A touch that
 * begins passes the double tap check and the observers, then a search of the scene; if there is a
 * taker, a Finger is kept by id until lift erases it. Each step goes first through pan, where a
 * widget around the taker may start to scroll, and then through deliver. Handlers can change the
 * tree, the fingers and the observers from inside, so the code works on copies and shared
 * pointers.
 */
#include "engine/scene/Touch.h"

#include <map>

#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "engine/core/Guard.h"
#include "engine/scene/TapSense.h"
#include "engine/ui/Widget.h"

namespace engine {

namespace {

Widget *asWidget(Node *node) {
    return node && node->isWidget() ? static_cast<Widget *>(node) : nullptr;
}

bool isHidden(const Node &node) {
    return !node.visible() || (node.parent() && isHidden(*node.parent()));
}

// A finger on the screen and what follows it. Nodes are dropped from here when they leave the stage.
struct Finger {
    Touch touch;
    std::shared_ptr<Node> taker;                  // a widget, or a node that claimed the touch
    std::vector<std::shared_ptr<Widget>> around;  // the taker and the widgets that hold it, which may pan
    std::shared_ptr<Widget> panned;               // the one that does
    TapSense::Tap tap;                            // if it ends as one
    int64_t beganAt;                              // milliseconds
};

}  // namespace

struct TouchDispatcher::Impl {
    std::map<int, std::shared_ptr<Finger>> fingers;
    std::map<int, Observer> observers;
    int handles = 0;
    // The function keeps a pointer to this Impl, so the Impl must stay at its address.
    TapSense sense{[this](Vec2 point) { return takerAt(point); }};

    std::shared_ptr<Node> takerAt(Vec2 point) const;
    std::shared_ptr<Node> takerAt(Node &node, const Touch &touch) const;
    bool takes(Node &node, const Touch &touch) const;
    bool isTaken(const Node &node) const;
    bool isPanned(const Node &node) const;
    void lift(int id, Vec2 point, bool lost);
    void pan(Finger &finger, const Touch &touch);
    void deliver(Finger &finger, Touch touch);
};

TouchDispatcher::TouchDispatcher() : impl_(std::make_unique<Impl>()) {}
TouchDispatcher::~TouchDispatcher() = default;

// --- whose touch it is

std::shared_ptr<Node> TouchDispatcher::Impl::takerAt(Vec2 point) const {
    Scene *scene = Engine::get().scene();
    // This looks like a real beginning touch to listeners. Their claim may therefore be asked
    // without a touch, or twice for one, and should not rely on being followed by a delivery.
    return scene ? takerAt(*scene, {nullptr, TouchPhase::Began, point, point, point}) : nullptr;
}

std::shared_ptr<Node> TouchDispatcher::Impl::takerAt(Node &node, const Touch &touch) const {
    if (!node.visible_) return nullptr;
    node.prepare();

    // A clipping node hides its children's parts outside it, so they aren't asked there. The node
    // itself still is.
    bool open = !node.clips() || node.hit(touch.current);
    auto children = open ? node.children_ : std::vector<std::shared_ptr<Node>>();  // a claim may change the tree
    auto child = children.rbegin();
    // Goes from the last child to the first and relies on the children being sorted by z. With
    // children at -1, 0 and 2 the order is 2, 0, the node itself, -1.
    for (; child != children.rend() && (*child)->z_ >= 0; ++child) {
        if (auto taker = takerAt(**child, touch)) return taker;
    }
    if (takes(node, touch)) return node.shared();
    for (; child != children.rend(); ++child) {
        if (auto taker = takerAt(**child, touch)) return taker;
    }
    return nullptr;
}

bool TouchDispatcher::Impl::takes(Node &node, const Touch &touch) const {
    bool claimed = false;
    if (node.listener_) guard("touch", [&] { claimed = node.listener_->claim(touch); });
    if (claimed) return true;
    Widget *widget = asWidget(&node);
    return widget && widget->touchable() && widget->hit(touch.current);
}

Widget *TouchDispatcher::widgetAt(Vec2 point) const {
    return asWidget(impl_->takerAt(point).get());
}

bool TouchDispatcher::Impl::isTaken(const Node &node) const {
    return std::any_of(fingers.begin(), fingers.end(), [&](auto &each) { return each.second->taker.get() == &node; });
}

bool TouchDispatcher::Impl::isPanned(const Node &node) const {
    return std::any_of(fingers.begin(), fingers.end(), [&](auto &each) { return each.second->panned.get() == &node; });
}

// --- the life of a touch

void TouchDispatcher::began(int id, Vec2 point) {
    if (Engine::get().replacing()) return;
    ended(id, point);  // should its last end be lost
    if (impl_->sense.drops(point)) return;
    Touch touch{nullptr, TouchPhase::Began, point, point, point, id};
    // An observer may stop observing from inside its call, which would upset a walk over the map
    // itself.
    auto observers = impl_->observers;
    for (auto &observer : observers) guard("touch", [&] { observer.second(touch); });

    auto finger =
        std::make_shared<Finger>(Finger{touch, nullptr, {}, nullptr, {}, Engine::get().clock().monotonicMs()});
    Scene *scene = Engine::get().scene();
    if (scene) finger->taker = impl_->takerAt(*scene, touch);
    // No Finger is stored in this case, so the later moves and the release of this id find nothing
    // and are ignored. A listening node, in contrast, can follow several fingers.
    if (asWidget(finger->taker.get()) && impl_->isTaken(*finger->taker)) return;  // it follows another finger
    if (!finger->taker) return;
    // Described before any handler runs, since a handler may move, rename or remove the taker.
    finger->tap = TapSense::tapOn(*finger->taker);

    // Runs from the innermost widget outwards, which gives the inner ones the first chance to pan.
    // For a listening node that is no widget the list stays empty.
    for (Node *node = asWidget(finger->taker.get()); node; node = node->parent()) {
        if (node->isWidget()) finger->around.push_back(std::static_pointer_cast<Widget>(node->shared()));
    }
    impl_->fingers[id] = finger;
    touch.sender = asWidget(finger->taker.get());
    impl_->pan(*finger, touch);
    impl_->deliver(*finger, touch);
}

void TouchDispatcher::moved(int id, Vec2 point) {
    auto found = impl_->fingers.find(id);
    if (found == impl_->fingers.end()) return;
    // Keeps the record alive if a handler lifts this very finger.
    std::shared_ptr<Finger> finger = found->second;
    finger->touch.phase = TouchPhase::Moved;
    finger->touch.current = finger->touch.end = point;
    Touch touch = finger->touch;
    impl_->pan(*finger, touch);
    impl_->deliver(*finger, touch);
}

void TouchDispatcher::ended(int id, Vec2 point) {
    impl_->lift(id, point, false);
}

void TouchDispatcher::cancelAll() {
    // lift erases from the map, so the walk needs its own copy.
    auto fingers = impl_->fingers;
    for (auto &[id, finger] : fingers) impl_->lift(id, finger->touch.current, true);
}

void TouchDispatcher::Impl::lift(int id, Vec2 point, bool lost) {
    auto found = fingers.find(id);
    if (found == fingers.end()) return;
    std::shared_ptr<Finger> finger = found->second;
    Touch touch = finger->touch;
    touch.phase = TouchPhase::Ended;
    touch.current = touch.end = point;
    pan(*finger, touch);

    // When the taker itself pans, the release is still its own; only an outer widget's panning
    // cancels it.
    bool scrolledAway = finger->panned && finger->panned != finger->taker;
    Widget *widget = asWidget(finger->taker.get());
    if (lost || (widget && (scrolledAway || isHidden(*widget) || !widget->hit(point))))
        touch.phase = TouchPhase::Cancelled;
    fingers.erase(id);  // before the handler: it may start anew
    // The time is noted before the handler runs, so a slow handler uses up part of the double
    // tap's time. A release beside the widget is reported too; touchEnded judges it by distance
    // alone.
    if (!lost && !finger->panned) sense.touchEnded(std::move(finger->tap), touch.start, point);
    deliver(*finger, touch);
}

void TouchDispatcher::Impl::pan(Finger &finger, const Touch &touch) {
    // The copy keeps the widget alive, as its handler may lead to forget, which clears the field.
    if (auto panned = finger.panned) {
        guard("touch", [&] { panned->pan(touch); });
        return;
    }
    auto around = finger.around;
    bool held = false;
    for (auto &widget : around) {
        // Once an inner widget holds the touch, outer ones get no moves. They still hear the
        // beginning and the end, but can't take the touch over.
        if (held && touch.phase == TouchPhase::Moved) return;
        // An earlier widget in this loop may have removed this one, and a widget panned by one
        // finger isn't offered another.
        if (!widget->onStage() || isPanned(*widget)) continue;
        bool taken = false;
        guard("touch", [&] { taken = widget->pan(touch); });
        if (taken && !held) {
            finger.panned = widget;
            return;
        }
        held |= widget->holdsTouch();
    }
}

void TouchDispatcher::Impl::deliver(Finger &finger, Touch touch) {
    std::shared_ptr<Node> taker = finger.taker;  // lives until its handler has ended
    if (!taker) return;
    if (Widget *widget = asWidget(taker.get())) {
        touch.sender = widget;
        sense.handle(finger.beganAt, [&] { widget->touch(touch); });
        // Comes after each delivery while an outer widget pans, not just once, so the taker has to
        // bear repeated calls.
        if (finger.panned && finger.panned != taker) widget->panned();
    } else if (taker->listener_ && taker->listener_->follow) {
        auto follow = taker->listener_->follow;  // it may listen anew from inside
        sense.handle(finger.beganAt, [&] { follow(touch); });
    }
}

void TouchDispatcher::wheel(Vec2 point, Vec2 lines) {
    // Unlike a touch, the wheel is offered to one parent after another until a widget uses it.
    for (Node *node = widgetAt(point); node; node = node->parent()) {
        Widget *widget = asWidget(node);
        if (widget && widget->wheel(lines)) return;
    }
}

void TouchDispatcher::forget(Node &node) {
    for (auto &[id, finger] : impl_->fingers) {
        // The Finger stays in the map without a taker: deliver then does nothing, but lift can
        // still report the tap, so that a button which vanishes when pressed counts for the double
        // tap rule.
        if (finger->taker.get() == &node) finger->taker = nullptr;
        if (finger->panned.get() == &node) finger->panned = nullptr;
        std::erase_if(finger->around, [&](auto &widget) { return widget.get() == &node; });
    }
}

void TouchDispatcher::forgetAll() {
    impl_->fingers.clear();
}

int TouchDispatcher::observe(Observer observer) {
    // Counting starts at 1, so 0 is never a valid handle.
    impl_->observers[++impl_->handles] = std::move(observer);
    return impl_->handles;
}

void TouchDispatcher::stopObserving(int handle) {
    impl_->observers.erase(handle);
}

}  // namespace engine
