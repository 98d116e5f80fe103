// Everybody else on the map: who comes, moves and goes, what they look like and what stands over their heads. The main
// character is an actor too. A message about somebody who is not here is read and dropped.
#include "app/game/data/Mounts.h"
#include "app/game/handler/HandlerTools.h"
#include "app/game/main/TargetHeads.h"
#include "app/game/panel/system/RideButton.h"
#include "app/game/panel/tasks/MainTaskPanel.h"
#include "app/game/panel/tasks/TalkWindows.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Effects.h"
#include "app/resmng/PanelKeys.h"
#include "engine/core/Log.h"
#include "native/net/Bounds.h"
#include "native/net/Protocol.h"
#include "native/world/GameData.h"
#include "native/world/HeroAvatar.h"
#include "native/world/ItemGhost.h"
#include "native/world/SimpleResource.h"

using namespace NetProtocol;
using namespace resmng;

namespace GameClient {

namespace {

constexpr int CART_LEVEL = 50;

void refreshHead(const AliveGhost &player) {
    if (auto *targets = hudPart<TargetHeads>()) targets->playerChanged(player);
}

// --- coming and going

std::shared_ptr<AliveGhost> makeActor(int kind) {
    if (kind == GHOST_TYPE_MAP_ITEM) return std::make_shared<ItemGhost>();
    if (kind == GHOST_TYPE_PLAYER || kind == GHOST_TYPE_ROBOT) return std::make_shared<HeroAvatar>();
    return std::make_shared<AliveGhost>();
}

void refreshNeighbours(int kind) {
    refreshPanel(BOTTOM_AROUND_INFO);
    if (kind != GHOST_TYPE_PLAYER) return;
    refreshPanel(BOTTOM_GROUP_INFO);
    if (auto *tracker = hudPart<MainTaskPanel>()) tracker->updateTeamBoard();
}

// Wire form: uint actor, int kind, the actor's own record (see AliveGhost and ItemGhost), int.
void notifyMapMeet(Packet &in) {
    unsigned id = in.read_uint();
    int kind = in.read_int();
    std::shared_ptr<AliveGhost> ghost = makeActor(kind);
    ghost->mID = id;
    ghost->mType = kind == GHOST_TYPE_DART ? GHOST_TYPE_MONSTER : kind;
    bool accepted = ghost->init(in);
    in.read_int();
    if (!accepted) return;
    bool running = GameData::s_game_state == GAME_STATE_RUNNING;
    if (!running) engine::logError("notifyMapMeet, g_game_state: %d", GameData::s_game_state);
    if (!running || in.failed()) return info().getGhostManager().removeGhost(id);

    if (ghost->isMonster()) {
        ghost->setLevel(kind == GHOST_TYPE_DART ? CART_LEVEL : ghost->mHair);
        ghost->mCollectTime = ghost->mTeXiao;
    }
    if (kind == GHOST_TYPE_PLAYER) NetSend::getPlayerMeetInfo(int(id));
    refreshNeighbours(kind);
}

// Wire form: uint actor.
void notifyMapBye(Packet &in) {
    unsigned id = in.read_uint();
    std::shared_ptr<AliveGhost> ghost = actor(id);
    if (in.failed() || (ghost && isMainRole(*ghost))) return;
    info().getGhostManager().removeGhost(id);
    // A list may still show somebody who is no longer here.
    refreshNeighbours(ghost ? ghost->mType : GHOST_TYPE_PLAYER);
    closeTalkWith(int(id));
}

// --- movement: each message has an order of its own

// Wire form: int x, direction, uint actor, int y.
void notifyWalk(Packet &in) {
    int x = readTiles(in), direction = in.read_int();
    unsigned id = in.read_uint();
    int y = readTiles(in);
    if (in.failed()) return;
    if (auto ghost = actor(id)) return ghost->handleWalkRes(x, y, direction);
    engine::logError("can not walk: %u", id);
}

// Wire form: int x, uint actor, int y, direction.
void notifyRun(Packet &in) {
    int x = readTiles(in);
    unsigned id = in.read_uint();
    int y = readTiles(in), direction = in.read_int();
    if (in.failed()) return;
    if (auto ghost = actor(id)) return ghost->handleRunRes(x, y, direction);
    engine::logError("can not run, %u", id);
}

// Wire form: uint actor, int direction.
void notifyTurn(Packet &in) {
    unsigned id = in.read_uint();
    int direction = in.read_int();
    if (in.failed()) return;
    if (auto ghost = actor(id)) ghost->setState(AVATAR_ACTION_IDLE, direction);
}

// Wire form: uint actor, int x, y, direction.
void notifyForceMove(Packet &in) {
    unsigned id = in.read_uint();
    int x = readTiles(in), y = readTiles(in), direction = in.read_int();
    auto ghost = actor(id);
    if (in.failed() || !ghost) return;
    ghost->setState(AVATAR_ACTION_IDLE, direction);
    ghost->forceMoveTo(direction, x, y);
}

// The server's answers to the main character's own steps; a result below 0 puts it back.

// Wire form: int x, result, direction, y.
void resRun(Packet &in) {
    int x = readTiles(in), result = in.read_int(), direction = in.read_int(), y = readTiles(in);
    if (in.failed()) return;
    info().getMainRole().handleMoveRes(result, direction, x, y);
    if (result < 0) info().getMainRole().handleRunRes(x, y, direction);
}

// Wire form: int result, direction, y, x.
void resWalk(Packet &in) {
    int result = in.read_int(), direction = in.read_int(), y = readTiles(in), x = readTiles(in);
    if (in.failed()) return;
    info().getMainRole().handleMoveRes(result, direction, x, y);
    if (result < 0) info().getMainRole().handleWalkRes(x, y, direction);
}

// --- details

// Wire form: int actor, level, time that collecting takes.
void notifyMonsterAddInfo(Packet &in) {
    auto ghost = actor(in.read_uint());
    int level = in.read_int(), collectTime = in.read_int();
    if (in.failed() || !ghost) return;
    ghost->setLevel(level);
    ghost->mCollectTime = collectTime;
}

// Wire form: uint actor, int level, job, gender, maximum HP, int.
void notifyPlayerAddInfo(Packet &in) {
    auto ghost = actor(in.read_uint());
    int level = in.read_int(), job = in.read_int(), gender = in.read_int(), maxHp = in.read_int();
    in.read_int();
    if (in.failed() || !ghost) return;
    ghost->mLevel = level;
    ghost->mGhostJob = job;
    ghost->mGhostGender = gender;
    ghost->mMaxHp = maxHp;
    refreshHead(*ghost);
}

// Wire form: int actor, text guild, int title, group id, text group, leader, int members, most members, PK state, PK
// value, level, job, gender, maximum HP, int, team id, text team, before the name, behind it.
void notifyMeetPlayerInfo(Packet &in) {
    auto ghost = actor(in.read_uint());
    std::string guild = in.read_string();
    int title = in.read_int(), group = in.read_int();
    std::string groupName = in.read_string(), leader = in.read_string();
    static constexpr int AliveGhost::*FIELDS[] = {
        &AliveGhost::mGroupNum, &AliveGhost::mGroupMaxNum, &AliveGhost::mPKState,     &AliveGhost::mPKValue,
        &AliveGhost::mLevel,    &AliveGhost::mGhostJob,    &AliveGhost::mGhostGender, &AliveGhost::mMaxHp};
    auto values = readInts<std::size(FIELDS)>(in);
    in.read_int();
    int team = in.read_int();
    std::string teamName = in.read_string(), before = in.read_string(), behind = in.read_string();
    if (in.failed() || !ghost || !(ghost->isPlayer() || isMainRole(*ghost))) return;

    assign(*ghost, FIELDS, values);
    ghost->mGuildName = guild;
    ghost->mGuildTitle = title;
    ghost->mGroupID = group;
    ghost->mGroupName = groupName;
    ghost->mGroupLeader = leader;
    ghost->mTeamID = team;
    ghost->mTeamName = teamName;
    ghost->mNamePre = before;
    ghost->mNamePro = behind;
    updateNames(*ghost);
    refreshHead(*ghost);
    refreshPanel(BOTTOM_GROUP_INFO);
}

// Wire form: int actor, text before the name, behind it.
void notifyNameAdd(Packet &in) {
    auto ghost = actor(in.read_uint());
    std::string before = in.read_string(), behind = in.read_string();
    if (in.failed() || !ghost) return;
    ghost->mNamePre = before;
    ghost->mNamePro = behind;
    ghost->updateName();
}

// Wire form: uint actor, int task marks.
void notifyNpcShowFlags(Packet &in) {
    auto ghost = actor(in.read_uint());
    int flags = in.read_int();
    if (in.failed() || !ghost) return;
    ghost->mNpcShowFlags = flags;
    ghost->updateFlags();
    hud(&GameUILayer::update_mini_npc);
}

// Wire form: int item on the ground, owner, type.
void notifyMapItemOwner(Packet &in) {
    auto item = std::dynamic_pointer_cast<ItemGhost>(actor(in.read_uint()));
    int owner = in.read_int(), type = in.read_int();
    if (in.failed() || !item) return;
    item->mMapItemOwner = owner;
    item->mMapItemType = type;
}

// Wire form: int actor, collected.
void notifyCollet(Packet &in) {
    auto ghost = actor(in.read_uint());
    int collected = in.read_int();
    if (!in.failed() && ghost) ghost->mIsCollected = collected > 0;
}

// Wire form: int actor, rebirths, 18 ints.
void notifyReinAttr(Packet &in) {
    auto ghost = actor(in.read_uint());
    int rebirths = in.read_int();
    for (int i = 0; i < 18; ++i) in.read_int();
    if (in.failed() || !ghost || ghost->mZSLevel == rebirths) return;
    ghost->mZSLevel = rebirths;
    ghost->updateName();
}

// --- looks

void mount(AliveGhost &rider, int mountId) {
    const data::Mount *mount = data::propHorsesBase.find(mountId);
    bool female = rider.mGhostGender == SEX_FEMALE;
    rider.insertDress(AVATAR_TYPE_DRIVER, !mount ? -1 : female ? mount->resfemale : mount->resmale);
    rider.insertDress(AVATAR_TYPE_HORSE, mount ? mount->resid : -1);
    rider.setOnHorse(mount != nullptr, mount ? float(mount->speed) : 1);
}

// Wire form: int actor, clothes, cloak, weapon, light cloak, mount, text light cloak shown.
void notifyAvatarChange(Packet &in) {
    unsigned id = in.read_uint();
    int clothes = SimpleResource::convertClothResID(readLook(in)), cloak = readLook(in);
    int weapon = SimpleResource::convertWeaponResID(readLook(in));
    int lightCloak = SimpleResource::convertCloakResID(readLook(in)), mountId = in.read_int();
    bool showsLightCloak = toNumber(in.read_string(), -1) > 0;
    auto ghost = actor(id);
    if (in.failed() || !ghost) return;

    ghost->addAnimation(AVATAR_TYPE_CLOTH, clothes);
    ghost->addAnimation(AVATRA_TYPE_CLOAK, lightCloak > 0 && cloak > 0 && showsLightCloak
                                               ? lightCloak
                                               : SimpleResource::convertCloakResID(cloak));
    ghost->addAnimation(AVATAR_TYPE_WEAPON, weapon);
    mount(*ghost, mountId);
    if (isMainRole(*ghost)) RideButton::walkOn();
}

// Wire form: int actor, fashion clothes, clothes, fashion weapon, weapon, fashion clothes shown, fashion weapon shown,
// text.
void notifyFashionChange(Packet &in) {
    auto ghost = actor(in.read_uint());
    int fashionClothes = SimpleResource::convertClothResID(readLook(in)), clothes = readLook(in);
    int fashionWeapon = SimpleResource::convertWeaponResID(readLook(in)), weapon = readLook(in);
    bool showsClothes = in.read_int() > 0, showsWeapon = in.read_int() > 0;
    in.read_string();
    if (in.failed() || !ghost) return;

    bool transformed = clothes == 4 || clothes == 1004;  // clothes that hide every fashion
    if (fashionClothes > 0 && showsClothes && !transformed) ghost->addAnimation(AVATAR_TYPE_CLOTH, fashionClothes);
    if (fashionWeapon > 0 && showsWeapon && weapon > 0) ghost->addAnimation(AVATAR_TYPE_WEAPON, fashionWeapon);
}

// Wire form: int actor, treasure, 3 ints.
void notifyFabaoChange(Packet &in) {
    unsigned id = in.read_uint();
    int treasure = readLook(in);
    for (int i = 0; i < 3; ++i) in.read_int();
    if (!in.failed()) createFabaoAnim(id, treasure);
}

// --- teams over the heads

// Wire form: int actor, team id, text team.
void notifyTeamInfo(Packet &in) {
    auto ghost = actor(in.read_uint());
    int team = in.read_int();
    std::string name = in.read_string();
    if (in.failed() || !ghost) return;
    ghost->mTeamID = team;
    ghost->mTeamName = name;
    updateNames(*ghost);
}

// Wire form: uint actor, int group id, text group, leader, uint members, most members.
void notifyGroupInfo(Packet &in) {
    auto ghost = actor(in.read_uint());
    int group = in.read_int();
    std::string name = in.read_string(), leader = in.read_string();
    int members = in.read_int(), most = in.read_int();
    if (in.failed()) return;
    if (ghost) {
        ghost->mGroupID = group;
        ghost->mGroupName = name;
        ghost->mGroupLeader = leader;
        ghost->mGroupNum = members;
        ghost->mGroupMaxNum = most;
    }
    auto leading = info().getGhostManager().getGhostByName(leader);
    if (!leading) return;
    leading->updateName();
    refreshPanel(BOTTOM_GROUP_INFO);
}

const Handlers rows{
    {cNotifyMapMeet, notifyMapMeet},
    {cNotifyMapBye, notifyMapBye},
    {cNotifyWalk, notifyWalk},
    {cNotifyRun, notifyRun},
    {cNotifyTurn, notifyTurn},
    {cNotifyForceMove, notifyForceMove},
    {cResRun, resRun},
    {cResWalk, resWalk},
    {cNotifyMonsterAddInfo, notifyMonsterAddInfo},
    {cNotifyPlayerAddInfo, notifyPlayerAddInfo},
    {cNotifyMeetPlayerInfo, notifyMeetPlayerInfo},
    {cNotifyNameAdd, notifyNameAdd},
    {cNotifyNpcShowFlags, notifyNpcShowFlags},
    {cNotifyMapItemOwner, notifyMapItemOwner},
    {cNotifyCollectInfo, notifyCollet},
    {cNotifyReinAttr, notifyReinAttr},
    {cNotifyAvatarChange, notifyAvatarChange},
    {cNotifyFashionChange, notifyFashionChange},
    {cNotifyFabaoChange, notifyFabaoChange},
    {cNotifyTeamInfo, notifyTeamInfo},
    {cNotifyGroupInfo, notifyGroupInfo},
};

}  // namespace

}  // namespace GameClient
