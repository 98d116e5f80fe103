/*
 * Puts together the window for one item: the frame with its body, the footer, and the buttons that
 * its type, context and stack allow. Unless it is only for show, it then adds a second window of
 * the same class for the worn item, and a dimmer behind both. The buttons must be wired first,
 * since the layout and the callbacks depend on the list of actions. A tap runs the panel's own
 * action and then the opener's callback at the same index.
 */
#include "app/game/panel/items/ItemTipsPanel.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/items/ItemFacts.h"
#include "app/game/panel/items/ItemTipsBody.h"
#include "app/game/panel/items/ItemUse.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ItemKinds.h"
#include "app/resmng/OwnedItems.h"
#include "app/ui/GoTo.h"
#include "app/ui/ItemManager.h"
#include "app/ui/Paying.h"
#include "app/ui/Popup.h"
#include "app/ui/StyledText.h"
#include "engine/scene/ScreenWatch.h"
#include "engine/ui/Box.h"
#include "engine/ui/RichText.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

constexpr int FRAME_TAG = 479, BUTTON_GAP_MS = 1000;
constexpr engine::Color DIMMED{0, 0, 0, 200}, NO_QUALITY{0xfe, 0xdc, 0x33, 255};

constexpr float LOWEST = 300, LOWEST_FOR_STACKS = 340, HIGHEST = 500;  // of the frame
constexpr float TITLE_AND_FOOTER = 100;
constexpr float COMPARISON_SHIFT = 312, BUTTONS_WIDTH = 126, MARGIN = 40;

// Whose place an item would take. Type ids above `above` and below `below`.
struct ComparedSlot {
    // Both bounds are exclusive: 50299 belongs to the pair of ring slots, 50301 to the special
    // ring's. A `second` of 0 means that there is just one slot.
    int above, below;
    int first, second = 0;
};
constexpr ComparedSlot COMPARED[]{
    {20000, 30000, ITEM_WEAPON_POSITION},
    {30000, 40000, ITEM_CLOTH_POSITION},
    {40000, 50000, ITEM_HAT_POSITION},
    {50000, 50300, ITEM_RING1_POSITION, ITEM_RING2_POSITION},
    {50300, 60000, ITEM_FASHION_SPECIAL_RING_POSITION},
    {60000, 70000, ITEM_GLOVE1_POSITION, ITEM_GLOVE2_POSITION},
    {70000, 80000, ITEM_NICKLACE_POSITION},
    {80000, 90000, ITEM_HUIZHANG_POSITION},
    {90000, 100000, ITEM_BELT_POSITION},
    {100000, 110000, ITEM_BOOT_POSITION},
    {110000, 120000, ITEM_HUNQI_POSITION},
    {120000, 130001, ITEM_CLOAK_POSITION},
};

// Of a pair the weaker one; nothing while the first slot is empty.
std::shared_ptr<NetItem> wornInPlaceOf(int typeId) {
    // The ranges don't overlap, so the first match decides. Types outside them have nothing to be
    // compared with.
    for (const ComparedSlot &slot : COMPARED) {
        if (typeId <= slot.above || typeId >= slot.below) continue;
        const auto first = role().getNetItem(slot.first),
                   second = slot.second ? role().getNetItem(slot.second) : nullptr;
        // The second one must be strictly weaker: powers of 500 and 300 give the second, equal
        // powers the first. If only the first slot is filled, its item is returned although the
        // other is free.
        return first && second && powerOf(*second) < powerOf(*first) ? second : first;
    }
    return nullptr;
}

std::shared_ptr<engine::Node> makeTip(const ItemManager::Tip &tip) {
    auto panel = std::make_shared<ItemTipsPanel>(tip.item, tip.position, tip.context);
    // These can be set after the constructor because they are read only when a button is tapped.
    panel->duihuan_callback = tip.exchanged;
    panel->destroy_callback = tip.destroyed;
    return panel;
}

// The assignment runs while static objects are set up. It hands makeTip to ItemManager, which can
// then open this panel through the hook; the variable just gives the assignment a place to stand.
const bool known = (ItemManager::makeItemTips = makeTip);

void runIfAny(ItemTipsPanel::Callback callback) {  // a copy: it may replace itself
    if (callback) callback();
}

}  // namespace

// The item must not be null. It is moved into net_item, which is declared before `stack`, so
// `stack` has to read the member and not the emptied argument.
ItemTipsPanel::ItemTipsPanel(std::shared_ptr<NetItem> item, int position, int context, bool showOnly, unsigned srcid)
    : FeaturePanel([this] { remove(); }, "interface/UI_ItemTips_BG"),
      net_item(std::move(item)),
      pos(position),
      tag(context),
      stack(StackChoices::of(*net_item, position)) {
    frame_ = view().root()->widgetByTag(FRAME_TAG);
    view().root()->setTouchable(false);
    view().onTap("Button_CloseTips", [this] { dismiss(); });
    view().setActive("Button_CloseTips", !showOnly);

    const TipText text = CreateItemTipsInfo::generate(*net_item, srcid);
    fillFrame(text);
    fillFooter(text);
    wireButtons();
    if (showOnly) return;
    // A negative position means that the item is worn, so there is nothing to compare it with.
    if (pos >= 0 && tag != TipTag::GUILD_GIFT) showMyEquick();
    addDimmer();
}

ItemTipsPanel &ItemTipsPanel::open(engine::Node &owner, std::shared_ptr<NetItem> item, int position, int context,
                                   unsigned srcid) {
    const auto tip = std::make_shared<ItemTipsPanel>(std::move(item), position, context, false, srcid);
    ui::showPopup(owner, tip);
    return *tip;
}

void ItemTipsPanel::after(TipAction action, Callback callback) {
    // The table gets one entry per button, which also cuts off surplus entries of a table set
    // before. If the tip has no such action, nothing is stored.
    external_tbl.resize(actions_.size());
    for (size_t i = 0; i < actions_.size(); ++i)
        if (actions_[i] == action) external_tbl[i] = callback;
}

// This replaces whatever `after` has stored. The table may be shorter than the list of buttons,
// because act checks the index.
void ItemTipsPanel::setCallBackTable(std::vector<Callback> byButton) {
    external_tbl = std::move(byButton);
}

void ItemTipsPanel::addDimmer() {
    // Depth -1 puts it behind the windows, so taps on them don't land on it first.
    auto *dimmer = add(std::make_shared<engine::Panel>(), -1);
    dimmer->align({0.5, 0.5}, {0, 0});
    dimmer->setFill(DIMMED);
    ui::onTap(dimmer, [this] { dismiss(); });
    bg_layout = dimmer;

    // With a frame of 400, a comparison and buttons, this is 400 + 312 + 126 = 838. A screen 800
    // wide then gives a scale of 800 / 878, about 0.91. The panel is never enlarged.
    const float width =
        frame_->size().width + (my_equip ? COMPARISON_SHIFT : 0) + (actions_.empty() ? 0 : BUTTONS_WIDTH);
    engine::followScreen(*this, [this, width](engine::Size screen) {
        // The dimmer is a child and shrinks along with the panel. At three times the screen's size
        // it still covers the screen down to a scale of a third.
        bg_layout->setSize({screen.width * 3, screen.height * 3});
        setScale(std::min(1.f, screen.width / (width + MARGIN)));
    });
}

void ItemTipsPanel::fillFrame(const TipText &text) {
    const NetItemDef *type = net_item->m_pBaseInfo.get();
    view().setText("Label_name", type ? type->mName : "未知物品");
    // An unknown type and a colour of 0 both get the default colour.
    view().setColor("Label_name", type && type->mColor ? ui::qualityColor(type->mColor) : NO_QUALITY);
    // This asks the item itself and not `pos`, which is 0 for the worn item in a comparison.
    view().setVisible("Label_worn", net_item->mPosition < 0);

    engine::Widget *place = view().get("Panel_body");
    const float lowest = stack.is_can_fold_up || stack.is_can_split ? LOWEST_FOR_STACKS : LOWEST;
    // The limits are for the whole frame, so title and footer come off: the body may be 200 to 400
    // high, or 240 to 400 for stacks that can be folded up or split.
    const auto body = std::make_shared<ItemTipsBody>(net_item, text, place->size().width, lowest - TITLE_AND_FOOTER,
                                                     HIGHEST - TITLE_AND_FOOTER);
    // Sizes go from the inside out: the body sets its place, the frame settles around that, and
    // the root takes over the frame's size. showMyEquick later relies on the frame's height.
    place->setSize(body->size());
    place->add(body);
    frame_->settleSize();
    view().root()->setSize(frame_->size());
}

void ItemTipsPanel::fillFooter(const TipText &text) {
    // Position 0 also stands for items that the character doesn't own, so it is not judged.
    const bool isJudged = isEquipMent(net_item->mTypeID) && pos > 0 && isNeedCompare(*net_item);
    const std::optional<bool> better = isJudged ? check_better_item2(pos) : std::nullopt;
    view().setVisible("Panel_mark", isJudged);
    // An item can be judged without a verdict. Then the panel shows, but without a picture.
    view().setVisible("ImageView_mark", better.has_value());
    if (better) view().setPicture("ImageView_mark", *better ? "#better_equip.png" : "#worse_equip.png");

    view().setVisible("Panel_power", text.gs.has_value());
    view().setText("AtlasLabel_power", std::max<int64_t>(text.gs.value_or(0), 0));

    auto *flag = view().get<engine::RichText>("RichText_flag");
    flag->setAlign(engine::HAlign::Right);
    for (const ui::StyledRun &piece : ui::readStyled(text.flag, TIP_SEPARATOR, {.size = 16}))
        flag->addText(piece.text, piece.style);
}

void ItemTipsPanel::wireButtons() {
    actions_ = tipActionsFor(net_item->mTypeID, tag, stack);
    for (size_t i = 0; i < actions_.size(); ++i) {
        const std::string number = std::to_string(i + 1), button = "Button_ItemOp_" + number;
        // A button that is not offered is switched off but keeps its number, so the indexes of
        // actions_ and external_tbl still match.
        const bool offered = actions_[i] == TipAction::Use    ? !ItemUse::isNeverUsedByHand(net_item->mTypeID)
                             : actions_[i] == TipAction::Wear ? isNeedCompare(*net_item)
                                                              : true;
        view().setText("Label_" + number, labelOf(actions_[i]));
        // The index is captured instead of a callback, because the opener hands in its callbacks
        // after the panel has been built.
        view().onTap(button, [this, i] { ui::payOnce([this, i] { act(i); }); }, {.gapMs = BUTTON_GAP_MS});
        view().setActive(button, offered);
    }
}

// The two windows and the buttons stand in the middle together, flush at their upper edges.
void ItemTipsPanel::showMyEquick() {
    std::shared_ptr<NetItem> worn = wornInPlaceOf(net_item->mTypeID);
    if (!worn) return;
    // Being only for show, the second window returns from its constructor before it looks for a
    // worn item of its own, which ends the recursion.
    my_equip = add(std::make_shared<ItemTipsPanel>(std::move(worn), 0, TipTag::VIEW, true));

    // With buttons x is (312 - 126) / 2 = 93, so this window stands at 93 and the worn one at
    // -219; without them they stand at 156 and -156. For heights of 500 and 300, `top` is 250 and
    // the centres lie at 0 and 100, which brings both upper edges to 250.
    const float x = (COMPARISON_SHIFT - (actions_.empty() ? 0 : BUTTONS_WIDTH)) / 2;
    const float own = frame_->size().height, other = my_equip->frame_->size().height, top = std::max(own, other) / 2;
    view().root()->setPosition(x, top - own / 2);
    my_equip->setPosition(x - COMPARISON_SHIFT, top - other / 2);
}

void ItemTipsPanel::act(size_t button) {
    runOwnAction(actions_[button]);
    // The table is empty until an opener fills it and can be shorter than the list of buttons.
    if (button < external_tbl.size()) runIfAny(external_tbl[button]);
}

void ItemTipsPanel::runOwnAction(TipAction action) {
    switch (action) {
        case TipAction::Wear:
            return ItemUse::wear(pos, net_item->mTypeID);
        case TipAction::Use:
        case TipAction::Activate:
            return ItemUse::use(*net_item, pos, stack.is_batch_use);
        case TipAction::TakeOff:
            return ItemUse::off(pos);
        case TipAction::Show:
            return ItemUse::show(*net_item);
        case TipAction::Upgrade:
            return ItemUse::upgradeSpecialRing();
        case TipAction::Strengthen:
            return ItemUse::strength_equip(pos);
        case TipAction::Teleport:
            return ui::fly([] { NetSend::to_server(scriptmsg::c2s_marry_transmit); });
        case TipAction::Summon:
            return NetSend::to_server(scriptmsg::c2s_specialring_jiyi_use);
        case TipAction::Destroy:
            return runIfAny(destroy_callback);
        case TipAction::Exchange:
        case TipAction::Donate:
            // In the points shop nothing happens here, even if a callback was set; the opener's
            // entry for this button still runs afterwards.
            return runIfAny(tag == TipTag::POINTS_SHOP ? nullptr : duihuan_callback);
        case TipAction::TakeOut:
            ItemUse::takeOut(pos, tag);
            return close();
        default:
            return;  // the opener does the work
    }
}

// The close button and the dimmer both end here. With a callback set the window stays open unless
// the callback closes it, while a direct call of close bypasses the callback.
void ItemTipsPanel::dismiss() {
    if (close_callback_) return runIfAny(close_callback_);
    close();
}
