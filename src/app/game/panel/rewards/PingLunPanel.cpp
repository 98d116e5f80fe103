/*
 * Leads the player through a status held in the shared user data: first to the store, then to the
 * reward, then out. The one button does what the status calls for, and its caption follows the
 * same status. Nothing here changes the status; a refresh picks up the new value.
 */
#include "app/game/panel/rewards/PingLunPanel.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Platform.h"
#include "app/ui/Panels.h"
#include "native/bridge/Bridges.h"
#include "native/net/Protocol.h"

namespace {

enum Status : int { NOT_REVIEWED, CLAIMABLE, CLAIMED };

void goToStore() {
    const std::string page = resmng::getAppUrlToAppStore();
    // Checked before the server is told, so that no visit is reported when the store can't be
    // opened.
    if (!bridges().openStorePage || page.empty()) return;
    NetSend::to_server(scriptmsg::c2s_pinglun_had_goneto);
    bridges().openStorePage(page);
}

const PanelRow row = panelRow<PingLunPanel>(resmng::PINGLUN);

}  // namespace

PingLunPanel::PingLunPanel(CloseCallback close) : FeaturePanel(std::move(close), "interface/UI_pinglun") {
    view().onQuietTap("Button_closewin", [this] { this->close(); });
    view().onQuietTap("Button_1207574", [this] { act(); });
    setCaption();
}

void PingLunPanel::refreshStatus() {
    // With the reward claimed the panel has no further use, even if it was only just opened.
    if (info().pingLunStatus == CLAIMED) return close();
    setCaption();
}

void PingLunPanel::setCaption() {
    view().setText("Label_1207587", info().pingLunStatus == CLAIMABLE ? "领取奖励" : "前往评论");
}

void PingLunPanel::act() {
    if (info().pingLunStatus == NOT_REVIEWED) goToStore();
    if (info().pingLunStatus == CLAIMABLE) NetSend::to_server(scriptmsg::c2s_pinglun_prize);
}
