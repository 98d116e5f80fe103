/*
 * Keeps the tree of nodes with its drawing order, transforms, actions and stage state. A change of
 * place marks the transforms of a node and those below it as dirty, and toScreen() works them out
 * when asked. Entering the stage goes from parent to children and hands waiting actions to the
 * ActionManager; leaving runs the hooks of the children before those of the parent. Hooks may
 * change the tree, so walks that run them use a copy of the children and check each one's parent
 * again.
 */
#include "engine/scene/Node.h"

#include <numbers>
#include <stdexcept>
#include <utility>

#include "engine/core/Census.h"
#include "engine/core/Engine.h"
#include "engine/core/Guard.h"
#include "engine/scene/ActionManager.h"
#include "engine/scene/Touch.h"
#include "engine/ui/Widget.h"

namespace engine {

Node::Node() {
    ++census.nodes;
}

Node::~Node() {
    --census.nodes;
    // The manager may still hold these, and the null node tells it to drop them.
    for (auto &running : actions_) running->node = nullptr;
    for (auto &child : children_) {
        // A child that someone else holds lives on and must not point to a dead parent.
        child->parent_ = nullptr;
        child->transformChanged();
    }
}

// --- the tree

void Node::addChild(std::shared_ptr<Node> child, int z, int tag) {
    if (!child) return;
    // The walk starts at this node, so adding a node to itself throws too. Nothing has been
    // changed by then.
    for (Node *above = this; above; above = above->parent_) {
        if (above == child.get()) throw std::logic_error("a node can't be added below itself");
    }
    if (child->parent_) {
        child->parent_->takeOut(*child);
        child->parent_->childrenChanged();
    }
    child->parent_ = this;
    if (z != OWN_Z) child->z_ = z;
    if (tag != NO_TAG) child->tag_ = tag;
    child->transformChanged();

    static uint32_t arrivals = 0;
    // A new number puts the child in front of siblings with the same z, also when it is added
    // again to the same parent.
    child->arrival_ = ++arrivals;
    insertInOrder(child);
    childrenChanged();
    // A child moved between two parents on the stage neither leaves nor enters, so its hooks do
    // not run. Only a change of stage state runs them.
    if (onStage_) {
        child->enterStage();
    } else {
        child->exitStage();
    }
}

// Sorts by z, then by arrival: among siblings of z 0 with arrivals 3 and 5, a node with arrival 4
// goes between them.
void Node::insertInOrder(std::shared_ptr<Node> child) {
    auto place = std::upper_bound(children_.begin(), children_.end(), child, [](const auto &a, const auto &b) {
        return a->z_ != b->z_ ? a->z_ < b->z_ : a->arrival_ < b->arrival_;
    });
    children_.insert(place, std::move(child));
}

// The child must be in children_. Its parent_ is left as it is, for the caller to set.
std::shared_ptr<Node> Node::takeOut(const Node &child) {
    auto place =
        std::find_if(children_.begin(), children_.end(), [&](const auto &each) { return each.get() == &child; });
    std::shared_ptr<Node> out = std::move(*place);
    children_.erase(place);
    return out;
}

void Node::detach() {
    if (!parent_) return;
    // Keeps the node alive while childrenChanged() and the exit hooks run, in case the parent held
    // the last reference.
    std::shared_ptr<Node> self = parent_->takeOut(*this);
    Node *parent = std::exchange(parent_, nullptr);
    transformChanged();
    parent->childrenChanged();
    exitStage();
    // Hands the reference to the engine, so that code still running in this node does not lose it
    // here.
    if (Engine::exists()) Engine::get().bury(std::move(self));
}

// Needs a node owned by a shared_ptr. `self` keeps it alive after detach() for the walk that ends
// the actions. A node without a parent only has its actions ended.
void Node::remove() {
    std::shared_ptr<Node> self = shared();
    detach();
    endActionsBelow();
}

void Node::endActionsBelow() {
    stopAll();
    for (auto &child : children_) child->endActionsBelow();
}

// Goes over a copy, since an exit hook may remove or move siblings; the parent check passes over
// those.
void Node::removeAllChildren() {
    auto gone = children_;
    for (auto &child : gone) {
        if (child->parent_ == this) child->remove();
    }
}

bool Node::removeByTag(int tag) {
    Node *child = childByTag(tag);
    if (child) child->remove();
    return child;
}

Node *Node::childByTag(int tag) const {
    for (auto &child : children_) {
        if (child->tag_ == tag && !child->isWidget()) return child.get();
    }
    return nullptr;
}

Widget *Node::widgetByTag(int tag) const {
    for (auto &child : children_) {
        if (child->tag_ == tag && child->isWidget()) return static_cast<Widget *>(child.get());
    }
    return nullptr;
}

// The list grows while it is walked, so all nodes of one level are tested before the next level.
// The node itself is not tested.
Node *Node::find(std::string_view name) const {
    std::vector<const Node *> nodes{this};
    for (size_t i = 0; i < nodes.size(); ++i) {
        for (auto &child : nodes[i]->children_) {
            if (child->name_ == name) return child.get();
            nodes.push_back(child.get());
        }
    }
    return nullptr;
}

void Node::enterStage() {
    if (onStage_) return;
    onStage_ = true;
    // Before the hooks, so older actions are listed ahead of those that onEnter() starts. One
    // still listed from before a short absence is not added twice.
    for (auto &running : actions_) Engine::get().actions().list(running);
    guard("enter", [this] {
        onEnter();
        if (enterHook) enterHook();
    });
    auto entering = children_;  // hooks may change the tree
    for (auto &child : entering) {
        // A hook may have taken this node off the stage again or moved the child elsewhere.
        if (onStage_ && child->parent_ == this) child->enterStage();
    }
}

void Node::exitStage() {
    if (!onStage_) return;
    onStage_ = false;
    if (Engine::exists()) Engine::get().touches().forget(*this);
    auto leaving = children_;
    for (auto &child : leaving) {
        if (!onStage_ && child->parent_ == this) child->exitStage();
    }
    guard("exit", [this] {
        onExit();
        if (exitHook) exitHook();
    });
}

// --- properties

void Node::setZ(int z) {
    if (z == z_) return;
    if (!parent_) {
        z_ = z;
        return;
    }
    // The node must be taken out before z_ changes, or the list would be out of order during the
    // search for its new place. Its arrival stays, so it goes back among equals by age, not to the
    // front.
    std::shared_ptr<Node> self = parent_->takeOut(*this);
    z_ = z;
    parent_->insertInOrder(std::move(self));
}

void Node::setPosition(Vec2 position) {
    if (position == position_) return;
    position_ = position;
    transformChanged();
}

void Node::setShift(Vec2 shift) {
    if (shift == shift_) return;
    shift_ = shift;
    transformChanged();
}

void Node::setAnchor(Vec2 anchor) {
    if (anchor == anchor_) return;
    anchor_ = anchor;
    transformChanged();
}

void Node::setSize(Size size) {
    if (size == size_) return;
    size_ = size;
    transformChanged();
    if (parent_) parent_->childrenChanged();
}

void Node::setVisible(bool visible) {
    if (visible == visible_) return;
    visible_ = visible;
    if (parent_) parent_->childrenChanged();
}

void Node::setContentOffset(Vec2 offset) {
    if (offset == contentOffset_) return;
    contentOffset_ = offset;
    transformChanged();
}

void Node::setScale(float x, float y) {
    if (x == scaleX_ && y == scaleY_) return;
    scaleX_ = x;
    scaleY_ = y;
    transformChanged();
}

void Node::setRotation(float degrees) {
    if (degrees == rotation_) return;
    rotation_ = degrees;
    transformChanged();
}

void Node::setTurn(float degrees) {
    if (degrees == turn_) return;
    turn_ = degrees;
    transformChanged();
}

// Sets the fields without the setters: no parent hears of a new size or sorts by the new z, so it
// suits a node not yet added. Children, actions, hooks, listener and shift are not copied.
void Node::copyProperties(const Node &from) {
    name_ = from.name_;
    position_ = from.position_;
    anchor_ = from.anchor_;
    contentOffset_ = from.contentOffset_;
    size_ = from.size_;
    scaleX_ = from.scaleX_;
    scaleY_ = from.scaleY_;
    rotation_ = from.rotation_;
    turn_ = from.turn_;
    z_ = from.z_;
    tag_ = from.tag_;
    opacity_ = from.opacity_;
    tint_ = from.tint_;
    visible_ = from.visible_;
    mirrored_ = from.mirrored_;
    grey_ = from.grey_;
    childOrigin_ = from.childOrigin_;
    transformChanged();
}

// --- places on the screen

// A node whose transform is known has only such nodes above it, so what is below a dirty one is dirty already.
void Node::transformChanged() {
    if (transformDirty_) return;
    transformDirty_ = true;
    for (auto &child : children_) child->transformChanged();
}

// The anchor point lands on the position. With size 100 x 50, anchor (0.5, 0.5), scale 2 and
// position (200, 100), the lower left corner lies at (100, 50).
Affine Node::toParent() const {
    constexpr float RADIANS = std::numbers::pi_v<float> / 180;
    // A turn of 60 degrees halves the width; past 90 the cosine is negative and the node shows the
    // other way round.
    float width = turn_ == 0 ? scaleX_ : scaleX_ * std::cos(turn_ * RADIANS);
    Affine own{width, 0, 0, scaleY_, position_.x + shift_.x, position_.y + shift_.y};
    if (rotation_ != 0) {
        float sine = std::sin(rotation_ * RADIANS), cosine = std::cos(rotation_ * RADIANS);
        own = {width * cosine, -width * sine, scaleY_ * sine, scaleY_ * cosine, own.tx, own.ty};
    }
    return own.translated(-anchor_.x * size_.width, -anchor_.y * size_.height);
}

const Affine &Node::toScreen() const {
    if (!transformDirty_) return toScreen_;
    toScreen_ = toParent();
    // Asking the parent cleans every dirty transform above as well, which transformChanged()
    // relies on when it stops at a dirty node.
    if (parent_) {
        Vec2 origin = parent_->childOrigin();
        toScreen_ = parent_->toScreen().translated(origin.x, origin.y) * toScreen_;
    }
    transformDirty_ = false;
    return toScreen_;
}

bool Node::hit(Vec2 screen) const {
    const Affine &transform = toScreen();
    // Such a transform, from a scale of 0 for instance, has no inverse.
    if (transform.a * transform.d == transform.b * transform.c) return false;  // without an area
    return Rect{0, 0, size_.width, size_.height}.contains(transform.inverse().apply(screen));
}

Vec2 Node::childOrigin() const {
    if (childOrigin_ == ChildOrigin::Corner) return contentOffset_;
    return contentOffset_ + Vec2{size_.width / 2, size_.height / 2};
}

Rect Node::screenRect() const {
    Vec2 at = parent_ ? parent_->screenPoint(position_ + parent_->childOrigin()) : position_;
    return {at.x - anchor_.x * size_.width, at.y - anchor_.y * size_.height, size_.width, size_.height};
}

// --- actions

ActionHandle Node::run(Action action, int tag) {
    static ActionHandle handles = 0;
    // Read before the action is moved away below.
    double duration = action.duration();
    actions_.push_back(
        std::make_shared<RunningAction>(RunningAction{this, ++handles, tag, std::move(action), duration}));
    if (onStage_) Engine::get().actions().list(actions_.back());
    return handles;
}

void Node::stop(ActionHandle handle) {
    for (auto running = actions_.begin(); running != actions_.end(); ++running) {
        if ((*running)->handle != handle) continue;
        std::shared_ptr<RunningAction> ended = std::move(*running);  // what it holds goes last
        ended->node = nullptr;
        actions_.erase(running);
        return;
    }
}

// Each stop() takes out the first match, until runningWith() gives 0.
void Node::stopByTag(int tag) {
    while (ActionHandle handle = runningWith(tag)) stop(handle);
}

void Node::stopAll() {
    auto ended = std::exchange(actions_, {});  // what they hold goes last
    for (auto &running : ended) running->node = nullptr;
}

ActionHandle Node::runningWith(int tag) const {
    for (auto &running : actions_) {
        if (running->tag == tag) return running->handle;
    }
    return 0;
}

size_t Node::runningActions() const {
    return actions_.size();
}

void Node::listen(Claim claim, Follow follow) {
    listener_ = std::make_unique<Listener>(Listener{std::move(claim), std::move(follow)});
}

// --- drawing

Rect Node::screenArea() const {
    const Affine &transform = toScreen();
    Vec2 corner = transform.apply({0, 0});
    Vec2 right{transform.a * size_.width, transform.b * size_.width};
    Vec2 up{transform.c * size_.height, transform.d * size_.height};
    // For a 100 x 50 node rotated by 90 degrees with its corner at (10, 200), `right` is (0, -100)
    // and `up` is (50, 0): the low point is (10, 100) and the size 50 x 100.
    Vec2 low{corner.x + std::min(0.f, right.x) + std::min(0.f, up.x),
             corner.y + std::min(0.f, right.y) + std::min(0.f, up.y)};
    return {low.x, low.y, std::abs(right.x) + std::abs(up.x), std::abs(right.y) + std::abs(up.y)};
}

void Node::visit(Renderer &renderer, const DrawState &state) {
    if (!visible_ || opacity_ == 0) return;
    // Comes before the transform and the children are read, since laying out may change both.
    prepare();
    // Opacity multiplies down the tree: 0.5 from above and an own 51 give 0.1. Grey once set holds
    // for everything below.
    DrawState own{toScreen(), state.opacity * float(opacity_) / 255, state.grey || grey_};
    if (clips()) renderer.pushClip(screenArea());

    size_t child = 0;
    // Children are sorted by z, so one index serves both loops: of z -1, 0 and 2, the first is
    // drawn before the node's own picture and the others after it.
    auto visitNext = [&] {
        Node &next = *children_[child++];
        if (!skips(next, renderer.clip())) next.visit(renderer, own);
    };
    while (child < children_.size() && children_[child]->z_ < 0) visitNext();
    drawOwn(renderer, own);
    while (child < children_.size()) visitNext();

    // clips() must answer as it did before the children were drawn, so that each push has its pop.
    if (clips()) renderer.popClip();
}

void Node::drawOwn(Renderer &renderer, const DrawState &state) {
    if (!mirrored_) return draw(renderer, state);
    DrawState mirrored = state;
    // Flips within the node's own width: at width 100, x 30 goes to 70. Children are drawn with
    // the unflipped state.
    mirrored.transform = state.transform * Affine{-1, 0, 0, 1, size_.width, 0};
    draw(renderer, mirrored);
}

Scene::Scene() {
    if (Engine::exists()) setSize(Engine::get().screen());
}

}  // namespace engine
