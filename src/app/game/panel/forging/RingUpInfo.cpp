/*
 * Raises a special ring at the cost of a second one of the same type, with a crystal as an
 * optional help. Taps on the list fill the main slot and then the material slot, while the crystal
 * comes from a picker; redraw works out cost and chance from these three references. The button
 * runs through up to two questions before the request is sent. The main ring is remembered at that
 * point, and showResult later compares it with what lies in its place.
 */
#include "app/game/panel/forging/RingUpInfo.h"

#include "app/game/data/SpecialRings.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/items/Worth.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/Amounts.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Paying.h"
#include "app/ui/PickerDialog.h"
#include "app/ui/Question.h"
#include "engine/ui/Label.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

using FadeMsgPanel::show_common_msg;

namespace {

// Null when the ring has gone or its level has no row in the table. Callers have to handle both.
const data::RingLevel *levelOf(const ItemRef &ring) {
    return ring.exists() ? data::ringLevels.find(data::ringLevel(ring.typeId)) : nullptr;
}

int64_t corundum() {
    return ItemQuery::bag().ofType(data::CORUNDUM).count();
}

}  // namespace

RingUpInfo::RingUpInfo()
    : ForgePage("interface/UI_SpecialRing_LevelUp"),
      mainSlot_(view(), "ImageView_zhujiezhi", "Label_zhujiezhi", cleanItem(main_ring_info_)),
      subSlot_(view(), "ImageView_cailiaojiezhi", "Label_cailiaojiezhi", cleanItem(sub_ring_info_)),
      crystalSlot_(view(), "ImageView_jiejingshi", "Label_jiejingshi", cleanItem(jiejing_info_)),
      ring_list_(view().get<engine::ListView>("ListView_ringlist"), [this](const ItemEntry &ring) {
          selectRing(*ring);
          redraw();
      }) {
    ring_list_.setEmptyText("背包里没有特戒");
    view().onTap("Button_sel", [this] { openSelectJiejing(); });
    ui::onPay(view(), "Button_LevelUp", [this] { pressed(); });
    offerRules("Button_explain", "ring_raise");
}

// --- choosing

void RingUpInfo::update() {
    main_ring_info_ = sub_ring_info_ = jiejing_info_ = {};
    redraw();
}

// The handler keeps a reference to the member itself, so it must not be called after the page is
// gone.
std::function<void()> RingUpInfo::cleanItem(ItemRef &choice) {
    return [this, &choice] {
        choice = {};
        redraw();
    };
}

void RingUpInfo::selectRing(const NetItem &ring) {
    const ItemRef tapped(ring);
    // A tap on a chosen ring takes it out again. Taking out the main ring leaves the material ring
    // where it is.
    for (ItemRef *choice : {&main_ring_info_, &sub_ring_info_}) {
        if (*choice != tapped) continue;
        *choice = {};
        return;
    }
    const bool hasMain = main_ring_info_.exists();
    if (hasMain && data::ringKind(tapped.typeId) != data::ringKind(main_ring_info_.typeId))
        return show_common_msg("请选择相同类型的材料戒指");
    // The kind is the same by now, so a different type id can only mean another level.
    if (hasMain && tapped.typeId != main_ring_info_.typeId) return show_common_msg("请选择相同等级的材料戒指");
    if (data::ringLevel(tapped.typeId) >= data::HIGHEST_RING_LEVEL) return show_common_msg("该戒指已达最高级");

    (hasMain ? sub_ring_info_ : main_ring_info_) = tapped;
    // The material ring may have been left over from an earlier main ring. If the new main ring is
    // of another type, the two no longer match and the material is dropped. With no material
    // chosen this changes nothing.
    if (sub_ring_info_.typeId != main_ring_info_.typeId) sub_ring_info_ = {};
}

void RingUpInfo::openSelectJiejing() {
    const auto chosen = [this](const ItemEntry &crystal) {
        jiejing_info_ = ItemRef(*crystal);
        redraw();
    };
    // The builder borrows the local handler by reference, so it may run only while this call
    // lasts.
    jiejing_list_view_.open(*this, [&chosen] {
        const ItemQuery crystals = ItemQuery::bag().ofKind([](int type) { return data::ringCrystalBonus(type) > 0; });
        auto picker = std::make_shared<ui::PickerDialog>("结晶", crystals.items(), chosen);
        picker->pickAtOnce();
        return picker;
    });
}

// --- drawing

void RingUpInfo::redraw() {
    // References to items that have gone are cleared first, since everything below reads them,
    // down to the marks and the chance.
    for (ItemRef *choice : {&main_ring_info_, &sub_ring_info_, &jiejing_info_})
        if (!choice->exists()) *choice = {};
    mainSlot_.show({.item = main_ring_info_.get()});
    subSlot_.show({.item = sub_ring_info_.get()});
    crystalSlot_.show({.typeId = jiejing_info_.typeId});
    ui::needLabel(view().get<engine::Label>("Label_322215"), corundum(), 1);
    const data::RingLevel *level = levelOf(main_ring_info_);
    showCost("Label_goldcost", level ? level->need_money : 0, role().mGameMoney);
    updateRingList();
    updateLevelupProb();
}

void RingUpInfo::updateRingList() {
    std::vector<SmelterItemCell> cells;
    for (const ItemEntry &ring : ItemQuery::bag().ofKind(data::isRingOfLevels).items())
        cells.push_back(
            {.item = ring, .caption = "戒指等级", .value = data::ringLevel(ring->mTypeID), .gained = ring->mUpdGS});
    ring_list_.fill(std::move(cells));
    // The second test is the one for materials, which marks the second ring in green.
    ring_list_.mark([this](const NetItem &ring) { return ItemRef(ring) == main_ring_info_; },
                    [this](const NetItem &ring) { return ItemRef(ring) == sub_ring_info_; });
}

void RingUpInfo::updateLevelupProb() const {
    const bool complete = main_ring_info_.exists() && sub_ring_info_.exists();
    const data::RingLevel *level = complete ? levelOf(main_ring_info_) : nullptr;
    // The crystal's bonus is added to the chance of the main ring's level: 40 and 15 give 55 %.
    // Until both rings are chosen the rate stays 0, even with a crystal in its slot.
    const int rate = level ? level->prob + data::ringCrystalBonus(jiejing_info_.typeId) : 0;
    view().setText("Label_SuccessRate2", complete && !level ? "最高级" : std::to_string(rate) + " %");
    view().setPercent("LoadingBar_SuccessRate", rate, 100);
}

// --- raising

void RingUpInfo::pressed() {
    if (!main_ring_info_.exists()) return show_common_msg("缺少主戒指");
    if (!sub_ring_info_.exists()) return show_common_msg("缺少材料戒指");
    // The second ring is given away, so its strengthening would be lost; the player is asked only
    // when it is the higher of the two.
    if (sub_ring_info_.level <= main_ring_info_.level) return giveMaterial();
    ui::confirmThen(*this, "副戒指的强化属性高于主戒指，是否继续升级？", [this] { giveMaterial(); });
}

void RingUpInfo::giveMaterial() {
    // Only the second ring is parted with, so the range holds just that one reference.
    partWith(*this, data::Parting::Material, {&sub_ring_info_, 1}, [this](const ItemRef &) { sendLevelUp(); });
}

void RingUpInfo::sendLevelUp() {
    // The questions take time, in which a ring, the corundum or the gold may have gone. Everything
    // is therefore tested again right before sending.
    if (!main_ring_info_.exists()) return show_common_msg("请选择主戒指");
    if (!sub_ring_info_.exists()) return show_common_msg("请选择副戒指");
    if (corundum() <= 0) return show_common_msg("缺少材料钢玉石");
    const data::RingLevel *level = levelOf(main_ring_info_);
    // A ring whose level has no row is refused with the same message as too little gold.
    if (!level || role().mGameMoney < level->need_money) return show_common_msg("金币不足");

    // Kept apart from the three choices because update empties those, and the result still needs
    // the old type and position.
    sent_ = main_ring_info_;
    // Rings and crystal are named by their bag positions; without a crystal the last text is
    // empty.
    NetSend::to_server(scriptmsg::c2s_specialring_upgrade_ring, main_ring_info_.position, sub_ring_info_.position,
                       jiejing_info_.exists() ? std::to_string(jiejing_info_.position) : "");
}

// The answer doesn't say it; the ring does.
void RingUpInfo::showResult() {
    // Taking the ring out lets each request be shown once. A call with no request open finds type
    // 0 and does nothing.
    const ItemRef ring = std::exchange(sent_, {});
    // Success means that the place of the main ring now holds the next type id, as when 3001 has
    // become 3002. This relies on consecutive ids for consecutive levels, and on the bag having
    // been updated before the call.
    if (ring.typeId) showOutcome(ItemRef::at(ring.position).typeId == ring.typeId + 1);
}
