// The bosses that each player fights alone, in three grades. One that was killed comes back in time, or for ingots.
#pragma once

#include <map>
#include <string>

#include "app/game/data/Bosses.h"
#include "app/game/model/BossTimes.h"
#include "app/game/panel/challenges/BossWindow.h"

class PersonalBoss : public BossWindow {
public:
    explicit PersonalBoss(CloseCallback close);

    void show() override;
    void updateLeftTime(int challengesLeft, const std::string &times);  // "id,seconds,price,..."

private:
    struct Return {
        int seconds = 0, price = 0;
    };

    void fillTab(int grade) override;
    void showState(const ui::LayoutView &row, const data::PersonalBoss &boss);
    void offerRevival(int id);
    void offerChallenge();

    std::map<int, Return> returns_;  // by the boss's id
    BossTimes update_time;
};
