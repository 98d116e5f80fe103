// The health of a world boss, in up to nine coloured layers that lie over one another.
#pragma once

#include <string>

#include "app/ui/LayoutView.h"
#include "engine/scene/Node.h"

class BossBlood : public engine::Node {
public:
    BossBlood(const std::string &name, int hp, int maxHp);

    void update(int hp, int maxHp);  // a maximum of 0 is not known yet: the first health counts as full
    void update_info(int hp);

private:
    std::string boss_name_;
    ui::LayoutView view_;
    int maxHp_ = 0;
};
