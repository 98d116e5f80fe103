/*
 * Keeps a row of icons, one for each waiting request, and makes the row only while there is
 * something in it. Team requests are compared with their waiting lists: an icon is added or
 * removed until it agrees with them and with the open window. Trade requests get an icon each, and
 * the tap leads to a question whose answer goes to the server.
 */
#include "app/game/main/RequestNotices.h"

#include "app/game/main/StageDirector.h"
#include "app/game/panel/social/TradePanel.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Settings.h"
#include "app/ui/FrameEffect.h"
#include "app/ui/OpenPanels.h"
#include "app/ui/Question.h"
#include "engine/ui/ListView.h"

namespace {

constexpr float WIDEST = 270;

const HudPartRow row = hudPartRow<RequestNotices>(corner::BOTTOM);

// No wider than its icons: it takes the touches on it.
void fitToIcons(engine::ListView &icons) {
    // The first icon gives the measure, so the list must not be empty. Icons 60 wide make 180 for
    // three, but 270 for five.
    const engine::Size icon = icons.row(0)->size();
    icons.setSize({std::min(WIDEST, float(icons.count()) * icon.width), icon.height});
}

}  // namespace

void RequestNotices::onEnter() {
    layers().panels->follow(*this, [this] { showGroupInfo(); });
    showGroupInfo();
}

engine::Widget &RequestNotices::addUINotice(const std::string &label, std::function<void()> tapped) {
    // The row is made with the first icon and removed with the last.
    if (!notice_layer_) {
        notice_layer_ = layers().top_layer_->add(
            std::make_shared<engine::ListView>(engine::Size{}, engine::ScrollDirection::Horizontal));
        notice_layer_->setName("ListView_notices");
        notice_layer_->setAnchor({0.5, 0.5});
        layers().part<StageDirector>()->place(Speaker::Requests, *notice_layer_);
    }
    ui::LayoutView icon("interface/UI_Main_GroupIcon");
    icon.setText("Label_10235", label);
    icon.get("Button_group")->add(ui::RING.looping());
    // The order matters: the tap's action may open the window that lists the requests, then the
    // icon goes, and only then is it checked whether one is still needed.
    icon.onTap("Button_group", [this, root = icon.root(), tapped = std::move(tapped)] {
        tapped();
        removeNotice(*root);
        showGroupInfo();  // the window may not have opened
    });
    // The reference is taken before the layout gives its root away to the list.
    engine::Widget &added = *icon.root();
    notice_layer_->append(icon.take());
    fitToIcons(*notice_layer_);
    return added;
}

void RequestNotices::removeNotice(engine::Widget &icon) {
    icon.remove();
    if (notice_layer_->count() > 0) return fitToIcons(*notice_layer_);
    // The pointer is cleared along with the row, so the next notice makes a new one.
    std::exchange(notice_layer_, nullptr)->remove();
}

// One icon for all of a kind, which one window lists.
void RequestNotices::showGroupInfo() {
    updateGroupNotice(GroupConfirmPanel::APPLICANTS);
    updateGroupNotice(GroupConfirmPanel::INVITATIONS);
}

void RequestNotices::updateGroupNotice(GroupConfirmPanel::Kind kind) {
    const auto *window = static_cast<GroupConfirmPanel *>(layers().panels->get(resmng::CONFIRM_GROUP_INFO));
    // An icon is due if team requests aren't refused, some of this kind wait and the open window
    // isn't already listing them.
    const bool waits =
        !resmng::REFUSE_GROUP && !GroupConfirmPanel::waiting(kind).empty() && !(window && window->lists(kind));
    // The kind serves as the icon's tag, which is how a later call finds it and avoids a second
    // one.
    engine::Widget *icon = notice_layer_ ? notice_layer_->widgetByTag(kind) : nullptr;
    if (icon && !waits) removeNotice(*icon);
    if (!icon && waits) addUINotice("组队", [kind] { openPanel(resmng::CONFIRM_GROUP_INFO, kind); }).setTag(kind);
}

// A refusal is the same request as the end of a trade, so nobody is refused while one runs.
void RequestNotices::showTradeNotice(const std::string &name) {
    if (findPanel<TradePanel>()) return;
    // With trading switched off the request is refused at once, without an icon.
    if (!resmng::TRADE_STATE) return NetSend::CloseTrade();
    addUINotice("交易", [this, name] { askToTrade(name); });
}

void RequestNotices::askToTrade(const std::string &name) {
    // Both answers look for the trade window again, because a trade may have begun while the
    // question stood. The name is copied, as the answer comes after this call has returned.
    ui::confirmThen(
        *this, name + " 向你提出交易申请，是否同意？",
        [name] {
            if (!findPanel<TradePanel>()) NetSend::AgreeTradeInvite(name);
        },
        [] {
            if (!findPanel<TradePanel>()) NetSend::CloseTrade();
        });
}
