// Plays a tour of GuideTours.h: one widget at a time is lit, and only a tap on it reaches the game. "跳过" moves on
// without the tap. The tour ends at the first step whose widget is not to be seen, also when that goes meanwhile.
#pragma once

#include "app/game/panel/tasks/Guide.h"
#include "app/game/panel/tasks/GuideTours.h"
#include "engine/scene/Touch.h"

class HighLightArea;

class NewGuidePanel : public guide::Guide {
public:
    NewGuidePanel(ui::Hud &hud, int tour, size_t &step);  // the step is counted on where it is

    int tour() const { return tour_; }
    bool mayStart() const override;
    void start() override;
    void onEnter() override;
    void onExit() override;

private:
    void showStep();
    void nextStep();
    void putOffTalk();
    void followTarget();
    bool isOnTarget(engine::Vec2 point) const;
    void touchBegan(const engine::Touch &touch);
    void awaitNextStep(int triesLeft);
    const guide::TourStep &step() const { return steps_[step_]; }

    int tour_;
    std::span<const guide::TourStep> steps_;
    size_t &step_;
    HighLightArea *light_ = nullptr;
    engine::Rect area_;
    bool is_lock = false;   // the step's tap has been made
    bool passing_ = false;  // it is on its way to the widget
    int observer_ = 0;
};
