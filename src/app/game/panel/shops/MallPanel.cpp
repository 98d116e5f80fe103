/*
 * Shows the mall's goods on the left of a choice and the details of the chosen one beside it. A
 * tab leads to showPage, which selects a category, and that leads to updateData: it either asks
 * the server for a missing page or fills the grid. Arriving pages go through the reader into the
 * shared MallState and start the same path again if the list has changed. Every choice ends in
 * showSelection, which picks the detail page and resets the count. listed_ and the grid's rows run
 * in step.
 */
#include "app/game/panel/shops/MallPanel.h"

#include "app/game/data/PropItem.h"
#include "app/game/data/SimpleItem.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/items/ItemTipsBody.h"
#include "app/game/panel/shops/Showing.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Guide.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/ItemManager.h"
#include "app/ui/ItemName.h"
#include "app/ui/Paying.h"
#include "app/ui/TryOnFigure.h"
#include "engine/scene/Touch.h"
#include "engine/ui/CheckBox.h"
#include "native/items/NetItem.h"
#include "native/items/NetItemDef.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

constexpr const char *TABS[]{"Button_hot", "Button_gold", "Button_bindgold", "Button_Discount"};
constexpr const char *CATEGORIES[]{"Button_Avatar", "Button_Strengthen", "Button_Medicine", "Button_Others"};
constexpr const char *TERMS[Fashion::TERMS]{"CheckBox_0days", "CheckBox_30days", "CheckBox_7days"};
constexpr int COLUMNS = 4;

ui::ItemCell &cellOf(const ui::LayoutView &goods) {
    return ui::cellIn(*goods.get("ImageView_icon"));
}

const PanelRow row = panelRow<MallPanel>(MALL_INFO);

// Pages of other shops are passed over, and a page that comes while the mall is closed isn't
// stored.
const ShopPageReader reader{[](const ShopPage &page) {
    if (auto *mall = findPanel<MallPanel>(); mall && page.header.isMall()) mall->updateShopData(page);
}};

}  // namespace

MallPanel::MallPanel(CloseCallback close, const PanelArgs &args)
    : FeaturePanel(std::move(close), "interface/UI_MallBoard", "Button_closeamall"),
      discount_open_tag(hasMallDiscount()),
      ctor_select_item(args.text(0)),
      catalogue_(stateOf<MallState>()),
      grid_(view().get<engine::ListView>("ListView_malllist"), view().get("Panel_goods"), COLUMNS) {
    releaseAtEnd("interface/big_pucture/juesediban.png");
    grid_.setEmptyText("暂无商品");
    addTabs();
    addDetailPages();
    view().onTap("Button_credits", [] { NetSend::ServerScript("VcoinPoint"); });
    view().onTap("Button_recharge", [] { openPanel(BOTTOM_PAY_INFO); });
    ui::onPay(view(), "Button_buy", [this] {
        if (!select_item_info) return FadeMsgPanel::show_common_msg("请选择要购买的商品");
        select_item_info->buy(buy_num);
    });
    // Nothing is chosen yet, so this shows an empty item page and a cost of 0.
    showSelection();
}

// Until a page comes, the first tab is only lit.
void MallPanel::addTabs() {
    for (const char *button : TABS) tabs_.add(view().get(button), button);
    for (const char *button : CATEGORIES) categories_.add(view().get(button), button);
    // Selected before onSelect is set, so that this choice doesn't start filling the list yet. The
    // same goes for the category below.
    tabs_.select(discount_open_tag ? "Button_Discount" : "Button_hot");
    showDiscount();
    tabs_.setRepeat(true);
    tabs_.onSelect([this](int) { showPage(); });
    categories_.select(0);
    categories_.setSound(false);
    categories_.onSelect([this](int) { updateData(); });
}

void MallPanel::showDiscount() {
    view().setActive("Button_hot", !discount_open_tag);
    view().setActive("Button_Discount", discount_open_tag);
    view().setText("Label_ActivityTime", "活动时间:" + info().mall_limit_time_discount_info.text(1));
    view().setVisible("Label_ActivityTime", discount_open_tag && tab() == MallCatalogue::DISCOUNT);
}

void MallPanel::refresh() {
    if (discount_open_tag != hasMallDiscount()) followDiscount();
    updateMallPanelGold();
}

// What costs another price now is no longer chosen: a finger may be on its way to the button.
void MallPanel::followDiscount() {
    // Read before anything is switched, as the hot and the discount tab stand in for each other
    // and one of them is about to vanish.
    const bool tabGoes = tab() == MallCatalogue::HOT || tab() == MallCatalogue::DISCOUNT;
    discount_open_tag = hasMallDiscount();
    showDiscount();
    if (tabGoes) tabs_.select(discount_open_tag ? "Button_Discount" : "Button_hot");
    for (int i = 0; i < grid_.count(); ++i) showMark(grid_.row(i), listed_[size_t(i)]);
    // This must follow the change of tab, which fills the list and chooses its first goods. An
    // index equal to the number of rows means that none is chosen.
    if (tabGoes || (select_item_info && select_item_info->discountprice > 0)) setSelectItem(grid_.count());
}

void MallPanel::showMark(const ui::LayoutView &place, const ShopGoods &goods) const {
    place.setVisible("ImageView_discount", discount_open_tag && goods.discountprice > 0);
}

void MallPanel::addDetailPages() {
    engine::Widget *board = view().get("Panel_tipsboard");
    fashionPage_ = ui::LayoutView("interface/UI_Mall_Avatartips");
    itemPage_ = ui::LayoutView("interface/UI_Mall_Itemtips");
    for (ui::LayoutView *page : {&fashionPage_, &itemPage_}) {
        page->root()->align({0, 0}, {0, 0});
        board->add(page->take());
    }

    figure_ = ui::figureIn(*fashionPage_.get("ImageView_66478"));
    figure_->showPower(false);
    figure_->setShift({0, -30});  // into the place of the power
    // The chosen goods are used without a check: this page is visible only while a fashion is
    // chosen.
    fashionPage_.onTap("ImageView_66478", [this] {
        ItemManager::showItemTips(*this, ItemManager::getLocalNetItem(select_item_info->type_id));
    });
    for (int term = 0; term < Fashion::TERMS; ++term)
        fashionPage_.get<engine::CheckBox>(TERMS[term])->onChange([this, term](bool) { chooseTerm(term); });

    ui::onHold(itemPage_.get("Button_PlusNum"), [this] { setCount(buy_num + 1); });
    // The count may go down to 0 but not below.
    ui::onHold(itemPage_.get("Button_MinusNum"), [this] { setCount(std::max(buy_num - 1, 0)); });
}

// The first page is asked for even if an earlier visit left it in the state, so that the goods are
// renewed.
void MallPanel::show() {
    NetSend::VcoinShopList(0);
}

void MallPanel::updateShopData(const ShopPage &page) {
    MallState &state = stateOf<MallState>();
    state.vcoin_shop_npc_ = page.header;
    // The catalogue holds a reference to this state, so goodsOfTab already sees the new page on
    // the next line.
    state.mall_item_list[page.header.page] = page.goods;
    if (listed_.empty() || listed_ != goodsOfTab()) showPage();  // else the chosen goods stay so
}

// --- the list

void MallPanel::showPage() {
    showDiscount();
    showGuide(MALL_INFO, tab());

    // Only the ingot tab has categories. Elsewhere the first button stays as a plain heading and
    // the others are switched off.
    const bool divided = tab() == MallCatalogue::INGOTS;
    for (int i = 1; i < categories_.count(); ++i) categories_.button(i)->setActive(divided);
    categories_.button(0)->setTouchable(divided);
    view().setText("Label_32736", divided ? "时装" : "全部");
    // Selecting is what fills the list, through updateData. The other tabs go back to the first
    // category, so the ingot tab starts there when it is entered again.
    categories_.select(divided ? categories_.selected() : 0);
}

std::vector<ShopGoods> MallPanel::goodsOfTab() {
    // The buttons count from 0, the categories from 1.
    return catalogue_.getItemList(tab(), MallCatalogue::Category(categories_.selected() + 1));
}

void MallPanel::updateData() {
    // The old list stays until the page has come; updateShopData then leads back here, and a
    // second missing page is asked for in turn.
    if (std::optional<int> page = catalogue_.missingPage(tab())) return NetSend::VcoinShopList(unsigned(*page));

    listed_ = goodsOfTab();
    auto fill = [this](int i, const ui::LayoutView &place) {
        const ShopGoods &goods = listed_[size_t(i)];
        cellOf(place).show({.typeId = goods.type_id, .bound = goods.price_type == PRICE_BOUND_INGOTS, .tip = 0});
        place.setText("Label_name", ui::itemName(goods.type_id));
        showMark(place, goods);
        place.root()->onTouch([this, i](const engine::Touch &touch) {
            // Chosen as soon as the finger comes down, without waiting for a complete tap.
            if (touch.phase == engine::TouchPhase::Began) setSelectItem(i);
        });
        shops::popIn(*place.get("Panel_popping"), i);
    };
    grid_.fill(listed_.size(), fill, ui::ScrollPlace::Top);
    // The goods named at the opening are looked for only while nothing is chosen. Later fills
    // choose the first row, and an empty list leaves no choice.
    setSelectItem(select_item_info ? 0 : preselected());
}

// The argument may be an item's name, compared by type, or a number, compared by goods id. Without
// a match the first row is taken.
int MallPanel::preselected() const {
    const SimpleItem *named = simpleItem(ctor_select_item);
    const int goodsId = toNumber(ctor_select_item, -1);
    auto found = std::find_if(listed_.begin(), listed_.end(), [&](const ShopGoods &goods) {
        return named ? goods.type_id == named->type_id : goods.good_id == goodsId;
    });
    return found == listed_.end() ? 0 : int(found - listed_.begin());
}

// Any index past the last row clears the choice and all the marks.
void MallPanel::setSelectItem(int index) {
    for (int i = 0; i < grid_.count(); ++i) cellOf(grid_.row(i)).setSelected(i == index);
    select_item_info = index < grid_.count() ? std::optional(listed_[size_t(index)]) : std::nullopt;
    showSelection();
}

// With 140003 chosen, term 2 looks for type 140001 in the catalogue. The mark in the grid stays
// where it was, since the list holds only the family's lasting type.
void MallPanel::chooseTerm(int term) {
    const Fashion shown = *Fashion::of(select_item_info->type_id);
    const ShopGoods *other = term == shown.term ? nullptr : catalogue_.variant({shown.family, term});
    if (other) select_item_info = *other;
    // Also needed when the term wasn't found or is the present one: the tapped box has changed by
    // itself and is set back here.
    showSelection();
}

// --- the chosen goods

void MallPanel::showSelection() {
    // With nothing chosen there is no fashion either, so the item page is shown and empties
    // itself.
    std::optional<Fashion> fashion = select_item_info ? Fashion::of(select_item_info->type_id) : std::nullopt;
    fashionPage_.root()->setVisible(fashion.has_value());
    itemPage_.root()->setVisible(!fashion);
    fashion ? updateAvatarTipsPage(*fashion) : updateItemTipsPage();
    setCount(1);
}

void MallPanel::updateAvatarTipsPage(Fashion fashion) {
    const int typeId = select_item_info->type_id;
    ui::showItemName(fashionPage_, "Label_item_name", typeId);
    // Takes off what was tried on before, or a weapon and a garment from two choices would be worn
    // together.
    figure_->dressAsIs();
    if (const data::PropItem *item = data::propItem.find(typeId))
        figure_->tryOn(fashion.isWeapon() ? AVATAR_TYPE_WEAPON : AVATAR_TYPE_CLOTH, item->res_id);

    for (int term = 0; term < Fashion::TERMS; ++term) {
        auto *box = fashionPage_.get<engine::CheckBox>(TERMS[term]);
        box->setSelected(term == fashion.term);
        // Terms that no list has met are dimmed; the chosen one is always bright.
        box->parent()->setOpacity(term == fashion.term || catalogue_.variant({fashion.family, term}) ? 255 : 90);
    }
}

void MallPanel::updateItemTipsPage() {
    engine::Widget *area = itemPage_.get("ImageView_tipsbg");
    // Cleared before the early return, so that the text of the last goods doesn't stay when none
    // is chosen.
    area->removeAllChildren();
    std::shared_ptr<NetItem> item =
        select_item_info ? ItemManager::getLocalNetItem(select_item_info->type_id) : nullptr;
    itemPage_.setText("Label_item_name", item ? item->m_pBaseInfo->mName : "");
    if (!item) return;
    itemPage_.setColor("Label_item_name", ui::qualityColor(item->m_pBaseInfo->mColor));
    // The flag must be set before the tips are generated from the item, since goods for bound
    // ingots are to be described as bound.
    if (select_item_info->price_type == PRICE_BOUND_INGOTS) item->mItemFlags |= ITEM_FLAG_BIND;
    const auto [width, height] = area->size();
    auto body = std::make_shared<ItemTipsBody>(item, CreateItemTipsInfo::generate(*item), width, height, height);
    area->add(std::move(body))->align({0, 0}, {0, 0});
}

void MallPanel::setCount(int count) {
    buy_num = count;
    updateMallPanelGold();
}

// Called for a new count and from refresh(), so balances and cost are always written together.
void MallPanel::updateMallPanelGold() {
    view().setText("Label_goldnumber", role().mVCoin);
    view().setText("Label_bindgoldnumber", role().mVCoinBind);

    // Without a choice, empty goods priced in ingots stand in, and the count of 0 makes the cost
    // 0.
    const ShopGoods goods = select_item_info.value_or(ShopGoods{.price_type = PRICE_INGOTS});
    const int64_t count = select_item_info ? buy_num : 0;
    itemPage_.setText("Label_num", count);
    view().setText("Label_60813_0_0", priceKindName(goods.price_type));
    // The count is 64 bits wide, so the product is also worked out in 64 bits and a large count
    // doesn't overflow an int.
    ui::costLabel(view().get<engine::Label>("Label_gold_0"), count * goods.mallPrice(), moneyOfKind(goods.price_type));
}
