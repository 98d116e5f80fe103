#include "app/game/main/AimPlayerPanel.h"

#include "app/game/main/Hud.h"
#include "app/game/model/Portraits.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/FadeMsgPanel.h"
#include "native/role/GameRole.h"
#include "native/world/GhostManager.h"

using resmng::BOTTOM_CHAT_INFO;

namespace {

constexpr int FRIEND = 100, PRIVATE_CHAT = 2;
constexpr double GROWTH = 0.1;
constexpr const char *ASKED = "已向对方发送请求";

void ask(void (*request)(NetSend::Text), const std::string &name) {
    request(name);
    FadeMsgPanel::show_common_msg(ASKED);
}

}  // namespace

AimPlayerPanel::AimPlayerPanel(std::function<void()> letGo) : view_("interface/UI_Main_OtherPlayer") {
    view_.onTap("Button_otherinfo", [this] { menu_ ? close_tag() : openMenu(); });
    view_.onTap("Button_close", std::move(letGo));
    add(view_.take())->align({0.5, 1}, {0, 0});
}

void AimPlayerPanel::update_info(const AliveGhost &player) {
    ghostId_ = player.mID, name_ = player.mName;
    view_.setText("Label_othername", name_);
    view_.setText("Label_otherlv", player.mLevel);
    view_.setPicture("ImageView_otherhead", "#" + portraitOf(player.mGhostJob, player.mGhostGender));
}

void AimPlayerPanel::openMenu() {
    menu_ = ui::LayoutView("interface/UI_Main_OtherInfo");
    if (!menu_) return;
    does("Button_viewother", [this] { NetSend::addOtherPlayInfo(name_); });
    does("Button_friendadd", [this] { NetSend::friendChange(name_, FRIEND); });
    does("Button_trade", [this] { ask(NetSend::TradeInvite, name_); });
    does("Button_group", [this] { invite(); });
    does("Button_applygroup", [this] { join(); });
    does("Button_whisper", [this] { openPanel(BOTTOM_CHAT_INFO, {PRIVATE_CHAT, name_}); });

    engine::Widget *menu = add(menu_.take());
    menu->setTouchable(true);
    menu->align({0.5, 1}, {0, -view_.root()->size().height});
    menu->setScale(1, 0.01f);
    menu->run(engine::scaleTo(GROWTH, 1));
}

void AimPlayerPanel::does(const char *button, std::function<void()> action) {
    menu_.onTap(button, [this, action = std::move(action)] {
        action();
        close_tag();
    });
}

void AimPlayerPanel::close_tag() {
    if (!menu_) return;
    menu_.root()->remove();
    menu_ = {};
}

void AimPlayerPanel::invite() {
    bool leads = role().mGroupID > 0 && role().mGroupLeader == role().mName;
    leads ? ask(NetSend::addGroupInvite, name_) : FadeMsgPanel::show_common_msg("需要组长身份");
}

void AimPlayerPanel::join() {
    if (role().mGroupID > 0) return FadeMsgPanel::show_common_msg("已经在组队中");
    auto player = UserDataInfo::getInstance().getGhostManager().getGhostById(ghostId_);
    NetSend::addGroupJoin(player ? player->mGroupID : 0);
    FadeMsgPanel::show_common_msg(ASKED);
}
