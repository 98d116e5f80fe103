// Coming to a map, and what the server says about it.
#include "app/game/audio/GameAudio.h"
#include "app/game/data/MapLinks.h"
#include "app/game/data/Mounts.h"
#include "app/game/handler/HandlerTools.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Platform.h"
#include "engine/core/Log.h"
#include "native/net/Bounds.h"
#include "native/net/Protocol.h"
#include "native/world/GameData.h"
#include "native/world/NetMap.h"
#include "native/world/UserData.h"

using namespace NetProtocol;
using namespace resmng;

namespace GameClient {

namespace {

constexpr int RUN_THROUGH_MONSTERS = 1, RUN_THROUGH_PLAYERS = 2;  // flags of a map

// --- entry

// The file's name becomes part of a path.
std::string safeFile(std::string name) {
    for (char c : name) {
        if (std::isalnum(uint8_t(c)) || c == '_' || c == '-') continue;
        engine::logError("no map file can have the name that the server sends");
        return "";
    }
    return name;
}

// An automatic walk goes on only towards another map, and not on those that end every walk.
void stopWalk(GameRole &role, const std::string &mapId) {
    bool goesOn = role.m_bCrossAutoMove && !role.m_targetMap.empty();
    for (const data::StopMap &stop : data::STOP_AUTO_TBL)
        if (mapId.find(stop.fragment) != std::string::npos) goesOn = false;
    if (!goesOn) role.stopAutoOperation();
}

void beginSession() {
    info().is_first_ping = true;
    for (const data::MapLink &link : data::MINI_MAP_TBL) info().getUserData().pushMiniMapConn(link.from, link.to);
    NetSend::send_ping();
    NetSend::GetPanelActionInfo("basalt", "panelbasalt", "xjinfo");
    NetSend::to_server(scriptmsg::c2s_xbtimer);
    NetSend::to_server(scriptmsg::c2s_horseInfo, 0, 1);
}

void dismountWhereNobodyRides(const std::string &mapId) {
    const HorseInfo &horse = info().horseInfo;
    if (horse.dftHorse > 0 && horse.driveState == 1 && data::propHorseForbiddenMaps.find(mapId))
        NetSend::to_server(scriptmsg::c2s_horseDrive);
}

// Wire form: text map id, int x, y, direction, small map's id, text map file, name, int flags, weather, mask.
void notifyMapEnter(Packet &in) {
    std::string id = in.read_string();
    int x = readTiles(in), y = readTiles(in), direction = in.read_int(), miniMap = in.read_int();
    std::string file = in.read_string(), name = in.read_string();
    int flags = in.read_int(), weather = in.read_int(), mask = in.read_int();
    if (in.failed()) return;

    NetMap &map = info().getNetMap();
    map.mMap_ID = id;
    map.mName = name;
    map.mMapFile = safeFile(file);
    map.mMiniMapID = miniMap;
    map.mRunMonster = flags & RUN_THROUGH_MONSTERS;
    map.mRunPlayer = flags & RUN_THROUGH_PLAYERS;
    map.mWeather = weather;
    map.mMaskType = mask;
    map.clearMConn();
    map.clearMMiniNpc();

    GameRole &role = info().getMainRole();
    role.mTx = x;
    role.mTy = y;
    role.m_direction = direction & 7;
    role.m_uiState &= ~STATE_SAFE_AREA;
    GameData::s_game_state = GAME_STATE_RUNNING;
    info().switch2GameScene();
    stopWalk(role, id);
    role.m_is_colleting = false;
    role.m_isReadyAttack = true;

    GameAudio::playMapMusic(id);
    if (!info().is_first_ping) beginSession();
    engine::logInfo("mapName:%s mMapID:%s", name.c_str(), id.c_str());
    dismountWhereNobodyRides(id);
    sendPlatformInfo();
}

// No fields.
void notifyMapLeave(Packet &) {
    NetMap &map = info().getNetMap();
    map.mLastMap_ID = std::exchange(map.mMap_ID, "");
    map.clearMConn();
    info().getMainRole().m_bAutoMove = false;
    info().getMainRole().m_state = AVATAR_ACTION_IDLE;
}

// --- what is on it

// Wire form: text map id, destination's id, destination's name, int from x, y, to x, y, size.
void notifyMapConn(Packet &in) {
    NetMapConn portal{in.read_string(), in.read_string(), in.read_string(), readTiles(in),
                      readTiles(in),    readTiles(in),    readTiles(in),    readTiles(in)};
    if (in.failed() || portal.mMapID != info().getNetMap().mMap_ID) return;
    info().getNetMap().insertMConn(portal.mDesMapID, portal);
    info().getUserData().addMapConnGhost(portal);
}

// Wire form: text map id, map id.
void notifyMiniMapConn(Packet &in) {
    std::string from = in.read_string(), to = in.read_string();
    if (!in.failed()) info().getUserData().pushMiniMapConn(from, to);
}

// Wire form: int count; each: text map id, name, int x, y.
void notifyMapMiniNpc(Packet &in) {
    std::vector<NetMapMiniNPC> marks;
    for (int left = in.readCount(16); left > 0; --left)
        marks.push_back({in.read_string(), in.read_string(), readTiles(in), readTiles(in)});
    if (in.failed()) return;
    for (NetMapMiniNPC &mark : marks) info().getUserData().pushMiniMap(std::move(mark));
    hud(&GameUILayer::update_mini_npc);
}

// Wire form: text map id, int x, y, size.
void notifyMapSafeArea(Packet &in) {
    SafeArea area{in.read_string(), readTiles(in), readTiles(in), readTiles(in)};
    if (in.failed()) return;
    if (area.mMapID == info().getNetMap().mMap_ID) info().getMainRole().m_uiState |= STATE_SAFE_AREA;
    info().safe_data_ = std::move(area);
    hud(&GameUILayer::update_mini_npc);
}

// Wire form: text map id, ubyte fights are forbidden, allowed, revives by itself.
void notifyMapOption(Packet &in) {
    std::string id = in.read_string();
    int forbidden = in.read_ubyte(), allowed = in.read_ubyte(), revives = in.read_ubyte();
    if (in.failed()) return;
    NetMap &map = info().getNetMap();
    if (map.mMap_ID == id) {
        map.mOptionPKProhibit = forbidden;
        map.mOptionPKAllow = allowed;
        map.mOptionAutoAlive = revives;
    }
    info().getMainRole().checkAutoMove();
    hud(&GameUILayer::update_mini_npc);
}

// Wire form: int state of the city war, text guild that rules the city.
void notifyWarInfo(Packet &in) {
    int state = in.read_int();
    std::string guild = in.read_string();
    if (!in.failed()) info().setWarInfo(state, guild);
}

// Wire form: text reason.
void notifySessionClosed(Packet &in) {
    const bool replaced = in.read_string() == "signed in elsewhere";
    LayerManager::getInstance().showDisconnectPanel(replaced ? "您的角色已在别处登录。若非本人操作，请留意账号安全。"
                                                             : "");
}

const Handlers rows{
    {cNotifyMapEnter, notifyMapEnter},
    {cNotifyMapLeave, notifyMapLeave},
    {cNotifyMapConn, notifyMapConn},
    {cNotifyMiniMapConn, notifyMiniMapConn},
    {cNotifyMapMiniNpc, notifyMapMiniNpc},
    {cNotifyMapSafeArea, notifyMapSafeArea},
    {cNotifyMapOption, notifyMapOption},
    {cNotifyWarInfo, notifyWarInfo},
    {cNotifySessionClosed, notifySessionClosed},
};

}  // namespace

}  // namespace GameClient
