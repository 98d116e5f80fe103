/*
 * Sorts actors into foes and friends of the main character. isFoe() goes by kind and master and
 * leaves people to isEnemyOf(), which feeds team, guild and PK state to the rule of the attack
 * mode. The exported functions put life, collecting and team on top of that.
 */
#include "native/role/Foes.h"

#include "native/role/GameRole.h"
#include "native/shared/AttackModes.h"
#include "native/shared/GuildTitles.h"
#include "native/world/GameData.h"
#include "native/world/GhostManager.h"
#include "native/world/UserData.h"

using namespace resmng;

namespace {

constexpr int NEAR = 1, LONG_SWORD = 2, FAR = 7;  // tiles

bool isMateOf(const GameRole &role, const AliveGhost &person) {
    // Without the test for 0, two people outside any team would be mates.
    return role.mGroupID > 0 && person.mGroupID == role.mGroupID;
}

bool isEnemyOf(const GameRole &role, const AliveGhost &person) {
    // Whoever is still entering a guild is no fellow yet, and two empty guild names make nobody a
    // fellow.
    const bool isMember = !role.mGuildName.empty() && role.mGuildTitle != GUILD_TITLE_TYPE_ENTERING;
    const bool isFellow = isMember && person.mGuildName == role.mGuildName;
    return isEnemy(role.mAttackMode, {isMateOf(role, person), isFellow, person.mPKState > 0});
}

// Dead or alive.
bool isFoe(const GameRole &role, const AliveGhost &other) {
    if (other.isOwn()) return false;
    if (other.isPlayer()) return isEnemyOf(role, other);
    if (!other.isMonster() && other.mType != GHOST_TYPE_SLAVE) return false;
    if (!other.mMaster) return true;

    auto user = GameData::userData();
    // If the master is not found, the creature's own team, guild and PK state are judged instead.
    const auto master = user && user->m_pGhostManager ? user->m_pGhostManager->getGhostById(other.mMaster) : nullptr;
    return isEnemyOf(role, master ? *master : other);  // who is elsewhere is a stranger
}

}  // namespace

bool mayStrike(const GameRole &role, const AliveGhost &other) {
    return other.alive() && other.mCollectTime <= 0 && isFoe(role, other);
}

// A team mate also where everybody is an enemy.
bool isFriend(const GameRole &role, const AliveGhost &other) {
    // Hence not the reverse of mayStrike(): in some attack modes both can hold for a mate.
    return isMateOf(role, other) || !isFoe(role, other);
}

bool mayHelp(const GameRole &role, const AliveGhost &other) {
    return other.isPlayer() && other.alive() && isFriend(role, other);
}

int reachOf(const GameRole &role) {
    if (role.mJob != CARRER_ZS) return FAR;
    const auto thrust = role.m_skill.find(SKILL_TYPE_CiShaJianShu);
    return thrust && thrust->mParam1 ? LONG_SWORD : NEAR;
}
