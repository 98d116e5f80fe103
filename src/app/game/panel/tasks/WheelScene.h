// What the scenes about the stick and the skill wheel share: the screen darkens but for them, something flies to its
// place, and a bubble says what it is for.
#pragma once

#include <string_view>

#include "app/game/panel/tasks/Guide.h"
#include "engine/ui/Widget.h"

class BottomSkillLayer;

namespace guide {

class WheelScene : public Guide {
public:
    explicit WheelScene(ui::Hud &hud);

    bool mayStart() const override;  // not behind a window

protected:
    static constexpr int LIT = 999;  // a part of the HUD at this depth stands in front of the dimmer

    void darken();  // goes on the stage, with the wheel lit
    void addPassingLight();
    void showPage(int page);                   // of the wheel, until the end
    void onTouch(std::function<void()> step);  // anywhere, whoever takes the touch
    void endAfterTouch();                      // the dimmer still keeps this one from what lies behind it

    // `target` is asked all along: the wheel may turn and the screen change meanwhile.
    void popAndFly(engine::Node &node, std::function<engine::Vec2()> target, double wait, std::function<void()> done);
    void showBubble(std::string_view text, engine::Vec2 corner, engine::Vec2 offset);  // in place of the last one
    void hideIconIn(engine::Widget &slot);
    void showIcon();

    engine::Widget &onWheel(std::string_view name) const;
    std::vector<engine::Widget *> pageArrows() const;
    void showSlots(bool shown) const;  // all of them, and the arrows

    BottomSkillLayer &wheel_;

private:
    engine::Node *bubble_ = nullptr;
    std::shared_ptr<engine::Node> hiddenIcon_;
};

}  // namespace guide
