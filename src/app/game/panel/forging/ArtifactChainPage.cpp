/*
 * Shows the player's own chain of weapons or armour and sends the exchange or upgrade of the
 * chosen tier. Everything hangs on target_item: select() sets its tier, then rebuilds the tips,
 * the effect and the costs from it, while redraw() renews just the part that follows balance,
 * stones and discount. A press goes to the window for the first tier, and through whyNoUpgrade(),
 * the stone lock and perhaps a question about the level for the others. Without a chain the page
 * stays passive.
 */
#include "app/game/panel/forging/ArtifactChainPage.h"

#include "app/game/data/PropItem.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/forging/ArtifactPanelNew.h"
#include "app/game/panel/items/ItemTipsBody.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Effects.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/ItemManager.h"
#include "app/ui/Paying.h"
#include "app/ui/PowerDigits.h"
#include "app/ui/Question.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/Label.h"
#include "native/role/GameRole.h"

namespace {

// The layout has to hold this many numbered widgets, and each chain this many tiers.
constexpr size_t TIERS = 4;

// Tiers count from 0 in code and from 1 in the layout: "Button_item" with tier 0 is
// "Button_item1".
std::string numbered(const char *name, size_t tier) {
    return name + std::to_string(tier + 1);
}

// Counts the bag alone, while the pieces to upgrade are also looked for among the worn items.
int64_t getNVNum() {
    return ItemQuery::bag().ofType(data::NUWA_STONE).count();
}

const data::ArtifactChain *ownChain(bool weapons) {
    for (const data::ArtifactChain &chain : data::artifactChains)
        if (chain.isWeapon() == weapons && chain.suits(role().mJob, role().mGender)) return &chain;
    return nullptr;
}

}  // namespace

ArtifactChainPage::ArtifactChainPage(ArtifactPanelNew &window, Kind kind)
    : ForgePage("interface/UI_Artifact_ItemList"),
      window_(window),
      kind_(kind),
      target_item{ownChain(kind == WEAPONS)},
      pointsSlot_(view(), "ImageView_needitem1"),
      stonesSlot_(view(), "ImageView_needitem2"),
      pieceSlot_(view(), "ImageView_needitem3"),
      power_(view().get("Panel_power")->add(std::make_shared<ui::PowerDigits>())) {
    ui::onPay(view(), "Button_Change", [this] { pressed(); });
    showTiers();
}

// --- showing

void ArtifactChainPage::showTiers() {
    for (size_t tier = 0; tier < TIERS; ++tier) {
        view().setActive(numbered("Button_item", tier), target_item.chain != nullptr);
        if (!target_item.chain) continue;
        const data::ArtifactTier &row = target_item.chain->tiers[tier];
        view().setText(numbered("Label_itemname", tier), row.name);
        view().onQuietTap(numbered("Button_item", tier), [this, tier] { select(tier); });
        ui::cellIn(*view().get(numbered("ImageView_tier", tier))).show({.typeId = row.typeId(), .tip = 0});
    }
}

void ArtifactChainPage::update() {
    if (target_item.chain) select(0);
}

// The tier is stored first because the calls below read it through target_item. Needs a chain;
// update() checks for one, and the tier buttons get their tap only if there is one.
void ArtifactChainPage::select(size_t tier) {
    target_item.tier = tier;
    const bool upgrade = !target_item.isFirst();
    for (size_t each = 0; each < TIERS; ++each)
        view().part(numbered("Button_item", each)).setVisible("ImageView_selected", each == tier);
    for (const char *name :
         {"ImageView_needitem2", "ImageView_needitem3", "Label_205244", "Label_205244_0", "Panel_buy_tips2"})
        view().setVisible(name, upgrade);
    // Buying missing stones is switched on again with each choice of an upgrade tier, so a tick
    // that the player removed does not outlast the next selection.
    view().get<engine::CheckBox>("CheckBox_autobuy")->setSelected(upgrade);
    view().setText("Label_change", upgrade ? "升级" : "兑换");
    updateShenQiTips();
    redraw();
}

void ArtifactChainPage::updateShenQiTips() {
    const int type = target_item.row().typeId();
    view().setText("Label_PresentName", target_item.row().name);
    view().setPicture("ImageView_artifact", ItemManager::getItemIconRes(type));
    power_->setPower(data::propItem.find(type)->fight);

    engine::Widget *tips = view().get("Panel_itemtips");
    // Tips and effect are added as new children, so the old ones must go first or they would pile
    // up.
    tips->removeAllChildren();
    if (auto body = ItemTipsBody::of(type, tips->size())) tips->add(std::move(body));

    engine::Node *aura = view().get<engine::Node>("Panel_effect");
    const std::string name = effectName();
    aura->removeAllChildren();
    aura->add(resmng::getHeadNEffect(name.c_str(), (name + "0%d.png").c_str(), 1, kind_ == WEAPONS ? 4 : 3, 0.15));
}

// Armour has an effect of its job only at the top.
std::string ArtifactChainPage::effectName() const {
    constexpr const char *JOB_HEADS[]{"zs", "fs", "ds"};
    const std::string job = JOB_HEADS[target_item.chain->job - resmng::CARRER_ZS];
    const std::string tier = std::to_string(target_item.tier + 1);
    return kind_ == WEAPONS ? job + "wq" + tier : (target_item.isTop() ? job : "") + "sj" + tier;
}

// Runs on selection and on each refresh of the window, and leaves the chosen tier and the tick box
// alone.
void ArtifactChainPage::redraw() {
    view().setVisible("Label_ActivityDesc", window_.hasDiscount());
    view().setText("Label_ActivityDesc", window_.discountText() + ",神器兑换、升级八折积分优惠！");
    if (!target_item.chain) return;
    const int price = window_.priceOf(target_item.row());
    pointsSlot_.show({.typeId = data::CONCH});
    pointsSlot_.showCount(std::to_string(price / data::POINTS_A_CONCH), price <= info().boss_point_);
    view().setText("Label_price", "需要神器积分 " + std::to_string(price));
    // The first tier has none below it, so the stone and piece slots, hidden by select(), are not
    // filled.
    if (target_item.isFirst()) return;
    stonesSlot_.show({.typeId = data::NUWA_STONE});
    stonesSlot_.showCount(std::to_string(data::STONES_AN_UPGRADE), getNVNum() >= data::STONES_AN_UPGRADE);
    pieceSlot_.show({.typeId = target_item.below().typeId()});
}

// --- exchanging and upgrading

void ArtifactChainPage::pressed() {
    if (!target_item.chain) return;
    target_item.isFirst() ? window_.askToExchange(target_item) : onSQUpgrade();
}

// Tells weapons from armour for both pages; job and gender are not compared here.
bool ArtifactChainPage::isOfKind(const NetItem &item) const {
    const data::ArtifactPlace artifact = data::artifactOfType(item.mTypeID);
    return artifact.chain && artifact.chain->isWeapon() == (kind_ == WEAPONS);
}

// The checks run in order and the first that fails gives the message, so the later ones may count
// on a lower piece being there. It is not const because it also notes a top tier in have_best,
// which stays set for the life of the page.
const char *ArtifactChainPage::whyNoUpgrade() {
    const ItemQuery owned = ItemQuery::wornAndBag().where([this](const NetItem &item) { return isOfKind(item); });
    have_best |= owned.where([](const NetItem &item) { return data::artifactOfType(item.mTypeID).isTop(); }).any();
    if (!owned.any()) return "无可升级的装备，请先兑换";
    if (!owned.ofType(target_item.below().typeId()).any()) return "无升级需要的装备";
    if (have_best) return "当前已是巅峰神器";
    if (window_.priceOf(target_item.row()) > info().boss_point_) return "积分不足.";
    // Too few stones are no obstacle while the box is ticked, since sendUpgrade() then orders
    // them.
    if (!isTicked("CheckBox_autobuy") && getNVNum() < data::STONES_AN_UPGRADE) return "材料不足.";
    return nullptr;
}

void ArtifactChainPage::onSQUpgrade() {
    if (const char *refusal = whyNoUpgrade()) return FadeMsgPanel::show_common_msg(refusal);
    if (!window_.isCanBuy()) return;
    // The query cannot come back empty here: whyNoUpgrade() has just found a piece of this type.
    const ItemRef piece(*ItemQuery::wornAndBag().ofType(target_item.below().typeId()).first());
    if (role().mLevel >= data::propItem.find(target_item.row().typeId())->needlevel) return sendUpgrade(piece);
    ui::confirmThen(*this, "新装备等级高于当前角色等级,无法继续穿戴,是否继续?", [this, piece] { sendUpgrade(piece); });
}

void ArtifactChainPage::sendUpgrade(const ItemRef &piece) {
    // The piece is looked up again because it may have gone while the question was open.
    if (!piece.exists()) return FadeMsgPanel::show_common_msg("无升级需要的装备");
    if (isTicked("CheckBox_autobuy") && getNVNum() < data::STONES_AN_UPGRADE) {
        // The stones are ordered before the upgrade that uses them. The lock then keeps
        // onSQUpgrade() from going on, so quick taps do not order stones twice.
        NetSend::getGiftReward("buynvwa");
        window_.lockBuyNV();
    }
    // The server is told which piece to use by its position: a word "w" and position 12 make
    // "w_12".
    NetSend::getGiftReward(target_item.row().word + "_" + std::to_string(piece.position));
}
