/*
 * Sells goods for points or stones in a list that its window provides. show() and setBalance() set
 * the goods and the balance, and both redraw the tiles. A tap starts buy(), and from there each
 * step either ends the purchase with a message, opens a question or dialog whose answer calls the
 * next step, or goes straight on, until sendExchange() sends the command. The variant decides on
 * the currency, the command, the warnings and where pieces may come from.
 */
#include "app/game/panel/character/ExchangeShop.h"

#include "app/game/data/GodPower.h"
#include "app/game/data/SoulStoneShop.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/OwnedItems.h"
#include "app/ui/ExchangeDialog.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/ItemName.h"
#include "app/ui/Question.h"

namespace {
constexpr int VESSEL_PAGE = 1, PACKET_PAGE = 5;  // whose goods the NPC sells himself
}

// A medal's id is both its item type and its number in the command. Its level is the god power
// needed to wear it.
std::vector<ExchangeShop::Good> ExchangeShop::medals() {
    std::vector<Good> goods;
    for (const data::DemonMedal &medal : data::demonMedals)
        goods.push_back(
            {medal.id, medal.id, medal.cost, medal.need_id, medal.level, "神力等级 " + std::to_string(medal.level)});
    return goods;
}

// Only rows of the given page are taken. On pages 1 and 5 a good also gets its word, which makes
// buy() talk to the NPC and send no exchange command.
std::vector<ExchangeShop::Good> ExchangeShop::soulStoneGoods(int page) {
    std::vector<Good> goods;
    for (const data::SoulStoneGood &row : data::propSoulStone) {
        if (row.page != page) continue;
        goods.push_back({.id = row.id,
                         .typeId = ui::itemNamed(row.name).typeId,
                         .price = row.price,
                         .piece = row.need_id,
                         .remark = "等级:" + std::to_string(row.level) + (row.job.empty() ? "" : "  推荐:" + row.job),
                         .word = page == VESSEL_PAGE || page == PACKET_PAGE ? row.callback : ""});
    }
    return goods;
}

ExchangeShop::ExchangeShop(engine::Node &window, engine::ListView *list, const Variant &variant, int npc)
    : window_(window), list_(list), variant_(variant), npc_(npc) {}

void ExchangeShop::show(std::vector<Good> goods) {
    goods_ = std::move(goods);
    draw(ui::ScrollPlace::Top);
}

// An unchanged balance draws nothing, and a changed one keeps the scroll position, so the list
// doesn't jump after a purchase.
void ExchangeShop::setBalance(int balance) {
    if (std::exchange(balance_, balance) != balance) draw(ui::ScrollPlace::Keep);
}

void ExchangeShop::draw(ui::ScrollPlace place) {
    std::vector<ui::Goods> tiles;
    for (const Good &good : goods_) {
        // The button holds its own copy of the good, so it doesn't depend on goods_, which show()
        // replaces.
        tiles.push_back({.item = {.typeId = good.typeId},
                         .price = std::to_string(good.price) + variant_.currency,
                         .affordable = balance_ >= good.price,
                         .button = "兑换",
                         .buy = [this, good] { buy(good); },
                         .remark = good.remark});
    }
    list_.show(tiles, place);
}

// The order matters: the balance is checked before anything is sent, and goods with a word skip
// all questions and pieces.
void ExchangeShop::buy(const Good &good) {
    if (balance_ < good.price) return FadeMsgPanel::show_common_msg(std::string(variant_.currency) + "不足！");
    if (!good.word.empty()) return NetSend::NpcTalk(npc_, good.word);
    if (!variant_.warns) return choosePiece(good);
    // Up to this level the god power doesn't depend on the points left, so the question about
    // losing it is skipped.
    if (info().shen_li_level <= data::LAST_BOUGHT_GOD_POWER) return warnOfLevel(good);
    const auto question = [this, good] {
        return "本次操作会消耗伏魔值，当伏魔值低于25万时\n神力等级将降回10级，是否确认兑换？" + lossBy(good);
    };
    ui::confirmThen(window_, question, [this, good] { warnOfLevel(good); });
}

// Asks only when the god power left after paying is too low to wear the new medal.
void ExchangeShop::warnOfLevel(const Good &good) {
    if (godPowerAfter(good) >= good.godPower) return choosePiece(good);
    const auto question = [this, good] { return "兑换后的勋章等级过高，将不能穿戴，是否确认兑换" + lossBy(good); };
    ui::confirmThen(window_, question, [this, good] { choosePiece(good); });
}

// Bought levels stay whatever is spent. A higher level is worked out anew from the rest: with
// 300000 points and a price of 100000, it is the level that 200000 points give.
int ExchangeShop::godPowerAfter(const Good &good) const {
    const int level = info().shen_li_level;
    return level > data::LAST_BOUGHT_GOD_POWER ? data::godPowerLevel(data::LAST_BOUGHT_GOD_POWER, balance_ - good.price)
                                               : level;
}

// The god power that the price takes, and the worn medal when the new one can't follow it.
std::string ExchangeShop::lossBy(const Good &good) const {
    // A level without a row counts as 0.
    const auto score = [](int level) {
        const data::GodPowerLevel *row = data::GODPOWER_DESC.find(level);
        return row ? row->score : 0;
    };
    const int after = godPowerAfter(good);
    // The worn piece counts only if the new one can't be worn after paying. Scores of 500 before
    // and 300 after, with a worn medal of 120, make 200 + 120 = 320.
    int64_t loss = score(info().shen_li_level) - score(after);
    const std::shared_ptr<NetItem> worn = ItemQuery::worn().ofType(good.piece).first();
    if (worn && after < good.godPower) loss += resmng::powerOf(*worn);
    return loss > 0 ? "\n兑换后战力至少减少" + std::to_string(loss) : "";
}

// A good without a piece is sent at once with NO_PIECE. Otherwise the dialog offers the matching
// pieces and passes on the position of the chosen one.
void ExchangeShop::choosePiece(const Good &good) {
    if (!good.piece) return sendExchange(good, ui::NO_PIECE);
    ui::Pieces pieces = (variant_.takesWorn ? ItemQuery::wornAndBag() : ItemQuery::bag()).ofType(good.piece).items();
    if (pieces.empty()) return FadeMsgPanel::show_common_msg(whyNoPiece(good.piece));
    dialog_.open(window_, [&] {
        return std::make_shared<ui::ExchangeDialog>(
            ui::ExchangeDialog::Offer{.pieces = pieces,
                                      .result = good.typeId,
                                      .cost = std::to_string(good.price) + variant_.currency,
                                      .send = [this, good](int position) { sendExchange(good, position); }});
    });
}

// Called when choosePiece() found nothing. If a matching piece is worn all the same, the variant
// looks in the bag only, so the player is told to take it off first.
std::string ExchangeShop::whyNoPiece(int piece) const {
    std::string name = ui::itemName(piece);
    if (ItemQuery::worn().ofType(piece).any()) return "请将身上的" + name + "卸下到背包中再进行升级.";
    return (variant_.takesWorn ? "至少需要一件" : "背包中至少需要一件") + name + "才能进行升级兑换.";
}

void ExchangeShop::sendExchange(const Good &good, int position) const {
    NetSend::getGiftReward(variant_.command + ui::exchangeCode(good.id, position));
}
