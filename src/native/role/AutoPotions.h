// Drinks potions and flees when the main character gets weak, as the options say.
#pragma once

#include <cstdint>
#include <memory>

class GameRole;
struct NetItem;
class UserData;

class AutoPotions {
public:
    explicit AutoPotions(GameRole &role) : role_(role) {}
    void look(int64_t now);   // after each hit, and now and then in auto-combat
    void drink(int64_t now);  // what is needed; flees from nobody

private:
    // Between two uses of one kind.
    class Gap {
    public:
        explicit Gap(int64_t milliseconds) : length_(milliseconds) {}
        bool over(int64_t now) const { return last_ < 0 || now - last_ >= length_; }
        void begin(int64_t now) { last_ = now; }

    private:
        int64_t length_, last_ = -1;
    };

    std::shared_ptr<NetItem> potion(UserData &user, bool health) const;  // the bag's first; null: none left
    void drink(UserData &user, bool health, Gap &gap, int64_t now);
    void flee(UserData &user, int64_t now);

    GameRole &role_;
    Gap hpPotion_{1000}, mpPotion_{1000}, teleport_{10000}, home_{10000};
};
