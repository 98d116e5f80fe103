// Makes a new character: one of three jobs, a gender, a name.
#pragma once

#include "app/game/login/NameBox.h"
#include "app/ui/LayoutView.h"
#include "engine/scene/Node.h"

class HeroFigure;

class CreateRole : public engine::Node {
public:
    CreateRole();
    void onEnter() override;
    void onExit() override;

    void refuse(const char *reason);  // by the server; the player can correct the name

private:
    void setRoleInfo(int job, int gender);
    engine::Vec2 spotOf(int gender) const;
    void showFigures(bool newJob);
    void create();
    void waitForAnswer(bool waits);

    ui::LayoutView jobs_, line_, start_;
    NameBox name_;
    engine::Node *circle_;  // below the chosen figure
    HeroFigure *male_ = nullptr, *female_ = nullptr;
    int job_ = 0, gender_ = 0;
};
