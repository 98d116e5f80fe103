// How the main character fights: targets, casts, potions, picking up, and all of it by itself.
#pragma once

class GameRole;

class RoleCombat {
public:
    explicit RoleCombat(GameRole &role) : role_(role) {}

private:
    [[maybe_unused]] GameRole &role_;
};
