// The first tab of the god-power window: the twelve levels around the character, what its own one gives, and what
// another one gives and takes.
#pragma once

#include "app/game/panel/character/RoleTab.h"

class GodPowerTrack : public RoleTab {
public:
    explicit GodPowerTrack(int level);

    void setState(int level, int points);
    void preview(int level);  // the own level stands for the one after it
    void play_up_level();

    void refresh() override;

private:
    engine::Widget *icon(int level) const;
    void markIcons();
    void levelUp();

    int level_, points_ = 0;
    int set_level;  // the one that is looked at
};
