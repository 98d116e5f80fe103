// Plays the guides of the HUD, one after the other: a level can bring a skill, a feature and a tour at once. Death ends
// the one that plays; a new map ends all.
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

    void showNewGuide(int tour);             // see GuideTours.h; one that plays or waits is not started again
    void playGuide(int kind, int argument);  // see GuideState.h
    void playSystemOpen(int level);          // the popup of what this level unlocks
    void checkSystemBotton();                // a beginner has no stick and no wheel until they are introduced

    bool isInGuide() const;  // the popup of a new feature is up
    bool isPlaying() const;

private:
    void play(std::shared_ptr<guide::Guide> guide);
    void watch();

    std::shared_ptr<guide::Guide> playing_;
    std::deque<std::shared_ptr<guide::Guide>> waiting_;
    std::map<int, size_t> play_guide_index;  // by tour: its step, from 0. It never goes back.
};
