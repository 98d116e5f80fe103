// Pushed values of growth, fights and instances, of other players, and those that open something.
#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/PushTable.h"
#include "app/game/main/ActionBars.h"
#include "app/game/panel/forging/SoulProtectPanelNew.h"
#include "app/game/panel/social/MarryNotify.h"
#include "app/game/panel/tasks/GuideTours.h"
#include "app/game/panel/tasks/Guides.h"
#include "app/resmng/Settings.h"
#include "native/world/NetMap.h"

using namespace AlertDataCode;
using namespace resmng;

namespace GameClient {

namespace {

// --- growth

void takeSoulLevel(Text text) {
    Fields fields(text, ",");
    info().yuan_shen_level = fields.num(0), info().yuan_shen_soulnum = fields.num(1);
    info().get_yuan_shen_reward_time = fields.big(2);
    info().is_have_yuan_shen_reward = fields.num(3), info().yuan_shen_reward_times = fields.num(4);
    if (auto *panel = findPanel<SoulProtectPanelNew>()) panel->updateNextLevel();
}

void takeForgingEvent(Text text) {
    Fields fields(text, ",");
    info().qiang_hua_huodong_info = {fields.num(0), fields.text(1)};
}

// --- fights and instances

// "name,seconds,name,seconds"
void readReturns(std::map<std::string, int> &seconds, const std::string &text) {
    Fields fields(text, ",");
    for (int i = 0; i + 1 < fields.count(); i += 2) seconds[fields.text(i)] = fields.num(i + 1, -1);
}

void takeWorldBosses(Text text) {
    Fields parts(text, "#");
    readReturns(info().boss_relive_info, parts.text(0));
    info().new_boss = BossEvent{parts.num(1), parts.num(2), parts.text(4) == "true"};
    readReturns(info().new_boss_relive_info, parts.text(3));
}

template <int KIND>
void showBattleScores(Text text) {
    if (info().getNetMap().mMap_ID == "smzc") hud(&GameUILayer::showSMZCJiFen, KIND, Fields(text, ","));
}

void showInstanceReward(Text text) {
    Fields fields(text, ",");
    using Rewards = std::vector<std::pair<std::string, int>>;
    hud(&GameUILayer::addRewardList, Rewards{{"绑定元宝", fields.num(0)}, {"经验值", fields.num(1)}});
}

// --- other players

// "word name"
void takeApplicant(Text text) {
    std::string name = Fields(text, " ").text(1);
    if (!name.empty()) info().guild_apply_list.insert(name);
}

void takeViewedPlayer(Text text) {
    Fields parts(text, "##");
    if (parts.count() < 5) return;
    info().other_player_vip_level = parts.num(0), info().other_player_level = parts.num(1);
    info().other_player_zslevel = parts.num(2), info().other_player_job = parts.num(3);
    info().other_player_lover = parts.text(4);
}

// --- what opens

void showGuide(Text text) {
    using namespace guide;
    static const std::map<std::string, int> TOURS{{"ronglu", SMELTER_TOUR},
                                                  {"wing", WING_TOUR},
                                                  {"xiangqian", INLAY_TOUR},
                                                  {"task", TASK_TOUR},
                                                  {"fabao", TREASURE_TOUR}};
    auto tour = TOURS.find(text);
    if (auto *guides = hudPart<Guides>(); guides && tour != TOURS.end()) guides->showNewGuide(tour->second);
}

const AlertCodes rows{
    {ARTIFACT_POINTS, &UserDataInfo::boss_point_, {BOTTOM_ARTIFACT_INFO, SOULPROTECT_INFO}},
    {ARTIFACT_DISCOUNT, &UserDataInfo::shen_qi_discount_info},
    {SOUL_LEVEL,
     takeSoulLevel,
     {SOULPROTECT_INFO, &GameUILayer::updateHeadNtips, &GameUILayer::checkYuanShenAndShenLiTips}},
    {FORGING_EVENT, takeForgingEvent},
    {DEMON_TOKENS, &UserDataInfo::zhan_yao_ling, {&GameUILayer::updateZhanYaoLing}},
    {CULTIVATION, &UserDataInfo::xiu_lian_info},

    {WORLD_BOSSES, takeWorldBosses, {WORLD_BOSS_INFO, MILESTONES_INFO}},
    {PERSONAL_BOSSES_BOUGHT, &UserDataInfo::bstzgmcs},
    {FREE_REVIVALS, &UserDataInfo::left_relive_time},
    {NO_AUTO_REVIVAL, [](Text) { hud([](GameUILayer &hud) { hud.is_auto_relive = false; }); }},
    {BATTLE_SCORES, showBattleScores<1>},
    {BATTLE_OWN_SCORE, showBattleScores<2>},
    {GATHERING,
     [](Text text) {
         Fields fields(text, ",");
         if (auto *bars = hudPart<ActionBars>()) bars->showCollectProcess(fields.text(0), fields.num(1, 1));
     }},
    {GATHERING_BROKEN,
     [](Text) {
         if (auto *bars = hudPart<ActionBars>()) bars->breakCollect();
     }},
    {GATHERED,
     [](Text text) {
         if (auto *bars = hudPart<ActionBars>()) bars->collectSuccess(Fields(text, ",").text(0));
     }},
    {MAY_GATHER, [](Text text) { info().getMainRole().mCanCollect = text == "true"; }},
    {INSTANCE_REWARD, showInstanceReward},
    {DEMON_TOWER_ENTERED, [](Text text) { hud(&GameUILayer::onEnterSYT, Fields(text, ",")); }},
    {DEMON_TOWER, [](Text text) { hud(&GameUILayer::updateSYT, Fields(text, ",")); }},
    {DRINKING,
     [](Text text) {
         Fields fields(text, ",");
         if (auto *bars = hudPart<ActionBars>()) bars->showHejiuProcess(fields.text(0), fields.num(1, 1));
     }},
    {DRINKING_BROKEN,
     [](Text) {
         if (auto *bars = hudPart<ActionBars>()) bars->breakHejiu();
     }},

    {GUILD_APPLICANT, takeApplicant, {dot(BOTTOM_GUILD_INFO)}},
    {GUILD_APPLICANT_GONE,
     [](Text text) { info().guild_apply_list.erase(Fields(text, " ").text(1)); },
     {dot(BOTTOM_GUILD_INFO)}},
    {WEDDING,
     [](Text text) {
         if (text != info().getMainRole().mName) marryBroadast(text);
     }},
    {VIEWED_PLAYER, takeViewedPlayer},
    {VIEWED_DRESS, &UserDataInfo::other_player_dress},
    {VIEWED_ITEMS_CLEARED, [](Text) { info().others_items_.clear(); }},

    {TELEPORTS_LEFT, &UserDataInfo::direct_go_times},
    {SHOW_FASHION_CLOTHES, &UserDataInfo::show_fashion_cloth},
    {SHOW_FASHION_WEAPON, &UserDataInfo::show_fashion_weapon},
    {SHOW_FASHION_CLOAK, &UserDataInfo::show_fashion_cloak},
    {PACKS_NOT_LOADED, [](Text) { setDownloadStatusToUnDone(); }},
    {OPEN_TASKS, [](Text text) { openPanel(MIDDLE_TASK_LIST_INFO, text); }},
    {OPEN_SKILL_SETTINGS, [](Text) { openPanel(BOTTOM_SETTING_INFO, "skill"); }},
    {OPEN_NEARBY, [](Text) { openPanel(BOTTOM_AROUND_INFO); }},
    {GUIDE, showGuide},
};

}  // namespace

}  // namespace GameClient
