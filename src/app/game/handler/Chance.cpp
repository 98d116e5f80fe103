// The games of chance: dice board, treasure hunt, chest dial, tigers and the festive tree.
#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/PushTable.h"
#include "app/game/handler/ScriptDispatch.h"
#include "app/game/model/ChanceState.h"
#include "app/game/panel/rewards/LotteryCardPanel.h"
#include "app/game/panel/shops/DialPanel.h"
#include "app/game/panel/shops/OldTreasureHuntPanel.h"
#include "app/game/panel/shops/QbgPanel.h"
#include "app/game/panel/shops/TigerPanel.h"
#include "app/game/panel/shops/TreasureHuntPanel.h"
#include "app/game/panel/shops/XmasTreePanel.h"
#include "app/resmng/Effects.h"
#include "app/resmng/PanelKeys.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "native/net/Protocol.h"
#include "native/world/GameData.h"

using namespace resmng;
using namespace scriptmsg;

namespace GameClient {

namespace {

// --- the dice board

void onQbgInfo(int floor, int cell, Text free) {
    stateOf<DiceBoardState>().qbgInfo_ = {floor, cell, toNumber(free)};
    if (auto *board = findPanel<QbgPanel>()) board->update();
}

// Null for a position that is not on the board.
QbgInfo *moveOnBoard(int position) {
    // The position is parsed before the negative check, but the result is used only once both
    // checks have passed.
    const data::BoardPlace place = data::parseQbgPos(position);
    if (position < 0 || place.floor >= data::QBG_MAX_LAYER) {
        engine::logWarning("wrong pos %d", position);
        return nullptr;
    }
    // A move tells only where the piece now stands, so the free count is carried over from the
    // stored state, or is 0 when no onQbgInfo has come yet. The pointer returned leads into this
    // shared state, so what a caller changes through it stays.
    std::optional<QbgInfo> &board = stateOf<DiceBoardState>().qbgInfo_;
    board = {place.floor, place.cell, board ? board->free : 0};
    return &*board;
}

// Unlike onQbgQbMore, this sets the free count to 0. The state changes even while no board is
// open; only the showing needs the panel.
void onQbgQbOne(int from, int to, Text won) {
    QbgInfo *state = moveOnBoard(to);
    if (!state) return;
    state->free = 0;
    if (auto *board = findPanel<QbgPanel>()) board->showQbOne(from, to, won);
}

// Goes by the target alone and leaves the free count as it was. A position off the board shows
// nothing, not even what was won.
void onQbgQbMore(int, int to, Text won) {
    if (!moveOnBoard(to)) return;
    if (auto *board = findPanel<QbgPanel>()) board->showQbMore(won);
}

// --- the treasure hunt

constexpr size_t WON_KEPT = 30;

TreasureHuntState &hunt() {
    return stateOf<TreasureHuntState>();
}

void onXbTimer(int toBoundDraw, int toIngotDraw, Text freeDrawsUsed) {
    hunt().xunbaoTimers = {toBoundDraw, toIngotDraw, toNumber(freeDrawsUsed)};
    if (auto *panel = findPanel<TreasureHuntPanel>()) panel->updateTimer();
}

// Only stores the two counts; the panel key in the scripts table belongs to this message.
void onGetXBLInfo(int equipmentTokens, int ringTokens, Text) {
    hunt().xbl_equip_times = equipmentTokens;
    hunt().xbl_tejie_times = ringTokens;
}

// "name,count"
void takeTreasure(Text text) {
    const Fields fields(text, ",");
    std::deque<Won> &won = info().xun_bao_msg;
    won.push_back({GameData::clock().epochSeconds(), fields.text(0), fields.num(1)});
    // One entry is added per message and at most one dropped, the oldest: the 31st pushes out the
    // first, so 30 remain.
    if (won.size() > WON_KEPT) won.pop_front();
    if (auto *panel = findPanel<TreasureHuntPanel>()) panel->onLotteryResult(fields.text(0), fields.num(1));
}

// "name|count;name|count"
void onGetSpRingLotteryList(int, int, Text text) {
    // Cleared first, so each message replaces the list instead of adding to it.
    hunt().sp_ring_lottery_list_.clear();
    for (const std::string &entry : split(text, ";")) {
        const Fields fields(entry, "|");
        // A name that gives type 0 is left out. With "A|2;B|1" and no item B, the list holds just
        // A's type with count 2.
        if (int type = ui::itemNamed(fields.text(0)).typeId)
            hunt().sp_ring_lottery_list_.push_back({type, fields.num(1)});
    }
}

// Wire form: int count, then so many entries. They overwrite the list from its start; what a longer one held behind
// them stays.
template <class Entry, class Read>
void readOver(std::vector<Entry> &list, Packet &in, Read read) {
    // Entries gather in a vector of their own, so a packet that breaks off halfway leaves the list
    // untouched.
    std::vector<Entry> entries;
    // The failure check ends the loop early when the count promises more than the packet holds. A
    // count of 0 or less reads nothing and changes nothing.
    for (int left = in.read_int(); left > 0 && !in.failed(); --left) entries.push_back(read());
    if (in.failed()) return;
    // The list grows if need be but never shrinks. With 5 entries held and 3 received, it stays at
    // 5 and the first 3 are overwritten; with 7 received, it grows to 7.
    list.resize(std::max(list.size(), entries.size()));
    std::copy(entries.begin(), entries.end(), list.begin());
}

void notifyLotteryList(Packet &in) {
    // Braces guarantee that the reads run from left to right, so the first int on the wire becomes
    // the first member. Parentheses would leave that order open.
    readOver(hunt().lottery_list_, in, [&] { return Gift{in.read_int(), in.read_int()}; });
    if (auto *panel = findPanel<OldTreasureHuntPanel>()) panel->update_items(OldTreasureHuntPanel::TREASURES);
}

void notifyCardDefList(Packet &in) {
    readOver(hunt().carddef_list_, in, [&] { return std::pair{in.read_int(), in.read_int()}; });
    if (auto *cards = findPanel<LotteryCardPanel>()) cards->redraw();
}

// Nothing is redrawn here; the list is only kept.
void notifyLotteryTimesList(Packet &in) {
    readOver(hunt().lottery_times_list_, in, [&] { return std::pair{in.read_int(), in.read_string()}; });
}

// --- the chest dial

void onOpenBox(int chest, int cell, Text) {
    // Nothing is stored: without an open dial the opened cell is dropped. Cells are handed over
    // one by one under the main character's name, and onOpenBoxesEnd then has the dial show them.
    if (auto *dial = findPanel<DialPanel>()) dial->addEffect(role().mName, chest, cell);
}

void onOpenBoxesEnd(int, int, Text) {
    if (auto *dial = findPanel<DialPanel>()) dial->showEffects();
}

void onGetServerBoxInfo(int, int, Text log) {
    if (auto *dial = findPanel<DialPanel>()) dial->updateServerBoxInfo(log);
}

// --- the tigers

std::optional<TigerInfo> &tigers() {
    // Empty until onTigerInfo has come; the kill and score handlers rely on that to tell whether
    // there is anything to update.
    return stateOf<TigerState>().tigerInfo_;
}

// "type&count&white"
TigerCell readTigerCell(Text text) {
    const Fields fields(text, "&");
    return {fields.num(0), fields.num(1), fields.num(2)};
}

void onTigerInfo(int score, int hits, Text cells) {
    // Starts from an empty set of cells, so none from an earlier message survive. It must precede
    // the loop, which writes into the optional's value. A text "3=1&2&0" fills cell 3 with 1, 2
    // and 0.
    tigers() = {score, hits, {}};
    for (const auto &[number, cell] : splitNumberDic(cells, ",", "=")) tigers()->tPosInfo[number] = readTigerCell(cell);
    if (auto *panel = findPanel<TigerPanel>()) panel->updateTigerInfo();
}

void onTigerKill(int number, int hits, Text cell) {
    // A kill before the first full info is dropped, since an empty optional has no value to write
    // to.
    if (!tigers()) return;
    tigers()->tTimes = hits;
    tigers()->tPosInfo[number] = readTigerCell(cell);
    if (auto *panel = findPanel<TigerPanel>()) panel->updateTigerKill(number);
}

void onTigerScoreAdd(int score, int hits, Text) {
    if (!tigers()) return;
    tigers()->tScore = score;
    tigers()->tTimes = hits;
    if (auto *panel = findPanel<TigerPanel>()) panel->updateTigerScore();
}

void onTigerAllKill(int prize, int typeId, Text) {
    if (auto *panel = findPanel<TigerPanel>()) panel->showKillAllReward(prize, typeId);
}

// --- the festive tree

void onXmasTreeInfo(int stagesDone, int ornaments, Text) {
    if (auto *tree = findPanel<XmasTreePanel>()) tree->updateInfo(stagesDone, ornaments);
}

void onXmasTreeOpen(int stagesDone, int ornaments, Text multiplier) {
    auto *tree = findPanel<XmasTreePanel>();
    if (!tree) return;
    tree->updateInfo(stagesDone, ornaments);
    // Both the update and the effect need the tree's panel open. A multiplier of "2" plays the
    // effect, "1" doesn't.
    if (toNumber(multiplier) > 1)
        playEffect({.path = "interface/zuoqibaoji", .parent = ui::Hud::current(), .zorder = 1000});
}

const ScriptHandlers scripts{
    {s2c_qbg_info, onQbgInfo, {dot(QIBAO)}},
    {s2c_qbg_qb_one, onQbgQbOne, {dot(QIBAO)}},
    {s2c_qbg_qb_more, onQbgQbMore},
    {s2c_xb_getitems, nothingMore, {QIBAO, TREASURE_INFO}},

    {s2c_xbtimer, onXbTimer, {dot(TREASURE_INFO)}},
    {s2c_getXBLInfo, onGetXBLInfo, {TREASURE_INFO}},
    {s2c_specialring_lottery_list, onGetSpRingLotteryList},

    {s2c_open_box, onOpenBox},
    {s2c_open_boxes_end, onOpenBoxesEnd},
    {s2c_get_server_box_info, onGetServerBoxInfo},

    {s2c_tiger_info, onTigerInfo, {dot(ACTIVITY_ALL_BUTTON)}},
    {s2c_tiger_kill, onTigerKill, {dot(ACTIVITY_ALL_BUTTON)}},
    {s2c_tiger_scoreadd, onTigerScoreAdd},
    {s2c_tiger_allkill, onTigerAllKill},

    {s2c_xmastree_info, onXmasTreeInfo},
    {s2c_xmastree_open, onXmasTreeOpen},

    // Scratch cards have no window.
    {s2c_ggk_getiteminfo, nothingMore},
    {s2c_ggk_lottery, nothingMore},
    {s2c_ggk_isopen, nothingMore},
};

// The two point codes name a member of UserDataInfo instead of a function; treasure won goes
// through takeTreasure.
const AlertCodes codes{
    {AlertDataCode::DICE_POINTS, &UserDataInfo::qi_bao_ji_fen_info, {QIBAO}},
    {AlertDataCode::TREASURE_POINTS, &UserDataInfo::xun_bao_ji_fen_info, {XUN_BAO_MALL_INFO, QIBAO}},
    {AlertDataCode::TREASURE_WON, takeTreasure},
};

// These messages come as packets that their handlers read themselves, not as two ints and a text
// like the scripts above.
const Handlers rows{
    {NetProtocol::cNotifyLotteryList, notifyLotteryList},
    {NetProtocol::cNotifyCardDefList, notifyCardDefList},
    {NetProtocol::cNotifyLotteryTimesList, notifyLotteryTimesList},
};

}  // namespace

}  // namespace GameClient
