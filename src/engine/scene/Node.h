// A thing on the stage: it has a place, children and actions. Everything that is drawn is a Node.
//
// A parent owns its children; anyone else may hold a node too. remove() takes effect at once (no more drawing, touch
// or action), memory goes at the frame's end at the earliest, so a handler may remove its own window and go on.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Types.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/Action.h"

namespace engine {

class Widget;
struct RunningAction;
struct Touch;

using ActionHandle = uint64_t;  // 0: none

class Node : public std::enable_shared_from_this<Node> {
public:
    static constexpr int NO_TAG = -1;
    static constexpr int OWN_Z = INT32_MIN;

    Node();
    virtual ~Node();
    Node(const Node &) = delete;
    Node &operator=(const Node &) = delete;

    // --- the tree
    // Adds in front of what has the same z; without a z or tag the child keeps its own. Children below z = 0 are drawn
    // behind the node's own picture. A node that has a parent leaves it first (its actions go on).
    void addChild(std::shared_ptr<Node> child, int z = OWN_Z, int tag = NO_TAG);
    template <class T>
    T *add(std::shared_ptr<T> child, int z = OWN_Z, int tag = NO_TAG) {
        T *raw = child.get();
        addChild(std::move(child), z, tag);
        return raw;
    }
    void remove();  // leaves its parent; all actions of the subtree end
    void detach();  // leaves its parent; its actions freeze and go on when it is added again
    void removeAllChildren();
    bool removeByTag(int tag);  // the first plain child with this tag
    Node *parent() const { return parent_; }
    const std::vector<std::shared_ptr<Node>> &children() const { return children_; }  // in drawing order
    bool onStage() const { return onStage_; }
    Node *childByTag(int tag) const;     // the first plain child
    Widget *widgetByTag(int tag) const;  // the first child widget
    // The nearest node of this name below this one, breadth first; null when there is none.
    Node *find(std::string_view name) const;
    template <class T>
    T *find(std::string_view name) const {
        return dynamic_cast<T *>(find(name));
    }
    std::shared_ptr<Node> shared() { return shared_from_this(); }

    // Run each time the node comes on or leaves the stage.
    virtual void onEnter() {}
    virtual void onExit() {}
    std::function<void()> enterHook, exitHook;

    // --- properties
    const std::string &name() const { return name_; }
    void setName(std::string name) { name_ = std::move(name); }
    int tag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }
    int z() const { return z_; }
    void setZ(int z);
    Vec2 position() const { return position_; }
    void setPosition(Vec2 position);
    void setPosition(float x, float y) { setPosition(Vec2{x, y}); }
    Vec2 shift() const { return shift_; }  // drawn so far beside its place, which containers keep for it
    void setShift(Vec2 shift);
    Vec2 anchor() const { return anchor_; }  // 0 to 1 of the size
    void setAnchor(Vec2 anchor);
    void align(Vec2 anchor, Vec2 position) { setAnchor(anchor), setPosition(position); }
    Size size() const { return size_; }
    virtual void setSize(Size size);
    float scaleX() const { return scaleX_; }
    float scaleY() const { return scaleY_; }
    void setScale(float scale) { setScale(scale, scale); }
    void setScale(float x, float y);
    float rotation() const { return rotation_; }  // degrees, clockwise, as set
    void setRotation(float degrees);
    float turn() const { return turn_; }  // degrees about the vertical axis, drawn as a change of width: 90 is edge-on
    void setTurn(float degrees);
    bool mirrored() const { return mirrored_; }  // draws its own picture the other way round
    void setMirrored(bool mirrored) { mirrored_ = mirrored; }
    bool visible() const { return visible_; }
    void setVisible(bool visible);
    int opacity() const { return opacity_; }  // 0 to 255, for the whole subtree
    void setOpacity(int opacity) { opacity_ = std::clamp(opacity, 0, 255); }
    Color tint() const { return tint_; }  // of its own picture only
    virtual void setTint(Color tint) { tint_ = tint; }
    bool grey() const { return grey_; }  // the whole subtree without colour
    void setGrey(bool grey) { grey_ = grey; }

    // --- places on the screen
    const Affine &toScreen() const;  // from own coordinates: they count from the lower left corner, unscaled
    Vec2 screenPoint(Vec2 own) const { return toScreen().apply(own); }
    Vec2 ownPoint(Vec2 screen) const { return toScreen().inverse().apply(screen); }
    Rect screenArea() const;      // the upright rectangle around what it covers now, turned and scaled
    bool hit(Vec2 screen) const;  // inside its own area, whatever its turn and scale
    Vec2 childOrigin() const;     // where child positions count from, in own coordinates
    // Position converted by the parent, less anchor x size; own scale and rotation left out.
    Rect screenRect() const;

    // --- actions
    ActionHandle run(Action action, int tag = NO_TAG);
    void stop(ActionHandle handle);
    void stopByTag(int tag);
    void stopAll();
    ActionHandle runningWith(int tag) const;  // the first of this tag
    bool isRunning(int tag) const { return runningWith(tag) != 0; }
    size_t runningActions() const;  // its own, not its children's

    // --- touches (widgets have their own rules, see Widget.h)
    // Asked when a touch begins and nothing in front took it: true claims it. It only answers, and may be asked more
    // often. `follow` then hears every phase.
    using Claim = std::function<bool(const Touch &)>;
    using Follow = std::function<void(const Touch &)>;
    void listen(Claim claim, Follow follow = nullptr);

    virtual bool isWidget() const { return false; }
    // True: its children are drawn, and take touches, only within its own area.
    virtual bool clips() const { return false; }

protected:
    // A child came, left or changed its size or visibility: containers that place their children do it again.
    virtual void childrenChanged() {}
    // Draws the node's own picture in its own coordinates; children follow by themselves.
    virtual void draw(Renderer &renderer, const DrawState &state) {}
    // Called before a node and its children are drawn: lays out what changed.
    virtual void prepare() {}
    // Whether a child need not be drawn, because it lies outside `clip`, a rectangle of the screen.
    virtual bool skips(const Node &child, const Rect &clip) const { return false; }
    // Draws the node and all below it.
    virtual void visit(Renderer &renderer, const DrawState &state);
    enum class ChildOrigin : uint8_t { Corner, Center };
    void setChildOrigin(ChildOrigin origin) { childOrigin_ = origin; }
    // Moves all children together, as a scrolling area does; part of childOrigin().
    void setContentOffset(Vec2 offset);
    void transformChanged();  // own transform and those below are worked out anew when asked for
    void copyProperties(const Node &from);

private:
    friend class Engine;
    friend class ActionManager;
    friend class TouchDispatcher;
    struct Listener {
        Claim claim;
        Follow follow;
    };

    void enterStage();
    void exitStage();
    void endActionsBelow();
    void insertInOrder(std::shared_ptr<Node> child);
    std::shared_ptr<Node> takeOut(const Node &child);
    Affine toParent() const;
    void drawOwn(Renderer &renderer, const DrawState &state);

    std::vector<std::shared_ptr<Node>> children_;
    Node *parent_ = nullptr;
    std::vector<std::shared_ptr<RunningAction>> actions_;
    std::unique_ptr<Listener> listener_;
    std::string name_;
    mutable Affine toScreen_;
    Vec2 position_, shift_, anchor_, contentOffset_;
    Size size_;
    float scaleX_ = 1, scaleY_ = 1, rotation_ = 0, turn_ = 0;
    int z_ = 0, tag_ = NO_TAG;
    uint32_t arrival_ = 0;  // order among siblings of the same z
    int opacity_ = 255;
    Color tint_;
    bool visible_ = true, mirrored_ = false, grey_ = false, onStage_ = false;
    mutable bool transformDirty_ = true;
    ChildOrigin childOrigin_ = ChildOrigin::Corner;
};

// The root of what is on the screen. One runs at a time; see Engine::replaceScene.
class Scene : public Node {
public:
    Scene();
};

}  // namespace engine
