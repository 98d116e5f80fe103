/*
 * update_info keeps the id and the name of the chosen player. The menu is opened with the name,
 * which its entries receive, while join uses the id to look the player up at the moment of the
 * tap. The panel doesn't let go of the player by itself: its close button runs the callback given
 * to the constructor.
 */
#include "app/game/main/AimPlayerPanel.h"

#include "app/game/model/Portraits.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Panels.h"
#include "native/role/GameRole.h"
#include "native/world/GhostManager.h"

namespace {

constexpr double GROWTH = 0.1;
constexpr const char *ASKED = "已向对方发送请求";

}  // namespace

AimPlayerPanel::AimPlayerPanel(std::function<void()> letGo) : view_("interface/UI_Main_OtherPlayer") {
    view_.onTap("Button_otherinfo", [this] { menu_ ? close_tag() : openMenu(); });
    view_.onTap("Button_close", std::move(letGo));
    add(view_.take())->align({0.5, 1}, {0, 0});
}

void AimPlayerPanel::update_info(const AliveGhost &player) {
    if (ghostId_ != player.mID) menu_.close();  // it was somebody else's
    ghostId_ = player.mID;
    name_ = player.mName;
    view_.setText("Label_othername", name_);
    view_.setText("Label_otherlv", player.mLevel);
    view_.setPicture("ImageView_otherhead", "#" + portraitOf(player.mGhostJob, player.mGhostGender));
}

void AimPlayerPanel::openMenu() {
    using namespace withPlayer;
    auto inviteIfCaptain = [](const std::string &name) {
        // Unless mayInvite agrees, neither the invitation nor the message ASKED is reached.
        if (mayInvite()) saying(ASKED, invite)(name);
    };
    engine::Widget &menu = menu_.open(
        *this, "interface/UI_Main_OtherInfo", name_,
        {{"Button_viewother", view},
         {"Button_friendadd", befriend},
         {"Button_trade", saying(ASKED, trade)},
         {"Button_group", inviteIfCaptain},
         {"Button_applygroup", [this](const std::string &) { join(); }},
         {"Button_whisper", whisper, PlayerMenu::CLOSES, [] { return !findPanel(resmng::BOTTOM_CHAT_INFO); }}});
    // The menu hangs below the head by the height of this panel, starts almost flat and unfolds to
    // its full height.
    menu.align({0.5, 1}, {0, -view_.root()->size().height});
    menu.setScale(1, 0.01f);
    menu.run(engine::scaleTo(GROWTH, 1));
}

void AimPlayerPanel::close_tag() {
    menu_.close();
}

void AimPlayerPanel::join() {
    if (role().mGroupID > 0) return FadeMsgPanel::show_common_msg("已经在组队中");
    auto player = info().getGhostManager().getGhostById(ghostId_);
    // The player may have gone from the ghosts since he was chosen; the request then carries group
    // 0, as it does for one whose mGroupID is 0.
    NetSend::addGroupJoin(player ? player->mGroupID : 0);
    FadeMsgPanel::show_common_msg(ASKED);
}
