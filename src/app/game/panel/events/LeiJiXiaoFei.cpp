/*
 * Shows the holiday offers of a fixed table, one to a tab. All but the spending tab hold a
 * showcase: weapons, the robber chief's drops or a poster. The spending tab lists tiers by the sum
 * and the claimed digits in UserDataInfo. show() asks for these and opens the first tab without
 * waiting for the answer.
 */
#include "app/game/panel/events/LeiJiXiaoFei.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/events/Showcases.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Panels.h"

using namespace resmng;

namespace {

// What a tab shows whatever the player has done. The poster stays null for an offer that is drawn
// in another way, and without an action the frame hides its button.
struct Offer {
    const char *caption;
    std::array<std::string, 3> rules;
    const char *poster = nullptr;
    std::optional<EventAction> action = {};
};
// The order is that of the tabs, since pageOf takes OFFERS[tab - 1]; moving an entry means
// changing the tab constants as well. The frame has room for six.
const Offer OFFERS[]{
    {.caption = "全民强化",
     .rules = {"1.活动期间，强化成功率提高10%；", "2.助你打造+12神器；", "3.活动时间：12月25日、1月1日"},
     .action = EventAction{"立即强化", ui::GoTo::panel(BOTTOM_SMELTER_INFO, 1)}},
    {.caption = "大盗头领",
     .rules = {"1.活动期间，江洋大盗将升级成江洋大盗头领", "2.头领可掉落大量幸运宝箱及高级玄晶",
               "3.活动时间：12月25日~1月3日"}},
    {.caption = "神器打折",
     .rules = {"1.活动期间，神器兑换、升级全部八折；", "2.有钱也不用任性；", "3.活动时间：12月25日~12月27日"},
     .poster = "Activity_Artifact.jpg",
     .action = EventAction{"购买神器", ui::GoTo::panel(BOTTOM_ARTIFACT_INFO)}},
    {.caption = "限时抢购",
     .rules = {"1.活动期间，商城开启限时打折活动；", "2.打开商城即可看到限时打折商品，最低5折起；",
               "3.活动时间：12月25日~12月27日"},
     .poster = "Activity_Mall.jpg",
     .action = EventAction{"前往商城", ui::GoTo::panel(MALL_INFO)}},
    {.caption = "寻宝商店",
     .rules = {"1.活动期间，将开启神秘的寻宝商店，出售高级完美装备；",
               "2.每次寻宝可获得积分，用于购买寻宝商店中的道具；", "3.活动时间：12月25日~1月3日"},
     .poster = "Activity_Treasure.jpg",
     .action = EventAction{"寻宝商店", ui::GoTo::panel(XUN_BAO_MALL_INFO)}},
    {.caption = "消费大礼",
     .rules = {"1.12月25日~12月27日活动期间，累计消费即可领取圣诞大礼", "2.消费到最高额度可领取全部奖励；",
               "3.面板将于1月4日关闭"},
     .action = EventAction::topUp()},
};

const std::vector<std::string> WEAPONS{"玄铁破魔刃", "紫金雷鸣杖", "无极玄光剑"};
// Twelve names, as many as the discount event passes to the same showcase.
const std::vector<std::string> DROPS{"幸运宝箱", "幸运宝箱", "幸运宝箱", "幸运宝箱", "幸运宝箱", "幸运宝箱",
                                     "幸运宝箱", "幸运宝箱", "五品玄晶", "六品玄晶", "七品玄晶", "八品玄晶"};

RewardTiers spendingTiers() {
    RewardTiers tiers = tiersOf("holiday.spending", rowlayout::TWO_CELLS, [](int i, int need) {
        // The pair holds the sum spent and the claimed digits. With 500 spent, a tier that needs
        // 300 is reached, and tier 0 is claimed if digit 1 is above 0.
        const auto [spent, claimed] = info().lei_ji_xiao_fei_info;
        return reachedState(spent >= need, getBitValue(claimed, i + 1) > 0);
    });
    for (RewardTier &tier : tiers) tier.sparkles = true;
    return tiers;
}

const PanelRow row = panelRow<LeiJiXiaoFei>(LEI_JI_XIAO_FEI);

}  // namespace

LeiJiXiaoFei::LeiJiXiaoFei(CloseCallback close) : EventPanelFrame(std::move(close), {.title = "圣诞活动"}) {
    std::vector<std::string> captions;
    for (const Offer &offer : OFFERS) captions.push_back(offer.caption);
    setTabs(captions);
}

void LeiJiXiaoFei::show() {
    NetSend::getGiftReward("getleijixiaofeiinfo");
    // Draws the tab from what is known now; an answer that comes later shows only after update().
    onSelect(STRENGTHENING);
}

EventPage LeiJiXiaoFei::pageOf(int tab) {
    // The tab must be from 1 to 6, as the index is not checked.
    const Offer &offer = OFFERS[tab - 1];
    EventPage page{.rules = offer.rules, .tail = DateTail::today(), .action = offer.action};
    if (tab == SPENDING) {
        page.status = "活动累计消费：" + std::to_string(info().lei_ji_xiao_fei_info.first) + "元宝";
        page.tiers = spendingTiers();
    } else {
        // The closure holds this window, so it may run only while the window exists; the frame
        // calls it while building the tab. Tiers stay empty, which hides the list.
        page.showcase = [this, tab] { return showcaseOf(tab); };
    }
    return page;
}

std::shared_ptr<engine::Widget> LeiJiXiaoFei::showcaseOf(int tab) {
    if (tab == STRENGTHENING) return showcase::strengthenedWeapons(*this, WEAPONS);
    if (tab == ROBBER_CHIEF) return showcase::robberChief(*this, DROPS);
    // Reached only by offers that name a poster: the two without one are dealt with above, and the
    // spending tab never asks for a showcase.
    return showcase::poster(OFFERS[tab - 1].poster);
}
