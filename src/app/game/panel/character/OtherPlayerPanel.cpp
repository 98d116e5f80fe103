/*
 * Fills the window once, in the constructor, from two sources. If the player's ghost is found in
 * the world, dress, level and job come from it; otherwise they come from the server's record.
 * Name, lover and VIP level are taken from the record in either case.
 */
#include "app/game/panel/character/OtherPlayerPanel.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/items/PaperDoll.h"
#include "app/resmng/AvatarReplace.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/Effects.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Panels.h"
#include "native/world/AliveGhost.h"
#include "native/world/GhostManager.h"

using namespace resmng;

namespace {

// Fashion is shown as it is; for what lies beneath it a stand-in may have to do.
std::vector<int> getServerDressInfo() {
    constexpr size_t FASHION = 4, ENTRIES = 7;
    std::vector<int> record = info().other_player_dress;
    // Pads a short or empty record with zeros, so that the places 0 to 6 read below exist.
    record.resize(ENTRIES);
    // Places 0 to 2 hold cloth, weapon and cloak, and 4 to 6 the fashion in the same order. With
    // 30 at place 5 the weapon is 30, whatever place 1 says; with 0 there, the replacement for
    // place 1 stays.
    std::vector<int> dress{get_cloth_replace(record[0]), get_weapon_replace(record[1]), get_cloak_replace(record[2])};
    for (size_t part = 0; part < dress.size(); ++part)
        if (record[FASHION + part] > 0) dress[part] = record[FASHION + part];
    return dress;
}

const PanelRow row = panelRow<OtherPlayerPanel>(OTHER_PLAYER_INFO);

}  // namespace

OtherPlayerPanel::OtherPlayerPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_OtherPlayer_BG", "Button_CloseOtherPlayer") {
    const PlayerHeader &player = info().player_equip_;
    std::shared_ptr<AliveGhost> actor = info().getGhostManager().getGhostById(unsigned(player.player_id));

    auto *doll = view().get("ImageView_403_0")->add(std::make_shared<PaperDoll>(PaperDoll::Viewed));
    doll->setDress(actor ? actor->getDress() : getServerDressInfo());

    view().setText("Label_OtherPlayerName", player.name);
    view().setText("Label_lv", actor ? actor->mLevel : info().other_player_level);
    view().setText("Label_job", getJob(actor ? actor->mGhostJob : info().other_player_job).text);
    view().setText("Label_lover", info().other_player_lover);
    // A negative level counts as 0. If no badge comes back, the panel stays empty.
    if (auto badge = getVipIcon2(std::max(info().other_player_vip_level, 0)))
        view().get("Panel_vip")->add(std::move(badge));
}
