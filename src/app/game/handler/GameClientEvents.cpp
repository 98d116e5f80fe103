// Events of the native layer that concern the main character and the HUD. Those of a feature stand with the feature.
#include "app/game/data/MapLinks.h"
#include "app/game/handler/GameClient.h"
#include "app/game/main/Hud.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "engine/core/Random.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"
#include "native/world/GameData.h"
#include "native/world/NetMap.h"
#include "native/world/PixesMap.h"

namespace GameClient {

namespace {

constexpr int HOME_SCROLL = 10002;
constexpr int STROLL = 3;  // tiles

void goHome(int) {
    auto role = GameData::mainRole();
    auto scroll = role ? role->items().findInBag(HOME_SCROLL) : nullptr;
    if (scroll) NetSend::useItem(scroll->mPosition, HOME_SCROLL);
}

// The map's next waypoint, or a tile near by on a map without any. A new map begins with its last waypoint.
Tile nextTarget(PixesMap &map, const GameRole &role) {
    const data::Waypoints *waypoints = data::MAP_LIST_PARAM.find(map.mMapName);
    if (!waypoints || waypoints->points.empty())
        return {role.mTx + GameData::random().between(-STROLL, STROLL),
                role.mTy + GameData::random().between(-STROLL, STROLL)};

    size_t count = waypoints->points.size();
    auto [x, y] = waypoints->points[(size_t(map.search_idx_++) + count - 1) % count];
    return {x, y};
}

void walkOn(int) {
    auto role = GameData::mainRole();
    if (!role || !role->map()) return;
    Tile target = nextTarget(*role->map(), *role);
    if (role->m_bAutoMove || role->isBlocked(target.x, target.y)) return;

    role->m_isMoveAndAttack = false;
    role->m_bMovingAndPick = role->m_bMovingAndFindMonster = true;
    role->startAutoMoveTo(target.x, target.y);
}

void tellBagFull(int) {
    FadeMsgPanel::show_common_msg(resmng::cBagFullAlert);
}

const EventHandlers rows{
    {EventProtocol::EVENT_GOTO_BORN_POINT, goHome},
    {EventProtocol::EVENT_RANDOM_MOVE, walkOn},
    {EventProtocol::EVENT_BAG_FULL, tellBagFull},
    {EventProtocol::EVENT_ADD_BAGSLOT, tellBagFull},
    {EventProtocol::EVENT_MAIN_ROLE_DIE, [](int) { hud(&GameUILayer::showRelivePanel); }},
    {EventProtocol::EVENT_MAIN_ROLE_RELIVE, [](int) { closePanel(resmng::RELIVE_INFO); }},
    {EventProtocol::EVENT_REFESH_MAP_ITEM, [](int) { refreshPanel(resmng::BOTTOM_AROUND_INFO); }},
    {EventProtocol::EVENT_NETWORK_PING, [](int lamp) { hud(&GameUILayer::updateNetWorkdPing, lamp); }},
};

}  // namespace

}  // namespace GameClient
