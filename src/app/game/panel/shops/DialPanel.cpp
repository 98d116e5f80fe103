/*
 * Three tabs choose a chest, and its row in the data table fills the dial and the counts. A tap on
 * an open button passes through tapOpen and openNum to the server, and the pointer turns idly
 * until the answer. Results are gathered by addEffect and released by showEffects, which must come
 * after them; it logs them and spins to the last. dialing_ and the two tagged waits share the job
 * of keeping taps out meanwhile, and the item offers are withheld until the pointer rests.
 */
#include "app/game/panel/shops/DialPanel.h"

#include "app/game/model/ItemQuery.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/items/ItemOffers.h"
#include "app/game/panel/shops/Showing.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/GoTo.h"
#include "app/ui/Hud.h"
#include "app/ui/ItemManager.h"
#include "app/ui/ItemName.h"
#include "app/ui/Later.h"
#include "app/ui/Paying.h"
#include "app/ui/Question.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/ListView.h"
#include "engine/ui/RichText.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

using namespace engine;
using FadeMsgPanel::show_common_msg;

namespace {

constexpr size_t LOG_LINES = 30;
constexpr float FIRST_CELL = 113, SPIN_TURNS = 8;  // degrees, clockwise from the top; full turns
// All in seconds: the spin to the prize, one idle turn while waiting, the pause after a tap, and
// the longest wait for the server.
constexpr double SPIN = 2, WAITING_TURN = 0.3, LOCK = 1.5, PATIENCE = 10;
// Tags of timed actions on the panel. A tag that is still running is itself the lock, so isLocked
// needs no extra flags for them.
constexpr int LOCKED = 1, ASKED = 2;
constexpr Color OWN_NAME{13, 214, 14, 255}, OTHER_NAME{247, 249, 16, 255};

int64_t held(int typeId) {
    return ItemQuery::bag().ofType(typeId).count();
}

// The prize is in the bag before the pointer rests.
void withholdOffers(bool withheld) {
    if (auto *offers = hudPart<ItemOffers>()) offers->setWithheld(withheld);
}

// The cast holds because the row below registers this function for DialPanel alone.
void selectArgument(FeaturePanel &panel, const PanelArgs &args) {
    static_cast<DialPanel &>(panel).selectItem(args.num(0));
}

const PanelRow row = panelRow<DialPanel>(resmng::DIAL_PANEL, {.opened = selectArgument, .again = selectArgument});

}  // namespace

DialPanel::DialPanel(CloseCallback close) : FeaturePanel(std::move(close), "interface/UI_baoxiang") {
    for (const char *button : {"Button_bronze", "Button_silver", "Button_gold"}) tabs_.add(view().get(button), button);
    tabs_.setSound(false);
    // Taps on the tabs are refused while an answer is awaited or the pointer spins, since the dial
    // must keep showing the chest that was opened.
    tabs_.setGate([this](int) { return !isLocked(); });
    tabs_.onSelect([this](int) { showChest(); });

    view().onQuietTap("Button_close", [this] { this->close(); });
    ui::onQuietPay(view(), "Button_open_one", [this] { tapOpen(false); });
    ui::onQuietPay(view(), "Button_open_all", [this] { tapOpen(true); });
    auto go = [this] {
        ui::fly([] { NetSend::to_server(scriptmsg::c2s_autoMove, 0, 0, "地图传送员Ostmar"); });
        this->close();
    };
    view().onQuietTap("Button_baoxiang_goto",
                      [this, go] { ui::confirmThen(*this, "地图传送员处可进入夺宝，确定前往吗？", go); });
    NetSend::to_server(scriptmsg::c2s_get_server_box_info);
}

// Closing in the middle of a wait or a spin would otherwise leave the offers withheld, as the
// calls that release them belong to this panel.
void DialPanel::onExit() {
    withholdOffers(false);
    FeaturePanel::onExit();
}

// --- the chosen chest

const data::Chest *DialPanel::chest() const {
    // The tabs count from 0 and the table's ids from 1, so the order of the buttons in the
    // constructor must follow the ids.
    return data::propBaoXiang.find(tabs_.selected() + 1);
}

bool DialPanel::isLocked() const {
    return dialing_ || isRunning(LOCKED) || isRunning(ASKED);
}

// Accepts a chest or its key, as either leads to the same row. An unknown type leaves the choice
// as it was.
void DialPanel::selectItem(int typeId) {
    for (const data::Chest &row : data::propBaoXiang)
        if (typeId == row.chest || typeId == row.key) tabs_.select(row.id - 1);
}

void DialPanel::showChest() {
    view().setText("Label_box", ui::itemName(chest()->chest));
    view().setText("Label_key", ui::itemName(chest()->key));
    view().setText("Label_key_name2", ui::itemName(chest()->key));
    view().setText("Label_yuanbao", chest()->price);
    int cell = 0;
    // Cells are numbered from 1 in the order of the prizes. The layout needs an icon for each of
    // them, and spinTo relies on the same order.
    for (const data::WeightedPrize &row : chest()->prizes)
        ui::cellIn(*view().get("ImageView_icon" + std::to_string(++cell))).show(shops::viewOf(row.prize));
    refresh();
}

void DialPanel::refresh() {
    if (!chest()) return;
    view().setText("Label_box_number", held(chest()->chest));
    view().setText("Label_key_number", held(chest()->key));
}

// --- opening

void DialPanel::tapOpen(bool all) {
    if (isLocked()) return;
    // The last chest and the last key leave their cells to the prize.
    const bool freesCell = chest() && (held(chest()->chest) == 1 || held(chest()->key) == 1);
    if (ItemQuery::bag().freeCells() == 0 && !freesCell) return show_common_msg("背包空间不足,请清理");
    // Locked before openNum checks anything, so a request that it refuses also keeps further taps
    // out for this time.
    ui::lockFor(*this, LOCK, LOCKED);
    if (chest()) openNum(*chest(), all);
}

void DialPanel::openNum(const data::Chest &chest, bool all) {
    const bool buysKeys = view().get<CheckBox>("CheckBox_yuanbao")->selected();
    const int64_t chests = held(chest.chest), keys = held(chest.key);
    if (chests == 0) return show_common_msg(ui::itemName(chest.chest) + "不足,可通过夺宝地图或者交易获取");
    if (keys == 0 && !buysKeys) return show_common_msg(ui::itemName(chest.key) + "不足,可通过夺宝地图获取");
    // With 5 chests and 3 keys, opening all asks for 3, or for 5 if missing keys may be bought.
    const int64_t wanted = !all ? 1 : buysKeys ? chests : std::min(chests, keys);
    // More is wanted than there are keys only when keys are to be bought. The ingots are compared
    // with the price of one key.
    if (wanted > keys && role().mVCoin < chest.price) return show_common_msg("元宝不足");

    NetSend::to_server(scriptmsg::c2s_open_box, chest.id, int(std::min<int64_t>(wanted, INT32_MAX)));
    // Until the answer the keys aren't known: a missing one would be bought.
    ui::later(
        *this, PATIENCE, [this] { stopWaiting(); }, ASKED);
    withholdOffers(true);
    Widget *pointer = view().get("ImageView_pointer");
    pointer->stopAll();
    pointer->run(repeatForever(rotateBy(WAITING_TURN, 360)));
}

// Runs when the wait times out or an answer brings no result. It leaves the lock tags alone: the
// wait has ended by itself or showEffects stops it.
void DialPanel::stopWaiting() {
    view().get("ImageView_pointer")->stopAll();
    withholdOffers(false);
}

// Results without a prize in the table are dropped here, because spinTo and updateLog use prize()
// without a check.
void DialPanel::addEffect(const std::string &name, int chest, int cell) {
    if (const Opening result{name, chest, cell}; result.prize()) effects_.push_back(result);
}

// Only the last of them is spun to. What comes during a spin waits for its end.
void DialPanel::showEffects() {
    // Must be asked before the tag is stopped on the next line. An empty answer after the wait has
    // run out finds nothing left to stop.
    if (isRunning(ASKED) && effects_.empty()) stopWaiting();
    stopByTag(ASKED);
    if (dialing_ || effects_.empty()) return;
    // The list is emptied before the spin, so that the call of showEffects at its end finds just
    // what has come since.
    const std::vector<Opening> results = std::exchange(effects_, {});
    // Added but not drawn yet: the arrival redraws the log, so the prize isn't told before the
    // pointer rests.
    for (const Opening &result : results) addToLog(result);
    spinTo(results.back());
}

void DialPanel::spinTo(const Opening &result) {
    dialing_ = true;
    // The chest must be selected before the next line, which reads its number of prizes through
    // chest().
    tabs_.select(result.box - 1);
    // With eight prizes a cell takes 45 degrees: the first rests at 113, the third at 113 + 90 =
    // 203.
    const float rest = FIRST_CELL + 360 * float(result.index - 1) / float(chest()->prizes.size());
    // The type is copied, since result lives in a list of showEffects that is gone when the
    // pointer arrives.
    auto arrive = [this, typeId = int(result.prize()->item)] {
        // Cleared first, or showEffects would refuse to start the next spin. If it does start one,
        // dialing_ is true again below and the offers stay withheld.
        dialing_ = false;
        shops::flyToBag(typeId);
        updateLog();
        showEffects();
        withholdOffers(dialing_);
    };

    Widget *pointer = view().get("ImageView_pointer");
    pointer->stopAll();
    // Idle turns add up, and rotateTo aims at an absolute angle. Starting below 360 and ending at
    // 3240 + 113 or more leaves over eight full turns.
    pointer->setRotation(std::fmod(pointer->rotation(), 360.f));
    pointer->run(sequence({ease(Easing::SineOut, rotateTo(SPIN, (SPIN_TURNS + 1) * 360 + rest)), call(arrive)}));
}

// --- the log

// Entries stand between commas and read "name|chest|cell"; a name may hold a "|" itself.
void DialPanel::updateServerBoxInfo(const std::string &text) {
    for (const std::string &entry : resmng::split(text, ",")) {
        const resmng::Fields fields(entry, "|");
        if (fields.count() < 3) continue;
        // The name is what remains before the last two fields and their two bars. For "a|b|2|5"
        // these take 1 + 1 + 2 = 4 characters of 7, which leaves "a|b".
        const size_t numbers = fields.text(-2).size() + fields.text(-1).size() + 2;
        const Opening opening{entry.substr(0, entry.size() - numbers), fields.num(-2), fields.num(-1)};
        if (opening.prize()) addToLog(opening);
    }
    updateLog();
}

// At 30 entries the oldest makes room, so the log never grows beyond that.
void DialPanel::addToLog(const Opening &opening) {
    if (log_.size() == LOG_LINES) log_.pop_front();
    log_.push_back(opening);
}

// 1 gives nothing, 300 gives "x300", 20000 gives "x2万". 15000 is no whole multiple and 10000 isn't
// above the limit, so both are written in digits.
std::string DialPanel::countText(int count) {
    constexpr int WAN = 10000;
    if (count <= 1) return "";
    return "x" + (count > WAN && count % WAN == 0 ? std::to_string(count / WAN) + "万" : std::to_string(count));
}

void DialPanel::updateLog() {
    constexpr float ICON = 24, FONT = 18;
    auto *list = view().get<ListView>("ListView_1107151");
    list->clear();
    for (const Opening &opening : log_) {
        auto icon =
            std::make_shared<ImageView>(ItemManager::getItemIconRes(data::propBaoXiang.find(opening.box)->chest));
        icon->setSize({ICON, ICON});
        const bool own = opening.name == role().mName;
        const data::Prize &prize = *opening.prize();

        auto line = std::make_shared<RichText>(Size{list->size().width, 0});
        line->addNode(std::move(icon));
        line->addText(" " + (own ? "你" : opening.name), {.color = own ? OWN_NAME : OTHER_NAME, .size = FONT});
        line->addText(" 获得 ", {.size = FONT});
        line->addText(ui::itemName(prize.item) + countText(prize.count),
                      {.color = shops::nameColor(prize.item), .size = FONT});
        // The line was made with no height and takes that of its content, which is known only
        // after all the text is in.
        line->setSize({list->size().width, line->contentSize().height});
        // log_ runs from oldest to newest, so inserting each at the top puts the newest first.
        list->insert(std::move(line), 0);
    }
    view().setVisible("Label_nolog", log_.empty());
}
