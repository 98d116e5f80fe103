/*
 * Shows the items of one depot in a grid, with buttons to take or delete them all. A Depot holds
 * what differs between the depots: title, range of positions, the two requests and the manner of
 * display. The buttons only send requests and leave the grid as it is; updateAllItems reads the
 * items again and redraws everything.
 */
#include "app/game/panel/challenges/DepotPanel.h"

#include "app/game/data/PropItem.h"
#include "app/game/panel/items/ItemTipsPanel.h"
#include "app/game/panel/items/TipActions.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Backdrop.h"
#include "app/ui/Question.h"
#include "native/items/NetItem.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

using namespace resmng;
using namespace scriptmsg;

const Depot MOP_UP_DEPOT{
    "扫荡仓库", ITEM_COPYDEPOT_BEGIN, ITEM_COPYDEPOT_END, {c2s_mop_up_get_all_item}, {c2s_mop_up_del_all_item}};
const Depot SECRET_REALM_DEPOT{
    "昆仑仓库", ITEM_KUNLUN_BEGIN, ITEM_KUNLUN_END, {c2s_kunlun_get_all_item}, {c2s_kunlun_del_all_item}};
// Both requests have the same id here; the number tells them apart, 0 to take and 1 to delete.
const Depot TRIAL_TOWER_DEPOT{
    "试炼仓库", ITEM_SLZTDEPOT_BEGIN, ITEM_SLZTDEPOT_END, {c2s_slzt_getallitem, 0}, {c2s_slzt_getallitem, 1}, false};

namespace {

constexpr size_t COLUMNS = 7, LEAST_LINES = 4;

void send(Depot::Request request) {
    NetSend::to_server(request.id, request.number);
}

const PanelRow rows[]{panelRow<MopUpCangkuPanel>(MOPUP_CANGKU), panelRow<SLTowerBankPanel>(SLZT_BANK_INFO)};

}  // namespace

DepotPanel::DepotPanel(CloseCallback close, const Depot &depot)
    : FeaturePanel(std::move(close), "interface/UI_Tower_Ck", "Button_CloseTower"),
      depot_(depot),
      grid_(view().get("ScrollView_cklist"), COLUMNS) {
    ui::darkenBehind(*this);
    view().setText("Label_53880", depot.title);
    view().onTap("Button_158400", [this] { send(depot_.takeAll); });
    view().onTap("Button_158400_del",
                 [this] { ui::confirmThen(*this, "确认要删除全部物品么？", [this] { send(depot_.deleteAll); }); });
    updateAllItems();
}

// A tip or a question is about what lay here before.
void DepotPanel::updateAllItems() {
    ItemQuery::Items items = depot_.items().items();
    std::vector<std::pair<int, int>> now;
    for (const auto &item : items) now.emplace_back(item->mPosition, item->mTypeID);
    // Only positions and types are compared, so a mere change of an item's count leaves popups
    // open.
    if (std::exchange(shown_, now) != now) ui::closePopupsOf(*this);

    // Rounded up to whole lines: 30 items need 5 lines, or 35 cells, while an empty depot still
    // shows 4 lines.
    size_t lines = std::max((items.size() + COLUMNS - 1) / COLUMNS, LEAST_LINES);
    grid_.fill(lines * COLUMNS, [&](int i, ui::ItemCell &cell) {
        const data::PropItem *kind =
            size_t(i) < items.size() ? data::propItem.find(items[size_t(i)]->mTypeID) : nullptr;
        // Cells behind the last item, and items of an unknown type, lose their name and stay
        // without a picture of an item.
        cell.setName(kind ? kind->name : "");
        if (!kind) return;
        std::shared_ptr<NetItem> item = items[size_t(i)];
        // The tap holds its own pointer to the item, since the list is gone when this method
        // returns.
        auto showTip = [this, item] { ItemTipsPanel::open(*this, item, item->mPosition, TipTag::DEPOT); };
        cell.show(depot_.showsMarks ? ui::ItemView{.item = item, .tip = TipTag::DEPOT}
                                    : ui::ItemView{.typeId = item->mTypeID, .tapped = showTip});
    });
}
