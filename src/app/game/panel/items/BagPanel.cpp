#include "app/game/panel/items/BagPanel.h"

#include "app/game/data/BagCells.h"
#include "app/game/main/TitleEntrance.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/items/BagActions.h"
#include "app/game/panel/items/BagRecycleDialog.h"
#include "app/game/panel/items/BagVipMenu.h"
#include "app/game/panel/items/CellPurchase.h"
#include "app/game/panel/items/ItemTipsPanel.h"
#include "app/game/panel/items/PaperDoll.h"
#include "app/resmng/Guide.h"
#include "app/resmng/ItemKinds.h"
#include "app/resmng/OwnedItems.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Badge.h"
#include "app/ui/Later.h"
#include "app/ui/Panels.h"
#include "app/ui/RedDots.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

constexpr double BURST_GAP = 0.05;
constexpr int REDRAW = 133;
constexpr int GUIDE_STEPS[]{1, 3, 2};  // by tab

ui::Mark compareMark(const NetItem &item) {
    const std::optional<bool> better = comparedToWorn(item);
    if (!better) return ui::Mark::None;
    return *better ? ui::Mark::Better : ui::Mark::Worse;
}

// A wave from the upper left corner of the view over four lines, then one cell after the other.
double popInDelay(int index) {
    constexpr double STEP = 0.07;
    constexpr int COLUMNS = ItemShelf::COLUMNS, WAVE = 4 * COLUMNS;
    return STEP * (index < WAVE ? index / COLUMNS + index % COLUMNS : index - WAVE + 2);
}

// New equipment that is better than what is worn.
int getBagNewItemNumber() {
    return int(std::count_if(info().newItem.begin(), info().newItem.end(), [](const auto &mark) {
        const std::shared_ptr<NetItem> item = role().getNetItem(mark.first);
        return item && isUpgrade(*item);
    }));
}

const PanelRow row = panelRow<BagPanel>(BOTTOM_BAG_INFO);
const RedDot dot{BOTTOM_BAG_INFO, getBagNewItemNumber};

}  // namespace

BagPanel::BagPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_Bag_BG_New", "Button_CloseBag"),
      shelf_(view(), "ScrollView_BagCell"),
      doll_(view().get("Panel_doll")->add(std::make_shared<PaperDoll>(PaperDoll::Own))) {
    view().get("Panel_titles")->add(getCoolNameButton());
    shelf_.scroll->add(add_bag_btn.take(), 1);
    add_bag_btn.onTap("Button_AddBag", [this] { dialog_.open(*this, CellPurchase::forBag); });

    auto *menu = view().get("Panel_menu")->add(std::make_shared<BagVipMenu>());
    view().onTap("Button_AddBagCell", [menu] { menu->setVisible(true); });
    view().onTap("Button_AddBagZL", [this] {
        dialog_.open(*this, [this] { return std::make_shared<BagRecycleDialog>(*this, recycledQualities_); });
    });
    exit_cb_ = [] { recountDot(BOTTOM_BAG_INFO); };
    releaseAtEnd("interface/big_pucture/juesediban.png");

    takeNewMarks();
    markNewTab();
    loadItems();
    shelf_.onTab([this] { tabChosen(); });
    updateListView();
}

void BagPanel::show() {
    first_in = false;
    popIn();
    showGuide(BOTTOM_BAG_INFO, GUIDE_STEPS[size_t(shelf_.tab())]);
}

void BagPanel::refresh() {
    update();
    doll_->updateView();
}

void BagPanel::updateBagView(std::optional<ItemTab> tab) {
    const auto redraw = [this, tab] {
        takeNewMarks();
        loadItems();
        if (tab) shelf_.setTab(*tab);
        updateListView();
    };
    ui::later(*this, BURST_GAP, redraw, REDRAW);
}

void BagPanel::onBodyItemChange(int position) {
    doll_->onBodyItemChange(position);
}

engine::Widget *BagPanel::cellOf(int typeId) const {
    for (int i = 0; i < shelf_.grid.count(); ++i)
        if (shelf_.grid.cell(i)->typeId() == typeId) return shelf_.grid.cell(i);
    return nullptr;
}

// They are shown while this window lives, and are no news afterwards.
void BagPanel::takeNewMarks() {
    for (const auto &[position, typeId] : std::exchange(info().newItem, {})) newItem[position] = typeId;
}

// The equipment shows first, and potions are no news.
void BagPanel::markNewTab() {
    const auto isOther = [](const auto &mark) { return tabOfItem(mark.second) == ItemTab::Other; };
    ui::setBadge(shelf_.tabs.button(int(ItemTab::Other)), std::any_of(newItem.begin(), newItem.end(), isOther));
}

void BagPanel::tabChosen() {
    ui::setBadge(shelf_.tabs.button(int(shelf_.tab())), 0);
    shelf_.scroll->scrollToTop();
    updateListView();
    showGuide(BOTTOM_BAG_INFO, GUIDE_STEPS[size_t(shelf_.tab())]);
}

void BagPanel::loadItems() {
    shelf_.lists = ItemLists(ItemQuery::bag(), ItemLists::Order::Bag);
    addCells_ = CellPurchase::boughtBagCells() < data::MOST_BOUGHT_CELLS;
}

void BagPanel::updateListView() {
    shelf_.draw([this](const std::shared_ptr<NetItem> &item) { return createBagItem(item); }, addCells_);
    add_bag_btn.root()->setVisible(addCells_ > 0);
    add_bag_btn.root()->align({0.5, 0.5}, shelf_.grid.cell(0)->position());
    popIn();
    update();
}

// Before the window stands, the cells wait hidden.
void BagPanel::popIn() {
    using namespace engine;
    constexpr float FULL = ItemShelf::CELL_SCALE, SMALL = 0.2f * FULL, BEYOND = 1.2f * FULL;
    const int first = shelf_.firstCellInView();
    for (size_t i = std::max(addCells_, size_t(first)); i < addCells_ + shelf_.shown().size(); ++i) {
        ui::ItemCell &cell = *shelf_.grid.cell(int(i));
        cell.setVisible(false);
        cell.setScale(SMALL);
        if (!first_in)
            cell.run(sequence(
                {delay(popInDelay(int(i) - first)), engine::show(), scaleTo(0.1, BEYOND), scaleTo(0.05, FULL)}));
    }
}

ui::ItemView BagPanel::createBagItem(const std::shared_ptr<NetItem> &item) {
    const auto mark = newItem.find(item->mPosition);
    return {.item = item,
            .mark = compareMark(*item),
            .isNew = mark != newItem.end() && mark->second == item->mTypeID,
            .tapped = [this, item] { openTips(item); }};
}

void BagPanel::openTips(const std::shared_ptr<NetItem> &item) {
    if (isRunning(REDRAW)) return;  // the cell is about to show something else
    if (newItem.erase(item->mPosition)) {
        const ItemQuery::Items &items = shelf_.shown();
        const auto index = std::find(items.begin(), items.end(), item) - items.begin();
        shelf_.grid.cell(int(addCells_ + size_t(index)))->show(createBagItem(item));
    }
    tips_.open(*this, [&] {
        auto tip = std::make_shared<ItemTipsPanel>(item, item->mPosition, TipTag::BAG);
        BagActions::attachTo(*tip, *this);
        return tip;
    });
}

void BagPanel::update() {
    showPurse(view());
    view().setText("Label_RoleName", role().mName);
    view().setText("Label_RoleLevel", "Lv:" + std::to_string(role().mLevel));
    view().setText("Label_BagCells",
                   std::to_string(shelf_.lists.size()) + "/" + std::to_string(ItemQuery::bag().capacity()));
    add_bag_btn.setText("Label_price", CellPurchase::nextBagCellPrice());
    if (info().vip_left_min > 0 && !info().show_bag_mall_tag) ui::setBadge(view().get("Button_AddBagCell"), 1);
}
