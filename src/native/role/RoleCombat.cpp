#include "native/role/RoleCombat.h"

#include <algorithm>
#include <utility>

#include "native/net/NetClient.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"
#include "native/role/OptionGroups.h"
#include "native/role/RoleWalk.h"
#include "native/world/GameData.h"
#include "native/world/GhostManager.h"
#include "native/world/UserData.h"

using namespace resmng;

namespace {

constexpr int64_t CAST_GAP = 800, ANSWER_LIMIT = 1500;  // milliseconds
constexpr int NEAR = 1, LONG_SWORD = 2, FAR = 7;        // tiles

// Used where the character stands, whatever its target.
constexpr int ON_ITSELF[] = {
    SKILL_TYPE_CiShaJianShu,  SKILL_TYPE_BanYueWanDao,     SKILL_TYPE_ShunJianYiDong,  SKILL_TYPE_MoFaDun,
    SKILL_TYPE_YinShenShu,    SKILL_TYPE_JiTiYinShenShu,   SKILL_TYPE_YouLingDun,      SKILL_TYPE_ShenShengZhanJiaShu,
    SKILL_TYPE_ZhaoHuanKuLou, SKILL_TYPE_ZhaoHuanShenShou, SKILL_TYPE_ZhaoHuanYueLing,
};

// Used on a player when one is the target, else on itself.
constexpr int HEALING[] = {SKILL_TYPE_ZhiYuShu, SKILL_TYPE_QunTiZhiLiao};

template <size_t N>
bool isAmong(const int (&skills)[N], int skillId) {
    return std::find(std::begin(skills), std::end(skills), skillId) != std::end(skills);
}

bool isOnItself(int skillId, const AliveGhost *target) {
    return isAmong(ON_ITSELF, skillId) || (isAmong(HEALING, skillId) && !(target && target->isPlayer()));
}

bool isOnScreen(const GameRole &role, const AliveGhost &ghost) {
    const engine::Vec2 way = ghost.getSpritePosition() - role.getMapPosition();
    const engine::Vec2 feet = role.getSceenPosition() + engine::Vec2{way.x, -way.y};
    const engine::Size screen = GameData::screen();
    return feet.x >= -TILE_WIDTH && feet.x <= screen.width + TILE_WIDTH && feet.y >= -2 * TILE_HEIGHT &&
           feet.y <= screen.height + TILE_HEIGHT;
}

}  // namespace

int firstLearnt(const GameRole &role, std::initializer_list<int> skills) {
    for (int skill : skills)
        if (role.getIndexSKill(skill)) return skill;
    return 0;
}

int RoleCombat::singleTargetSkill() const {
    auto user = GameData::userData();
    if (!user || !user->getBGroup(SINGLE_SKILL)) return 0;
    if (role_.mJob == CARRER_FS) return firstLearnt(role_, {SKILL_TYPE_LeiDianShu, SKILL_TYPE_HuoQiuShu});
    return role_.mJob == CARRER_DS ? firstLearnt(role_, {SKILL_TYPE_LingHunHuoFu}) : 0;
}

int RoleCombat::usualAttack() const {
    int skill = singleTargetSkill();
    return skill ? skill : SKILL_TYPE_YiBanGongJi;
}

bool RoleCombat::isOn(int skillId) const {
    auto skill = role_.m_skill.find(skillId);
    return skill && skill->mParam1 != 0;
}

int64_t RoleCombat::sinceCast(int skillId, int64_t now) const {
    auto found = casts_.find(skillId);
    return found == casts_.end() ? INT64_MAX : now - found->second;
}

int RoleCombat::range() const {
    if (role_.mJob != CARRER_ZS) return FAR;
    return isOn(SKILL_TYPE_CiShaJianShu) ? LONG_SWORD : NEAR;
}

void RoleCombat::use(int skillId) {
    auto target = role_.aim();
    auto user = GameData::userData();
    if (!target && !isOnItself(skillId, nullptr) && user && user->m_pGhostManager)
        target = user->m_pGhostManager->getMonsterAim();
    attack(target, skillId);
}

void RoleCombat::attack(const std::shared_ptr<AliveGhost> &target, int skillId) {
    bool aimed = target && !isOnItself(skillId, target.get());
    if (wish_.skill && aimed && wish_.target.lock() == target) {
        wish_.skill = skillId;
        return;
    }
    stop();
    wish_.skill = skillId;
    wish_.aimed = aimed;
    if (aimed) wish_.target = target;
}

void RoleCombat::stop() {
    if (wish_.approached) walk_.endErrand();
    wish_ = {};
    role_.m_isMoveAndAttack = false;
}

void RoleCombat::forget(const std::shared_ptr<AliveGhost> &ghost) {
    if (!wish_.aimed || wish_.target.lock() != ghost) return;
    role_.m_bEasyAiKeepAttack = false;
    stop();
}

void RoleCombat::update(int64_t now) {
    if (!role_.m_isReadyAttack && !role_.m_is_colleting && now - role_.m_castSkillTime >= ANSWER_LIMIT)
        role_.m_isReadyAttack = true;
    leaveBehind();
    if (std::exchange(role_.m_bEasyAi, false)) pressed();
    if (!wish_.skill) return;

    auto target = wish_.target.lock();
    if (wish_.aimed && (!target || !target->alive())) return forget(target);
    if (target && !inRange(*target)) return;

    bool may = role_.alive() && role_.m_isReadyAttack && role_.standing(now) && !role_.m_is_colleting;
    if (!may || now - role_.m_castSkillTime < CAST_GAP) return;
    cast(now, target.get());
    if (!target || !role_.m_bEasyAiKeepAttack) return stop();
    wish_.skill = usualAttack();
}

// The attack button: a player is struck once, a monster until it is dead. Without anybody to strike at the game says
// what to do.
void RoleCombat::pressed() {
    auto user = GameData::userData();
    if (!user || !user->m_pGhostManager) return;
    auto target = role_.duels() ? role_.aim() : user->m_pGhostManager->getMonsterAim();
    if (!target) return;
    role_.m_bEasyAiKeepAttack = target->canBeFought();
    attack(target, usualAttack());
}

// A monster beyond the screen is no target any more.
void RoleCombat::leaveBehind() {
    auto aim = role_.aim();
    if (!aim || !aim->isMonster() || isOnScreen(role_, *aim)) return;
    forget(aim);
    role_.changeTheAim(nullptr);
}

// Otherwise it is on its way there, or as near as it can get, and gives up.
bool RoleCombat::inRange(const AliveGhost &target) {
    if (distance(role_.tile(), target.tile()) <= range()) {
        if (std::exchange(wish_.approached, std::nullopt)) walk_.endErrand();
        role_.m_isMoveAndAttack = false;
        return true;
    }
    if (wish_.approached == target.tile()) {
        if (walk_.onErrand()) return false;
        outOfReach_ = target.mID;
        stop();
        return false;
    }
    wish_.approached = target.tile();
    role_.m_isMoveAndAttack = true;
    range() == NEAR ? walk_.approachSide(target.tile()) : walk_.approach(target.tile(), range());
    return false;
}

void RoleCombat::cast(int64_t now, const AliveGhost *target) {
    bool onItself = isOnItself(wish_.skill, target);
    Tile at = target ? target->tile() : role_.tile();
    if (!target && !onItself) at = at + DIRECTION_STEP[role_.m_direction];
    role_.setDirection(directionTo(role_.tile(), at, role_.m_direction));

    role_.m_isReadyAttack = false;
    role_.m_castSkillTime = casts_[wish_.skill] = now;
    castRefused_ = true;  // until it is shown
    outOfReach_ = 0;      // worth another try later
    uint32_t targetId = target ? target->mID : onItself ? role_.mID : 0;
    c_send_ar(Packet::make(NetProtocol::cReqUseSkill, wish_.skill, at.x, at.y, targetId));
}
