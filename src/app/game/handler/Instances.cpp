// What happens inside an instance, for the parts of the HUD that show it.
#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/PushTable.h"
#include "app/game/handler/ScriptDispatch.h"
#include "app/game/main/BattleScores.h"
#include "app/game/main/DemonTowerOverlay.h"
#include "app/game/main/InstanceHead.h"
#include "app/game/main/InstanceOverlay.h"
#include "app/game/main/TrialTowerOverlay.h"
#include "app/game/panel/challenges/KunLunPanel.h"
#include "app/game/panel/challenges/SLTowerGetItems.h"
#include "app/game/protocol/NetSend.h"
#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "native/net/Protocol.h"
#include "native/world/NetMap.h"

using namespace AlertDataCode;
using namespace resmng;
using namespace scriptmsg;

namespace GameClient {

namespace {

// BOUT_TIME is in seconds, as onYanwuBegin() sets it against the clock's epochSeconds().
// USUAL_COUNT_IN steps in when the server sends no positive number of digits.
constexpr int BOUT_TIME = 600, USUAL_COUNT_IN = 3;

// --- the two towers of waves

template <auto enter>
void resetTimer(int seconds, int news, Text wave) {
    // The order gives the names the wire's values 0, 1 and 2, so a new one may only go at the end.
    // Any other value does nothing.
    enum { ENTERED, NEXT_WAVE, NEW_TIME };
    // The method to call is a template argument: both towers share this body, and each still gets
    // a plain function for the table below.
    if (news == ENTERED) tell(enter, seconds);
    if (news == NEXT_WAVE) tell(&InstanceHead::announceWave, wave);
    if (news == NEW_TIME) setStageTime(seconds);
}

void openSLTowerSettlement(int wave, int lost, Text items) {
    // After a loss the items are only kept in the client state, and nothing is opened from here.
    // Otherwise they go straight to the panel and the state stays as it was.
    if (lost) {
        info().slzt_lost_item_ = items;
    } else {
        tell(&TrialTowerOverlay::openSLTowerItemPanel, wave, SLTowerGetItems::PASSED, items);
    }
}

void openSlztDropItem(int, int, Text types) {
    tell(&TrialTowerOverlay::onSLTowerDropItem, types);
}

void refSlztJifen(int total, int ofFloor, Text) {
    tell(&TrialTowerOverlay::updateSlztJifen, total, ofFloor);
}

void onKunlunPrize(int floor, int best, Text prize) {
    tell(&InstanceOverlay::showKunlunPrize, floor, prize);
    // The best floor matters only to the lobby panel. When that is not there, the number is
    // dropped.
    if (auto *lobby = findPanel<KunLunPanel>()) lobby->setMaxLv(best);
}

// --- personal bosses, battlefields, the island and the ring

void onEnterPersonalBoss(int, int, Text) {
    tell(&InstanceOverlay::onEnterPersonalBoss);
}

void onFinishPersonalBoss(int, int, Text) {
    tell(&InstanceOverlay::setFinished, true);
}

void onSzzcMapTime(int seconds, int isWon, Text) {
    // The clock starts whether or not the battle is won. A nonzero second number only adds the
    // sign of victory.
    tell(&InstanceHead::startCopyTime, seconds, false);
    tell(
        &InstanceOverlay::onHideTop, [] { NetSend::to_server(c2s_leave_szzc); }, "确定要退出？");
    if (isWon) tell(&InstanceHead::showWon);
}

template <BattleScores::Kind kind>
void showBattleScores(Text text) {
    // Scores that arrive on any other map are dropped. The kind is a template argument, so that
    // each code below gets its own function taking nothing but a text.
    if (info().getNetMap().mMap_ID == "smzc") tell(&BattleScores::showSMZCJiFen, kind, Fields(text, ","));
}

void onBingHuoTimes(int left, int, Text) {
    // Stored before the overlay is told, since the call carries no number.
    info().left_bing_times = left;
    tell(&InstanceOverlay::onUpDateBingHuoDaoTimes);
}

void onYanwuEnter(int fights, int, Text) {
    // Only exactly 1 counts as fighting. Any other number enters without a fight.
    tell(&InstanceOverlay::onEnterYanwuChang, fights == 1);
}

void onYanwuBegin(int start, int, Text) {
    // The server sends the moment the bout began, not what is left. With a start of 1000 and a
    // clock at 1100, 600 - 100 leaves 500 seconds.
    int64_t left = BOUT_TIME - (engine::Engine::get().clock().epochSeconds() - start);
    // Zero or less means the bout is over, and more than BOUT_TIME means the start lies ahead of
    // the local clock. Neither starts a timer. Within these bounds the cast to int loses nothing.
    if (left > 0 && left <= BOUT_TIME) tell(&InstanceHead::startCopyTime, int(left), false);
}

void onYanwuMapTime(int digits, int, Text) {
    tell(&InstanceHead::countIn, digits > 0 ? digits : USUAL_COUNT_IN, 1, nullptr);
}

void onYanwuEnd(int, int, Text) {
    tell(&InstanceHead::stopTime);
}

void onYanwuWin(int, int, Text) {
    tell(&InstanceHead::showYanwuWin);
}

// --- stages and the demon tower

void showInstanceReward(Text text) {
    // The order is fixed: "500,1200" gives 500 for the first label and 1200 for the second.
    Fields amounts(text, ",");
    tell(&InstanceHead::addRewardList, InstanceHead::Rewards{{"绑定元宝", amounts.num(0)}, {"经验值", amounts.num(1)}});
}

void takeDemonTokens(Text text) {
    // As with the times above, the new amount has to be in place before the overlay is told,
    // because the call does not pass it.
    info().zhan_yao_ling = toNumber(text);
    tell(&DemonTowerOverlay::updateZhanYaoLing);
}

// All of these take two ints and a text, whatever they read of them. That is why many leave
// parameters unnamed.
const ScriptHandlers rows{
    {s2c_slzt_maptime, resetTimer<&TrialTowerOverlay::onEnterSLTower>},
    {s2c_slzt_settlement, openSLTowerSettlement},
    {s2c_slzt_dropitem, openSlztDropItem},
    {s2c_slzt_refjifen, refSlztJifen},
    {s2c_kunlun_maptime, resetTimer<&InstanceOverlay::onEnterKunlun>},
    {s2c_kunlun_prize, onKunlunPrize},

    {s2c_enter_personal_boss, onEnterPersonalBoss},
    {s2c_finish_personal_boss, onFinishPersonalBoss},
    {s2c_szzc_maptime, onSzzcMapTime},
    {s2c_binghuodao_times, onBingHuoTimes},

    {s2c_yanwu_enter, onYanwuEnter},
    {s2c_yanwu_maptime, onYanwuMapTime},
    {s2c_yanwu_begin, onYanwuBegin},
    {s2c_yanwu_end, onYanwuEnd},
    {s2c_yanwu_win, onYanwuWin},
};

// These handlers get a text alone and split it themselves. On entering the demon tower all the
// fields are passed on, later only the first.
const AlertCodes codes{
    {INSTANCE_REWARD, showInstanceReward},
    {DEMON_TOWER_ENTERED, [](Text text) { tell(&DemonTowerOverlay::onEnterSYT, Fields(text, ",")); }},
    {DEMON_TOWER, [](Text text) { tell(&DemonTowerOverlay::updateSYT, Fields(text, ",").num(0)); }},
    {DEMON_TOKENS, takeDemonTokens},
    {BATTLE_SCORES, showBattleScores<BattleScores::SIDES>},
    {BATTLE_OWN_SCORE, showBattleScores<BattleScores::OWN>},
};

}  // namespace

}  // namespace GameClient
