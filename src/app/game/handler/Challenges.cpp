// What the windows of the challenges are told. One that is closed misses it, and asks again when it opens.
#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/PushTable.h"
#include "app/game/handler/ScriptDispatch.h"
#include "app/game/model/TrialSettlement.h"
#include "app/game/panel/challenges/ChallengeTexts.h"
#include "app/game/panel/challenges/FuMo.h"
#include "app/game/panel/challenges/GouHuoPanel.h"
#include "app/game/panel/challenges/KunLunPanel.h"
#include "app/game/panel/challenges/MopUpPanel.h"
#include "app/game/panel/challenges/PersonalBoss.h"
#include "app/game/panel/challenges/PersonalCopy.h"
#include "app/game/panel/challenges/SLTowerGetItems.h"
#include "app/game/panel/challenges/SLTowerJFShopPanel.h"
#include "app/game/panel/challenges/SlTowerPanel.h"
#include "app/game/panel/challenges/SuoYaoTa.h"
#include "app/game/panel/challenges/YanwuPanel.h"
#include "app/game/panel/challenges/YbPanel.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "native/net/Protocol.h"

using namespace resmng;
using namespace scriptmsg;

namespace GameClient {

namespace {

// --- the challenge channel and the copies

void openChallengeInfo(int type, int sub, Text text) {
    // Only the two demon tasks use this value of sub; for the copies and the tower it is passed on
    // like any other.
    constexpr int OPEN_WINDOW = 3;
    if (type == challenge::COPIES) tell(&PersonalCopy::initInfo, sub, text);
    if (type == challenge::DEMON_TOWER) tell(&SuoYaoTa::initInfo, sub, text);
    // The copies and the tower are done at this point, and so is a type that none of these windows
    // handles.
    if (type != challenge::DEMON_TASK && type != challenge::GREAT_DEMON_TASK) return;
    tell(&FuMo::initInfo, sub, text);
    // A window that was already open has been told above. One opened here gets only the type, not
    // the text.
    if (sub == OPEN_WINDOW) openPanel(KILLDEMON, type);
}

void onFirstTimeFm(int flag, int, Text) {
    info().isfirstTimeToFm = flag;
}

// The prizes go to one window only: the copies if they are open, else the results if those are,
// else a new results window that starts with them. The order of the checks decides who gets them
// when both are open.
void onCopyMopUp(int kind, int copyId, Text prizes) {
    if (auto *copies = findPanel<PersonalCopy>()) return copies->addMopupPrize(prizes, kind, copyId);
    if (auto *results = findPanel<MopUpPanel>()) return results->addPrizeShow(prizes);
    openPanel(MOPUP, {prizes, kind, copyId});
}

void onPersonalBoss(int challengesLeft, int, Text times) {
    // The number left is kept for a window that opens later; the times reach only one that is open
    // now.
    info().left_boss_times = challengesLeft;
    tell(&PersonalBoss::updateLeftTime, challengesLeft, times);
}

// --- the trial tower

void openSLZTpanel(int tickets, int bestWave, Text ranks) {
    // This push opens the lobby, so the window is filled through the pointer that openPanel gives
    // back, if there is one.
    if (auto *lobby = openPanel<SlTowerPanel>()) lobby->setInfo(tickets, bestWave, ranks);
}

// The result is kept in TrialSettlement before the window is told, so a redraw isn't lost while
// the window is closed. A second redraw of a slot replaces the first: after types 4 and 9 for slot
// 2, 9 is kept.
void reRandomSlztItem(int slot, int type, Text rerolls) {
    auto &settlement = stateOf<TrialSettlement>();
    settlement.redrawn[slot] = type;
    settlement.rerolls = rerolls;
    tell(&SLTowerGetItems::getReRandomItem, slot, type, rerolls);
}

void openSlztJFShop(int tab, int, Text goods) {
    if (auto *shop = openPanel<SLTowerJFShopPanel>()) shop->setData(tab, goods);
}

void setSlztData(int points, int, Text) {
    // New points only change a shop that is open; unlike openSlztJFShop, this doesn't open one.
    tell(&SLTowerJFShopPanel::updateJifen, points);
}

// --- the secret realm

void onKunlunInfo(int floor, int price, Text state) {
    // The three values travel with the opening itself, as arguments of the panel, so there is no
    // separate call to fill it.
    openPanel(KUNLUN_INFO, {floor, price, state});
}

void onKunlunReset(int price, int scrolls, Text) {
    tell(&KunLunPanel::resetSucc, price, scrolls);
}

void onKunlunMopup(int start, int left, Text) {
    tell(&KunLunPanel::setMopup, start, left);
}

void onKunlunMopupPrize(int floor, int, Text prizes) {
    tell(&KunLunPanel::onMopupPrize, floor, prizes);
}

// --- the contest

void onYanwuNpcTalk(int, int, Text) {
    openPanel(YANWU);
}

// "defender|challenger|overlord|stake|wins"
void onYanwuInfo(int spectators, int, Text text) {
    // Splits the text at "|" into the five parts named above, with '&' as the inner separator.
    std::vector<std::string> fields = challenge::namedRecords(text, "|", '&');
    // A shorter text is filled up with empty strings, so that fields[4] exists.
    fields.resize(5);
    // The number of spectators comes from the first int and not from the text, and goes between
    // the challenger and the overlord.
    tell(&YanwuPanel::updateYanwuInfo, fields[0], fields[1], spectators, fields[2], toNumber(fields[3]),
         toNumber(fields[4]));
}

void onYanwuMasterInfo(int, int, Text overlords) {
    tell(&YanwuPanel::showRank, overlords);
}

void onYanwuBet(int stake, int, Text) {
    // The message is shown even if the contest window has been closed since the bet was placed;
    // only the window's own update needs it open.
    FadeMsgPanel::show_common_msg("下注成功");
    tell(&YanwuPanel::onBet, stake);
}

void onYanwuBetCancel(int, int, Text) {
    FadeMsgPanel::show_common_msg("已取消下注");
    tell(&YanwuPanel::onBetCancel);
}

// --- the escort

void onShowYb(int, int, Text) {
    openPanel(YB_INFO);
}

void onYbInfo(int, int, Text state) {
    // Only refreshes an open window. Opening it is the work of onShowYb, which passes no state.
    tell(&YbPanel::update, state);
}

void onYbFresh(int grade, int route, Text before) {
    tell(&YbPanel::onFresh, grade, route, before);
}

void onYbReward(int, int, Text result) {
    // The result is handed over at the opening, so it is seen whether or not the escort window is
    // open.
    openPanel(YB_REWARD_INFO, result);
}

// Each handler gets two ints and a text, and leaves those its message doesn't use unnamed. The
// rows with nothingMore keep nothing and only tell the panels listed behind them. A handler that
// uses tell reaches open windows, one that uses openPanel brings the window up, so the choice
// decides whether a push may interrupt the player.
const ScriptHandlers rows{
    {s2c_challenge, openChallengeInfo},
    {s2c_isFristTime_fm, onFirstTimeFm},
    {s2c_mop_up, onCopyMopUp},
    {s2c_mop_up_item_change, nothingMore, {MOPUP_CANGKU}},
    {s2c_personal_boss_info, onPersonalBoss},

    {s2c_slzt_open, openSLZTpanel},
    {s2c_slzt_resgetitems, nothingMore, {SLZT_BANK_INFO, SLZT_INFO}},
    {s2c_slzt_rerandom, reRandomSlztItem},
    {s2c_slzt_jfshopgoods, openSlztJFShop},
    {s2c_slzt_jfshopref, setSlztData},

    {s2c_kunlun_info, onKunlunInfo},
    {s2c_kunlun_reset, onKunlunReset},
    {s2c_kunlun_mopup, onKunlunMopup},
    {s2c_kunlun_mopupprize, onKunlunMopupPrize},

    {s2c_yanwu_npctalk, onYanwuNpcTalk},
    {s2c_yanwu_info, onYanwuInfo},
    {s2c_yanwu_masterinfo, onYanwuMasterInfo},
    {s2c_yanwu_bet, onYanwuBet},
    {s2c_yanwu_betcancel, onYanwuBetCancel},

    {s2c_yb_show, onShowYb},
    {s2c_yb_info, onYbInfo},
    {s2c_yb_fresh, onYbFresh},
    {s2c_yb_show_reward, onYbReward},
};

// The bonfire comes as an alert code and not as a script message, so it is registered in the table
// that notifyAlert uses and must not share its code with a row of another file. showDrinking calls
// the same update with the number of sips.
const AlertCodes codes{{AlertDataCode::BONFIRE, [](Text counter) { tell(&GouHuoPanel::update, counter); }}};

}  // namespace

}  // namespace GameClient
