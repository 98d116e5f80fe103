/*
 * Drives the rewards menu from one table, which ties each button to the counter that decides
 * whether it is shown and badged and to the function that opens its window. The taps are bound
 * once, in the constructor; refresh() then asks each counter again, and the buttons are moved only
 * when the set of shown ones has changed.
 */
#include "app/game/panel/rewards/RewardPanel.h"

#include "app/game/panel/rewards/RewardCounters.h"
#include "app/game/panel/rewards/RewardDetailPanel.h"
#include "app/game/panel/rewards/RewardWays.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Settings.h"
#include "app/ui/Badge.h"

using namespace resmng;

namespace {

constexpr size_t IN_FIRST_LINE = 4;

// One function for each kind, without captures, so that it fits the plain function pointer in the
// table.
template <RewardDetailPanel::Kind kind>
void showRewardDetail() {
    openPanel(REWARD_DETAIL_PANLE, kind);
}

struct Source {
    const char *button;
    RewardStatus (*checkStatus)();
    void (*open)();
};

constexpr Source SOURCES[]{
    {"Button_1", getSignNum, [] { openPanel(THIRTY_LOGIN_REWARD); }},
    {"Button_2", getMonthCardNum, openMonthCard},
    {"Button_3", getSevenLoginNum, [] { openPanel(SEVEN_LOGIN_REWARD); }},
    {"Button_4", getDailyOnlineNum, showRewardDetail<RewardDetailPanel::ONLINE>},
    {"Button_5", getOfflineExpNum, openOfflineExperience},
    {"Button_6", getWIFILoginNum, showRewardDetail<RewardDetailPanel::WIFI>},
    {"Button_7", [] { return IS_DOWNLOAD ? getDownloadNum() : RewardStatus{}; },
     showRewardDetail<RewardDetailPanel::DOWNLOAD>},
    {"Button_8", getOfficialRewardNum, showRewardDetail<RewardDetailPanel::OFFICIAL>},
    {"Button_9", getPingLunNum, [] { openPanel(PINGLUN); }},
};

const PanelRow row = ui::dropDownRow<RewardPanel>(GIFT_INFO_BTN);

}  // namespace

RewardPanel::RewardPanel(CloseCallback close) : DropDown(std::move(close), "interface/UI_jiangli") {
    for (const Source &source : SOURCES) view().onTap(source.button, source.open);
    refresh();
}

void RewardPanel::refresh() {
    std::vector<engine::Widget *> shown;
    for (const Source &source : SOURCES) {
        const RewardStatus status = source.checkStatus();
        engine::Widget *button = view().get(source.button);
        button->setVisible(status.shown);
        ui::setBadge(button, status.badged, &ui::RING);
        if (status.shown) shown.push_back(button);
    }
    // The new list is stored before the comparison, since reOrderBtn() reads btn_list. It starts
    // empty, so the first refresh arranges whatever is shown.
    if (std::exchange(btn_list, shown) != shown) reOrderBtn();
}

void RewardPanel::reOrderBtn() {
    // The shown buttons close up in table order: of six, four go to the first line and two to the
    // second.
    for (size_t i = 0; i < btn_list.size(); ++i) {
        engine::Widget *line = view().get(i < IN_FIRST_LINE ? "Panel_first" : "Panel_second");
        if (!line) return;
        // This reference keeps the button alive between leaving its old line and joining the new
        // one.
        std::shared_ptr<engine::Node> button = btn_list[i]->shared();
        button->remove();
        line->addChild(std::move(button));
        line->setVisible(true);
    }
}
