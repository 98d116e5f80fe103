// Which skill lies in which of the eight slots of the wheel. What is newly learnt finds a place by itself; what has one
// keeps it.
#pragma once

#include <array>

class GameRole;

class WheelSkills {
public:
    static constexpr int SLOTS = 8;  // from 1
    static constexpr const char *BUTTONS[SLOTS]{"Button_04", "Button_03", "Button_02", "Button_01",
                                                "Button_-4", "Button_-3", "Button_-2", "Button_-1"};
    static constexpr std::array<int, 4> ITEMS{10075, 10057, 10289, 10041};  // the types on its third page

    static bool bringsFire(int ringType) { return ringType / 10 == 5037; }  // a special ring with a skill of its own

    explicit WheelSkills(GameRole &role) : role_(role) {}

    int at(int slot) const;       // 0: empty
    int slotOf(int skill) const;  // 0: nowhere

    void put(int skill, int slot);  // in place of what is there; it leaves its old slot
    void takeOff(int skill);

    // Gives the learnt skills that wait a place each, while there are free ones. The last one's slot; 0 for none. `tag`
    // is the server's hint.
    int updateSkillAddList(int tag);

    // From level 70 on, a skill that rebirth leads to takes the slot of the one before it. 0: it does not.
    int updateZhuanShengSkill(int skill);

private:
    bool maySitHere(int skill) const;
    int freeSlot() const;

    GameRole &role_;
};
