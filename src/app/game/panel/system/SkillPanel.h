// The character's skills, and a copy of the HUD's wheel to arrange them on: a skill is dragged onto a slot, or chosen
// and then put there by a tap. The HUD's wheel keeps the places and tells the server.
#pragma once

#include <vector>

#include "app/game/main/TurningWheel.h"
#include "app/ui/FeaturePanel.h"

namespace engine {
class ImageView;
}

class SkillPanel : public FeaturePanel {
public:
    explicit SkillPanel(CloseCallback close);

    void show() override;

private:
    struct Row {
        int skill;
        ui::LayoutView view;
    };

    void initData();
    ui::LayoutView createSkillItem(int skill);
    void selectSkill(int skill);

    void drag(int skill, const engine::Widget &icon, const engine::Touch &touch);
    int slotAt(engine::Vec2 point) const;  // 0: none
    void updateSkill(int skill, int slot);
    void updateSkillIcon();

    void wireWheel();
    void touchSlot(int slot, const engine::Touch &touch);
    void turnTo(int page);
    void showPage();

    std::vector<Row> rows_;
    int selected_ = 0;                     // a skill; 0: none
    std::vector<engine::Widget *> slots_;  // from slot 1
    ui::LayoutView cove_;
    TurningWheel wheel_;
    engine::ImageView *dragged_ = nullptr;
};
