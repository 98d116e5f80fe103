#include "native/role/GameRole.h"

#include <algorithm>

#include "native/items/NetItemDef.h"
#include "native/net/Packet.h"
#include "native/net/Protocol.h"
#include "native/role/RoleCombat.h"
#include "native/role/RoleWalk.h"
#include "native/world/GameData.h"
#include "native/world/GhostManager.h"
#include "native/world/ItemGhost.h"
#include "native/world/PixesMap.h"
#include "native/world/UserData.h"

using namespace resmng;

std::shared_ptr<GameRole> GameRole::create(int64_t milliseconds) {
    return std::make_shared<GameRole>(milliseconds);
}

GameRole::GameRole(int64_t milliseconds)
    : walk_(std::make_unique<RoleWalk>(*this)), combat_(std::make_unique<RoleCombat>(*this)) {
    mType = GHOST_TYPE_THIS;
    m_castSkillTime = milliseconds;
}

GameRole::~GameRole() = default;

void GameRole::init() {
    m_aimGhost.reset();
    // Whoever signs in dead sees the choice of how to live again.
    if (std::exchange(entered_, true) || mHp > 0) return;
    mDead = 1;
    setState(AVATAR_ACTION_DIE, m_direction);
}

void GameRole::update() {
    markChangedAim();
    if (auto user = GameData::userData(); user && user->m_pGhostManager)
        user->m_pGhostManager->frame(UserData::millisecondNow());
}

// The bit stands for one frame.
void GameRole::markChangedAim() {
    auto now = aim();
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
    NetSkill skill{in.read_int(), in.read_int(), in.read_int(), in.read_int()};
    if (in.failed() || skill.mTypeID <= 0) return;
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

engine::Vec2 GameRole::getSceenPosition() const {
    return {GameData::screen().width / 2, GameData::screen().height / 2};
}

bool GameRole::isBlocked(int x, int y) const {
    return !map_ || map_->isBlocked({x, y});
}

void GameRole::startAutoMoveTo(const std::string &mapId, double x, double y) {
    walk_->goTo(mapId, x, y);
}
void GameRole::startAutoMoveTo(double x, double y) {
    walk_->goTo("", x, y);
}
void GameRole::startAutoMoveTo(const ItemGhost &item) {
    walk_->goTo("", item.mTx, item.mTy);
}
void GameRole::startAutoMoveTo2(const std::string &mapId, double x, double y, int) {
    walk_->goTo(mapId, x, y);
}

void GameRole::stopAutoOperation() {
    walk_->stop();
    m_strTargetNPC.clear();
    m_bMovingAndPick = m_bMovingAndFindMonster = m_isMoveAndAttack = false;
    if (auto user = GameData::userData()) {
        user->m_isStartAutoFight = 0;
        user->setfGroup(6, 0);
    }
}

void GameRole::checkAutoMove() {}
void GameRole::touchScreenBegin(engine::Vec2) {}
void GameRole::touchScreenMoved(engine::Vec2) {}
void GameRole::touchScreenEnded() {}
void GameRole::handleMoveRes(int, int, int, int) {}

void GameRole::handleWalkRes(int x, int y, int direction) {
    AliveGhost::forceMoveTo(direction, x, y);
}
void GameRole::handleRunRes(int x, int y, int direction) {
    AliveGhost::forceMoveTo(direction, x, y);
}
void GameRole::forceMoveTo(int direction, int x, int y) {
    AliveGhost::forceMoveTo(direction, x, y);
}

// --- fighting

void GameRole::changeTheAim(const std::shared_ptr<AliveGhost> &ghost) {
    auto old = aim();
    if (old == ghost || (ghost && !maySelect_)) return;
    if (old) old->showSelected(false);
    if (ghost) ghost->showSelected(true);
    m_aimGhost = ghost;
}

void GameRole::clickSkills(int) {}
void GameRole::useSkill(int) {}
int GameRole::getFightSkill() const {
    return 0;
}
void GameRole::setAiStartPos() {}
void GameRole::autoUseItem() {}

void GameRole::someoneNeedOut(const std::shared_ptr<AliveGhost> &ghost) {
    if (ghost && aim() == ghost) changeTheAim(nullptr);
}

// --- as an actor

void GameRole::setState(int action, int direction) {
    int before = m_state;
    AliveGhost::setState(action, direction);
    if (m_state == AVATAR_ACTION_DIE && before != AVATAR_ACTION_DIE)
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

void GameRole::setOnHorse(bool riding, float factor) {
    AliveGhost::setOnHorse(riding, factor);
}
