/*
 * A choice in the list closes it and sends the mode to the server, without touching the button's
 * picture. updateMode draws that from the role's mAttackMode, once at construction and again when
 * it is called. The constructor uses the view of hud_.head, so the head has to exist before this
 * part.
 */
#include "app/game/main/AttackModes.h"

#include "app/game/main/GameUILayer.h"
#include "app/game/main/PlayerHead.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/LayoutView.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

constexpr engine::Vec2 PLACE{92, -140};
constexpr double GROWTH = 0.2;

struct Mode {
    int mode;
    const char *button, *picture;
};
// One row ties together the mode that is sent, the button that chooses it and the picture that
// shows it. Each button named here must be in the layout, because the constructor goes on to its
// parent.
constexpr Mode MODES[]{
    {TAG_ALL_STATE, "Button_listall", "#state_all.png"},      {TAG_PEACE_STATE, "Button_listpeace", "#state_peace.png"},
    {TAG_GROUP_STATE, "Button_listteam", "#state_group.png"}, {TAG_GUILD_STATE, "Button_listguild", "#state_guild.png"},
    {TAG_PK_STATE, "Button_listgoodevil", "#state_evil.png"}, {TAG_CAMP_STATE, "Button_listcamp", "#state_camp.png"},
};

}  // namespace

AttackModes::AttackModes(GameUILayer &hud)
    : HudPart(hud), list_(addLayout("interface/UI_Main_AttmodeList", {0, 1}, PLACE)) {
    for (const Mode &one : MODES) {
        const auto choose = [this, mode = one.mode] {
            show_attmodelist(false);
            NetSend::setMode(mode);
        };
        list_.onTap(one.button, choose);
        ui::onTap(static_cast<engine::Widget *>(list_.get(one.button)->parent()), choose);  // the words beside it
    }
    hud_.head->view().onTap("Button_attmode", [this] { show_attmodelist(!list_.root()->visible()); });
    show_attmodelist(false);
    updateMode();
}

void AttackModes::updateMode() {
    int mode = role().mAttackMode;
    // A mode that has no row leaves the picture as it was.
    for (const Mode &one : MODES)
        if (one.mode == mode) hud_.head->view().setPicture("Button_attmode", one.picture);
}

void AttackModes::show_attmodelist(bool open) {
    if (!list_) return;
    list_.root()->setVisible(open);
    if (!open) return;
    // The list starts flat at each opening and unfolds downwards in GROWTH seconds.
    list_.root()->setScale(1, 0);
    list_.root()->run(engine::scaleTo(GROWTH, 1));
}
