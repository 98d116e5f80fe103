/*
 * Turns donations, withdrawals and destructions into requests and counts the open answers in
 * awaited_. pageEnded lowers the count; at zero it settles the finished moves and starts the next
 * pass of autoSell. That pass either moves gifts into free cells or fetches one more page, until
 * gifts_ is empty or every page has been tried.
 */
#include "app/game/panel/social/GuildStore.h"

#include "app/game/data/PropItem.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ItemKinds.h"
#include "app/ui/FadeMsgPanel.h"
#include "native/items/NetItem.h"
#include "native/role/GameRole.h"

using namespace resmng;

GuildStore::GuildStore() {
    for (const auto &item : ItemQuery::range(ITEM_GUILD_CANGKU_BEGIN, ITEM_GUILD_CANGKU_END).items())
        role().removeNetItem(item->mPosition);
}

// Page 1 starts at the first warehouse position, page 2 twenty positions later.
ItemQuery GuildStore::page(int number) {
    const int begin = ITEM_GUILD_CANGKU_BEGIN + (number - 1) * PAGE_SIZE;
    return ItemQuery::range(begin, begin + PAGE_SIZE);
}

ItemQuery GuildStore::getItem() {
    return ItemQuery::bag().ofKind(isEquipMent).where([](const NetItem &item) {
        return !(item.mItemFlags & ITEM_FLAG_BIND) && valueOf(item.mTypeID) > 0;
    });
}

int GuildStore::valueOf(int typeId) {
    const data::PropItem *row = data::propItem.find(typeId);
    return row ? row->gongxian : 0;
}

void GuildStore::askForPage(int number) {
    ++awaited_;
    NetSend::GetGuildCangku(number);
}

void GuildStore::pageEnded(int number) {
    if (number >= 1 && number <= PAGES) loaded_.insert(number);
    // The floor of zero keeps an answer that was not counted here from upsetting later counts.
    awaited_ = std::max(awaited_ - 1, 0);
    if (awaited_ > 0) return;
    // wasRefused looks the gift up in moves_, so this has to run before the clear.
    std::erase_if(gifts_, [this](const ItemRef &gift) { return wasRefused(gift); });
    moves_.clear();
    autoSell();
}

// Else a fellow was quicker for its cell, and it takes the next one.
bool GuildStore::wasRefused(const ItemRef &gift) const {
    // A target cell that is still empty once all answers are in means the move was turned down,
    // and the gift is dropped rather than sent for ever.
    const auto move = moves_.find(gift.position);
    return move != moves_.end() && !role().getNetItem(move->second);
}

std::optional<int> GuildStore::firstUnnamed(const ItemQuery &range) const {
    for (int position : range.freePositions())
        if (std::ranges::none_of(moves_, [position](const auto &move) { return move.second == position; }))
            return position;
    return {};
}

std::optional<int> GuildStore::getWareHousePos() const {
    for (int number : loaded_)
        if (std::optional<int> position = firstUnnamed(page(number))) return position;
    return {};
}

void GuildStore::move(int from, int to) {
    ++awaited_;
    moves_[from] = to;
    NetSend::itemPositionExchange(from, to);
}

void GuildStore::donate(const ItemQuery::Items &pieces) {
    for (const auto &piece : pieces)
        if (std::ranges::count(gifts_, ItemRef(*piece)) == 0) gifts_.emplace_back(*piece);
    autoSell();
}

// One pass: as many pieces as there are free cells. Without any, the next page is fetched first.
void GuildStore::autoSell() {
    std::erase_if(gifts_, [](const ItemRef &gift) { return !gift.exists(); });
    if (gifts_.empty()) return;
    for (const ItemRef &gift : gifts_) {
        const std::optional<int> cell = getWareHousePos();
        // With three gifts and two free cells, two moves go out and the third gift waits. A gift
        // already under way is skipped, so donate may be called in the middle of a pass.
        if (!cell || moves_.contains(gift.position)) continue;
        move(gift.position, *cell);
    }
    if (awaited_ > 0) return;
    // One page at a time: its pageEnded calls autoSell again. Once all are loaded and no cell is
    // free, the remaining gifts are given up.
    for (int number = 1; number <= PAGES; ++number)
        if (!loaded_.contains(number)) return askForPage(number);
    gifts_.clear();
    FadeMsgPanel::show_common_msg("行会仓库已满,通知会长或者长老进行清理");
}

void GuildStore::takeOut(const ItemRef &piece) {
    if (!piece.exists() || moves_.contains(piece.position)) return;
    if (info().guild_gongxian_ < valueOf(piece.typeId))
        return FadeMsgPanel::show_common_msg("贡献值不足,通过捐献装备可获得大量贡献值");
    // Passing over cells named in open moves gives two quick withdrawals different places in the
    // bag.
    const std::optional<int> cell = firstUnnamed(ItemQuery::bag());
    if (!cell) return FadeMsgPanel::show_common_msg("背包空间不足,请清理");
    move(piece.position, *cell);
}

void GuildStore::destroy(const ItemRef &piece) {
    if (!piece.exists()) return;
    // Counted like a move, but it names no target cell, so moves_ stays as it is.
    ++awaited_;
    NetSend::destroyItem(piece.position, piece.typeId);
}
