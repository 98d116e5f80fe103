/*
 * Runs the window of one trade. The server's state comes in through showTradePanel(),
 * updateTradeInfo() and updateTradeItem(); the player's own offer goes out through the picker and
 * confirm(). changeTargetTradeState() combines the partner's confirmation with confirmed_ and
 * decides whether the own offer can still be edited, so it must run after either of them changes.
 * The chat sends whispers to the trade partner and picks new lines out of the shared whisper
 * history, with lastLine_ marking how far it has read.
 */
#include "app/game/panel/social/TradePanel.h"

#include "app/game/model/ChatMarkup.h"
#include "app/game/model/ItemDefinitions.h"
#include "app/game/model/SocialState.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/social/SentLines.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/Keyboard.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/ItemManager.h"
#include "app/ui/Panels.h"
#include "engine/core/Decimal.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ListView.h"
#include "engine/ui/RichText.h"
#include "engine/ui/TextField.h"
#include "native/items/NetItem.h"
#include "native/items/NetItemDef.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

constexpr const char *GOLD_FIELD = "TextField_TradeGold", *INGOT_FIELD = "TextField_TradeGoldIngot";
constexpr int FIRST_PARTNER_SLOT = 2868;
constexpr engine::Color GREEN{0, 255, 0, 255}, RED{255, 0, 0, 255}, SPEAKER{0, 150, 255, 255};
constexpr float CHAT_LINE_HEIGHT = 25;
constexpr double CHAT_SCROLL = 0.1;

// Slots count from 0, the layout's names do not: slot 2 is "Button_TradeItem_3" on the own side
// and "ImageView_2870" on the partner's.
std::string slotName(int side, int slot) {
    return side == TradePanel::OWN ? "Button_TradeItem_" + std::to_string(slot + 1)
                                   : "ImageView_" + std::to_string(FIRST_PARTNER_SLOT + slot);
}

// 0 for what is no positive number; a fraction is cut off.
double amountIn(const ui::LayoutView &view, const char *field) {
    // Stays a double, so that confirm() can compare a huge entry with the int range before it is
    // cast. "12.9" gives 12 and "-3" gives 0.
    return std::max(std::floor(engine::readDecimal(view.get<engine::TextField>(field)->text()).value_or(0)), 0.0);
}

// What was sent, in place of what was typed.
void showOffered(const ui::LayoutView &view, const char *field, int amount) {
    view.get<engine::TextField>(field)->setText(std::to_string(amount));
}

const PanelRow row = panelRow<TradePanel>(TRADE_INFO);

}  // namespace

TradePanel::TradePanel(CloseCallback close) : FeaturePanel(std::move(close), "interface/UI_Trade_BG") {
    exit_cb_ = NetSend::CloseTrade;
    for (int slot = 0; slot < SLOTS; ++slot) {
        view().onTap(slotName(OWN, slot), [this] { openSelectTradeItemPanel(); });
        view().onTap(slotName(PARTNER, slot), [this, slot] { showItemDetail(slot); });
    }
    view().onTap("Button_TradeConfirm", [this] { confirm(); });
    view().onTap("Button_CloseTrade", [this] {
        NetSend::CloseTrade();
        this->close();
    });
    view().onTap("Button_MessageSent", [this] { talk(); });
    view().get<engine::TextField>("TextField_TalkMessage")->onEnterKey([this] { talk(); });
    view().setVisible("ImageView_ConfirmFlag", false);
    changeTargetTradeState(false);

    const UserDataInfo::ChatLines &whispers = info().getMsgHistory(cChatPrivate1);
    // Whispers from before the trade are skipped by starting at the newest one. This relies on the
    // numbers rising along the history; with an empty history lastLine_ stays 0.
    if (!whispers.empty()) lastLine_ = whispers.back().number;
}

void TradePanel::onExit() {
    setIMEKeyboardState(false);
}

// --- the offers

void TradePanel::updateTradeInfo(const TradeInfo &trade) {
    changeTargetTradeState(trade.mTradeDesSubmit == 1);
    view().setText("Label_TradePartnerGold", trade.mTradeDesGameMoney);
    view().setText("Label_TradePartnerGoldIngot", trade.mTradeDesVcoin);
    // talk() addresses this name and refresh() filters by it, so it has to be set before either
    // can work for this trade.
    target_info_name_ = trade.mTradeTarget;
    view().setText("Label_TradeTargetName", target_info_name_);
    view().setText("Label_TalkTradePartnerName", target_info_name_);
}

// Once either side has confirmed, the own offer stays as it is.
void TradePanel::changeTargetTradeState(bool confirmed) {
    view().setVisible("ImageView_Confirm", confirmed);
    view().setVisible("ImageView_NonConfirm", !confirmed);
    view().setText("Label_TradePartnerStatus", confirmed ? "【已确认】" : "【未确认】");
    view().setColor("Label_TradePartnerStatus", confirmed ? GREEN : RED);

    // A partner who confirms first also locks the own fields and slots, while the confirm button
    // stays. If he goes back to unconfirmed, they open again, but not once confirmed_ is set, as
    // nothing resets it.
    const bool open = !confirmed && !confirmed_;
    for (const char *field : {GOLD_FIELD, INGOT_FIELD}) view().get<engine::TextField>(field)->setEnabled(open);
    for (int slot = 0; slot < SLOTS; ++slot) {
        view().get(slotName(OWN, slot))->setTouchable(open);
        view().setText(slotName(OWN, slot), open ? "+" : "");
    }
    // An open picker could still send items for an offer that is now fixed.
    if (!open) picker_.close();
}

void TradePanel::updateTradeItem(int side, int slot, std::shared_ptr<NetItem> item) {
    if ((side != OWN && side != PARTNER) || slot < 0 || slot >= SLOTS) return;
    const bool known = ui::cellIn(*view().get(slotName(side, slot))).show({.item = item, .tip = 0});
    // Kept for showItemDetail(), which ignores a tap on a null slot. Own items are not kept, since
    // a tap on an own slot opens the picker instead.
    if (side == PARTNER) target_item_info_list_[size_t(slot)] = known ? std::move(item) : nullptr;
}

void TradePanel::showItemDetail(int slot) {
    const std::shared_ptr<NetItem> &item = target_item_info_list_[size_t(slot)];
    if (!item) return;
    item->m_pBaseInfo = makeItemDefByID(item->mTypeID);
    if (!ItemManager::showItemTips(*this, item)) ItemManager::clearItemTips();
}

void TradePanel::openSelectTradeItemPanel() {
    // The picker works on selected_item_list_ by reference, so ticks made in it are still there
    // when it is opened again.
    picker_.open(*this, [this] { return std::make_shared<TradePicker>(selected_item_list_, SLOTS); });
}

void TradePanel::confirm() {
    const double gold = amountIn(view(), GOLD_FIELD), ingots = amountIn(view(), INGOT_FIELD);
    // Checked before anything is sent, so that an entry such as 3000000000, above the limit of
    // 2147483647, leaves the trade untouched and can be corrected.
    if (std::max(gold, ingots) > INT32_MAX) return FadeMsgPanel::show_common_msg("输入的金额过大");
    if (gold > 0) NetSend::TradeAddGameMoney(int(gold));
    if (ingots > 0) NetSend::TradeAddVcoin(int(ingots));
    // Goes out after the amounts, which belong to the offer that it confirms. An amount of 0 is
    // not sent at all.
    NetSend::TradeSubmit();

    showOffered(view(), GOLD_FIELD, int(gold));
    showOffered(view(), INGOT_FIELD, int(ingots));
    // Must be set before changeTargetTradeState(), which reads it to lock the offer. The partner's
    // state is not stored in a member, so it is read back from his confirmation mark and passed on
    // unchanged.
    confirmed_ = true;
    view().setActive("Button_TradeConfirm", false);
    view().setVisible("ImageView_ConfirmFlag", true);
    changeTargetTradeState(view().get("ImageView_Confirm")->visible());
}

// --- the chat

void TradePanel::talk() {
    auto *input = view().get<engine::TextField>("TextField_TalkMessage");
    input->endInput();
    const std::string line = input->text();
    NetSend::addPrivateChat(target_info_name_, line);
    // Cleared before awaitEcho(), which notes what the field holds now and gives a refused line
    // back only if the field still holds the same.
    input->setText("");
    awaitEcho(*input, line, line);
}

void TradePanel::refresh() {
    for (const NetChat &line : info().getMsgHistory(cChatPrivate1)) {
        if (line.number <= lastLine_) continue;
        lastLine_ = line.number;
        if (line.m_strName == target_info_name_ || line.m_strName == role().mName) addPrivateChat(line);
    }
}

void TradePanel::addPrivateChat(const NetChat &line) {
    auto *list = view().get<engine::ListView>("ListView_TalkContent");
    auto row = std::make_shared<engine::RichText>(engine::Size{list->size().width, 0});
    row->setLineHeight(CHAT_LINE_HEIGHT);
    row->addText(line.m_uSrcId == 0 ? "你 说:" : ChatMarkup::oneLine(line.m_strName) + " 说:", {SPEAKER});
    row->addText(ChatMarkup::oneLine(line.m_strMsg));
    // The height is known only after the text has been added at the list's width, so the row
    // starts with height 0 and is sized here, before the list takes it.
    row->setSize({list->size().width, row->contentSize().height});
    list->append(std::move(row));
    list->scrollToBottom(CHAT_SCROLL);
}

void showTradePanel(const TradeInfo &trade) {
    // An empty partner name means that no trade is running.
    if (trade.mTradeTarget.empty()) {
        closePanel(TRADE_INFO);
    } else if (auto *panel = openPanel<TradePanel>()) {
        panel->updateTradeInfo(trade);
    }
}
