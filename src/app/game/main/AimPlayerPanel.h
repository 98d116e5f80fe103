// Another player who was chosen: his head, and what one can do with him.
#pragma once

#include <functional>
#include <string>

#include "app/game/panel/social/PlayerMenu.h"
#include "app/ui/LayoutView.h"
#include "engine/scene/Node.h"

class AliveGhost;

class AimPlayerPanel : public engine::Node {
public:
    explicit AimPlayerPanel(std::function<void()> letGo);

    void update_info(const AliveGhost &player);
    void close_tag();  // the menu
    unsigned ghostId() const { return ghostId_; }

private:
    void openMenu();
    void join();

    ui::LayoutView view_;
    PlayerMenu menu_;
    std::string name_;
    unsigned ghostId_ = 0;
};
