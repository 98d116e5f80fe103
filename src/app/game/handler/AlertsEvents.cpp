// Pushed values of events and games of chance.
#include "app/game/data/Activities.h"
#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/PushTable.h"
#include "app/game/main/ActivityNotices.h"
#include "app/game/model/OpenTimes.h"
#include "app/game/panel/events/HuoDong.h"
#include "app/game/panel/events/LeiJiXiaoFei.h"
#include "app/game/panel/events/MergeServerActivity.h"
#include "app/game/panel/events/SprintActivityPanel.h"
#include "app/game/panel/events/SprintRules.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Hud.h"
#include "app/ui/OpenPanels.h"
#include "engine/core/Clock.h"
#include "native/world/GameData.h"

using namespace AlertDataCode;
using namespace resmng;

namespace GameClient {

namespace {

constexpr int EVENT_BOSS_COMES = 10;  // among the events

// "event,notice"
void takeEventStart(Text text) {
    const Fields fields(text, ",");
    const int id = fields.num(0);
    std::map<std::string, bool> &alive = info().MON_LIST;
    // The first event fills in all field bosses as not alive, so the list also names those that
    // haven't come yet.
    if (alive.empty())
        for (std::string_view boss : data::FIELD_BOSSES) alive.emplace(boss, false);
    const data::Activity *event = data::propActivity.find(id);
    // Marks the boss under the name of its event; the row FIELD_BOSS_DEAD clears the mark under
    // the name it is sent, so the two names have to be the same.
    if (event && event->isFieldBoss()) alive[event->name] = true;
    // The same flag is written by the row EVENT_BOSS, which can also clear it. The dots are
    // counted here because the row EVENT_STARTS has no Tell of its own.
    if (id == EVENT_BOSS_COMES) {
        info().zzml_is_alive = true;
        updateNtips(ACTIVITY_ALL_BUTTON);
    }
    // The notice is told for every id, also for one that propActivity doesn't have.
    tell(&ActivityNotices::showActivityNotice, id, fields.text(1));
}

void takeServerDay(Text text) {
    const Fields fields(text, ",");
    // The zone is set before the panels are refreshed, since the dates they show depend on it. A
    // text with the day alone leaves the zone as it is.
    if (fields.count() > 1) setServerZone(fields.num(1));
    // exchange stores the new day and gives back the old one. If the old day is 3, a push of "4"
    // goes on, and a second "4" stops at the next line.
    const bool dayBegins = std::exchange(info().server_start_day, fields.num(0)) != fields.num(0);
    if (!dayBegins) return;
    refreshPanels();  // dates
    if (ui::Hud *hud = ui::Hud::current()) hud->panels->askAgain();
}

// Builds the tab anew if it shows, and counts the dots.
template <class Panel, int... tab>
void update() {
    // The tab numbers are optional: update<MergeServerActivity> calls update() with nothing, while
    // update<LeiJiXiaoFei, LeiJiXiaoFei::SPENDING> passes that one tab. A closed panel is skipped,
    // as the value is already stored for later.
    if (auto *panel = findPanel<Panel>()) panel->update(tab...);
}

template <sprint::Contest contest>
std::vector<Tell> sprintTab() {
    // Both run after the row has stored its value: first the tab of this contest is rebuilt, then
    // the dot of the sprint is counted.
    return {update<SprintActivityPanel, contest>, dot(SPRINT_ACTIVITY_INFO)};
}

void takeMysteryState(Text text) {
    const Fields fields(text, ",");
    // Nothing is stored here, so the state only reaches a window that is open.
    if (auto *panel = findPanel<HuoDong>()) panel->update(fields.text(0), fields.big(1));
}

// Also an empty text says that the sprint is on: its first tier isn't reached.
void takeSprintTopUps(Text text) {
    // numbers would give an empty list for an empty text; the single 0 keeps the two cases apart.
    info().congzi_fanli_info = text.empty() ? std::vector{0} : numbers(text);
}

// The first number is the total and the rest are the states of the rewards: "50,1,0" stores 50 and
// the list 1, 0. An empty text stores 0 and an empty list.
void takeSpent(Text text) {
    std::vector<int> values = numbers(text);
    info().total_xiao_fei = values.empty() ? 0 : values.front();
    // The check is needed, as erasing the first element of an empty vector is undefined.
    if (!values.empty()) values.erase(values.begin());
    info().xiao_fei_reward_info = std::move(values);
}

void takeMergeEvent(Text text) {
    // The arrival of the push turns the event on, whatever its text says.
    info().is_merge_server_activity = true;
    info().is_merge_server_activity_info = Fields(text, ",");
}

void takeSpendingState(Text text) {
    Fields fields(text, ",");
    info().lei_ji_xiao_fei_info = {fields.num(0), fields.num(1)};
}

// A row is a code, how its text is stored, and what is told afterwards. A member pointer stores
// into that field of the user data; a function or lambda is for texts that need splitting or that
// change more than one field. Rows without a third part tell nobody, so their values wait until
// something reads them.
const AlertCodes rows{
    {EVENT_STARTS, takeEventStart},
    {FIELD_BOSS_DEAD, [](Text text) { info().MON_LIST[Fields(text, ",").text(0)] = false; }},
    {EVENT_BOSS,
     [](Text text) { info().zzml_is_alive = Fields(text, ",").text(0) == "true"; },
     {dot(ACTIVITY_ALL_BUTTON)}},
    {SERVER_DAY, takeServerDay},

    {SPRINT_TOP_UP, takeSprintTopUps, sprintTab<sprint::TOP_UP>()},
    {SPRINT_SPENT, takeSpent, sprintTab<sprint::SPENDING>()},
    {SPRINT_STRENGTHEN, &UserDataInfo::qiang_hua_reward_info, sprintTab<sprint::STRENGTHENING>()},
    {SPRINT_SOUL, &UserDataInfo::yuan_shen_reward_info, sprintTab<sprint::SOUL>()},
    {SPRINT_GOD_POWER, &UserDataInfo::shen_li_reward_info, sprintTab<sprint::GOD_POWER>()},
    {SPRINT_FAME, &UserDataInfo::yang_ming_reward_info, sprintTab<sprint::FAME>()},

    {MYSTERY_EVENT, &UserDataInfo::is_open_huo_dong, {&GameUILayer::addHuoDong}},
    {MYSTERY_EVENT_STATE, takeMysteryState},
    {SPENDING_EVENT, &UserDataInfo::is_open_leiji_xiao_fei, {&GameUILayer::addLeiJiXiaoFei}},
    {SPENDING_EVENT_STATE, takeSpendingState, {update<LeiJiXiaoFei, LeiJiXiaoFei::SPENDING>}},
    {MERGE_EVENT, takeMergeEvent, {update<MergeServerActivity>, dot(ACTIVITY_ALL_BUTTON)}},
    {MERGE_DAY, &UserDataInfo::merge_server_day_},
    {EVENT_TOP_UP, &UserDataInfo::server_activity_congzi_yuanbao},
    {MALL_DISCOUNT, &UserDataInfo::mall_limit_time_discount_info, {MALL_INFO}},
    {MARRIAGE_EVENT, &UserDataInfo::marry_act_info, {BOTTOM_ROLE_INFO}},
};

}  // namespace

}  // namespace GameClient
