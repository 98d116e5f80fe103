// The HUD inside an instance: the top bar gives way to a button that leads out, and to the few others that some
// instances have. Time, waves and rewards are InstanceHead's. Nothing is ever taken back: the next map has a new HUD.
#pragma once

#include <functional>
#include <string>

#include "app/game/main/HudPart.h"
#include "app/ui/GoTo.h"
#include "app/ui/Popup.h"

struct NetTask;

class InstanceOverlay : public HudPart, public ui::WayOut {
public:
    explicit InstanceOverlay(GameUILayer &hud);

    // --- what all instances share
    static constexpr const char *UNFINISHED = "副本还未完成，退出后将失去所有奖励\n是否退出？";
    void onHideTop(std::function<void()> leave,
                   std::string question = "确定要退出？");  // in place of an earlier way out
    void setFinished(bool finished);                        // then leaving needs no question
    void leaveThen(std::function<void()> next) override;
    void addButton(const char *name, std::function<void()> action, ui::TapOptions options = {});
    const ui::LayoutView &view() const { return view_; }

    // --- the tasks at the left edge
    void hideTasks();
    void setTasksAway(bool away);
    void showGoal(const std::string &styledLine);

    // --- instances that need nothing more
    void onEnterSingleStage(const NetTask &task);  // at each change of its task
    void onEnterPersonalBoss();
    void onEnterYanwuChang(bool fights);
    void onEnterKunlun(int seconds);
    void showKunlunPrize(int floor, const std::string &prize);
    void onUpDateBingHuoDaoTimes();
    void onEnter() override;

private:
    ui::LayoutView view_;
    ui::PopupSlot question_{ui::PopupSlot::Replace}, prize_{ui::PopupSlot::Replace};
    std::function<void()> leave_;
    std::string leavingQuestion_;
    std::function<void()> afterQuestion_;  // unless it leads out
    bool finished_ = false, first_in_singgle_state = true;
};

void setStageTime(int seconds);  // of the present map, for InstanceHead's countdown
