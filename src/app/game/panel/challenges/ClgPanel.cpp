/*
 * One table drives the whole menu. refresh draws the open or locked picture for the role's level,
 * and a tap checks the level again through the same isOpen, so it goes by the level of that moment
 * even if the picture is older. Some entries open a panel at once, while others send a request to
 * the server.
 */
#include "app/game/panel/challenges/ClgPanel.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/challenges/ChallengeChannel.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

struct Entry {
    const char *button;
    int level;
    const char *open, *locked;  // pictures
    // A plain function pointer, so the lambdas in the table can't capture anything.
    void (*go)();
};

// The number in a picture's name doesn't tell its state: the last entry uses "1" for locked, the
// others for open. Two entries share KILLDEMON and differ in the type they pass.
constexpr Entry ENTRIES[]{
    {"Button_personalcopy", 35, "#sys2btn_personalcopy1.png", "#sys2btn_personalcopy2.png",
     [] { openPanel(PERSONCOPY); }},
    {"Button_boss", 42, "#sys2btn_newboss1.png", "#sys2btn_newboss2.png", [] { openPanel(WORLD_BOSS_INFO); }},
    {"Button_shilian", 45, "#sys2btn_shilian1.png", "#sys2btn_shilian2.png",
     [] { challenge::send(challenge::TRIAL_TOWER, challenge::INFO); }},
    {"Button_hell", 35, "#sys2btn_hell1.png", "#sys2btn_hell2.png", [] { openPanel(HELL_PANEL); }},
    {"Button_suoyao", 30, "#sys2btn_suoyao1.png", "#sys2btn_suoyao2.png", [] { openPanel(SUOYAO_PANEL); }},
    {"Button_personalboss", 40, "#sys2btn_newpersonalboss1.png", "#sys2btn_newpersonalboss2.png",
     [] { openPanel(PERSONALE_BOSS_INFO); }},
    {"Button_fumo", 30, "#sys2btn_fumo1.png", "#sys2btn_fumo2.png",
     [] { openPanel(KILLDEMON, challenge::DEMON_TASK); }},
    {"Button_miemo", 40, "#sys2btn_miemo1.png", "#sys2btn_miemo2.png",
     [] { openPanel(KILLDEMON, challenge::GREAT_DEMON_TASK); }},
    {"Button_kunlun", 70, "#sys2btn_kunlun.png", "#sys2btn_kunlun1.png",
     [] { NetSend::to_server(scriptmsg::c2s_kunlun_info); }},
};

bool isOpen(const Entry &entry) {
    // The level itself is enough: an entry of 35 opens at 35, and at 34 a tap names the level.
    return role().mLevel >= entry.level;
}

const PanelRow row = ui::dropDownRow<ClgPanel>(SYS_BTN_CLG);

}  // namespace

ClgPanel::ClgPanel(CloseCallback close) : DropDown(std::move(close), "interface/UI_tiaozhan") {
    for (const Entry &entry : ENTRIES) {
        // The reference stays valid after the loop because the table is static.
        view().onQuietTap(entry.button, [&entry] {
            if (isOpen(entry)) return entry.go();
            FadeMsgPanel::show_common_msg(std::to_string(entry.level) + "级开放");
        });
    }
    refresh();
}

void ClgPanel::refresh() {
    for (const Entry &entry : ENTRIES) view().setPicture(entry.button, isOpen(entry) ? entry.open : entry.locked);
}
