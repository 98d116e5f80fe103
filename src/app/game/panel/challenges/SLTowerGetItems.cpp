/*
 * Shows the items of a finished stretch as cards, lets the front one be drawn again for a price,
 * and sends the choice to go on or leave. The constructor takes the tag from its arguments and the
 * rest from the shared TrialSettlement. setItems builds the pages and items_list_ together, so
 * both have the same index, and each Card keeps the slot by which the server knows it. A redraw
 * leaves through reRandomItem and comes back through getReRandomItem, which changes the stored
 * type and flips the page.
 */
#include "app/game/panel/challenges/SLTowerGetItems.h"

#include "app/game/model/ItemDefinitions.h"
#include "app/game/model/TrialSettlement.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Backdrop.h"
#include "app/ui/ItemCell.h"
#include "app/ui/Later.h"
#include "app/ui/OpenPanels.h"
#include "app/ui/Paying.h"
#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "engine/scene/TapSense.h"
#include "engine/ui/PageView.h"
#include "native/items/NetItemDef.h"
#include "native/net/Protocol.h"
#include "native/world/UserData.h"

using namespace engine;
using namespace resmng;

namespace {

constexpr double LIGHT_TURN = 8, FLIP = 0.5;  // seconds
constexpr float CARD_DISTANCE = 150, FLIP_HEIGHT = 200, BEHIND_SCALE = 0.8f;
constexpr Color SHADE{0, 0, 0, 220};
constexpr int64_t FIRST_PRICE = 20;
constexpr int MOST_DOUBLINGS = 40, MOST_CARDS = 30, MOST_EXTRAS = 9, FLIPPING = 1;

ui::LayoutView makeCardPage() {
    ui::LayoutView page("interface/UI_Tower_Card"), face("interface/UI_DailyMark_BG_Card_2");
    page.get("Panel_face")->add(face.take())->align({0.5, 0.5}, {0, 0});
    return page;
}

// False for an item that nobody knows.
bool showOnCard(const ui::LayoutView &card, int typeId) {
    // A type of 0 or less isn't looked up at all. Without a definition the card's panel is hidden,
    // and setItems leaves the page out.
    std::shared_ptr<NetItemDef> def = typeId > 0 ? makeItemDefByID(typeId) : nullptr;
    card.setVisible("Panel_card", def != nullptr);
    if (!def) return false;
    ui::cellIn(*card.get("ImageView_Item")).show({.typeId = typeId});
    card.setText("Label_name", def->mName);
    card.setColor("Label_name", ui::qualityColor(def->mColor));
    return true;
}

const PanelRow row = panelRow<SLTowerGetItems>(SLZT_GETITEM_INFO);
const LastingPanel lasting(SLZT_GETITEM_INFO);

}  // namespace

SLTowerGetItems::SLTowerGetItems(CloseCallback close, const PanelArgs &args)
    : FeaturePanel(std::move(close), "interface/UI_Tower_sel"),
      tag(args.num(0)),
      page_view_(view().get<PageView>("PageView_159664")) {
    ui::addBackdrop(*this, SHADE);
    ui::onPay(view(), "Button_goon", [this] { answer(true); });
    view().onTap("Button_exit", [this] { answer(false); });
    ui::onPay(view(), "Button_159656", [this] { reRandomItem(); });
    view().get("ImageView_light")->run(repeatForever(rotateBy(LIGHT_TURN, 360)));
    page_view_->setDistance(CARD_DISTANCE);
    page_view_->onTurn([this](int) { updateItemZorder(); });
    info().getUserData().m_isStartAutoFight = 0;
    if (tag > PASSED) setFailUI();

    const TrialSettlement &settlement = stateOf<TrialSettlement>();
    setItems(settlement.items);
    // shownAt is in milliseconds of the same monotonic clock. If it lies 1500 ahead, the panel is
    // built now but stays hidden for 1.5 seconds; if it has passed, the panel shows at once.
    const int64_t hiddenMs = settlement.shownAt - Engine::get().clock().monotonicMs();
    if (hiddenMs <= 0) return;
    setVisible(false);
    ui::later(*this, double(hiddenMs) / 1000, [this] {
        setVisible(true);
        // The panel appears on its own, perhaps under a finger that was meant for something else.
        TapSense::get().letSleep(*this);
    });
}

void SLTowerGetItems::setFailUI() {
    view().setText("Label_tips", "闯关失败，你失去了以下掉落道具。");
    for (const char *name : {"Label_gold", "ImageView_162091", "Button_goon", "Button_159656"})
        view().setActive(name, false);
    view().get("ImageView_light")->setTint({0, 0, 0, 255});
}

void SLTowerGetItems::answer(bool goesOn) {
    // After a failure there is nothing to decide, so the button only closes the panel.
    if (tag <= PASSED) NetSend::to_server(scriptmsg::c2s_slzt_isgoon, goesOn);
    close();
}

void SLTowerGetItems::setItems(const std::string &items) {
    view().setActive("Button_goon", tag <= PASSED && !stateOf<TrialSettlement>().isLast);
    showPrice(stateOf<TrialSettlement>().rerolls);
    // An empty text keeps the present cards; the button and the price above are renewed all the
    // same.
    if (items.empty()) return;
    Fields parts(items, "#"), entries(parts.text(0), ";"), extras(parts.text(1), ";");
    page_view_->clear();
    items_list_.clear();
    const std::map<int, int> &redrawn = stateOf<TrialSettlement>().redrawn;
    for (int i = 0; i < std::min(entries.count(), MOST_CARDS); ++i) {
        // redrawn is keyed by slot, from 1, and wins over the text: "101,1;102,1" with slot 2
        // redrawn as 205 gives cards 101 and 205. So a panel that is built again still shows what
        // was drawn.
        const auto other = redrawn.find(i + 1);
        const int typeId = other == redrawn.end() ? Fields(entries.text(i), ",").num(0) : other->second;
        ui::LayoutView card = makeCardPage();
        if (!showOnCard(card, typeId)) continue;
        page_view_->addPage(card.take());
        // Unknown items are skipped but keep their number: if slot 2 is unknown, page 1 holds slot
        // 3. The page index therefore can't stand in for the slot.
        items_list_.push_back({i + 1, typeId});
    }
    page_view_->setCurrent(page_view_->count() / 2);
    updateItemZorder();

    Widget &icons = *view().get("Panel_extras");
    icons.removeAllChildren();
    // What comes after "#" is shown only after a pass, and at most nine of it.
    for (int i = 0; tag <= PASSED && i < std::min(extras.count(), MOST_EXTRAS); ++i)
        if (auto cell = ui::ItemCell::make({.typeId = extras.num(i)})) icons.add(cell);
}

void SLTowerGetItems::updateItemZorder() {
    for (int i = 0; i < page_view_->count(); ++i) {
        int distance = std::abs(i - page_view_->current());
        // The nearer to the current page, the higher: with five pages and page 2 in front, the
        // order is 3, 4, 5, 4, 3.
        page_view_->page(i)->setZ(page_view_->count() - distance);
        ui::LayoutView(page_view_->page(i)).get("Panel_card")->setScale(distance ? BEHIND_SCALE : 1);
    }
}

// --- drawing again

void SLTowerGetItems::reRandomItem() {
    size_t page = size_t(page_view_->current());
    // The size check covers a panel without cards, and a page that is still flipping sends no
    // second request.
    if (page < items_list_.size() && !page_view_->page(int(page))->isRunning(FLIPPING))
        NetSend::to_server(scriptmsg::c2s_slzt_rerandom, items_list_[page].slot, items_list_[page].typeId);
}

void SLTowerGetItems::showPrice(const std::string &rerolls) {
    // The first redraw costs 20, the second 40, the third 80. The clamp ends the doubling at 20 <<
    // 39, which fits int64_t.
    view().setText("Label_gold", FIRST_PRICE << (std::clamp(toNumber(rerolls, 1), 1, MOST_DOUBLINGS) - 1));
}

void SLTowerGetItems::getReRandomItem(int slot, int typeId, const std::string &rerolls) {
    showPrice(rerolls);
    auto card = std::find_if(items_list_.begin(), items_list_.end(), [slot](Card one) { return one.slot == slot; });
    if (card == items_list_.end()) return;
    // Changed before the flip, so the next request already names the new type.
    card->typeId = typeId;

    Widget *page = page_view_->page(int(card - items_list_.begin()));
    // At share 0 the card lies in place and is opaque; at share 1 it is 200 higher and invisible.
    auto lift = [](Node &node, float share) {
        node.setShift({0, FLIP_HEIGHT * share});
        node.setOpacity(int(255 * (1 - share)));
    };
    auto turnOver = [page, typeId] { showOnCard(ui::LayoutView(page), typeId); };
    page->stopByTag(FLIPPING);
    // The contents change between the two halves, while the card can't be seen. Any older flip is
    // stopped first, or both would move the same page.
    page->run(sequence({tween(FLIP, 0, 1, lift), call(turnOver), tween(FLIP, 1, 0, lift)}), FLIPPING);
}
