/*
 * Stands between the player and the loss of an item. partWith sorts the pieces: those that whyKept
 * holds back are refused, those without a reason to keep are sent at once, and the others are
 * asked about one at a time. reasonToKeep supplies both the decision and the words of the
 * question. Pieces are carried as ItemRefs and looked up again at each step, because they can
 * disappear while a question is open.
 */
#include "app/game/panel/items/Worth.h"

#include <deque>

#include "app/game/data/PropItem.h"
#include "app/game/data/ShopPrices.h"
#include "app/game/model/ItemDefinitions.h"
#include "app/game/panel/items/ItemFacts.h"
#include "app/resmng/ItemKinds.h"
#include "app/resmng/OwnedItems.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Question.h"
#include "native/items/NetItem.h"
#include "native/items/NetItemDef.h"

using namespace resmng;

namespace {

// An item that only the server has described is judged by that description.
std::pair<std::string, int> nameAndQuality(const NetItem &item) {
    // The table's row comes first, with shape as the quality. Without one, the definition's colour
    // takes that place, and without either the name is empty and the quality 0.
    if (const data::PropItem *row = data::propItem.find(item.mTypeID)) return {row->name, row->shape};
    const std::shared_ptr<NetItemDef> type = makeItemDefByID(item.mTypeID);
    return type ? std::pair(type->mName, type->mColor) : std::pair(std::string(), 0);
}

// Nobody destroys on purpose what a merchant would pay well for, and no merchant takes what has no price.
std::string reasonToSell(const NetItem &item) {
    constexpr int64_t MUCH_GOLD = 10'000;
    // Tested before the price, so that an item without one gets this reason instead of counting as
    // cheap.
    if (data::hasNoPrice(item.mTypeID)) return "是非卖品";
    const int64_t price = merchantsPriceOf(item);
    // A stack worth 10000 gives a reason; one worth 9999 counts as plain.
    return price >= MUCH_GOLD ? "可以卖" + std::to_string(price) + "金币" : "";
}

// One question after the other, whatever the answers are.
void askAbout(engine::Node &owner, data::Parting way, std::deque<ItemRef> pieces, const Send &send) {
    // Runs before each question, since pieces may have gone during the last one. The lookup of the
    // front piece below relies on it.
    std::erase_if(pieces, [](const ItemRef &piece) { return !piece.exists(); });
    if (pieces.empty()) return;
    const ItemRef piece = pieces.front();
    pieces.pop_front();
    const NetItem &item = *piece.get();
    const std::string question =
        "【" + nameAndQuality(item).first + "】" + reasonToKeep(way, item) + "，确定" + data::nameOf(way) + "吗？";
    // Copies the queue after the front piece was taken off, so each step asks about a shorter one.
    // The owner is held by reference and must outlive the questions.
    const auto next = [&owner, way, pieces, send] { askAbout(owner, way, pieces, send); };
    const auto yes = [piece, send, next] {
        // Looks again, because the piece may have gone while the question was open. The next
        // question follows in either case.
        if (piece.exists()) send(piece);
        next();
    };
    ui::confirmThen(owner, question, yes, next);
}

}  // namespace

// rare is computed from quality, so quality has to stay declared before it.
Worth::Worth(const NetItem &item)
    : quality(nameAndQuality(item).second),
      rare(isRareEquip(quality)),
      strengthened(item.mLevel > 0),
      raised(item.mUpdGS > 0 || item.mLuck > 0),
      better(isUpgrade(item)) {}

std::string reasonToKeep(data::Parting way, const NetItem &item) {
    constexpr const char *RAISED = "经过培养";
    // For material only prayers count; strengthening, rarity and better values give no reason
    // here.
    if (way == data::Parting::Material) return ItemFacts::isPrayed(item) ? RAISED : "";
    const Worth worth(item);
    // The first reason found is the only one named: a rare item at +5 is called strengthened, not
    // rare.
    if (worth.strengthened) return "已强化+" + std::to_string(item.mLevel);
    if (worth.rare) return isEquipMent(item.mTypeID) ? "是稀有装备" : "是稀有物品";
    if (worth.raised) return RAISED;
    if (worth.better) return "比身上的装备更好";
    // The price matters only for destruction; in the other ways an item that gets this far is
    // plain.
    return way == data::Parting::Destruction ? reasonToSell(item) : "";
}

int64_t merchantsPriceOf(const NetItem &item) {
    const std::shared_ptr<NetItemDef> type = makeItemDefByID(item.mTypeID);
    // Without a definition the price is 0.
    return type ? data::sellPrice(item.mTypeID, type->mPrice, item.mNumber, {item.mDuration, item.mDuraMax}) : 0;
}

void partWith(engine::Node &owner, data::Parting way, std::span<const ItemRef> pieces, const Send &send) {
    std::deque<ItemRef> precious;
    std::string refusal;
    for (const ItemRef &piece : pieces) {
        const std::shared_ptr<NetItem> item = piece.get();
        // A piece that has already gone is skipped without a message.
        if (!item) continue;
        if (const std::string why = data::whyKept(way, item->mTypeID, item->mLevel); !why.empty()) {
            // Later reasons replace earlier ones, so several refused pieces give a single toast
            // with the last reason.
            refusal = why;
        } else if (reasonToKeep(way, *item).empty()) {
            // Plain pieces go out during the loop, before the first question, so no answer can
            // hold them back.
            send(piece);
        } else {
            precious.push_back(piece);
        }
    }
    if (!refusal.empty()) FadeMsgPanel::show_common_msg(refusal);
    askAbout(owner, way, precious, send);
}
