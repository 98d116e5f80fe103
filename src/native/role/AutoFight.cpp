/*
 * Plays the character by itself: it picks up items, chooses a monster and a skill, and asks the
 * game for a walk when there is nothing to do. update() runs these steps in order at most once per
 * LOOK_GAP, and the first that finds something to do ends the look. While automatic fighting is
 * off, it merely strikes back. Movement goes through walk_ and blows through combat_, both of
 * which can also hold a look back in mayAct(). The walk that the game makes on request is
 * recognised by asked_ and wandering_, so that it may be interrupted while the game's other walks
 * may not.
 */
#include "native/role/AutoFight.h"

#include <algorithm>
#include <climits>
#include <utility>

#include "native/items/NetItemDef.h"
#include "native/net/NetClient.h"
#include "native/net/Protocol.h"
#include "native/role/BagRoom.h"
#include "native/role/Foes.h"
#include "native/role/GameRole.h"
#include "native/role/OptionGroups.h"
#include "native/role/PickUpRules.h"
#include "native/role/RoleCombat.h"
#include "native/role/RoleWalk.h"
#include "native/world/Bosses.h"
#include "native/world/GameData.h"
#include "native/world/GhostManager.h"
#include "native/world/ItemGhost.h"
#include "native/world/NetMap.h"
#include "native/world/UserData.h"

using namespace resmng;

namespace {

// Milliseconds.
constexpr int64_t LOOK_GAP = 250;
constexpr int64_t REVENGE_TIME = 10'000, STRUCK_TIME = 1'000;
constexpr int64_t SUPPORT_GAP = 10'000;  // of a warrior's strongest blow, and of a switch that did not work
constexpr int64_t EFFECT_GAP = 3'000;    // until the effect of a support skill shows
constexpr int64_t ITEM_TIME = 10'000, ITEM_REST = 30'000, TAKE_REST = 3'000;
constexpr int64_t BAG_FULL_GAP = 10'000;
constexpr int64_t IDLE_TIME = 1'000, ASK_GAP = 2'000;

// Tiles.
constexpr int ITEM_DISTANCE = 8, MONSTER_DISTANCE = 10, QUARRY_DISTANCE = 25, GROUP_DISTANCE = 2;
constexpr int GUEST_DISTANCE = 50;  // from one end of an army to the other
constexpr int GROUP_SIZE = 3;
constexpr int MOST_LEAD = 3;  // levels of a foe that it looks for

// A time that was never set counts as long ago, so the first occasion doesn't wait.
bool passed(const std::optional<int64_t> &since, int64_t now, int64_t time) {
    return !since || now - *since >= time;
}

}  // namespace

// User data has to exist here, since it is used without a check. The start position set below is
// the place from which leadsAway() and lookElsewhere() measure later.
void AutoFight::start(GameRole &role, const std::string &quarry) {
    role.stopAutoOperation();
    auto user = GameData::userData();
    user->setfGroup(FIGHT_STARTED, 1);
    user->m_isStartAutoFight = 1;
    role.setAiStartPos();
    role.m_quarry = quarry;
    role.m_isReadyAttack = true;
}

void AutoFight::enterMap() {
    role_.m_quarry.clear();
    leftAlone_.clear();
    idleSince_.reset();
    item_ = 0;
    asked_ = wandering_ = false;
}

// asked_ lasts from askForWalk() to the next update(), so a walk that begins in between is taken
// for the requested one. Any other leaves wandering_ false, and mayAct() then waits until it is
// over.
void AutoFight::walkBegins() {
    wandering_ = asked_ && role_.m_bMovingAndPick && role_.m_bMovingAndFindMonster;
}

void AutoFight::update(int64_t now) {
    asked_ = false;
    // Stands before the time check, so that an injury gets its time at this update and not up to
    // LOOK_GAP later.
    rememberAttacker(now);
    auto user = GameData::userData();
    if (!user || now < nextLook_) return;
    nextLook_ = now + LOOK_GAP;
    // Potions come before mayAct(), so they are also drunk during a walk and while automatic
    // fighting is off.
    role_.drinkPotions();
    if (!mayAct(*user, now)) return;
    if (user->m_isStartAutoFight <= 0) return strikeBack(*user, now);

    role_.autoUseItem();
    if (pickUp(*user, now)) return endWandering();

    auto target = chooseTarget(*user, now);
    if (!target) return lookElsewhere(now);
    endWandering();
    idleSince_.reset();
    // A quarry or guest may be chosen from farther off than a fight begins: one at 20 tiles is
    // first approached to within 10.
    if (distance(role_.tile(), target->tile()) > MONSTER_DISTANCE)
        return walk_.approach(target->tile(), MONSTER_DISTANCE);
    combat_.fight(target, chooseSkill(*user, *target, now));
}

bool AutoFight::mayAct(const UserData &user, int64_t now) const {
    // A walk that was not asked for here belongs to the game and must not be cut short.
    bool walksForTheGame = role_.m_bAutoMove && !wandering_;
    return user.m_pGhostManager && role_.map() && role_.alive() && role_.m_isReadyAttack && !role_.m_is_colleting &&
           !walk_.steered() && !walksForTheGame && !combat_.isOrdered(now);
}

// The fields of the last injury bear no time.
void AutoFight::rememberAttacker(int64_t now) {
    Hit hit{role_.m_attacker, role_.m_newHP, role_.m_changeHP};
    // An injury is new when the attacker, the health left or the change differs from the last one;
    // otherwise its time stays, and the periods counted from it run out.
    if (hit == lastHit_) return;
    lastHit_ = hit;
    lastHitAt_ = now;
}

// --- picking up

bool AutoFight::pickUp(UserData &user, int64_t now) {
    std::shared_ptr<AliveGhost> nearest;
    // One more than the limit, because the comparison below is strict: 8 tiles pass and 9 don't.
    // Of two items equally far away the first in the list stays.
    int nearestDistance = ITEM_DISTANCE + 1;
    for (const auto &ghost : user.m_pGhostManager->getGhostItemList()) {
        int away = distance(role_.tile(), ghost->tile());
        auto item = dynamic_cast<ItemGhost *>(ghost.get());
        // isWanted() comes last, since it can raise EVENT_BAG_FULL, which must not happen for an
        // item that is out of range or farther than the best so far.
        if (!item || away >= nearestDistance || !isWanted(user, *item, now)) continue;
        nearest = ghost;
        nearestDistance = away;
    }
    if (!nearest) return false;
    take(static_cast<const ItemGhost &>(*nearest), now);
    return true;
}

bool AutoFight::isWanted(UserData &user, const ItemGhost &item, int64_t now) {
    // Owner 0 means that anybody may take it.
    if (item.mMapItemOwner != 0 && uint32_t(item.mMapItemOwner) != role_.mID) return false;
    if (auto rest = leftAlone_.find(item.mID); rest != leftAlone_.end() && now < rest->second) return false;
    auto def = user.findOrMakeItemDef(item.mMapItemType);
    // Room is checked last, so a full bag is reported just for an item that is switched on and can
    // be reached.
    return user.getBGroup(pickUpSwitch(item, def.get())) && walk_.canReach(item.tile()) && hasRoomFor(item, now);
}

bool AutoFight::hasRoomFor(const ItemGhost &item, int64_t now) {
    const bool isGold = item.mMapItemType == 0;
    const auto type = GameData::userData()->findOrMakeItemDef(item.mMapItemType);
    // Gold needs no room. A stack given as 0 or less is counted as one piece, and an item without
    // a definition is tried with an empty one.
    if (isGold || ::hasRoomFor(role_, type ? *type : NetItemDef(), std::max(item.mMapItemNumber, 1))) return true;
    if (passed(bagFullAt_, now, BAG_FULL_GAP)) {
        bagFullAt_ = now;
        GameData::raise(EventProtocol::EVENT_BAG_FULL);
    }
    return false;
}

void AutoFight::take(const ItemGhost &item, int64_t now) {
    // The time starts again with each change of item, so ITEM_TIME limits the attempts at one item
    // and not the picking up as a whole.
    if (std::exchange(item_, item.mID) != item.mID) itemSince_ = now;
    combat_.endFight();
    if (role_.tile() == item.tile()) {
        walk_.endErrand();
        // Keeps the request from being repeated at every look while the answer is on its way; an
        // item still there after TAKE_REST is tried again.
        leftAlone_[item.mID] = now + TAKE_REST;
        c_send_ar(Packet::make(NetProtocol::cReqPickUp, item.mID));
    } else if (now - itemSince_ >= ITEM_TIME) {
        leftAlone_[item.mID] = now + ITEM_REST;  // somebody stands on it
    } else {
        walk_.approach(item.tile(), 0);
    }
}

// --- fighting

// Whoever stands about lets no monster beat it.
void AutoFight::strikeBack(const UserData &user, int64_t now) {
    const bool struck = lastHit_.attacker && lastHit_.change < 0 && now - lastHitAt_ < STRUCK_TIME;
    // A fight or an errand under way is not interrupted for this.
    if (!struck || combat_.fights() || walk_.onErrand()) return;
    auto attacker = user.m_pGhostManager->getGhostById(uint32_t(lastHit_.attacker));
    if (!attacker || attacker->isPlayer() || !mayStrike(role_, *attacker)) return;
    if (attacker->mID != combat_.outOfReach()) combat_.fight(attacker);
}

std::shared_ptr<AliveGhost> AutoFight::attacker(const UserData &user, int64_t now) const {
    // Striking back at players needs its own switch and is off inside a safe area.
    bool may = user.getBGroup(AUTO_PK) && user.getBGroup(SAFE_AREA) != ENTER_SAFE_AREA;
    if (!may || !lastHit_.attacker || now - lastHitAt_ >= REVENGE_TIME) return nullptr;
    auto ghost = user.m_pGhostManager->getGhostById(uint32_t(lastHit_.attacker));
    return ghost && ghost->isPlayer() && mayStrike(role_, *ghost) ? ghost : nullptr;
}

std::shared_ptr<AliveGhost> AutoFight::chooseTarget(const UserData &user, int64_t now) {
    if (auto enemy = attacker(user, now)) return enemy;
    // Whoever is aimed at or already fought stays the target as long as it may be struck and
    // reached, so the choice doesn't jump to a nearer monster at every look.
    for (const auto &one : {role_.aim(), combat_.foe()})
        if (one && !one->isPlayer() && mayStrike(role_, *one) && one->mID != combat_.outOfReach()) return one;

    const bool isSafe = user.getBGroup(SAFE_AREA) == ENTER_SAFE_AREA;  // only who is struck strikes there
    std::shared_ptr<AliveGhost> nearest;
    const bool isOwnFight = user.m_pMap && user.m_pMap->isOwnFight();
    // Pairs compare their first part first, and false is less than true: a quarry 20 tiles away,
    // {false, 20}, beats another monster at 2, {true, 2}. Others have to be below {true, 11}, so
    // they count up to 10 tiles, or at any distance in an own fight.
    std::pair nearestRank{true, isOwnFight ? INT_MAX : MONSTER_DISTANCE + 1};  // quarry and guests come first
    for (const auto &[id, ghost] : user.m_pGhostManager->all()) {
        if (!isPrey(*ghost) || id == combat_.outOfReach() || (isSafe && isFarAbove(*ghost))) continue;
        const int away = distance(role_.tile(), ghost->tile());
        const bool isInvited = isGuest(*ghost), isSought = isInvited || ghost->mName == role_.m_quarry;
        // Beyond its limit a sought monster loses its precedence: a quarry at 26 tiles gets {true,
        // 26} and is passed over unless the fight is an own one.
        const std::pair rank{away > (isInvited ? GUEST_DISTANCE : QUARRY_DISTANCE) || !isSought, away};
        // Whether there is a way is asked last, for those that would otherwise win.
        if (rank >= nearestRank || (!isSought && leadsAway(*ghost)) || !walk_.canReach(ghost->tile())) continue;
        nearest = ghost;
        nearestRank = rank;
    }
    return nearest;
}

bool AutoFight::isPrey(const AliveGhost &monster) const {
    return monster.isMonster() && mayStrike(role_, monster);
}

// Who doesn't live on this map is what an event is about.
bool AutoFight::isGuest(const AliveGhost &monster) const {
    return !monster.mMaster && !isBoss(monster) && !isFarAbove(monster) && !walk_.livesHere(monster.mName);
}

bool AutoFight::isFarAbove(const AliveGhost &monster) const {
    // For a monster mHair is compared as its level: a role of level 40 still takes on 43, while 44
    // is far above.
    return monster.mHair > role_.mLevel + MOST_LEAD;
}

// From the place of the quarry.
bool AutoFight::leadsAway(const AliveGhost &monster) const {
    // Without a quarry there is no place to stay near, and nothing leads away.
    return !role_.m_quarry.empty() && distance(role_.aiStart(), monster.tile()) > MONSTER_DISTANCE;
}

bool AutoFight::mayUse(const UserData &user, int option, int skillId, int64_t now) const {
    return user.getBGroup(option) && role_.getIndexSKill(skillId) && combat_.hasRested(skillId, now);
}

int AutoFight::chooseSkill(const UserData &user, const AliveGhost &target, int64_t now) const {
    // After a refusal the plain blow is used, as another special skill might be refused again.
    // Otherwise the job's own skill goes first, then one for groups, then the usual attack.
    if (combat_.wasRefused()) return SKILL_TYPE_YiBanGongJi;
    int skill = role_.mJob == CARRER_ZS ? warriorSkill(user, now) : supportSkill(user, now);
    if (!skill) skill = groupSkill(user, target, now);
    return skill ? skill : combat_.usualAttack();
}

// Two of a warrior's skills are switches that work on every plain blow once they are on.
int AutoFight::warriorSkill(const UserData &user, int64_t now) const {
    // A switch that is still off is tried again after SUPPORT_GAP at the earliest; without that
    // wait, one that fails would take the place of a blow at every look.
    for (auto [option, skill] :
         {std::pair(SINGLE_SKILL, SKILL_TYPE_CiShaJianShu), std::pair(GROUP_SKILL_A, SKILL_TYPE_BanYueWanDao)})
        if (mayUse(user, option, skill, now) && !combat_.isOn(skill) && combat_.sinceCast(skill, now) >= SUPPORT_GAP)
            return skill;
    // The first learnt of the list is the only one considered: while it rests, no weaker one steps
    // in.
    int blow = firstLearnt(role_, {SKILL_TYPE_ZhuRiJianFa, SKILL_TYPE_PoTianZhan, SKILL_TYPE_LieHuoJianFa});
    return mayUse(user, SUPPORT_SKILL, blow, now) && combat_.sinceCast(blow, now) >= SUPPORT_GAP ? blow : 0;
}

// The mage's shield and the taoist's beast, when they are missing.
int AutoFight::supportSkill(const UserData &user, int64_t now) const {
    bool mage = role_.mJob == CARRER_FS;
    bool there = mage ? role_.hasStatus(STATUS_TYPE_FASHENDUN) : user.mSlaveState != 0;
    int beast = firstLearnt(role_, {SKILL_TYPE_ZhaoHuanYueLing, SKILL_TYPE_ZhaoHuanShenShou, SKILL_TYPE_ZhaoHuanKuLou});
    int skill = mage ? SKILL_TYPE_MoFaDun : beast;
    // The wait since the last cast covers the time until the shield or beast shows; without it the
    // skill would be cast twice for one effect.
    return !there && mayUse(user, SUPPORT_SKILL, skill, now) && combat_.sinceCast(skill, now) >= EFFECT_GAP ? skill : 0;
}

int AutoFight::groupSkill(const UserData &user, const AliveGhost &target, int64_t now) const {
    if (role_.mJob != CARRER_FS) return 0;
    const auto &all = user.m_pGhostManager->all();
    // The target counts itself if it is a monster, so two more within 2 tiles of it are enough. A
    // player who is the target isn't counted.
    auto isCrowded = [&](Tile centre) {
        return GROUP_SIZE <= std::count_if(all.begin(), all.end(), [&](const auto &entry) {
                   return isPrey(*entry.second) && distance(entry.second->tile(), centre) <= GROUP_DISTANCE;
               });
    };
    int strong = firstLearnt(role_, {SKILL_TYPE_LiuXingHuoYu, SKILL_TYPE_HuoLongQiYan, SKILL_TYPE_BingPaoXiao});
    // This skill is judged by the crowd around the target, the one below by the crowd around the
    // role itself.
    if (mayUse(user, GROUP_SKILL_B, strong, now) && isCrowded(target.tile())) return strong;
    const bool strikesAround = mayUse(user, GROUP_SKILL_A, SKILL_TYPE_DiYuLeiGuang, now);  // its mage
    return strikesAround && isCrowded(role_.tile()) ? SKILL_TYPE_DiYuLeiGuang : 0;
}

// --- nothing to do here

void AutoFight::endWandering() {
    // The flag is cleared even when the walk has already ended; the walk is stopped just when it
    // was a requested one and still goes on.
    if (std::exchange(wandering_, false) && role_.m_bAutoMove) walk_.stop();
}

// First where the quarry lives; a search from there on takes that place along.
void AutoFight::lookElsewhere(int64_t now) {
    // While wandering, the start position moves along, so the role is not sent back to where the
    // search began.
    if (wandering_) role_.setAiStartPos();
    const bool isAway = !role_.m_quarry.empty() && distance(role_.tile(), role_.aiStart()) > GROUP_DISTANCE;
    isAway ? walk_.approach(role_.aiStart(), GROUP_DISTANCE) : askForWalk(now);
}

void AutoFight::askForWalk(int64_t now) {
    // Counts from the first look without a target. With looks every 250 ms, the request comes
    // about a second later and is repeated after 2 seconds at the earliest, as long as no walk is
    // under way.
    if (!idleSince_) idleSince_ = now;
    if (role_.m_bAutoMove || now - *idleSince_ < IDLE_TIME || !passed(askedAt_, now, ASK_GAP)) return;
    askedAt_ = now;
    // Set before the event is raised, so that walkBegins() finds it even if the walk starts at
    // once.
    asked_ = true;
    GameData::raise(EventProtocol::EVENT_RANDOM_MOVE);
}
