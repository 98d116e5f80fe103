// Pushed values of growth, fights and instances, of other players, and those that open something.
#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/PushTable.h"
#include "app/game/main/ActionBars.h"
#include "app/game/panel/challenges/GouHuoPanel.h"
#include "app/game/panel/forging/SoulProtectPanelNew.h"
#include "app/game/panel/social/MarryNotify.h"
#include "app/game/panel/tasks/GuideTours.h"
#include "app/game/panel/tasks/Guides.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Settings.h"
#include "native/world/NetMap.h"

using namespace AlertDataCode;
using namespace resmng;

namespace GameClient {

namespace {

// --- growth

void takeSoulLevel(Text text) {
    Fields fields(text, ",");
    constexpr int BEYOND_ALL_LEVELS = 1000;
    // The level is held between 0 and 1000: -5 becomes 0 and 5000 becomes 1000.
    info().yuan_shen_level = std::clamp(fields.num(0), 0, BEYOND_ALL_LEVELS);
    info().yuan_shen_soulnum = fields.num(1);
    info().get_yuan_shen_reward_time = fields.big(2);
    info().is_have_yuan_shen_reward = fields.num(3);
    info().yuan_shen_reward_times = fields.num(4);
    // Told only after all five fields are set, so the panel never draws a mix of old and new ones.
    // The Tells of the row SOUL_LEVEL run after this.
    if (auto *panel = findPanel<SoulProtectPanelNew>()) panel->updateNextLevel();
}

void takeForgingEvent(Text text) {
    Fields fields(text, ",");
    // The second field stays text, unlike the first.
    info().qiang_hua_huodong_info = {fields.num(0), fields.text(1)};
}

// --- what takes a while

// "name,seconds"
void showGathering(Text text) {
    Fields fields(text, ",");
    // Nothing is kept: the bar is a matter of the moment, and GATHERING_BROKEN or GATHERED speak
    // to the same ActionBars later.
    tell(&ActionBars::showCollectProcess, fields.text(0), fields.num(1, 1));
}

// "sips,milliseconds"
void showDrinking(Text text) {
    Fields fields(text, ",");
    // The HUD bar and the bonfire window are looked up separately, so either is updated without
    // the other. Both get the sips as text; only the bar needs the time.
    if (auto *bars = hudPart<ActionBars>()) bars->showHejiuProcess(fields.text(0), fields.num(1, 1));
    if (auto *bonfire = findPanel<GouHuoPanel>()) bonfire->update(fields.text(0));
}

// --- other players

// "word name"
void takeApplicant(Text text) {
    // Splits at the space and takes the second part: "word Anna" gives Anna. The row
    // GUILD_APPLICANT_GONE takes the name in the same way, so it removes what was added here.
    std::string name = Fields(text, " ").text(1);
    // A text without a name would otherwise put an empty applicant into the list and count for the
    // dot.
    if (!name.empty()) info().guild_apply_list.insert(name);
}

void takeViewedPlayer(Text text) {
    Fields parts(text, "##");
    // A short text is dropped before the first assignment, so the fields never describe two
    // different players at once. Parts after the fifth are ignored.
    if (parts.count() < 5) return;
    info().other_player_vip_level = parts.num(0);
    info().other_player_level = parts.num(1);
    info().other_player_zslevel = parts.num(2);
    info().other_player_job = parts.num(3);
    info().other_player_lover = parts.text(4);
}

// --- what opens

void showGuide(Text text) {
    using namespace guide;
    // Built once, at the first push. The keys are the words that come over the wire and have to
    // match them letter for letter.
    static const std::map<std::string, int> TOURS{{"ronglu", SMELTER_TOUR},
                                                  {"wing", WING_TOUR},
                                                  {"xiangqian", INLAY_TOUR},
                                                  {"task", TASK_TOUR},
                                                  {"fabao", TREASURE_TOUR}};
    auto tour = TOURS.find(text);
    // Does nothing when the HUD part isn't there or the word isn't in the map; the tour is read
    // only after both checks have passed.
    if (auto *guides = hudPart<Guides>(); guides && tour != TOURS.end()) guides->showNewGuide(tour->second);
}

// The rows with an empty lambda still matter: they make the code known, so that take doesn't log
// it as one that nobody takes. Some rows keep a value and others only act, such as those that open
// a panel. Where both happen, the Tells come last and see the stored value. NO_AUTO_REVIVAL
// changes the HUD itself and not the user data, so it has to go through hud. A new row needs a
// code that no other table uses, also not those of the other files, or start-up fails.
const AlertCodes rows{
    {ARTIFACT_POINTS, &UserDataInfo::boss_point_, {BOTTOM_ARTIFACT_INFO, SOULPROTECT_INFO}},
    {ARTIFACT_DISCOUNT, &UserDataInfo::shen_qi_discount_info, {BOTTOM_ARTIFACT_INFO}},
    {SOUL_LEVEL,
     takeSoulLevel,
     {SOULPROTECT_INFO, &GameUILayer::updateHeadNtips, &GameUILayer::checkYuanShenAndShenLiTips}},
    {FORGING_EVENT, takeForgingEvent, {BOTTOM_SMELTER_INFO}},
    {CULTIVATION, &UserDataInfo::xiu_lian_info},
    {CULTIVATION_SHOWN, [](Text) {}},  // the HUD has no view for these two
    {TASK_MONSTERS_LEFT, [](Text) {}},

    {PERSONAL_BOSSES_BOUGHT, &UserDataInfo::bstzgmcs},
    {FREE_REVIVALS, &UserDataInfo::left_relive_time},
    {NO_AUTO_REVIVAL, [](Text) { hud([](GameUILayer &hud) { hud.is_auto_relive = false; }); }},
    {GATHERING, showGathering},
    {GATHERING_BROKEN, [](Text) { tell(&ActionBars::breakCollect); }},
    {GATHERED, [](Text text) { tell(&ActionBars::collectSuccess, Fields(text, ",").text(0)); }},
    {MAY_GATHER, [](Text text) { info().getMainRole().mCanCollect = text == "true"; }},
    {DRINKING, showDrinking},
    {DRINKING_BROKEN, [](Text) { tell(&ActionBars::breakHejiu); }},

    {GUILD_APPLICANT, takeApplicant, {dot(BOTTOM_GUILD_INFO)}},
    {GUILD_APPLICANT_GONE,
     [](Text text) { info().guild_apply_list.erase(Fields(text, " ").text(1)); },
     {dot(BOTTOM_GUILD_INFO)}},
    {WEDDING,
     [](Text text) {
         // The player's own wedding isn't announced to the player: the text is the name that is
         // compared.
         if (text != info().getMainRole().mName) marryBroadast(text);
     }},
    {VIEWED_PLAYER, takeViewedPlayer},
    {VIEWED_DRESS, &UserDataInfo::other_player_dress},
    {VIEWED_ITEMS_CLEARED, [](Text) { info().others_items_.clear(); }},

    {TELEPORTS_LEFT, &UserDataInfo::direct_go_times, {MIDDLE_TASK_LIST_INFO}},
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
