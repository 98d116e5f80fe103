/*
 * Joins the fixed texts of six contests with the live rows and status from the sprint rules. A
 * tab's number is also its Contest value, and one less is its index in CONTESTS, so tabs, enum and
 * table must keep one order. Nothing is stored here: each page is put together from the client
 * state when asked for.
 */
#include "app/game/panel/events/SprintActivityPanel.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/events/SprintRules.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Panels.h"

using namespace resmng;

namespace {

struct ContestTexts {
    std::array<std::string, 3> rules;
    EventAction action;
};
const ContestTexts CONTESTS[]{
    {{"1.累计充值元宝达到一定的数额，则立即获得相应的奖励；", "2.充越多奖励越多，每个礼包只能领取1次；",
      "3.活动时间：开区7天内"},
     EventAction::topUp()},
    {{"1.累计消费元宝达到一定的数额，则立即获得相应的奖励；", "2.消费越多奖励越多，每个礼包只能领取1次；",
      "3.活动时间：开区7天内"},
     EventAction::topUp()},
    {{"1.全服第一名穿着强化+9装备，即可获得元宝奖励；", "2.只在穿着或强化已穿装备时检查强化装备数量；",
      "3.活动时间：开区7天内。"},
     {"前往强化", ui::GoTo::panel(BOTTOM_SMELTER_INFO, 1)}},
    {{"1.将元神提升至要求的等级，则可领取奖励；", "2.全服最先将元神提升至10级的前3名玩家，则可领取大量的元宝；",
      "3.活动时间：开区7天内"},
     {"前往元神", ui::GoTo::panel(SOULPROTECT_INFO)}},
    {{"1.将神力提升至要求的等级，则可领取奖励；", "2.全服最先将神力提升至5级的前3名玩家，则可领取大量的元宝；",
      "3.活动时间：开区7天内"},
     {"前往神力", ui::GoTo::panel(GODPOWER_INFO)}},
    {{"1.获得要求的某一称号，则可领取奖励；", "2.全服最先获得“百胜天师”称号的前3名玩家，可获大量的元宝；",
      "3.活动时间：开区7天内"},
     {"前往成就", ui::GoTo::panel(ACHIEVE_INFO)}},
};

// The day is sent counting from 0, so day 0 reads as the first. From OPENING_DAYS on the tail says
// expired instead.
DateTail tailOf(int serverDay) {
    if (serverDay >= data::OPENING_DAYS) return DateTail::expired();
    return {"(当前开区第" + std::to_string(serverDay + 1) + "天)"};
}

const PanelRow row = panelRow<SprintActivityPanel>(SPRINT_ACTIVITY_INFO);

}  // namespace

SprintActivityPanel::SprintActivityPanel(CloseCallback close)
    : EventPanelFrame(std::move(close), {.clicks = true, .tapRebuilds = false}) {}

EventPage SprintActivityPanel::pageOf(int tab) {
    const ContestTexts &texts = CONTESTS[tab - 1];
    return {.rules = texts.rules,
            .tail = tailOf(info().server_start_day),
            .status = sprint::status(sprint::Contest(tab)),
            .action = texts.action,
            .tiers = sprint::tiers(sprint::Contest(tab))};
}

// May be less than the claimable rows on the page: spending and strengthening leave out rows whose
// flag hasn't been sent.
int SprintActivityPanel::getTipsNumber(int tab) const {
    return sprint::claimable(sprint::Contest(tab));
}
