/*
 * Joins the parts of the main character: taps, skill buttons, server answers and the frame tick
 * arrive here and are passed on to walking, fighting, auto-combat and potions. Those parts refer
 * back to this object, and the target in m_aimGhost changes through changeTheAim(), which keeps
 * the selection marks and the combat's choice in step with it. Every walk order goes through
 * walkTo(), which ends the fight before the walk begins. Death and new life are raised as events
 * for the rest of the game.
 */
#include "native/role/GameRole.h"

#include <algorithm>
#include <utility>

#include "native/items/NetItemDef.h"
#include "native/net/Packet.h"
#include "native/net/Protocol.h"
#include "native/role/AutoFight.h"
#include "native/role/AutoPotions.h"
#include "native/role/Foes.h"
#include "native/role/OptionGroups.h"
#include "native/role/RoleCombat.h"
#include "native/role/RoleWalk.h"
#include "native/world/GameData.h"
#include "native/world/GhostManager.h"
#include "native/world/ItemGhost.h"
#include "native/world/NetMap.h"
#include "native/world/PixesMap.h"
#include "native/world/UserData.h"

using namespace resmng;

namespace {
constexpr int SKILL_SHORTCUT = 2;  // ShortCut::type
constexpr float LOWERED = 48;      // points: so a boss above him is seen below the HUD
}  // namespace

std::shared_ptr<GameRole> GameRole::create(int64_t milliseconds) {
    return std::make_shared<GameRole>(milliseconds);
}

// Members are built in the order of their declaration, not of this list. walk_ and combat_ must
// stay declared before autoFight_, which dereferences both.
GameRole::GameRole(int64_t milliseconds)
    : walk_(std::make_unique<RoleWalk>(*this)),
      combat_(std::make_unique<RoleCombat>(*this, *walk_)),
      autoFight_(std::make_unique<AutoFight>(*this, *walk_, *combat_)),
      potions_(std::make_unique<AutoPotions>(*this)) {
    mType = GHOST_TYPE_THIS;
    m_castSkillTime = milliseconds;
}

// Defined here because the header only forward-declares the parts, and unique_ptr needs their full
// types to delete them.
GameRole::~GameRole() = default;

void GameRole::init() {
    changeTheAim(nullptr);
    combat_->leaveFoes();
    walk_->enterMap();
    autoFight_->enterMap();
    // Whoever signs in dead sees the choice of how to live again.
    if (std::exchange(entered_, true) || mHp > 0) return;
    mDead = 1;
    setState(AVATAR_ACTION_DIE, m_direction);
}

void GameRole::update() {
    int64_t now = UserData::millisecondNow();
    // Comes before the parts act, so a target that they choose in this frame is flagged in the
    // next one. Combat precedes walking because the walk is told whether there is a foe.
    markChangedAim();
    autoFight_->update(now);
    combat_->update(now);
    walk_->update(now, combat_->hasFoe());
    if (auto user = GameData::userData(); user && user->m_pGhostManager) user->m_pGhostManager->frame(now);
}

// The bit stands for one frame.
void GameRole::markChangedAim() {
    auto now = aim();
    // When a target is destroyed, both weak pointers yield null and look equal. hadAim_ still
    // reveals that one was there.
    bool changed = now != lastAim_.lock() || (!now && hadAim_);
    lastAim_ = now;
    hadAim_ = now != nullptr;
    m_uiState = changed ? m_uiState | STATE_CHANGE_AIM : m_uiState & ~STATE_CHANGE_AIM;
}

bool GameRole::hasReliveDrug() const {
    auto user = GameData::userData();
    return user && items_.findInBag([&](const NetItem &item) {
        auto def = item.m_pBaseInfo ? item.m_pBaseInfo : user->getItemDefByID(item.mTypeID);
        return def && def->mName == "九转还魂丹";
    });
}

void GameRole::addOneSkill(Packet &in) {
    // Braces guarantee that the four reads run from left to right, in the order of the packet.
    NetSkill skill{in.read_int(), in.read_int(), in.read_int(), in.read_int()};
    if (in.failed() || skill.mTypeID <= 0) return;
    // The skill is stored in any case. Before the first map is set, it is not put on the list of
    // new ones.
    if (!m_skill.addOrUpdate(skill) || !map_) return;

    newSkills_.push_back(skill.mTypeID);
    m_uiState |= STATE_CHANGE_SKILLSHORTCUT;
}

std::vector<std::shared_ptr<NetTask>> GameRole::getRoleTaskList() const {
    std::vector<std::shared_ptr<NetTask>> list;
    for (const auto &[id, task] : tasks_) list.push_back(task);
    return list;
}

std::shared_ptr<NetTask> GameRole::getTask(int id) const {
    auto found = tasks_.find(id);
    return found == tasks_.end() ? nullptr : found->second;
}

void GameRole::updateTaskDesp(std::shared_ptr<NetTask> task) {
    if (task) tasks_[task->mTaskID] = std::move(task);
}

// --- walking

// The screen shows no place beyond the map's edge: near one the character leaves its usual place. A map that is smaller
// than the screen lies in its middle.
engine::Vec2 GameRole::getSceenPosition() const {
    const engine::Size screen = GameData::screen();
    const engine::Vec2 usual{screen.width / 2, screen.height / 2 + lowered_};  // y down
    // Works along one axis, for a screen of 1000 and a usual place of 500. On a map of 3000,
    // position 200 stays at 200, 1500 appears at 500 and 2900 at 900. On a map of 800 the corner
    // is -100, so position 200 appears at 300.
    auto place = [](float position, float mapLength, float screenLength, float usual) {
        float spare = mapLength - screenLength;
        float corner = spare < 0 ? spare / 2 : std::clamp(position - usual, 0.f, spare);
        return position - corner;
    };
    if (!map_) return {usual.x, screen.height - usual.y};
    return {place(position_.x, float(map_->mLogicWidth * TILE_WIDTH), screen.width, usual.x),
            screen.height - place(position_.y, float(map_->mLogicHeight * TILE_HEIGHT), screen.height, usual.y)};
}

bool GameRole::isBlocked(int x, int y) const {
    // Without a map every tile is blocked.
    return !map_ || map_->isBlocked({x, y});
}

void GameRole::startAutoMoveTo(const std::string &mapId, double x, double y) {
    walkTo(mapId, x, y, 0);
}
void GameRole::startAutoMoveTo(double x, double y) {
    walkTo("", x, y, 0);
}
void GameRole::startAutoMoveTo(const ItemGhost &item) {
    walkTo("", item.mTx, item.mTy, item.mID);
}
void GameRole::startAutoMoveTo2(const std::string &mapId, double x, double y, int) {
    walkTo(mapId, x, y, 0);
}

// `pick` is the id of what is to be taken or collected at the goal, 0 for nothing.
void GameRole::walkTo(const std::string &mapId, double x, double y, uint32_t pick) {
    combat_->leaveFoes();
    autoFight_->walkBegins();
    walk_->goTo(mapId, x, y, pick);
}

void GameRole::stopAutoOperation() {
    combat_->leaveFoes();
    walk_->stop();
    m_strTargetNPC.clear();
    m_bMovingAndPick = m_bMovingAndFindMonster = false;
    if (auto user = GameData::userData()) {
        // Auto-combat is noted in two places, the field and the option, and both are cleared
        // together.
        user->m_isStartAutoFight = 0;
        user->setfGroup(FIGHT_STARTED, 0);
    }
}

void GameRole::checkAutoMove() {
    auto user = GameData::userData();
    // Recomputed at each call, so the shift goes away again on maps that are not his own fight.
    lowered_ = user && user->m_pMap && user->m_pMap->isOwnFight() ? LOWERED : 0;
    walk_->goOnAcrossMaps();
}

void GameRole::touchScreenBegin(engine::Vec2 screenPoint) {
    combat_->leaveFoes();
    walk_->touchBegan(screenPoint);
}
void GameRole::touchScreenMoved(engine::Vec2 screenPoint) {
    walk_->touchMoved(screenPoint);
}
void GameRole::touchScreenEnded() {
    walk_->touchEnded();
    combat_->steeringEnds();
}

void GameRole::handleMoveRes(int result, int, int, int) {
    // Only the sign counts: 0 and above is acceptance. The coordinates in the answer are not used.
    walk_->answered(result >= 0);
}

void GameRole::handleWalkRes(int x, int y, int direction) {
    forceMoveTo(direction, x, y);
}
void GameRole::handleRunRes(int x, int y, int direction) {
    forceMoveTo(direction, x, y);
}
void GameRole::forceMoveTo(int direction, int x, int y) {
    // The base class sets the new place first, so the walk is told when the position is already
    // right.
    AliveGhost::forceMoveTo(direction, x, y);
    walk_->placed();
}

// --- fighting

void GameRole::changeTheAim(const std::shared_ptr<AliveGhost> &ghost) {
    auto old = aim();
    // Null passes even while selecting is off. toBeSelected(false) relies on this to clear the
    // target.
    if (ghost && !maySelect_) return;
    // Stands before the test for an unchanged target, so choosing the same one again still renews
    // the combat's choice. Anything but a player clears it.
    combat_->choose(ghost && ghost->isPlayer() ? ghost : nullptr);
    if (old == ghost) return;
    if (old) old->showSelected(false);
    if (ghost) ghost->showSelected(true);
    m_aimGhost = ghost;
}

std::shared_ptr<AliveGhost> GameRole::foe() const {
    return combat_->foe();
}

bool GameRole::duels() const {
    auto target = aim();
    return target && target->isPlayer() && mayStrike(*this, *target);
}

void GameRole::clickSkills(int slot) {
    ShortCut record = getRoleShortCut(slot);
    if (record.type == SKILL_SHORTCUT && record.param > 0) useSkill(record.param);
}

void GameRole::useSkill(int skillId) {
    combat_->use(skillId);
}
void GameRole::skillRefused() {
    combat_->castRefused();
}
int GameRole::getFightSkill() const {
    return combat_->singleTargetSkill();
}
void GameRole::drinkPotions() {
    potions_->drink(UserData::millisecondNow());
}
void GameRole::autoUseItem() {
    potions_->look(UserData::millisecondNow());
}

bool GameRole::meet(const std::shared_ptr<AliveGhost> &ghost) {
    // Next to it, on the side where the character is.
    Tile beside = ghost->tile() + DIRECTION_STEP[directionTo(ghost->tile(), tile(), 4)];
    // Tested below before players and monsters, so a monster with a collect time is gathered from,
    // not fought. mayStrike() refuses such a one as well.
    bool collectable = ghost->mCollectTime > 0 || ghost->mType == GHOST_TYPE_COLLECTION;
    if (ghost->mType == GHOST_TYPE_NPC) {
        m_strTargetNPC = ghost->mName;
        walkTo("", beside.x, beside.y, 0);
    } else if (ghost->mType == GHOST_TYPE_TRANSFROM) {
        walkTo("", ghost->mTx, ghost->mTy, 0);
    } else if (ghost->mType == GHOST_TYPE_MAP_ITEM) {
        walkTo("", ghost->mTx, ghost->mTy, ghost->mID);
    } else if (collectable) {
        changeTheAim(ghost);
        walkTo("", beside.x, beside.y, ghost->mID);
    } else if (ghost->isPlayer()) {
        changeTheAim(ghost);
    } else if (ghost->canBeFought() || (ghost->mType == GHOST_TYPE_SLAVE && !ghost->isOwn())) {
        changeTheAim(ghost);
        // Forgetting lastAim_ makes markChangedAim() report a change in the next frame, even if
        // the same target was tapped again.
        mayStrike(*this, *ghost) ? combat_->fight(ghost) : lastAim_.reset();  // the HUD says at each tap why not
    } else {
        return false;
    }
    // Has to come last, since changeTheAim() clears the choice for all but players. If selecting
    // is off and the target stayed another, nothing is chosen.
    if (aim() == ghost) combat_->choose(ghost);
    return true;
}

void GameRole::someoneNeedOut(const std::shared_ptr<AliveGhost> &ghost) {
    if (ghost && aim() == ghost) changeTheAim(nullptr);
    // Told in any case, because the one it fights need not be the selected target.
    combat_->forget(ghost);
}

// --- as an actor

void GameRole::setState(int action, int direction) {
    int before = m_state;
    AliveGhost::setState(action, direction);
    // Reads the state that the base class really left. Only the change into dying counts, so a
    // repeated call neither stops the walk nor raises the event again.
    if (m_state != AVATAR_ACTION_DIE || before == AVATAR_ACTION_DIE) return;
    walk_->stop();  // it would go on from wherever he lives again
    GameData::raise(EventProtocol::EVENT_MAIN_ROLE_DIE);
}

void GameRole::relive() {
    AliveGhost::relive();
    GameData::raise(EventProtocol::EVENT_MAIN_ROLE_RELIVE);
}

void GameRole::toBeSelected(bool on) {
    maySelect_ = on;
    if (!on) changeTheAim(nullptr);
}
