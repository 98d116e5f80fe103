#include "app/game/panel/items/ItemOffers.h"

#include "app/game/main/AutoSigns.h"
#include "app/game/main/StageDirector.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/items/BetterEquipPanel.h"
#include "app/game/panel/tasks/Guides.h"
#include "app/resmng/ItemKinds.h"
#include "app/resmng/OwnedItems.h"
#include "app/ui/Hud.h"
#include "native/role/GameRole.h"

namespace {

using Aside = BetterEquipPanel::Aside;
enum Tag { BETTER_EQUIPMENT = 57, GUIDED_USE = 58, QUICK_USE = 59 };
constexpr int DEPTH = 2;
constexpr float RISE = 60, ROOM_BELOW_TALK = 90;
constexpr double ENTRANCE = 0.2, WATCH_GAP = 0.1, TIME_TO_ANSWER = 4;
constexpr int NEW = 1;

const std::map<int, const char *> AutoUseInfo{
    {10063, "使用后可自动恢复HP、MP"},
    {10177, "开启随身商店及其他会员特权"},
    {10283, "开启随身商店及其他会员特权"},
};

// What was seen at the position: the bag may have been sorted since. Null: it has gone, or is no better any more.
std::shared_ptr<NetItem> findBetter(int position, int typeId) {
    const auto isBetter = [](const NetItem &item) {
        return resmng::check_better_item2(item.mPosition).value_or(false);
    };
    const ItemQuery better = ItemQuery::bag().ofType(typeId).where(isBetter);
    const auto there = better.where([position](const NetItem &item) { return item.mPosition == position; }).first();
    return there ? there : better.first();
}

// A target is kept for a while after one has walked away from it.
bool isFighting() {
    constexpr int NEAR = 6;  // tiles
    if (AutoSigns::checkAutoAction() == AutoSigns::Fighting) return true;
    const auto aim = role().aim();
    return aim && aim->canBeFought() && std::abs(aim->mTx - role().mTx) <= NEAR &&
           std::abs(aim->mTy - role().mTy) <= NEAR;
}

const HudPartRow row = hudPartRow<ItemOffers>(corner::BOTTOM);

}  // namespace

ItemOffers::ItemOffers(GameUILayer &hud) : HudPart(hud), layer_(*layers().msg_layer_) {
    run(engine::every(WATCH_GAP, [this] { watch(); }));
}

void ItemOffers::onEnter() {
    initBetterEquip();
    initUseInfo();
}

// Of several the last one is seen. It keeps out of a window's and a fight's way, but a talk leaves room for it. Where a
// character walks by itself it soon uncovers the way's signs. The dead can't use anything.
void ItemOffers::watch() {
    for (BetterEquipPanel *offer : offers())
        if (!offer->findItem()) return offer->close();  // which brings the next one
    auto &stage = *layers().part<StageDirector>();
    const auto window = stage.window();
    const bool talks = window && window->y >= ROOM_BELOW_TALK;
    const bool fights = isFighting(), walks = AutoSigns::checkAutoAction() == AutoSigns::Walking;
    const std::vector<BetterEquipPanel *> all = offers();
    for (BetterEquipPanel *offer : all) {
        offer->setFolded(window && !talks                  ? Aside::Window
                         : fights                          ? Aside::Fight
                         : walks && !offer->isRunning(NEW) ? Aside::Way
                                                           : Aside::No);
        offer->setVisible(offer == all.back() && !withheld_ && role().alive());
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

void ItemOffers::addBetterEquip(int position, int typeId) {
    info().better_equip_list_[position] = typeId;
    if (!layer_.childByTag(BETTER_EQUIPMENT) && findBetter(position, typeId)) showBetterEquip(position, typeId);
}

void ItemOffers::removeBetterEquip() {
    layer_.removeByTag(BETTER_EQUIPMENT);
}

void ItemOffers::initBetterEquip() {
    std::map<int, int> &waiting = info().better_equip_list_;
    std::erase_if(waiting, [](const auto &offer) { return !findBetter(offer.first, offer.second); });
    if (!waiting.empty()) showBetterEquip(waiting.begin()->first, waiting.begin()->second);
}

void ItemOffers::showBetterEquip(int position, int typeId) {
    const auto closed = [this, position, typeId] {
        std::erase_if(info().better_equip_list_,
                      [=](const auto &offer) { return offer.first == position && offer.second == typeId; });
        initBetterEquip();
    };
    const int place = findBetter(position, typeId)->mPosition;
    enter(BETTER_EQUIPMENT, place, typeId, closed).update(BetterEquipPanel::ITEM, place, typeId);
    watch();
}

void ItemOffers::showUseView(int typeId) {
    info().guide_use_item.insert(typeId);
    if (!layer_.childByTag(GUIDED_USE)) tryUseView(typeId);
}

void ItemOffers::initUseInfo() {
    for (int typeId : info().guide_use_item)
        if (tryUseView(typeId)) return;
}

bool ItemOffers::tryUseView(int typeId) {
    const std::shared_ptr<NetItem> item = ItemQuery::bag().ofType(typeId).first();
    if (!item || !AutoUseInfo.contains(typeId)) return false;
    BetterEquipPanel &popup = enter(GUIDED_USE, item->mPosition, typeId, [this, typeId] {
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
    if (!kind && !resmng::isQuickUseItem(typeId)) return;
    BetterEquipPanel &popup = enter(QUICK_USE, position, typeId, nullptr);
    popup.update(kind == BetterEquipPanel::SKILL ? BetterEquipPanel::SKILL : BetterEquipPanel::ITEM, position, typeId);
    popup.setQuickUse(kind);
    watch();
}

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
    const std::vector<BetterEquipPanel *> all = offers();
    auto earlier = std::ranges::find_if(all, [&](const auto *offer) { return offer->isFor(position, typeId); });
    if (earlier != all.end()) (*earlier)->close();

    auto *popup = layer_.add(std::make_shared<BetterEquipPanel>(std::move(closed)), DEPTH, tag);
    popup->setOpacity(0);
    popup->run(engine::fadeIn(ENTRANCE));
    popup->run(engine::delay(TIME_TO_ANSWER), NEW);
    popup->run(engine::tween(ENTRANCE, -RISE, 0, [](engine::Node &popup, float y) { popup.setShift({0, y}); }));
    return *popup;
}
