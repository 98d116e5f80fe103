// The skill wheel in the lower right corner: three pages of skills and items around the attack button. What is pressed
// happens at once, not when the finger leaves.
#pragma once

#include <array>

#include "app/game/main/HudPart.h"
#include "app/game/main/TurningWheel.h"
#include "app/game/main/WheelSkills.h"

class GameRole;
namespace engine {
class ImageView;
class Label;
class Sprite;
}  // namespace engine

class BottomSkillLayer : public HudPart {
public:
    explicit BottomSkillLayer(GameUILayer &hud);

    void setSkillTo(int skill, int slot);  // 1 to 8; it leaves its old slot
    void setPage(int page);                // 0 skills 1 to 4, -1 skills 5 to 8, 1 items
    void lookAt(int page);                 // for a moment: the player's own choice stays stored
    void turnBack();                       // to that

    void onSkillChange(int skill, int tag);  // places what is new
    void updateSpSkill();                    // the special ring's skill
    void setUpdateSkill(int skill);          // a sword skill was used or switched
    void updateItemIcon();                   // its four items
    void setSkillIcon();                     // shows all skills as they are

    void openAutoFight();  // from here on the character fights by itself

private:
    static constexpr int ITEMS = WheelSkills::ITEMS.size();

    struct SkillSlot {
        engine::Widget *button = nullptr;
        int skill = 0;
        engine::ImageView *icon = nullptr;
        engine::Node *sign = nullptr;  // that the skill is switched on, or charged
    };

    void onPress(engine::Widget *slot, std::function<void()> action);
    void wireSlots(const ui::LayoutView &view);
    void wireAttack(engine::Widget *button);
    void addArrow(const ui::LayoutView &view, const char *name, int way);

    void useSkill(int slot);
    void useItem(int slot);
    void attack();
    void flash(const engine::Widget &button);

    void showSkill(SkillSlot &slot, int skill);
    void addSign(SkillSlot &slot);
    SkillSlot *slotOf(int skill);
    void showPage(int page);
    void savePage(int page);

    GameRole &role_;
    WheelSkills skills_;
    TurningWheel wheel_;
    std::array<SkillSlot, WheelSkills::SLOTS> slots_;
    std::array<engine::Widget *, ITEMS> items_{};
    std::array<engine::ImageView *, ITEMS> itemIcons_{};
    engine::Widget *effect_ = nullptr;
    engine::ImageView *left_ = nullptr, *right_ = nullptr;
    bool first_in = true;  // the first news of skills leave the wheel on its stored page
};
