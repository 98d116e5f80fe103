#include "app/game/panel/forging/SoulShopPages.h"

#include "app/game/data/SoulVessels.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/forging/ForgeSlot.h"
#include "app/game/panel/forging/SoulProtectPanelNew.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/Amounts.h"
#include "app/ui/ExchangeDialog.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Later.h"
#include "app/ui/Paying.h"
#include "app/ui/Question.h"
#include "engine/ui/Label.h"

using FadeMsgPanel::show_common_msg;

namespace {

constexpr const char *LAYOUT = "interface/UI_SoulProtect_Scroll";
constexpr int FIRST_VESSEL = 9000;  // in place of the position of what is given up
constexpr int USE_AT_ONCE = 1;
constexpr double AT_ONCE = 0.3;

ui::RowList twoInALine(const ui::LayoutView &view, std::string_view element) {
    constexpr float GAP = 6;
    return {view.get<engine::ListView>("ListView_Content"), ui::LayoutView(element).root(), 2, GAP};
}

void showGoods(const ui::LayoutView &cell, const char *nameLabel, int typeId, int price, int64_t money) {
    ui::cellIn(*cell.get("ImageView_IconBg")).show({.typeId = typeId});
    cell.root()->setName(ui::itemName(typeId));
    ui::showItemName(cell, nameLabel, typeId);
    ui::costLabel(cell.get<engine::Label>("Label_NeedNum"), price, money);
}

void sendExchange(int id, int position) {
    NetSend::getGiftReward("onExchangeHunshi_" + ui::exchangeCode(id, position));
}

}  // namespace

// --- vessels

SoulVesselPage::SoulVesselPage()
    : ForgePage(LAYOUT), cells_(twoInALine(view(), "interface/UI_SoulProtect_Horcrux_Element")) {}

void SoulVesselPage::redraw() {
    cells_.fill(data::soulVessels.size(), [this](int i, const ui::LayoutView &cell) {
        const data::SoulVessel &vessel = data::soulVessels.rows()[size_t(i)];
        showGoods(cell, "Label_HorcruxName", vessel.type_id, vessel.price, info().yuan_shen_soulnum);
        ui::onPay(cell, "Button_Exchange", [this, &vessel] { pressed(vessel); });
    });
}

void SoulVesselPage::pressed(const data::SoulVessel &vessel) {
    if (ItemQuery::wornAndBag().ofType(vessel.type_id).any())
        return show_common_msg("你已拥有该魂器，还是不要兑换了吧！");
    if (info().yuan_shen_soulnum < vessel.price) return show_common_msg("魂石不足！");
    if (data::soulGrade(std::clamp(info().yuan_shen_level, 0, data::HIGHEST_SOUL_LEVEL)) >= vessel.id)
        return showSelect(vessel);
    ui::confirmThen(*this, "兑换后的魂器等级过高，将不能穿戴，是否确认兑换", [this, &vessel] { showSelect(vessel); });
}

void SoulVesselPage::showSelect(const data::SoulVessel &vessel) {
    if (vessel.need_id == 0) return sendExchange(vessel.id, FIRST_VESSEL);
    const ui::Pieces owned = ItemQuery::wornAndBag().ofType(vessel.need_id).items();
    if (owned.empty()) return show_common_msg("至少需要一件" + ui::itemName(vessel.need_id) + "才能进行升级兑换.");
    dialog_.open(*this, [&] {
        return std::make_shared<ui::ExchangeDialog>(
            ui::ExchangeDialog::Offer{.pieces = owned,
                                      .result = vessel.type_id,
                                      .cost = std::to_string(vessel.price) + "魂石",
                                      .send = [id = vessel.id](int position) { sendExchange(id, position); }});
    });
}

// --- stones

SoulStonePage::SoulStonePage(const SoulMall &mall)
    : ForgePage(LAYOUT), mall_(mall), cells_(twoInALine(view(), "interface/UI_SoulProtect_SoulStone_Element")) {
    cells_.setEmptyText("暂无商品");
}

void SoulStonePage::redraw() {
    cells_.fill(mall_.hunshi_list.size(), [this](int i, const ui::LayoutView &cell) {
        const ShopGoods &goods = mall_.hunshi_list[size_t(i)];
        showGoods(cell, "Label_SoulStoneName", goods.type_id, goods.price, moneyOfKind(goods.price_type));
        ui::onPay(cell, "Button_Buy", [this, goods] { buy(goods); });
    });
}

// The time runs on the window, because this page's stands still behind another tab.
void SoulStonePage::buy(const ShopGoods &goods) {
    if (info().quick_use_item_flag_ != 0) return;
    info().quick_use_item_flag_ = goods.type_id;
    ui::later(
        ui::windowOf(*this), AT_ONCE, [] { info().quick_use_item_flag_ = 0; }, USE_AT_ONCE);
    goods.buy();
}
