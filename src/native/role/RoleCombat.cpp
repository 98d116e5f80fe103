#include "native/role/RoleCombat.h"

#include <algorithm>
#include <utility>

#include "native/net/NetClient.h"
#include "native/net/Protocol.h"
#include "native/role/Foes.h"
#include "native/role/GameRole.h"
#include "native/role/OptionGroups.h"
#include "native/role/RoleWalk.h"
#include "native/world/GameData.h"
#include "native/world/GhostManager.h"
#include "native/world/NetMap.h"
#include "native/world/UserData.h"

using namespace resmng;

namespace {

constexpr int64_t CAST_GAP = 800, ANSWER_LIMIT = 1500;  // milliseconds
constexpr int64_t REFUSAL_REST = 4'000;                 // mana comes back slowly
constexpr int64_t WORTH_WAITING = 2'000;                // for a skill to rest; later nobody expects the order any more

// Used where the character stands, whatever its target.
constexpr int ON_ITSELF[] = {
    SKILL_TYPE_CiShaJianShu,  SKILL_TYPE_BanYueWanDao,     SKILL_TYPE_ShunJianYiDong,  SKILL_TYPE_MoFaDun,
    SKILL_TYPE_YinShenShu,    SKILL_TYPE_JiTiYinShenShu,   SKILL_TYPE_YouLingDun,      SKILL_TYPE_ShenShengZhanJiaShu,
    SKILL_TYPE_ZhaoHuanKuLou, SKILL_TYPE_ZhaoHuanShenShou, SKILL_TYPE_ZhaoHuanYueLing,
};

// Used on the player whom one has chosen unless he is an enemy or beyond the screen, else on itself.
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

// What rested before rests on.
void RoleCombat::castRefused() {
    refusedAt_ = role_.m_castSkillTime;
    rests_.erase(lastSkill_);
    if (restedSince_) rests_[lastSkill_] = *restedSince_;
    lastSkill_ = 0;
}

// The rest begins when the server answers.
int64_t RoleCombat::restLeft(int skillId, int64_t now) const {
    const cNetSkillDef *def = role_.getSkillsDesp(role_.getIndexSKill(skillId));
    const auto rest = rests_.find(skillId);
    if (!def || rest == rests_.end()) return 0;
    const int64_t since = skillId == lastSkill_ ? role_.m_castSkillTime : rest->second;
    return std::max<int64_t>(since + def->spell - now, 0);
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

RoleCombat::Foe RoleCombat::at(const std::shared_ptr<AliveGhost> &ghost) const {
    return {ghost, distance(role_.tile(), ghost->tile())};
}

// Nobody: the character itself, or the air. Whom one has chosen but may not strike stands back for a monster; without
// one the server says why not.
std::shared_ptr<AliveGhost> RoleCombat::targetFor(int skillId) const {
    auto aim = role_.aim();
    if (isAmong(ON_ITSELF, skillId)) return nullptr;
    if (isAmong(HEALING, skillId)) return aim && mayHelp(role_, *aim) && isOnScreen(role_, *aim) ? aim : nullptr;
    if (aim && mayStrike(role_, *aim)) return aim;
    auto monster = monsterAim();
    return monster || !aim || aim->mCollectTime > 0 ? monster : aim;
}

// What needs no way goes before what does. An order that still waits is not given twice.
void RoleCombat::use(int skillId) {
    auto target = targetFor(skillId);
    Order order{skillId};
    if (target) {
        order.on = On::Target;
        order.target = at(target);
        order.isChosen = target == chosen_.lock();
    } else if (!isOnItself(skillId, nullptr)) {
        order.on = On::Air;
    }
    auto isTheSame = [&](const Order &other) { return other.skill == skillId && other.target.ghost.lock() == target; };
    if (std::ranges::any_of(orders_, isTheSame)) return;
    auto needsWay = [](const Order &other) { return other.on != On::Itself; };
    auto place = order.on == On::Itself ? std::ranges::find_if(orders_, needsWay) : orders_.end();
    orders_.insert(place, std::move(order));
}

void RoleCombat::fight(const std::shared_ptr<AliveGhost> &target, int skillId) {
    role_.m_bEasyAiKeepAttack = !target->isPlayer();
    if (foe() == target) {
        fight_->skill = skillId;
    } else {
        fight_ = Fight{at(target), skillId};
    }
}

void RoleCombat::endFight() {
    fight_.reset();
    endApproach();
}

void RoleCombat::leaveFoes() {
    std::erase_if(orders_, [](const Order &order) { return order.on != On::Itself; });
    fight_.reset();
    endApproach();
}

bool RoleCombat::hasFledFrom(const Foe &foe) const {
    auto ghost = foe.ghost.lock();
    return ghost && distance(role_.tile(), ghost->tile()) > std::max(foe.away, reachOf(role_));
}

void RoleCombat::steeringEnds() {
    std::erase_if(orders_, [this](const Order &order) { return order.on == On::Target && hasFledFrom(order.target); });
    if (fight_ && hasFledFrom(fight_->target)) endFight();
}

std::shared_ptr<AliveGhost> RoleCombat::foe() const {
    return fight_ ? fight_->target.ghost.lock() : nullptr;
}

bool RoleCombat::hasFoe() const {
    return fight_ || std::ranges::count(orders_, On::Target, &Order::on) > 0;
}

void RoleCombat::forget(const std::shared_ptr<AliveGhost> &ghost) {
    if (foe() == ghost) endFight();
    for (Order &order : orders_)
        if (order.target.ghost.lock() == ghost) order.target.ghost.reset();
}

void RoleCombat::update(int64_t now) {
    if (!role_.m_isReadyAttack && !role_.m_is_colleting && now - role_.m_castSkillTime >= ANSWER_LIMIT)
        role_.m_isReadyAttack = true;
    if (!role_.alive()) {
        orders_.clear();
        endFight();
    }
    leaveBehind();
    if (std::exchange(role_.m_bEasyAi, false)) pressed();
    if (auto foe = this->foe()) turnTo(foe);
    if (auto next = nextOrder(now); next != orders_.end()) return obey(next, now);
    if (fights()) strike(now);
}

// Those before it wait for their skills. What would take too long is tried at once: the server says why it can't be.
RoleCombat::Orders::iterator RoleCombat::nextOrder(int64_t now) {
    return std::ranges::find_if(orders_, [&](const Order &order) {
        const int64_t left = restLeft(order.skill, now);
        return left == 0 || left > WORTH_WAITING;
    });
}

// Where the character had picked the target itself, another one will do.
void RoleCombat::obey(Orders::iterator next, int64_t now) {
    auto target = next->target.ghost.lock();
    if (next->on == On::Target && !(target && target->alive())) {
        target = next->isChosen ? nullptr : targetFor(next->skill);
        if (target) next->target = at(target);
    }
    const Way way = target ? comeNear(*target) : Way::There;
    const bool isInVain = way == Way::None || (!target && next->on == On::Target);
    if (!isInVain && (way == Way::Going || !mayCast(now))) return;
    const int skill = next->skill;
    orders_.erase(next);
    isInVain ? endApproach() : cast(now, skill, target.get());
}

void RoleCombat::strike(int64_t now) {
    auto target = foe();
    if (!target || !mayStrike(role_, *target)) return endFight();
    const Way way = comeNear(*target);
    if (way == Way::None) return endFight();
    if (way == Way::Going || !mayCast(now)) return;
    cast(now, std::exchange(fight_->skill, USUAL), target.get());
    if (!role_.m_bEasyAiKeepAttack) endFight();
}

bool RoleCombat::mayCast(int64_t now) const {
    return role_.alive() && role_.m_isReadyAttack && role_.standing(now) && !role_.m_is_colleting &&
           now - role_.m_castSkillTime >= CAST_GAP;
}

// The attack button: a player is struck once, a monster until it is dead. Without anybody to strike at the game says
// what to do.
void RoleCombat::pressed() {
    if (role_.duels()) return use(usualAttack());
    if (auto monster = monsterAim()) fight(monster);
}

// The one that it fights already comes before a nearer one.
std::shared_ptr<AliveGhost> RoleCombat::monsterAim() const {
    auto aim = role_.aim(), foe = this->foe();
    const bool isAimed = aim && !aim->isPlayer() && mayStrike(role_, *aim);
    if (!isAimed && foe && !foe->isPlayer() && mayStrike(role_, *foe)) return foe;
    auto user = GameData::userData();
    return user && user->m_pGhostManager ? user->m_pGhostManager->getMonsterAim() : nullptr;
}

// By itself. Whom the player has chosen stays the target.
void RoleCombat::turnTo(const std::shared_ptr<AliveGhost> &ghost) {
    auto aim = role_.aim();
    if (aim == ghost || (aim && aim == chosen_.lock())) return;
    role_.changeTheAim(ghost);
    chosen_.reset();
}

// A monster beyond the screen is no target any more, unless he is after one in a fight of his own.
void RoleCombat::leaveBehind() {
    auto user = GameData::userData();
    if (hasFoe() && user && user->m_pMap && user->m_pMap->isOwnFight()) return;
    for (const auto &monster : {role_.aim(), foe()}) {
        if (!monster || monster->isPlayer() || isOnScreen(role_, *monster)) continue;
        forget(monster);
        if (role_.aim() == monster) role_.changeTheAim(nullptr);
    }
}

// None: it is as near as it can get.
RoleCombat::Way RoleCombat::comeNear(const AliveGhost &target) {
    const int reach = reachOf(role_);
    if (distance(role_.tile(), target.tile()) <= reach) {
        endApproach();
        return Way::There;
    }
    if (walk_.steered()) {
        endApproach();
        return Way::Going;
    }
    if (approached_ != target.tile()) {
        approached_ = target.tile();
        role_.m_isMoveAndAttack = true;
        reach == 1 ? walk_.approachSide(target.tile()) : walk_.approach(target.tile(), reach);
    } else if (!walk_.onErrand()) {
        outOfReach_ = target.mID;
        endApproach();
        return Way::None;
    }
    return Way::Going;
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

    if (auto last = rests_.find(lastSkill_); last != rests_.end()) last->second = role_.m_castSkillTime;
    lastSkill_ = skill;
    const auto rest = rests_.find(skill);
    restedSince_ = rest == rests_.end() ? std::nullopt : std::optional(rest->second);
    role_.m_isReadyAttack = false;
    role_.m_castSkillTime = casts_[skill] = rests_[skill] = now;
    outOfReach_ = 0;  // worth another try later
    uint32_t targetId = target ? target->mID : onItself ? role_.mID : 0;
    c_send_ar(Packet::make(NetProtocol::cReqUseSkill, skill, at.x, at.y, targetId));
}
