// What an instance shows in the middle: its time, its wave and its rewards at the upper edge, and the large digits and
// banners before a fight.
#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "app/game/main/HudPart.h"
#include "engine/ui/Label.h"

class InstanceHead : public HudPart {
public:
    explicit InstanceHead(GameUILayer &hud);

    float depth() const;  // how far down it reaches from the upper edge; 0: it shows nothing

    // --- the time; a new one replaces the old
    // Counts the map's `stage_time_desc_` down, which may be set again meanwhile.
    void startStageTime();
    void startCopyTime(int seconds, bool staysAtZero = false);
    void stopTime();

    // --- waves
    void countIn(int digits, double firstAfter, std::function<void()> then = nullptr);
    void announceWave(const std::string &wave);  // from 5 down, then its banner; the time hides meanwhile
    void showBanner(const std::string &text, std::function<void()> then = nullptr);
    void showYanwuWin();
    void showWon();  // until he leaves

    // --- rewards
    using Rewards = std::vector<std::pair<std::string, int>>;  // item names and amounts
    void addRewardList(const Rewards &rewards);
    void changeSingleTaskColor(bool earned);

private:
    void updateStageTime(double elapsed);
    std::string timeText(int64_t seconds);  // and gives the label the colour of this second
    void setTimeShown(bool shown);
    void showLine(const std::string &text);  // below the time
    engine::Node *showInMiddle(std::shared_ptr<engine::Node> node, int tag);

    ui::LayoutView view_;
    engine::Label *timer_ttf_;
    bool timeShown_ = false, announcing_ = false, earned_ = false;
};
