// Plays the guides of the HUD, one after the other: a level can bring a skill, a feature and a tour at once. One that
// death or a new map has ended begins anew afterwards, until the player has seen it.
#pragma once

#include <deque>
#include <map>

#include "app/game/main/HudPart.h"

namespace guide {
class Guide;
}

class Guides : public HudPart {
public:
    explicit Guides(GameUILayer &hud);
    void onEnter() override;
    void onExit() override;

    void showNewGuide(int tour);             // see GuideTours.h; one that plays or waits is not started again
    void playGuide(int kind, int argument);  // see GuideState.h
    void playSystemOpen(int level);          // the popup of what this level unlocks
    void checkSystemBotton();                // a beginner has no stick and no wheel until they are introduced

    bool isInGuide() const;  // the popup of a new feature is up
    bool isPlaying() const;

private:
    struct Lesson {
        int kind, argument;  // as in GuideState.h, and two more
        bool operator==(const Lesson &) const = default;
    };
    struct Lessons {  // of the client state; the one that is being taught is among them
        std::vector<Lesson> all;
    };
    struct Planned {
        Lesson lesson{};
        std::shared_ptr<guide::Guide> guide;
    };
    static constexpr int TOUR = -1, UNLOCKED = -2;

    void teach(const Lesson &lesson);
    std::shared_ptr<guide::Guide> guideFor(const Lesson &lesson);
    void noteEnd();
    void interrupt();
    void watch();

    Planned playing_;
    std::deque<Planned> waiting_;
    std::map<int, size_t> play_guide_index;  // by tour: its step, from 0
};
