// What the server tells of the ways in which a character grows: treasure, wings, rebirth, ring, souls, mounts, titles
// and god power.
#include "app/game/data/GodPower.h"
#include "app/game/data/Mounts.h"
#include "app/game/handler/PushTable.h"
#include "app/game/handler/ScriptDispatch.h"
#include "app/game/model/MountState.h"
#include "app/game/model/SoulAtlasState.h"
#include "app/game/panel/character/CoolNamePanel.h"
#include "app/game/panel/character/FaBao.h"
#include "app/game/panel/character/GodPowerPanel.h"
#include "app/game/panel/character/LianHun.h"
#include "app/game/panel/character/MedalWindows.h"
#include "app/game/panel/character/RoleInfoPanel.h"
#include "app/game/panel/character/SoulStonePanel.h"
#include "app/game/panel/system/RideButton.h"
#include "app/resmng/Effects.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "native/net/Protocol.h"

using namespace AlertDataCode;
using namespace resmng;
using namespace scriptmsg;

namespace GameClient {

namespace {

// Text: the spirit's "stage,star".
void onFaBaoInfo(int stage, int star, Text spirit) {
    // Stored before the window is looked up, so the values are kept while it is closed.
    info().fa_bao_info = {stage, star};
    if (auto *panel = findPanel<FaBao>()) panel->update(stage, star, spirit);
}

void onGuangYi(int count, int kind, Text) {
    enum { WING = 1, LIGHT_WING };
    if (kind == WING) info().is_can_get_yuyi = count > 0;
    // Kind 1 sets just the wing flag and stops here; kind 2 sets the other flag and updates the
    // tips. A count of 0 clears the flag again, and an unknown kind changes nothing.
    if (kind != LIGHT_WING) return;
    info().is_can_get_guangyi = count > 0;
    updateNtips(WING_EQUIP_INFO);
}

void onZhuanShengLevel(int level, int, Text) {
    info().zhuan_sheng_level = level;
}

void onMerryUpgrad(int result, int, Text) {
    if (auto *panel = findPanel<RoleInfoPanel>()) panel->updateMerryInfo(result);
}

void onLianhunMsg(int kind, int value, Text text) {
    // ATTACH is kept in the state whether or not the window is open. Other kinds go straight to
    // the window and are lost when it is closed.
    if (kind == LianHun::ATTACH) {
        stateOf<SoulAtlasState>().readyLianhunId = value;
        refreshPanel(LIANHUN);
    } else if (auto *panel = findPanel<LianHun>()) {
        panel->dealMsg(kind, value, text);
    }
}

// --- mounts

void refreshRideButton() {
    if (auto *button = hudPart<RideButton>()) button->refresh();
}

// Text: "line=level&experience,..." + the shown qilin + the shown special mount.
void onHorseInfo(int ridden, int selected, Text text) {
    MountState &mounts = stateOf<MountState>();
    // Set before the text is checked, because onHorseDrive stores the riding state only once this
    // is true.
    mounts.known = true;
    info().horseInfo.dftHorse = ridden;
    Fields parts(text, "+");
    // A text with fewer than two parts still updates the ridden mount above, but the mounts known
    // from before stay as they are.
    if (parts.count() < 2) return;

    mounts.qilinid = parts.num(1);
    mounts.showHorsePropId = parts.num(2);
    // The message carries the whole list, so mounts that it no longer names must go.
    mounts.horses.clear();
    for (const auto &[line, value] : splitNumberDic(parts.text(0), ",", "=")) {
        Fields state(value, "&");
        if (int mount = data::mountOf(line, state.num(0))) mounts.horses[mount] = std::max(state.num(1), 0);
    }
    refreshRideButton();
    if (auto *panel = findPanel<RoleInfoPanel>()) panel->selectHorse(selected);
}

void onHorseGet(int mount, int, Text) {
    // A window that is already open is left alone, so the player is not moved to another tab;
    // otherwise it opens on the mounts and turns to the new one.
    if (findPanel<RoleInfoPanel>()) return;
    if (auto *panel = openPanel<RoleInfoPanel>(RoleInfoPanel::MOUNT)) panel->setZuoQiPanelTag(mount);
}

void onHorseDrive(int, int riding, Text) {
    // Before the first onHorseInfo the riding state is dropped, yet the button is refreshed in
    // either case.
    if (stateOf<MountState>().known) info().horseInfo.driveState = riding;
    refreshRideButton();
}

void onHorseUpd(int kind, int gain, Text) {
    constexpr int CRITICAL = 2, ABOVE_WINDOWS = 1000;
    // The brackets matter: + binds tighter than ?:, so without them a critical gain would show its
    // text without the number.
    FadeMsgPanel::show_common_msg((kind == CRITICAL ? "暴击！坐骑经验增加" : "坐骑经验增加") + std::to_string(gain));
    // The effect needs the HUD as its parent, so without one a critical gain shows the message
    // alone.
    if (ui::Hud *hud = ui::Hud::current(); hud && kind == CRITICAL)
        playEffect({.path = "interface/zuoqibaoji", .parent = hud, .zorder = ABOVE_WINDOWS});
}

const ScriptHandlers scripts{
    {s2c_faobao_info, onFaBaoInfo, {dot(FA_BAO_INFO), MILESTONES_INFO}},
    {s2c_ishave_guangyi, onGuangYi, {WING_EQUIP_INFO}},
    {s2c_zhuansheng_level, onZhuanShengLevel, {BOTTOM_ROLE_INFO}},
    {s2c_marry_upgrade, onMerryUpgrad},
    {s2c_lianhun, onLianhunMsg},
    {s2c_horseInfo, onHorseInfo},
    {s2c_horseGet, onHorseGet},
    {s2c_horseDrive, onHorseDrive},
    {s2c_horseUpd, onHorseUpd},
};

// --- pushed values

void takeDemonPoints(Text text) {
    // The points are not kept in info(): with both windows closed the value is dropped.
    if (auto *panel = findPanel<GodPowerPanel>()) panel->setFuMo(toNumber(text));
    if (MedalPanel *shop = findMedalShop()) shop->setBalance(toNumber(text));
}

// Text: "level,points".
void takeGodPower(Text text) {
    Fields fields(text, ",");
    int level = fields.num(0), points = fields.num(1);
    // For "3,120" the panel gets level 3 as sent, while info() keeps what godPowerLevel makes of 3
    // and 120. The two levels need not be the same number.
    info().shen_li_level = data::godPowerLevel(level, points);
    info().shen_li_power_num = points;
    if (auto *panel = findPanel<GodPowerPanel>()) panel->setData(level, points);
    if (MedalPanel *shop = findMedalShop()) shop->setBalance(points);
}

void takeSoulStones(Text text) {
    // Only the first of the comma-separated fields is used: "12,5" sets a count of 12.
    if (auto *shop = findPanel<SoulStonePanel>()) shop->setSoulStronCount(Fields(text, ",").num(0));
}

void takeTitles(Text text) {
    // The text is handed over unparsed, and nothing is stored here for a panel that is opened
    // later.
    if (auto *panel = findPanel<CoolNamePanel>()) panel->onReceiveServerData(text);
}

void takeTitleStatus(Text text) {
    if (auto *panel = findPanel<CoolNamePanel>()) panel->setNameStatus(toNumber(text, -1));
}

const AlertCodes alerts{
    {GOD_POWER_ENCHANTED, takeDemonPoints},
    {GOD_POWER, takeGodPower, {&GameUILayer::updateHeadNtips, &GameUILayer::checkYuanShenAndShenLiTips}},
    {SOUL_STONES, takeSoulStones},
    {TITLE_STATES, takeTitles},
    {TITLE_STATE, takeTitleStatus},
};

}  // namespace

}  // namespace GameClient
