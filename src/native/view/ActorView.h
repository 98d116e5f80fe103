// How actors are drawn: figures with names, bars and numbers above them, things on the ground, portals.
#pragma once

#include <memory>
#include <optional>

#include "native/view/Figure.h"
#include "native/view/Overhead.h"
#include "native/world/GhostView.h"

// What all of them share: something above the place where they stand.
class SceneView : public GhostView {
public:
    SceneView(AliveGhost &ghost, std::shared_ptr<FigureArt> art)
        : ghost_(ghost), art_(std::move(art)), overhead_(art_) {}

    // All bars come before all texts, so that each kind is drawn in few calls. `foot` is the actor's place in the
    // coordinates of `state`.
    virtual void drawBar(engine::Renderer &, const engine::DrawState &, engine::Vec2 foot, float seconds) {}
    // What is seen of it through whoever stands in front.
    virtual void drawThrough(engine::Renderer &, const engine::DrawState &, engine::Vec2 foot) {}
    void drawTexts(engine::Renderer &renderer, const engine::DrawState &state, engine::Vec2 foot, float seconds,
                   int64_t now);
    virtual void drawNumbers(engine::Renderer &, const engine::DrawState &, engine::Vec2 foot, int64_t now) {}

    // Where figures stand close together, only those that matter are named.
    virtual bool isFigure() const { return false; }
    // The tiles around its own on which a figure makes it crowded.
    struct Room {
        int aside, above, below;
    };
    virtual std::optional<Room> room() const { return std::nullopt; }
    virtual bool isThing() const { return false; }  // is named where its name lies on nobody
    void setCrowded(bool crowded) { crowded_ = crowded; }

    // Of names and bar; `foot` is the actor's place.
    engine::Rect labelArea(engine::Vec2 foot) const;
    // So far to the right of the head it would lie on nobody. It glides there.
    void moveLabel(float aside) { asideGoal_ = aside; }
    float labelAside() const { return aside_; }

protected:
    virtual float headHeight() const = 0;
    virtual bool hasBar() const { return false; }
    virtual bool isNamed() const { return true; }
    virtual bool matters() const { return false; }  // is named in a crowd, too
    float barOpacity() const;

    AliveGhost &ghost_;
    std::shared_ptr<FigureArt> art_;
    Overhead overhead_;

private:
    bool crowded_ = false;
    float named_ = 0;  // opacity: a name comes once it is clear that there is room
    float aside_ = 0, asideGoal_ = 0;
};

// Players, NPCs, monsters, pets, and the main character.
class ActorView : public SceneView {
public:
    ActorView(AliveGhost &ghost, std::shared_ptr<FigureArt> art);

    void frame(int64_t now) override;
    void actionChanged() override;
    void dressChanged() override;
    void labelChanged() override;
    void flagsChanged() override;
    void selectionChanged(bool on) override;
    void injured(int change, bool critical) override;
    void cast(const StateInfo &what) override;
    void effect(int id) override;

    void drawBar(engine::Renderer &renderer, const engine::DrawState &state, engine::Vec2 foot, float seconds) override;
    void drawThrough(engine::Renderer &renderer, const engine::DrawState &state, engine::Vec2 foot) override;
    void drawNumbers(engine::Renderer &renderer, const engine::DrawState &state, engine::Vec2 foot,
                     int64_t now) override;
    bool isFigure() const override;
    std::optional<Room> room() const override;

private:
    float headHeight() const override;
    bool hasBar() const override;
    bool isNamed() const override;
    bool matters() const override { return selected_ || isMain(); }
    bool isOnPanel() const;
    int sideOfNumber();
    engine::Vec2 numbersStart(engine::Vec2 foot) const;  // on the screen
    float numbersAside() const;
    void markFeet();
    int shownDirection();
    bool hidden() const;
    bool coversHero() const;
    bool showsTitles() const;
    bool isMain() const;

    std::shared_ptr<Figure> figure_;
    int64_t died_ = -1;
    bool selected_ = false, hidden_ = false, prepared_ = false, titles_ = true;
    bool looksLeft_ = false;
    int side_ = 1;    // of the last number
    float seen_ = 1;  // opacity
};

constexpr int TREASURE = 1401;  // the tag of what floats beside somebody, on his body

// Something to pick up: its icon, small, that glints now and then.
class ItemView : public SceneView {
public:
    ItemView(AliveGhost &ghost, std::shared_ptr<FigureArt> art);
    void frame(int64_t now) override;
    void labelChanged() override;
    bool isThing() const override { return true; }

private:
    float headHeight() const override { return 26; }
};

// The way to another map: a whirl with the name of where it leads.
class PortalView : public SceneView {
public:
    PortalView(AliveGhost &ghost, std::shared_ptr<FigureArt> art);
    void labelChanged() override;

private:
    float headHeight() const override { return 56; }
};

// The view that suits an actor's kind.
std::unique_ptr<GhostView> makeActorView(AliveGhost &ghost);
