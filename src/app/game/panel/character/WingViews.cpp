/*
 * Draws the pages of the wings window and sends their requests. The upgrade page and the list page
 * work on a WingProgress owned by the window: the first compares `current` with the next wing, the
 * second writes the player's choice to `tried`. The feather page keeps no progress and reads the
 * bag at each refresh. Upgrades and exchanges both go out as getGiftReward() commands built from
 * ids, and no page changes `current` itself.
 */
#include "app/game/panel/character/WingViews.h"

#include "app/game/data/PropItem.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/AvatarReplace.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/CountDialog.h"
#include "app/ui/ItemCell.h"
#include "app/ui/ItemManager.h"
#include "app/ui/ItemName.h"
#include "app/ui/Panels.h"
#include "app/ui/Paying.h"
#include "app/ui/TryOnFigure.h"
#include "native/shared/SharedValues.h"

using namespace resmng;

namespace {

constexpr const char *NO_WING = "未穿戴羽翼";
constexpr int PER_LINE = 2;
constexpr float GAP = 8;

// Both ends belong to the line: 5 to 9 gives 5 wings.
size_t sizeOf(const data::WingLine &line) {
    return size_t(line.last - line.first + 1);
}

// An id without a row in propItem, such as that of an empty place, is shown with cloak 0 and power
// 0.
void tryOn(ui::TryOnFigure &figure, int wing) {
    const data::PropItem *row = data::propItem.find(wing);
    figure.tryOn(AVATRA_TYPE_CLOAK, row ? get_cloak_replace(row->res_id) : 0);
    figure.setPower(row ? row->fight : 0);
}

// The first ones are free; "": a feather is needed.
std::string giverOf(int wing) {
    if (wing == data::WINGS.first) return std::to_string(data::WING_LEVEL) + "级";
    return wing == data::LIGHT_WINGS.first ? "VIP" + std::to_string(data::LIGHT_WING_VIP) : "";
}

int64_t heldOf(int typeId) {
    return ItemQuery::bag().ofType(typeId).count();
}

}  // namespace

// --- the present wing beside the next

WingUpgradeView::WingUpgradeView(WingProgress &wings)
    : RoleTab("interface/UI_Wing_Upgrade"),
      wings_(wings),
      left_(ui::figureIn(*view().get("Panel_present"))),
      right_(ui::figureIn(*view().get("Panel_next"))) {
    // Asks for the next wing when tapped, not now, so the tips follow an upgrade made while the
    // page is open.
    auto showProperty = [this] { ItemManager::showItemTips(*this, ItemManager::getLocalNetItem(wings_.next())); };
    ui::onQuietPay(view(), "Button_Upgrade", [this] { upgradeWing(); });
    view().onQuietTap("Button_Attribute", showProperty);
}

// Points the shared `tried` back at the next wing, so a wing picked in the list does not outlast a
// visit to this page.
void WingUpgradeView::update() {
    wings_.tried = wings_.next();
    refresh();
}

void WingUpgradeView::refresh() {
    tryOn(*left_, wings_.current);
    tryOn(*right_, wings_.next());
    ui::showItemName(view(), "Label_PresentName", wings_.current, NO_WING);
    ui::showItemName(view(), "Label_NextName", wings_.next());
    updateNeedIcon();
    updateUpgradeBtn();
}

// Can hold for the light line alone, though both lines run through this page; the gift and VIP
// cases below rest on it.
bool WingUpgradeView::waitsForGift() const {
    return wings_.next() == data::LIGHT_WINGS.first;
}

void WingUpgradeView::updateNeedIcon() {
    const std::string gift = giverOf(wings_.next());
    // A gift costs no feather: `need` stays 0, and the name label is given the giver's text to
    // show in place of an item name.
    const int need = gift.empty() ? data::needOfWing(wings_.next()) : 0;
    ui::cellIn(*view().get("ImageView_IconBg")).show({.typeId = need});
    ui::showItemName(view(), "Label_NeedName", need, gift + "赠送");
    view().setVisible("ImageView_vip", waitsForGift());

    bool highest = wings_.current == wings_.line.last;
    view().setVisible("Panel_need", !highest);
    view().setVisible("Label_highest", highest);
    // Left blank while the player has no wing, when the next one is a gift and there is no feather
    // to count.
    view().setText("Label_held", wings_.current ? "拥有 " + std::to_string(heldOf(need)) : "");
}

void WingUpgradeView::updateUpgradeBtn() {
    // Before the first ordinary wing the button stays shut until is_can_get_yuyi is above 0.
    bool locked = wings_.next() == data::WINGS.first && info().is_can_get_yuyi <= 0;
    const char *caption = locked ? NO_WING : "升级";
    // Comes after the first caption to override it: a gift is either claimed or, below the needed
    // VIP level, leads to the VIP panel, as upgradeWing() does.
    if (waitsForGift()) caption = info().current_vip_level < data::LIGHT_WING_VIP ? "成为VIP5" : "领取";
    view().setText("Label_Upgrade", caption);
    view().get("Button_Upgrade")->setTouchable(!locked);
    view().setBright("Button_Upgrade", !locked && wings_.current != wings_.line.last);
}

void WingUpgradeView::upgradeWing() {
    if (waitsForGift() && info().current_vip_level < data::LIGHT_WING_VIP) {
        openPanel(VIP_INFO);
        return;
    }
    // The command names both ends of the step: from 3 to 4 it reads "wingUpgrade_3_4".
    NetSend::getGiftReward("wingUpgrade_" + std::to_string(wings_.current) + "_" + std::to_string(wings_.next()));
}

// --- all wings

WingListView::WingListView(WingProgress &wings)
    : RoleTab("interface/UI_Wing_AllWing"),
      wings_(wings),
      rows_(view().get<engine::ListView>("ListView_wings"), ui::LayoutView("interface/UI_Wing_AllWing_Element").root(),
            PER_LINE, GAP),
      figure_(ui::figureIn(*view().get("Panel_preview"))) {
    // Filled once, since a row depends on the wing's id and not on the player; refresh() just
    // moves the preview and the selection.
    rows_.fill(sizeOf(wings_.line), [this](int i, const ui::LayoutView &row) {
        const int wing = wings_.line.first + i;
        const std::string gift = giverOf(wing);
        ui::cellIn(*row.get("ImageView_IconBg")).show({.typeId = wing});
        ui::showItemName(row, "Label_WingName", wing);
        row.setText("Label_Need", "需：" + (gift.empty() ? ui::itemName(data::needOfWing(wing)) : gift));
        // Takes the id by value because the tap comes long after this row was built. The choice
        // goes to the shared record, so it is still there when the page is made again.
        auto preview = [this, wing] {
            wings_.tried = wing;
            refresh();
        };
        row.onQuietTap("Button_Preview", preview);
    });
}

void WingListView::refresh() {
    tryOn(*figure_, wings_.tried);
    ui::showItemName(view(), "Label_PreviewName", wings_.tried);
    // Rows count from 0 at the line's first id: with a first id of 20, wing 22 is row 2.
    rows_.select(wings_.tried - wings_.line.first);
}

// --- feathers

FeatherExchangeView::FeatherExchangeView()
    : RoleTab("interface/UI_Wing_Exchange_Scroll"),
      rows_(view().get<engine::ListView>("ListView_feathers"),
            ui::LayoutView("interface/UI_Wing_Exchange_Element").root(), PER_LINE, GAP) {}

void FeatherExchangeView::refresh() {
    // One row fewer than there are feathers, as the lowest has nothing below it to be made from.
    // With ids 10 to 14 there are 4 rows, and row 0 makes 11 out of 10. Refilled at each refresh
    // because the held counts change.
    rows_.fill(sizeOf(data::FEATHERS) - 1, [this](int i, const ui::LayoutView &row) {
        int lower = data::FEATHERS.first + i, feather = lower + 1;
        ui::cellIn(*row.get("ImageView_IconBg")).show({.typeId = feather});
        ui::showItemName(row, "Label_FeatherName", feather);
        row.setText("Label_NeedName", ui::itemName(lower));
        ui::needLabel(row.get<engine::Label>("Label_held"), heldOf(lower), data::FEATHERS_FOR_ONE);
        ui::onQuietPay(row, "Button_Exchange", [this, feather] { featherExchange(feather); });
    });
}

void FeatherExchangeView::featherExchange(int feather) {
    auto send = [feather](int count) {
        NetSend::getGiftReward("wingExchange_" + std::to_string(feather) + "_" + std::to_string(count));
    };
    // Whole exchanges the bag can pay for: at 10 for one, 25 held give 2. The cap is applied in 64
    // bits, before the cast could overflow.
    int most = int(std::min<int64_t>(heldOf(feather - 1) / data::FEATHERS_FOR_ONE, INT_MAX));
    // With fewer than two possible there is no number to choose, so a request for 1 goes out
    // without the dialog.
    if (most < 2) return send(1);
    count_.open(*this, [&] {
        // The dialog starts at the largest number. The price is widened before multiplying, as a
        // count near INT_MAX would overflow an int.
        return std::make_shared<ui::CountDialog>(
            ui::CountDialog::Question{.title = "请确定要兑换的数量",
                                      .start = most,
                                      .minimum = 0,
                                      .price = [](int count) { return int64_t(count) * data::FEATHERS_FOR_ONE; },
                                      .accept = send,
                                      .paidIn = ui::itemName(feather - 1),
                                      .notNone = "数量必须大于0"});
    });
}
