/*
 * Fills a shop's list with cells made from one layout, two to a row. For each of the goods the
 * item is shown first, then its name, which depends on the type that the cell accepted, then
 * prices and button. Optional parts are switched off as well as on, so a cell can be filled again.
 */
#include "app/ui/GoodsList.h"

#include "app/game/model/ItemDefinitions.h"
#include "app/ui/Paying.h"
#include "engine/ui/Layout.h"
#include "native/items/NetItemDef.h"

namespace ui {

namespace {

constexpr int PER_ROW = 2;
constexpr float GAP = 10;

void showName(const LayoutView &cell, const Goods &goods, int typeId) {
    // A quantity that has only an icon gets no definition: its name is then just what the goods
    // give, in the plain text colour.
    std::shared_ptr<NetItemDef> def = typeId > 0 ? makeItemDefByID(typeId) : nullptr;
    const std::string name = goods.name.empty() && def ? def->mName : goods.name;
    cell.root()->setName(name);  // for tours: tap 进阶石/Button_buy
    cell.setText("Label_itemname", name);
    cell.setColor("Label_itemname", def ? qualityColor(def->mColor) : engine::Layout::color("text"));
}

void fill(const LayoutView &cell, const Goods &goods) {
    ItemCell &item = cellIn(*cell.get("ImageView_iconboard"));
    item.show(goods.item);
    if (goods.item.tapped) onTap(cell.root(), goods.item.tapped);
    // Also takes taps away from a cell whose earlier goods had a handler.
    cell.root()->setTouchable(goods.item.tapped != nullptr);
    showName(cell, goods, item.typeId());

    cell.setText("Label_remark", goods.remark);
    cell.setVisible("Label_remark", !goods.remark.empty());
    cell.setText("Label_pricetitle", goods.priceTitle);
    cell.setVisible("Label_pricetitle", !goods.priceTitle.empty());
    cell.setText("Label_price", goods.price);
    cell.setColor("Label_price", engine::Layout::color(goods.affordable ? "title" : "bad"));

    cell.setText("Label_21748", goods.button);
    cell.setActive("Button_buy", goods.buy != nullptr);
    if (goods.buy) onPay(cell, "Button_buy", goods.buy, goods.sound);
}

}  // namespace

GoodsList::GoodsList(engine::ListView *list)
    : cells_(list, LayoutView("interface/UI_Shop_Itemlist").root(), PER_ROW, GAP) {}

void GoodsList::show(const std::vector<Goods> &goods, ScrollPlace place) {
    // `goods` is captured by reference, so the callback must not be kept beyond this call.
    cells_.fill(
        goods.size(), [&](int i, const LayoutView &cell) { fill(cell, goods[size_t(i)]); }, place);
}

}  // namespace ui
