#include "app/game/panel/items/ItemOffers.h"

#include "app/game/model/ItemQuery.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/items/BetterEquipPanel.h"
#include "app/game/panel/tasks/Guides.h"
#include "app/resmng/ItemKinds.h"
#include "app/ui/Hud.h"
#include "app/ui/StepAside.h"

namespace {

enum Tag { BETTER_EQUIPMENT = 57, GUIDED_USE = 58, QUICK_USE = 59 };
constexpr int DEPTH = 2;
constexpr ui::HudPlace PLACE{corner::BOTTOM, {0, 246}}, ASIDE{corner::BOTTOM_LEFT, {182, 54}};
constexpr float RISE = 60;
constexpr double ENTRANCE = 0.2;

const std::map<int, const char *> AutoUseInfo{
    {10063, "使用后可自动恢复HP、MP"},
    {10177, "开启随身商店及其他会员特权"},
    {10283, "开启随身商店及其他会员特权"},
};

bool liesThere(int position, int typeId) {
    return resmng::isPosInBag(position) && ItemRef::at(position).typeId == typeId;
}

const HudPartRow row = hudPartRow<ItemOffers>(corner::BOTTOM);

}  // namespace

ItemOffers::ItemOffers(GameUILayer &hud) : HudPart(hud), layer_(*layers().msg_layer_) {
    initBetterEquip();
    initUseInfo();
}

void ItemOffers::addBetterEquip(int position, int typeId) {
    info().better_equip_list_[position] = typeId;
    if (!layer_.childByTag(BETTER_EQUIPMENT) && liesThere(position, typeId)) showBetterEquip(position, typeId);
}

void ItemOffers::removeBetterEquip() {
    layer_.removeByTag(BETTER_EQUIPMENT);
}

void ItemOffers::initBetterEquip() {
    std::map<int, int> &waiting = info().better_equip_list_;
    std::erase_if(waiting, [](const auto &offer) { return !liesThere(offer.first, offer.second); });
    if (!waiting.empty()) showBetterEquip(waiting.begin()->first, waiting.begin()->second);
}

void ItemOffers::showBetterEquip(int position, int typeId) {
    const auto closed = [this, position, typeId] {
        std::erase_if(info().better_equip_list_,
                      [=](const auto &offer) { return offer.first == position && offer.second == typeId; });
        initBetterEquip();
    };
    enter(BETTER_EQUIPMENT, closed).update(BetterEquipPanel::ITEM, position, typeId);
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
    BetterEquipPanel &popup = enter(GUIDED_USE, [this, typeId] {
        info().guide_use_item.erase(typeId);
        initUseInfo();
    });
    popup.update(BetterEquipPanel::ITEM, item->mPosition, typeId);
    popup.setDescription(AutoUseInfo.at(typeId));
    popup.setBtnOkLabel("使用");
    return true;
}

void ItemOffers::showQuickItemUse(int position, int typeId, int kind) {
    if (layers().part<Guides>()->isInGuide()) return;
    if (!kind && !resmng::isQuickUseItem(typeId)) return;
    // A pile that grows is offered once, not once for each piece.
    const std::string name = "Offer_" + std::to_string(position) + "_" + std::to_string(typeId);
    if (engine::Node *earlier = layer_.find(name)) earlier->remove();
    BetterEquipPanel &popup = enter(QUICK_USE, nullptr);
    popup.parent()->setName(name);
    popup.update(kind == BetterEquipPanel::SKILL ? BetterEquipPanel::SKILL : BetterEquipPanel::ITEM, position, typeId);
    popup.setQuickUse(kind);
}

void ItemOffers::removeQuickUses() {
    while (layer_.removeByTag(QUICK_USE)) continue;
}

void ItemOffers::setWithheld(bool withheld) {
    withheld_ = withheld;
    for (const auto &child : layer_.children())
        if (child->tag() >= BETTER_EQUIPMENT && child->tag() <= QUICK_USE) child->setVisible(!withheld);
}

// A new popup, rising into its place. `closed` runs when it has gone by one of its buttons.
BetterEquipPanel &ItemOffers::enter(int tag, std::function<void()> closed) {
    engine::Node *holder = layer_.add(std::make_shared<engine::Node>(), DEPTH, tag);
    holder->setVisible(!withheld_);
    ui::stepAside(layers(), *holder, PLACE, ASIDE);
    auto *popup = holder->add(std::make_shared<BetterEquipPanel>([holder, closed] {
        holder->remove();
        if (closed) closed();
    }));
    popup->setPosition(0, -RISE);
    popup->setOpacity(0);
    popup->run(engine::parallel({engine::fadeIn(ENTRANCE), engine::moveBy(ENTRANCE, {0, RISE})}));
    return *popup;
}
