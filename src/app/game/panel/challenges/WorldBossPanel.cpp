/*
 * Fills the boss window with one of three views: the event's slots, a group of field bosses, or
 * the guardians of the battlefield. show only asks the server for the times; fillTab later picks
 * the view and notes the player's level, so that refresh can tell when the view is out of date.
 * The event has a layout of its own on the board, while the other tabs share the list that comes
 * with the base class.
 */
#include "app/game/panel/challenges/WorldBossPanel.h"

#include "app/game/model/BossTimes.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/challenges/ChallengeTexts.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Constants.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/BossFigure.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/GoTo.h"
#include "app/ui/Later.h"
#include "engine/ui/Layout.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

using namespace resmng;
using std::to_string;

namespace {

// The tabs between these two are the field groups, and a tab's number is also its group's.
constexpr int EVENT_TAB = 1, BATTLEFIELD_TAB = 5;
constexpr int maxNewWorldBossTimer = 5, SLOTS = 2, SLOT_CELLS = 6;
constexpr const char *NUMERALS[]{"一", "二", "三", "四", "五", "六", "七", "八", "九", "十"};

void askForTimes() {
    NetSend::to_server(scriptmsg::c2s_worldboss_reftime);
}

void goTo(const data::Boss &boss) {
    NetSend::getGiftReward("WorldBoss_" + to_string(boss.id));
}

void join(const data::Boss &boss, bool running) {
    const BossEvent &event = *info().new_boss;
    if (!running) return FadeMsgPanel::show_common_msg(event.open ? "此boss已被击杀" : "活动还未开始");
    // timesLeft is used as a count of joins made: 4 still goes through, 5 is refused.
    if (event.timesLeft < maxNewWorldBossTimer) return goTo(boss);
    FadeMsgPanel::show_common_msg("今天的参与次数已达到上限,请明天再来");
}

// Nothing for a boss of whom the server has said nothing.
std::optional<double> secondsLeft(const std::map<std::string, int> &told, const data::Boss &boss) {
    auto found = told.find(boss.name);
    if (found == told.end()) return std::nullopt;
    return stateOf<BossTimes>().left(found->second);
}

// While the event is closed, its next group.
const data::BossRotation &shownGroup(const BossEvent &event) {
    // The index counts from 1, and a closed event looks one ahead: index 2 gives number 3, which
    // is row 2. A number outside the table falls back to row 0. The sum is made in 64 bits, so
    // that the highest index cannot overflow.
    int64_t number = int64_t(event.index) + !event.open;
    bool exists = number >= 1 && number <= int64_t(data::newboss.size());
    return data::newboss.rows()[exists ? size_t(number - 1) : 0];
}

// Where this is true, limit - 1 is a valid index into NUMERALS; the rows of the list rely on it.
bool isGated(const data::Boss &boss) {
    return boss.limit >= 1 && boss.limit <= std::ssize(NUMERALS) && boss.name != "通天教主";
}

const PanelRow row = panelRow<WorldBossPanel>(WORLD_BOSS_INFO);

}  // namespace

WorldBossPanel::WorldBossPanel(CloseCallback close, const PanelArgs &tab)
    : BossWindow(std::move(close), tab.num(0)), event_("interface/UI_World_Boss") {
    view().setActive("Button_Boss5", isShowSzzc(role().mLevel, info().zhuan_sheng_level));
    engine::Widget *board = view().get("ImageView_45000");
    board->add(event_.take())->align({0.5, 0.5}, {board->size().width / 2, board->size().height / 2});
    event_.root()->setVisible(false);
}

void WorldBossPanel::show() {
    askForTimes();
}

void WorldBossPanel::refresh() {
    // level_ is 0 until the first fill, so an early refresh does nothing; later a changed level
    // leads back to the event tab.
    if (level_ && level_ != role().mLevel) changeTag(EVENT_TAB, true);
}

void WorldBossPanel::fillTab(int tab) {
    level_ = role().mLevel;
    event_.root()->setVisible(tab == EVENT_TAB && info().new_boss);
    rows_.list()->setActive(tab != EVENT_TAB);
    if (tab == EVENT_TAB) return showEvent();
    tab == BATTLEFIELD_TAB ? showBattlefields() : showGroup(tab);
}

// --- the event

void WorldBossPanel::showEvent() {
    foldUp();
    if (!info().new_boss) return;
    const std::vector<int> &ids = shownGroup(*info().new_boss).ids;
    for (int slot = 1; slot <= SLOTS; ++slot) {
        // A slot without an id, or with an id that the table lacks, is hidden.
        const data::Boss *boss = slot <= std::ssize(ids) ? data::propBoss.find(ids[size_t(slot - 1)]) : nullptr;
        event_.setVisible("ImageView_" + to_string(slot), boss != nullptr);
        if (boss) fillSlot(slot, *boss);
    }
}

void WorldBossPanel::fillSlot(int number, const data::Boss &boss) {
    std::string n = to_string(number);
    ui::LayoutView slot = event_.part("ImageView_" + n);
    const BossEvent &event = *info().new_boss;
    // A boss without a told time counts as 0 seconds away and so as running.
    double seconds = secondsLeft(info().new_boss_relive_info, boss).value_or(0);
    bool running = seconds <= 0;

    slot.setText("name" + n, boss.name);
    showLair(slot, boss.bg_name);
    ui::BossFigure::showIn(*slot.get("Panel_figure"), boss.res_id);
    showDrops(boss.drop_items, SLOT_CELLS, ui::CountStyle::Stack,
              [&slot](int cell) { return slot.get("item" + to_string(cell)); });
    slot.setVisible("ImageView_jisha", !running && event.open);
    slot.setText("Button_" + n, "参加(" + to_string(event.timesLeft) + "/" + to_string(maxNewWorldBossTimer) + ")");
    // running is copied in, so a tap goes by the state at the last fill.
    slot.onTap("Button_" + n, [&boss, running] { join(boss, running); });

    engine::Label &time = *slot.get<engine::Label>("time" + n);
    time.setColor(engine::Layout::color(running ? "good" : "bad"));
    // A slot is filled more than once on the same label; a countdown left from the last fill would
    // write over the new text.
    ui::stopCountdown(time);
    if (running) return time.setText("活动进行中");
    // When the wait ends, slot 1 asks the server for the times anew, while slot 2 only redraws
    // itself.
    auto end = [this, number, &boss] { number == 1 ? askForTimes() : fillSlot(number, boss); };
    ui::countdown(time, seconds, end, challenge::hoursText);
}

// --- the lists

void WorldBossPanel::showGroup(int group) {
    std::vector<const data::Boss *> bosses;
    // The group is the hundreds digit of the tag: 1234 % 1000 / 100 is 2. The loop takes
    // references because the list keeps the addresses of the table's rows; a copy would be gone
    // after its turn.
    for (const data::Boss &boss : data::propBoss)
        if (boss.tag % 1000 / 100 == group) bosses.push_back(&boss);

    listBosses(bosses, [](const ui::LayoutView &row, const data::Boss &boss) {
        const bool gated = isGated(boss), tooLow = role().mLevel < boss.leastLevel();
        row.setVisible("Label_zonetitle_0_0_1", gated);
        row.setVisible("Label_zonetitle_0_1_1", gated);
        row.setText("Label_timetitle", gated || tooLow ? "进入限制：" : "刷新间隔：");
        // A level that is too low wins over the gate: limit 2 shows 二转 only to a player who has
        // the level.
        row.setText("Label_time", tooLow  ? to_string(boss.leastLevel()) + "级"
                                  : gated ? NUMERALS[boss.limit - 1] + std::string("转")
                                          : boss.intervalInWords());
        row.setPicture("ImageView_flag", tooLow ? "#bossflag3.png" : "#bossflag1.png");
        row.onTap("Button_goto", [&boss] {
            // A boss without an interval is reached through ui::fly, with the request as its
            // callback; for the others it is sent at once.
            const bool standsInTheField = !boss.interval;
            standsInTheField ? ui::fly([&boss] { goTo(boss); }) : goTo(boss);
        });
        if (auto seconds = secondsLeft(info().boss_relive_info, boss); seconds && !gated) showReturn(row, *seconds);
    });
    showListAction();
}

void WorldBossPanel::showBattlefields() {
    std::vector<const data::Boss *> guardians;
    for (const data::Boss &guardian : data::propShengZhuangZC) guardians.push_back(&guardian);

    listBosses(guardians, [](const ui::LayoutView &row, const data::Boss &guardian) {
        row.setText("Label_timetitle", "活动时间：");
        row.setText("Label_time", guardian.intervalInWords());
        row.onTap("Button_goto", [&guardian] { NetSend::to_server(scriptmsg::c2s_enter_szzc, guardian.id); });
    });
}
