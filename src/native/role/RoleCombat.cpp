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
constexpr int64_t REFUSAL_REST = 4'000;                 // mana comes back slowly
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
    int skill = wasRefused() ? 0 : singleTargetSkill();
    return skill ? skill : SKILL_TYPE_YiBanGongJi;
}

void RoleCombat::castRefused() {
    refusedAt_ = role_.m_castSkillTime;
}

bool RoleCombat::wasRefused() const {
    const bool lacksMana = int64_t(role_.mMp) * 4 < role_.mMaxMp;
    return refusedAt_ && role_.m_castSkillTime - *refusedAt_ < (lacksMana ? REFUSAL_REST : CAST_GAP);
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

// What needs no way goes before what does. An order that still waits is not given twice.
void RoleCombat::use(int skillId) {
    auto aim = role_.aim();
    Order order{skillId};
    if (!isOnItself(skillId, aim.get())) {
        if (aim && aim->isPlayer()) order.player = aim;
        order.on = targetOf(order) ? On::Target : On::Air;
    }
    if (std::ranges::count(orders_, order) > 0) return;
    auto needsWay = [](const Order &other) { return other.on != On::Itself; };
    auto place = order.on == On::Itself ? std::ranges::find_if(orders_, needsWay) : orders_.end();
    orders_.insert(place, std::move(order));
}

void RoleCombat::fight(const std::shared_ptr<AliveGhost> &target, int skillId) {
    role_.m_bEasyAiKeepAttack = target->canBeFought();
    fight_ = Fight{target, skillId};
}

void RoleCombat::endFight() {
    fight_.reset();
    if (orders_.empty()) endApproach();
}

void RoleCombat::leaveFoes() {
    std::erase_if(orders_, [](const Order &order) { return order.on != On::Itself; });
    fight_.reset();
    endApproach();
}

bool RoleCombat::hasFoe() const {
    return fight_ || std::ranges::count(orders_, On::Target, &Order::on) > 0;
}

void RoleCombat::forget(const std::shared_ptr<AliveGhost> &ghost) {
    if (fight_ && fight_->target.lock() == ghost) endFight();
}

void RoleCombat::update(int64_t now) {
    if (!role_.m_isReadyAttack && !role_.m_is_colleting && now - role_.m_castSkillTime >= ANSWER_LIMIT)
        role_.m_isReadyAttack = true;
    if (!role_.alive()) orders_.clear();
    leaveBehind();
    if (std::exchange(role_.m_bEasyAi, false)) pressed();
    if (isOrdered()) return obey(now);
    if (fights()) strike(now);
}

void RoleCombat::obey(int64_t now) {
    const Order &order = orders_.front();
    auto target = targetOf(order);
    if (!target && order.on == On::Target) return orders_.pop_front();  // it is dead by now, and there is no other
    if (target && !inRange(*target)) return;
    if (!mayCast(now)) return;
    cast(now, order.skill, target.get());
    orders_.pop_front();
}

void RoleCombat::strike(int64_t now) {
    auto target = fight_->target.lock();
    if (!target || !target->alive()) return endFight();
    if (!inRange(*target) || !mayCast(now)) return;
    cast(now, std::exchange(fight_->skill, USUAL), target.get());
    if (!role_.m_bEasyAiKeepAttack) endFight();
}

bool RoleCombat::mayCast(int64_t now) const {
    return role_.alive() && role_.m_isReadyAttack && role_.standing(now) && !role_.m_is_colleting &&
           now - role_.m_castSkillTime >= CAST_GAP;
}

std::shared_ptr<AliveGhost> RoleCombat::targetOf(const Order &order) {
    auto player = order.player.lock();
    if (player || isOnItself(order.skill, nullptr)) return player;
    auto user = GameData::userData();
    return user && user->m_pGhostManager ? user->m_pGhostManager->getMonsterAim() : nullptr;
}

// The attack button: a player is struck once, a monster until it is dead. Without anybody to strike at the game says
// what to do.
void RoleCombat::pressed() {
    auto user = GameData::userData();
    if (!user || !user->m_pGhostManager) return;
    if (role_.duels()) return use(usualAttack());
    if (auto monster = user->m_pGhostManager->getMonsterAim()) fight(monster);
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
        endApproach();
        return true;
    }
    if (approached_ != target.tile()) {
        approached_ = target.tile();
        role_.m_isMoveAndAttack = true;
        range() == NEAR ? walk_.approachSide(target.tile()) : walk_.approach(target.tile(), range());
    } else if (!walk_.onErrand()) {
        outOfReach_ = target.mID;
        endApproach();
        isOrdered() ? orders_.pop_front() : endFight();
    }
    return false;
}

void RoleCombat::endApproach() {
    if (std::exchange(approached_, std::nullopt)) walk_.endErrand();
    role_.m_isMoveAndAttack = false;
}

void RoleCombat::cast(int64_t now, int skill, const AliveGhost *target) {
    if (skill == USUAL) skill = usualAttack();
    bool onItself = isOnItself(skill, target);
    Tile at = target ? target->tile() : role_.tile();
    if (!target && !onItself) at = at + DIRECTION_STEP[role_.m_direction];
    role_.setDirection(directionTo(role_.tile(), at, role_.m_direction));

    role_.m_isReadyAttack = false;
    role_.m_castSkillTime = casts_[skill] = now;
    outOfReach_ = 0;  // worth another try later
    uint32_t targetId = target ? target->mID : onItself ? role_.mID : 0;
    c_send_ar(Packet::make(NetProtocol::cReqUseSkill, skill, at.x, at.y, targetId));
}
