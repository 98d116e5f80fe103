/*
 * Lets the player trade one of several pieces for a better one. The offer is sorted once, and its
 * first piece is chosen at the start; the list popup can replace that choice through the same
 * choose method, which redraws both cells. Confirming checks that the chosen piece still exists
 * and sends its position. exchangeCode packs a good and a position into one number for the
 * command.
 */
#include "app/ui/ExchangeDialog.h"

#include <algorithm>

#include "app/game/model/ItemDefinitions.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/ItemManager.h"
#include "app/ui/ItemName.h"
#include "app/ui/Paying.h"
#include "native/items/NetItem.h"
#include "native/items/NetItemDef.h"

namespace ui {

namespace {

constexpr int64_t GOOD_FACTOR = 10000;
constexpr int WORN_BASE = 3000;

// The fields that choose copies from the old piece to the preview of the new one. A field missing
// here would show the new piece's own value.
constexpr int NetItem::*HANDED_ON[]{
    &NetItem::mLevel, &NetItem::mUpdAC, &NetItem::mUpdMAC, &NetItem::mUpdDC, &NetItem::mUpdMC,
    &NetItem::mUpdSC, &NetItem::mAddAC, &NetItem::mAddMAC, &NetItem::mAddDC, &NetItem::mAddMC,
    &NetItem::mAddSC, &NetItem::mAddHp, &NetItem::mAddMp,
};

// A null piece is passed on to the cell as it is, and its name is looked up with type 0.
void showPiece(const LayoutView &view, std::string_view slot, std::string_view name,
               const std::shared_ptr<NetItem> &piece) {
    cellIn(*view.get(slot)).show({.item = piece});
    showItemName(view, name, piece ? piece->mTypeID : 0);
}

std::string levelNeededBy(const NetItem &piece) {
    std::shared_ptr<NetItemDef> def = makeItemDefByID(piece.mTypeID);
    // A level is shown just for need type 0; another type, or an unknown definition, reads as
    // unlimited.
    return def && def->mNeedType == 0 ? std::to_string(def->mNeedParam) : "不限";
}

}  // namespace

std::string exchangeCode(int good, int position) {
    // Good 12 at position 5 gives 120005, and at position -3 gives 120000 + 3003 = 123003. The
    // result needs the position part to stay below 10000, or it would run into the good's digits.
    // The 64-bit factor keeps the product from overflowing an int.
    return std::to_string(good * GOOD_FACTOR + (position < 0 ? WORN_BASE - position : position));
}

ExchangeDialog::ExchangeDialog(Offer offer) : Popup("interface/UI_Exchange_Equip"), offer_(std::move(offer)) {
    // The highest level comes first, and pieces of equal level keep the order they were given in.
    std::stable_sort(offer_.pieces.begin(), offer_.pieces.end(),
                     [](const auto &a, const auto &b) { return a->mLevel > b->mLevel; });
    view().setText("Label_Cost", offer_.cost);
    view().onTap("Button_Change", [this] { showSelectList(); });
    onPay(view(), "Button_Confirm", [this] { confirm(); });
    view().onTap("Button_Cancel", [this] { close(); });
    view().setActive("Button_Change", offer_.pieces.size() > 1);
    // An empty offer leaves nothing chosen and both cells as the layout has them.
    if (!offer_.pieces.empty()) choose(offer_.pieces.front());
}

void ExchangeDialog::choose(const std::shared_ptr<NetItem> &piece) {
    chosen_ = ItemRef(*piece);
    std::shared_ptr<NetItem> result = ItemManager::getLocalNetItem(offer_.result);
    if (result) {
        // The preview takes over the strengthening, so the player sees the piece as it will be
        // after the trade.
        for (auto field : HANDED_ON) (*result).*field = (*piece).*field;
    }
    showPiece(view(), "ImageView_ItemBg1", "Label_ItemName1", piece);
    showPiece(view(), "ImageView_ItemBg2", "Label_ItemName2", result);
}

void ExchangeDialog::showSelectList() {
    select_view.open(*this, [this] {
        return std::make_shared<PieceList>(offer_.pieces, [this](const auto &piece) { choose(piece); });
    });
}

void ExchangeDialog::confirm() {
    close();
    // The piece may have been sold, used or moved away while the dialog was open.
    if (!chosen_.exists()) return FadeMsgPanel::show_common_msg("所选物品已不存在");
    offer_.send(chosen_.position);
}

PieceList::PieceList(const Pieces &pieces, std::function<void(const std::shared_ptr<NetItem> &)> chosen)
    : Popup("interface/UI_Artifact_Operate_List") {
    view().onTap("Button_CloseOperate", [this] { close(); });
    rows_ = RowList(view().get<engine::ListView>("ListView_OperateList"), view().get("ImageView_3065_0_0"));
    rows_.fill(pieces.size(), [&](int i, const LayoutView &row) {
        std::shared_ptr<NetItem> piece = pieces[size_t(i)];
        showPiece(row, "ImageView_ItemIcon", "Label_ItemName", piece);
        row.setText("Label_ItemLevel", levelNeededBy(*piece));
        // The handler runs long after the constructor's reference parameters have ended, so it
        // keeps its own copies of the piece and the callback.
        row.onTap("Button_Select", [this, piece, chosen] {
            close();
            chosen(piece);
        });
    });
}

}  // namespace ui
