/*
 * Collects up to ten pieces from the bag, shows what they would bring together and hands them over
 * for recycling. Picking and the button for all of them fill an array of references, and redraw
 * clears the references whose items have gone and adds up the rest. An answer only sets a flag;
 * the slots are emptied by the update that follows it.
 */
#include "app/game/panel/forging/RecycleTab.h"

#include <utility>

#include "app/game/data/PropItem.h"
#include "app/game/data/Recycling.h"
#include "app/game/model/ItemDefinitions.h"
#include "app/game/panel/forging/SmelterPanel.h"
#include "app/game/panel/items/BagActions.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Later.h"
#include "app/ui/Paying.h"
#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "native/items/NetItem.h"
#include "native/items/NetItemDef.h"

namespace {

constexpr int OUTCOME = 1;

struct Worth {
    int64_t stones = 0, experience = 0;
};

// An ordinary piece must have a row in propItem, as the result of find is used unchecked. Kinds
// other than the two handled here are worth nothing.
Worth worthOf(const NetItem &piece) {
    const int kind = data::recycleKind(piece.mTypeID);
    if (kind == data::RECYCLE_ORDINARY) {
        const data::PropItem &row = *data::propItem.find(piece.mTypeID);
        return {row.hunshi, row.huishou_exp};
    }
    if (kind != data::RECYCLE_ON_LOAN) return {};
    // A piece on loan is valued by the seconds it has left, and in stones alone. Created at 1000
    // with a term of 600, it has 400 left at 1200.
    const int64_t end = int64_t(piece.mCreateTime) + makeItemDefByID(piece.mTypeID)->mLastTime;
    return {data::stonesForLoan(piece.mTypeID, end - engine::Engine::get().clock().epochSeconds())};
}

}  // namespace

RecycleTab::RecycleTab(SmelterPanel &window) : SmelterTab(window, "interface/UI_Smelter_EquipRecycle", BAG_ONLY) {
    for (size_t i = 0; i < SLOTS; ++i)
        slots_.emplace_back(view(), "ImageView_slot" + std::to_string(i + 1), "", dropping(pieces_[i]));
    view().onTap("Button_AddAll", [this] { add_all(); });
    ui::onPay(view(), "Button_EquiRecycleOpera_0", [this] { sendEquipequipRecycle(); });
    offerRules("Button_EquipRecycleBrief", "smelter_recycle");
}

bool RecycleTab::takes(const NetItem &item) const {
    return data::recycleKind(item.mTypeID) != 0;
}

bool RecycleTab::isPicked(const NetItem &item) const {
    return std::ranges::count(pieces_, ItemRef(item)) > 0;
}

// A second tap takes the piece out. Its slot becomes a gap, which the next put fills.
void RecycleTab::pick(const ItemEntry &item) {
    if (!isPicked(*item)) return put(*item);
    std::ranges::replace(pieces_, ItemRef(*item), ItemRef());
}

// Into the first free slot, or else in place of the last piece.
void RecycleTab::put(const NetItem &item) {
    // This refusal also meets the pieces that add_all brings. The search below covers the first
    // nine slots only, so when they are full its end is the tenth slot itself and never a place
    // past the array.
    if (item.mLevel > 0) return FadeMsgPanel::show_common_msg("装备强化后，在熔炉拆分玄晶后再回收可避免损失");
    *std::find_if_not(pieces_.begin(), pieces_.end() - 1, std::mem_fn(&ItemRef::exists)) = ItemRef(item);
}

void RecycleTab::add_all() {
    std::vector<SmelterItemCell> unchosen = cells();
    // Since put doesn't look for duplicates, pieces already chosen have to go first, or they would
    // take a second slot.
    std::erase_if(unchosen, [this](const SmelterItemCell &cell) { return isPicked(*cell.item); });
    for (const SmelterItemCell &cell : unchosen) put(*cell.item);
    window_.redrawTab();
}

void RecycleTab::update() {
    if (std::exchange(answered_, false)) pieces_ = {};
}

void RecycleTab::redraw() {
    Worth sum;
    for (size_t i = 0; i < SLOTS; ++i) {
        const ItemEntry piece = pieces_[i].get();
        // The reference to a piece that has gone is cleared, so that its slot counts as free.
        if (!piece) pieces_[i] = {};
        slots_[i].show({.item = piece});
        const Worth worth = piece ? worthOf(*piece) : Worth();
        sum.stones += worth.stones;
        sum.experience += worth.experience;
    }
    view().setText("Label_SoulStoneNum", sum.stones);
    view().setText("Label_ExpNum", sum.experience);
}

void RecycleTab::sendEquipequipRecycle() {
    if (std::ranges::none_of(pieces_, &ItemRef::exists)) return FadeMsgPanel::show_common_msg("请选择要回收的装备");
    BagActions::recycle(*this, pieces_);
}

// Ten answers at once make one shower of sparks.
void RecycleTab::onResult(bool taken) {
    constexpr double TOGETHER = 0.3;
    // Set for each answer, even when the tab isn't on stage or the effect is held back, so the
    // slots are emptied in any case.
    answered_ = true;
    if (onStage() && ui::lockFor(*this, TOGETHER, OUTCOME)) showOutcome(taken);
}
