/*
 * Holds the tabs of the smelter together and passes server results on to them. Choosing a tab
 * renames the list buttons and selects the tab's own list; that selection leads through listChosen
 * to updateTab, which refills the item list and draws the page. A tap in the list takes the
 * shorter way: the tab notes the pick, and redrawTab renews page and marks without refilling.
 * Pages are built when first chosen, so a result for a tab that was never opened finds no page and
 * leaves that tab alone.
 */
#include "app/game/panel/forging/SmelterPanel.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/forging/ComposeTab.h"
#include "app/game/panel/forging/EquipTrainPanel.h"
#include "app/game/panel/forging/FusionTab.h"
#include "app/game/panel/forging/RecycleTab.h"
#include "app/game/panel/forging/SeparationTab.h"
#include "app/game/panel/forging/StarUpTab.h"
#include "app/game/panel/forging/StrengthenTab.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Constants.h"
#include "app/resmng/Guide.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Later.h"
#include "native/role/GameRole.h"

namespace {

constexpr int REFRESH = 520, STROKE = 887;
constexpr double REFRESH_DELAY = 1, BETWEEN_STROKES = 0.5;

template <class Page>
std::shared_ptr<engine::Node> make(SmelterPanel &window) {
    return std::make_shared<Page>(window);
}

// In the order of SmelterPanel::Tab.
constexpr std::pair<const char *, std::shared_ptr<engine::Node> (*)(SmelterPanel &)> TABS[]{
    {"Button_EquipStrengthen", make<StrengthenTab>},
    {"Button_MysStoneStren", make<ComposeTab>},
    {"Button_EquipMix", make<FusionTab>},
    {"Button_MysStoneSep", make<SeparationTab>},
    {"Button_EquipPray", make<EquipTrainPanel>},
    {"Button_EquipRecycle", make<RecycleTab>},
    {"Button_Upstar", make<StarUpTab>},
};
constexpr const char *LIST_BUTTONS[]{"Button_EquipOnRole", "Button_EquipInBag", "Button_GodFigure"};

const PanelRow row = panelRow<SmelterPanel>(resmng::BOTTOM_SMELTER_INFO);

// Prices that arrive while no smelter is open are dropped; the constructor asks for them again.
const ShopPageReader reader{[](const ShopPage &page) {
    auto *smelter = findPanel<SmelterPanel>();
    if (!smelter) return;
    smelter->autoBuy().setShopInfo(page);
    smelter->redrawTab();  // with the prices
}};

}  // namespace

SmelterPanel::SmelterPanel(CloseCallback close, const PanelArgs &args)
    : FeaturePanel(std::move(close), "interface/UI_Smelter_BG", "Button_CloseSmelter"),
      scroll_item_list(view().get<engine::ListView>("scroll_item_list"),
                       [this](const ItemEntry &item) {
                           tab().pick(item);
                           redrawTab();
                       }),
      auto_buy_info(*this, [this] { updateTab(); }) {
    NetSend::VcoinShopList(0);
    addTabs();
    const int asked = args.num(0);
    // The argument counts from 1, the tab group from 0. A number beyond the tabs falls back to the
    // first: STAR_UP is 7, but without stars there are six tabs.
    menu_title.select(asked >= 1 && asked <= menu_title.count() ? asked - 1 : 0);
    const ItemEntry piece = args.count() > 1 ? role().getNetItem(args.num(1)) : nullptr;
    // The page exists here just when strengthening was the tab selected above; with another tab
    // the piece is ignored. After preselect, tabChosen runs a second time so that the list and its
    // buttons follow the piece.
    if (auto *strengthening = page<StrengthenTab>(STRENGTHEN); strengthening && piece) {
        strengthening->preselect(piece);
        tabChosen();
    }
}

void SmelterPanel::addTabs() {
    const bool hasStars = resmng::isShowSzzc(role().mLevel, info().zhuan_sheng_level);
    view().setActive("Button_Upstar", hasStars);
    menu_title.setHost(view().get("Panel_function"));
    // As the enum counts from 1, a tab's number is also the count of tabs up to it: STAR_UP takes
    // all seven rows, RECYCLE the first six.
    for (const auto &[button, makePage] : std::span(TABS).first(hasStars ? STAR_UP : RECYCLE))
        menu_title.add(view().get(button), button, [this, makePage = makePage] { return makePage(*this); });
    menu_title.onSelect([this](int) { tabChosen(); });

    for (const char *button : LIST_BUTTONS) menu_item_detail.add(view().get(button), button);
    menu_item_detail.onSelect([this](int list) { listChosen(list); });
}

void SmelterPanel::show() {
    shown_ = true;
    showGuide();
}

// The constructor selects a tab before the window is shown, so the guide waits for shown_ and
// show() catches up on it.
void SmelterPanel::showGuide() const {
    const int number = menu_title.selected() + 1;
    if (shown_ && number != STRENGTHEN) resmng::showGuide(resmng::BOTTOM_SMELTER_INFO, number);
}

// The cast holds because each page made from TABS is a SmelterTab. Needs a selected tab.
SmelterTab &SmelterPanel::tab() const {
    return static_cast<SmelterTab &>(*menu_title.page());
}

// The buttons get their names before one is selected, as the selection already fills the list.
void SmelterPanel::tabChosen() {
    addItemTag();
    menu_item_detail.select(tab().list());
    showGuide();
}

void SmelterPanel::addItemTag() {
    const SmelterTab::ListNames &names = tab().lists();
    for (size_t i = 0; i < std::size(LIST_BUTTONS); ++i) {
        view().setActive(LIST_BUTTONS[i], i < names.size());
        if (i < names.size()) view().setText(LIST_BUTTONS[i], names[i]);
    }
}

void SmelterPanel::listChosen(int list) {
    tab().setList(list);
    updateTab(ui::ScrollPlace::Top);
    scroll_item_list.blink();
}

// The order matters: the tab brings itself up to date before it is asked for cells, and the marks
// come last because they belong to the cells just filled.
void SmelterPanel::updateTab(ui::ScrollPlace place) {
    tab().update();
    scroll_item_list.fill(tab().cells(), place);
    redrawTab();
}

void SmelterPanel::redrawTab() {
    tab().redraw();
    scroll_item_list.mark([this](const NetItem &item) { return tab().isPicked(item); });
}

// The page follows at once; the list stands still under the player's finger until the changes are over.
void SmelterPanel::refresh() {
    // While a purchase is under way nothing is redrawn; the handshake has its own callback to
    // updateTab.
    if (auto_buy_info.isAwaiting()) return;
    redrawTab();
    updateView();
}

void SmelterPanel::updateView() {
    ui::later(
        *this, REFRESH_DELAY, [this] { updateTab(); }, REFRESH);
}

bool SmelterPanel::takeStroke() {
    return ui::lockFor(*this, BETWEEN_STROKES, STROKE);
}

void SmelterPanel::itemChanged(const NetItem &item) {
    auto_buy_info.autoBuyCallBack(item.mTypeID, item.mPosition);
    tab().itemChanged(item);
}

void SmelterPanel::onStrengthened(bool success) {
    auto_buy_info.unLockBuyItem();
    if (auto *strengthening = page<StrengthenTab>(STRENGTHEN)) strengthening->onResult(success);
    updateTab();
}

void SmelterPanel::onRecycled(bool taken) {
    if (auto *recycling = page<RecycleTab>(RECYCLE)) recycling->onResult(taken);
    updateView();
}

void SmelterPanel::updateUpStarBg(int stars) {
    auto *starUp = page<StarUpTab>(STAR_UP);
    // A page that was never built is null and never equals the current tab, so one comparison
    // covers both cases.
    if (starUp != &tab()) return;
    updateTab();
    starUp->starAction(stars);
}

bool SmelterPanel::onPrayRes(int result) {
    auto *prayer = page<EquipTrainPanel>(PRAY);
    if (prayer != &tab()) return false;
    prayer->onPrayRes(result);
    return true;
}
