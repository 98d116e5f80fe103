// Draws one actor below its body node. The core says what has changed; the view reads everything else from the actor.
// Without a view an actor lives all the same, unseen.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>

class AliveGhost;
struct StateInfo;

class GhostView {
public:
    virtual ~GhostView() = default;

    virtual void frame(int64_t now) {}         // before each frame
    virtual void actionChanged() {}            // m_state, m_direction: begins anew
    virtual void dressChanged() {}             // any part, the mount, the transformed look
    virtual void labelChanged() {}             // names, guild, colours
    virtual void flagsChanged() {}             // NPC marks
    virtual void selectionChanged(bool on) {}  // the mark at the feet
    virtual void healthChanged() {}
    virtual void injured(int change, bool critical) {}
    virtual void cast(const StateInfo &what) {}
    virtual void effect(int id) {}

    // Makes the views of new actors; empty in the data version.
    using Factory = std::function<std::unique_ptr<GhostView>(AliveGhost &)>;
    static Factory &factory() {
        static Factory factory;
        return factory;
    }
};
