/*
 * Chooses one of several waiting rewards or growth steps and shows it on a single button. The
 * table pairs each condition with a picture and a panel; checkYuanShenAndShenLiTips goes through
 * it, and a tap opens the panel it remembered. Conditions are read only during that call, so it
 * has to be repeated when their values change.
 */
#include "app/game/main/RewardTip.h"

#include "app/game/data/GodPower.h"
#include "app/game/data/SoulProtection.h"
#include "app/game/main/GameUILayer.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Later.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

constexpr engine::Vec2 PLACE{-4, -234};  // below the map
constexpr int TAP_GAP = 1000, PULSE = 1;

bool canRaiseGodPower() {
    // No entry for the next level means there is nothing left to raise, and the pointer must be
    // tested before its needs are read.
    const data::GodPowerLevel *next = data::GODPOWER_DESC.find(info().shen_li_level + 1);
    return next && next->need_level <= role().mLevel && next->need_value <= info().shen_li_power_num;
}

// Both kinds of money count together, and they are added in 64 bits so that two large amounts
// don't overflow.
bool canRaiseSoul() {
    const data::SoulLevel *next = data::getYuanShenInfo(info().yuan_shen_level + 1);
    return next && next->need_level <= role().mLevel && next->hunshi <= info().yuan_shen_soulnum &&
           next->bind_gold <= int64_t(role().mGameMoney) + role().mGameMoneyBind;
}

bool canGatherSouls() {
    return info().is_have_yuan_shen_reward && info().yuan_shen_reward_times > 0 && info().yuan_shen_level;
}

// The last one that holds is shown.
struct Tip {
    bool (*holds)();
    const char *picture;
    PanelKey leadsTo;
};
constexpr Tip TIPS[]{
    {canRaiseGodPower, "#godlvup.png", GODPOWER_INFO},
    {canRaiseSoul, "#soullvup.png", SOULPROTECT_INFO},
    {canGatherSouls, "#getreward.png", SOULPROTECT_INFO},
    {[] { return !info().isGetRankPrize.empty(); }, "#prize01.png", WORLD_BOSS_GETREWARD_INFO},
    {[] { return !info().isGetActivityPrize.empty(); }, "#prize01.png", ZUO_QI_HUO_DONG},
};

}  // namespace

RewardTip::RewardTip(GameUILayer &hud) : HudPart(hud), view_(addLayout("interface/UI_Main_RewardTip", {1, 1}, PLACE)) {
    own(view_, "Button_tip", SOULPROTECT_INFO);
    // leadsTo_ is read at the tap, so one handler serves whichever tip is shown.
    view_.onTap("Button_tip", [this] { hud_.openPanel(leadsTo_); }, {.gapMs = TAP_GAP});
    checkYuanShenAndShenLiTips();
}

void RewardTip::checkYuanShenAndShenLiTips() {
    engine::Widget *button = view_.get("Button_tip");
    if (!button) return;
    const Tip *found = nullptr;
    // There is no early exit, so later rows outrank earlier ones: with a soul to raise and an
    // activity prize waiting, the prize is shown.
    for (const Tip &tip : TIPS)
        if (tip.holds()) found = &tip;

    button->setActive(found != nullptr);
    if (!found) return;
    leadsTo_ = found->leadsTo;
    view_.setPicture("Button_tip", found->picture);
    ui::pulse(*button, 1.15f, 0.35, PULSE);
}
