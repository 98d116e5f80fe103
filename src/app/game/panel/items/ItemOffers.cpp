/*
 * Keeps the popups in the message layer in step with the bag, the open window, fights and walking.
 * A repeating watch closes a popup whose item has gone, refreshes the better equipment, and then
 * picks the one popup to be seen and how each is folded and placed. New popups are made by enter,
 * and the public ways to add one run watch afterwards, so that the newcomer is placed without
 * waiting for the next round. A popup's closed callback is what leads on to the next offer.
 */
#include "app/game/panel/items/ItemOffers.h"

#include <algorithm>
#include <array>

#include "app/game/main/AutoSigns.h"
#include "app/game/main/StageDirector.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/items/BetterEquipPanel.h"
#include "app/game/panel/items/BetterEquipment.h"
#include "app/game/panel/tasks/Guides.h"
#include "app/resmng/ItemKinds.h"
#include "app/ui/Hud.h"
#include "app/ui/OpenPanels.h"
#include "native/role/GameRole.h"

namespace {

using Aside = BetterEquipPanel::Aside;
enum Tag { BETTER_EQUIPMENT = 57, GUIDED_USE = 58, QUICK_USE = 59 };
constexpr int DEPTH = 2;
constexpr float RISE = 60, ROOM_BELOW_TALK = 90;
constexpr double ENTRANCE = 0.2, WATCH_GAP = 0.1, TIME_TO_ANSWER = 4;
constexpr int NEW = 1;
constexpr int NOWHERE = -1;  // in the bag

const std::map<int, const char *> AutoUseInfo{
    {10063, "使用后可自动恢复HP、MP"},
    {10177, "开启随身商店及其他会员特权"},
    {10283, "开启随身商店及其他会员特权"},
};

// A target is kept for a while after one has walked away from it.
bool isFighting() {
    constexpr int NEAR = 6;  // tiles
    if (AutoSigns::checkAutoAction() == AutoSigns::Fighting) return true;
    // Both the aim and the foe may be null. Distance is measured per axis, so the area is a
    // square: 6 tiles off on both axes still counts, 7 on one axis doesn't.
    return std::ranges::any_of(std::array{role().aim(), role().foe()}, [](const auto &foe) {
        return foe && foe->canBeFought() && std::abs(foe->mTx - role().mTx) <= NEAR &&
               std::abs(foe->mTy - role().mTy) <= NEAR;
    });
}

const HudPartRow row = hudPartRow<ItemOffers>(corner::BOTTOM);

}  // namespace

ItemOffers::ItemOffers(GameUILayer &hud) : HudPart(hud), layer_(*layers().msg_layer_) {
    // Changes in the bag, the windows and the fight are found by polling, so a popup may react up
    // to one WATCH_GAP late.
    run(engine::every(WATCH_GAP, [this] { watch(); }));
}

void ItemOffers::onEnter() {
    watch();
    initUseInfo();
}

// Of several the last one is seen, but better equipment before all others. It keeps out of a window's and a fight's
// way, but a talk leaves room for it. Where a character walks by itself it soon uncovers the way's signs. The dead
// can't use anything.
void ItemOffers::watch() {
    // Closing can run a callback that adds popups and calls watch again, which would leave this
    // list out of date. So one is closed per round, and another whose item has gone waits for the
    // next.
    for (BetterEquipPanel *offer : offers())
        if (offer->tag() != BETTER_EQUIPMENT && !offer->findItem()) return offer->close();  // which brings the next one
    // This may remove or add a popup, so the list and the better one are looked up after it.
    initBetterEquip();
    auto &stage = *layers().part<StageDirector>();
    const auto window = stage.window();
    // A talk is recognised by its height alone: a window whose lower edge is at 90 or more leaves
    // room for the offer.
    const bool talks = window && window->y >= ROOM_BELOW_TALK;
    const bool fights = isFighting(), walks = AutoSigns::checkAutoAction() == AutoSigns::Walking;
    const bool hides = withheld_ || layers().part<Guides>()->isPlaying() || !role().alive();
    const std::vector<BetterEquipPanel *> all = offers();
    const engine::Node *better = layer_.childByTag(BETTER_EQUIPMENT);
    for (BetterEquipPanel *offer : all) {
        // The first reason that holds wins. Beside a talk the window is no reason to fold, but a
        // fight still is. While walking, a popup stays unfolded until its NEW action has run out.
        offer->setFolded(window && !talks                  ? Aside::Window
                         : fights                          ? Aside::Fight
                         : walks && !offer->isRunning(NEW) ? Aside::Way
                                                           : Aside::No);
        // With no better equipment the last child is taken. The list can't be empty here, since
        // the loop is running over it.
        offer->setVisible(offer == (better ? better : all.back()) && !hides);
        // The place depends on isFolded, so folding must come first.
        stage.place(offer->isFolded() ? Speaker::FoldedOffer
                    : talks           ? Speaker::OfferBesideTalk
                                      : Speaker::Offer,
                    *offer);
    }
}

std::vector<BetterEquipPanel *> ItemOffers::offers() const {
    std::vector<BetterEquipPanel *> offers;
    for (const auto &child : layer_.children())
        if (auto *offer = dynamic_cast<BetterEquipPanel *>(child.get())) offers.push_back(offer);
    return offers;
}

void ItemOffers::removeBetterEquip() {
    layer_.removeByTag(BETTER_EQUIPMENT);
    removed_ = true;
}

// What is open stays while it is in the list: nothing changes under the finger.
void ItemOffers::initBetterEquip() {
    // This is a reference into the client state, so the assignment below updates the list there
    // too.
    std::map<int, int> &waiting = info().better_equip_list_;
    waiting = BetterEquipment::inBag();
    // The refusal lasts as long as a window is open. If none is open at the next watch, it lapses
    // at once.
    removed_ = removed_ && layers().panels->window();
    const int best = waiting.empty() || removed_ ? NOWHERE : BetterEquipment::bestOf(waiting);
    if (auto *shown = dynamic_cast<BetterEquipPanel *>(layer_.childByTag(BETTER_EQUIPMENT))) {
        const bool isOpen = shown->visible() && !shown->isFolded();
        // An open popup stays even if a better piece turns up, while a folded or hidden one must
        // be the best. If position 7 becomes the best while 3 is shown, 3 stays when open and is
        // replaced when folded.
        if (shown->findItem() && (isOpen ? waiting.contains(shown->position()) : shown->position() == best)) return;
        shown->remove();
    }
    if (best != NOWHERE) addBetterEquip(best, waiting.at(best));
}

void ItemOffers::addBetterEquip(int position, int typeId) {
    BetterEquipPanel &popup = enter(BETTER_EQUIPMENT, position, typeId, [this] { watch(); });
    popup.update(BetterEquipPanel::ITEM, position, typeId);
}

void ItemOffers::showUseView(int typeId) {
    info().guide_use_item.insert(typeId);
    // While another guided popup is up, the type just waits in the client state until that popup's
    // callback calls initUseInfo.
    if (!layer_.childByTag(GUIDED_USE)) tryUseView(typeId);
}

// Types that are not in the bag or have no text are passed over but stay in the set. The loop ends
// at the first success, because entering a popup can close an earlier one whose callback erases
// from this set.
void ItemOffers::initUseInfo() {
    for (int typeId : info().guide_use_item)
        if (tryUseView(typeId)) return;
}

bool ItemOffers::tryUseView(int typeId) {
    const std::shared_ptr<NetItem> item = ItemQuery::bag().ofType(typeId).first();
    if (!item || !AutoUseInfo.contains(typeId)) return false;
    BetterEquipPanel &popup = enter(GUIDED_USE, item->mPosition, typeId, [this, typeId] {
        // The type is erased first, or initUseInfo could offer the same one again.
        info().guide_use_item.erase(typeId);
        initUseInfo();
    });
    popup.update(BetterEquipPanel::ITEM, item->mPosition, typeId);
    popup.setDescription(AutoUseInfo.at(typeId));
    popup.setBtnOkLabel("使用");
    watch();
    return true;
}

void ItemOffers::showQuickItemUse(int position, int typeId, int kind) {
    if (layers().part<Guides>()->isInGuide()) return;
    // A kind other than 0 skips the test of the type.
    if (!kind && !resmng::isQuickUseItem(typeId)) return;
    BetterEquipPanel &popup = enter(QUICK_USE, position, typeId, nullptr);
    // Every kind but SKILL is drawn as an item, while setQuickUse gets the kind unchanged.
    popup.update(kind == BetterEquipPanel::SKILL ? BetterEquipPanel::SKILL : BetterEquipPanel::ITEM, position, typeId);
    popup.setQuickUse(kind);
    watch();
}

// Several popups can carry this tag, so removal is repeated until it finds none.
void ItemOffers::removeQuickUses() {
    while (layer_.removeByTag(QUICK_USE)) continue;
}

void ItemOffers::setWithheld(bool withheld) {
    withheld_ = withheld;
    watch();
}

// A new popup rises into its place, instead of an earlier one for the same item. `closed` runs when it has gone by one
// of its buttons, or with its item.
BetterEquipPanel &ItemOffers::enter(int tag, int position, int typeId, std::function<void()> closed) {
    // The list is taken before the new popup is added, so the search can't find the newcomer
    // itself.
    const std::vector<BetterEquipPanel *> all = offers();
    auto earlier = std::ranges::find_if(all, [&](const auto *offer) { return offer->isFor(position, typeId); });
    if (earlier != all.end()) (*earlier)->close();

    auto *popup = layer_.add(std::make_shared<BetterEquipPanel>(std::move(closed)), DEPTH, tag);
    popup->setOpacity(0);
    popup->run(engine::fadeIn(ENTRANCE));
    // This delay does nothing by itself. That it is still running tells watch that the popup is
    // new and should not be folded for the way yet.
    popup->run(engine::delay(TIME_TO_ANSWER), NEW);
    popup->run(engine::tween(ENTRANCE, -RISE, 0, [](engine::Node &popup, float y) { popup.setShift({0, y}); }));
    return *popup;
}
