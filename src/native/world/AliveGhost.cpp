/*
 * Holds the state of one actor and moves its sprite over the map. init fills it from a packet and
 * hands it to the manager; later calls change tile, action, health and statuses, and frame carries
 * the body along step_ and ends actions that have run out. The tile changes at once when a step
 * begins, while position_ follows in pixels. The view is optional: state is kept without it, and
 * it is only told what changed.
 */
#include "native/world/AliveGhost.h"

#include <algorithm>

#include "engine/scene/Node.h"
#include "native/net/Bounds.h"
#include "native/net/Packet.h"
#include "native/role/GameRole.h"
#include "native/world/Bosses.h"
#include "native/world/GameData.h"
#include "native/world/GhostManager.h"
#include "native/world/PixesMap.h"
#include "native/world/StateInfo.h"
#include "native/world/UserData.h"

using namespace resmng;

namespace {

constexpr engine::Size BODY_SIZE{60, 110}, ITEM_SIZE{48, 40}, PORTAL_SIZE{96, 64};
constexpr int FARTHEST_STEP = 3;  // tiles; beyond that an actor jumps
// Steps of z in front of those on the same row; a boss covers nobody who fights him.
constexpr int OWN_FRONT = 2, BOSS_FRONT = -10;
constexpr int64_t STEP_TIME = 600;    // milliseconds
constexpr int64_t FRAME = 40;         // of a slow machine
constexpr int64_t STEP_PAUSE = 150;   // between two steps the legs go on
constexpr int64_t ACTION_TIME = 600;  // a blow, a cast, a wince

bool isStep(int action) {
    return action == AVATAR_ACTION_WALK || action == AVATAR_ACTION_RUN;
}

// These end after ACTION_TIME in frame, and setState starts them anew even if the same one is
// still running.
bool passesByItself(int action) {
    return action == AVATAR_ACTION_ATTACK || action == AVATAR_ACTION_MAGIC || action == AVATAR_ACTION_INJURY;
}

}  // namespace

AliveGhost::AliveGhost()
    : m_pBodySprite(std::make_shared<engine::Node>()), m_pDisBlood(std::make_shared<engine::Node>()) {
    m_pBodySprite->add(m_pDisBlood);
}

AliveGhost::~AliveGhost() {
    // Others may still share the sprite, so it is taken off its layer here instead of staying
    // behind without its actor.
    m_pBodySprite->remove();
}

// On false the actor has not been added to the manager. mID must be known by the checks, and
// readRecord below doesn't set it. The actor must already be owned by a shared_ptr, because
// shared_from_this is handed on.
bool AliveGhost::init(Packet &record) {
    readRecord(record);
    auto user = GameData::userData();
    if (record.failed() || mID == 0 || !user || !user->m_pGhostManager) return false;
    // The main character has its own object and must not appear a second time.
    if (user->m_pMainRole && user->m_pMainRole->mID == mID) return false;
    if (user->m_pPixesMap && !user->m_pPixesMap->inside(tile())) return false;

    // Position and death are settled before addGhost, so the manager receives an actor that is
    // already in place.
    jumpTo(mTx, mTy);
    if (mDead) setState(AVATAR_ACTION_DIE, m_direction);
    user->m_pGhostManager->addGhost(shared_from_this());
    return true;
}

// The reads follow the order of the packet. Leaving one out or swapping two would shift every
// value after it.
void AliveGhost::readRecord(Packet &record) {
    mName = record.read_string();
    mTx = readTiles(record);
    mTy = readTiles(record);
    m_direction = validDirection(record.read_int());
    for (int part : {AVATAR_TYPE_CLOTH, AVATAR_TYPE_WEAPON, AVATRA_TYPE_CLOAK}) insertDress(part, readLook(record));
    mHair = record.read_int();
    mTeXiao = record.read_int();
    mHp = record.read_int();
    mMaxHp = record.read_int();
    mDead = record.read_int() != 0;
    mGender = record.read_int();
    mMaster = record.read_uint();
}

bool AliveGhost::isOwn() const {
    auto role = GameData::mainRole();
    // A master of 0 means none and must not match a role whose id is still 0.
    return role && mMaster != 0 && mMaster == role->mID;
}

// --- movement

void AliveGhost::handleWalkRes(int x, int y, int direction) {
    stepTo(x, y, AVATAR_ACTION_WALK, direction);
}

void AliveGhost::handleRunRes(int x, int y, int direction) {
    stepTo(x, y, AVATAR_ACTION_RUN, direction);
}

void AliveGhost::forceMoveTo(int direction, int x, int y) {
    setDirection(direction);
    jumpTo(x, y);
}

void AliveGhost::setSpritePosition(engine::Vec2 position) {
    // Ends a running step as well; otherwise the next frame would pull the body back onto its old
    // way.
    step_.stand(position);
    placeBody(position);
}

bool AliveGhost::covers(engine::Vec2 mapPoint) const {
    engine::Size size = mType == GHOST_TYPE_MAP_ITEM    ? ITEM_SIZE
                        : mType == GHOST_TYPE_TRANSFROM ? PORTAL_SIZE
                                                        : BODY_SIZE;
    // In map pixels, where y grows downwards: centred on the position and reaching half a tile
    // below it. A body at x 100 covers 70 to 130.
    engine::Rect body{position_.x - size.width / 2, position_.y + TILE_HEIGHT / 2 - size.height, size.width,
                      size.height};
    return body.contains(mapPoint);
}

void AliveGhost::jumpTo(int x, int y) {
    mTx = x;
    mTy = y;
    setSpritePosition(getSpritePosition());
}

void AliveGhost::stepTo(int x, int y, int action, int direction) {
    // Three tiles are still walked, four are jumped. A jump leaves the current action as it is.
    if (distance(tile(), {x, y}) > FARTHEST_STEP) return forceMoveTo(direction, x, y);

    mTx = x;
    mTy = y;
    // A step that follows another one begins where that ended, between two frames: the pace stays even.
    int64_t now = UserData::millisecondNow();
    // A step that ended 20 milliseconds ago lets the new one begin 20 milliseconds ago; after 40
    // or more it begins now. If the old step still runs, std::min also gives now.
    int64_t start = now - step_.end() < FRAME ? std::min(step_.end(), now) : now;
    // Starts from where the body is seen at this moment, so a step that cuts another short doesn't
    // make it jump.
    step_.go(step_.at(now), getSpritePosition(), start, stepTime());
    standsStill_ = false;
    setState(action, direction);
}

int64_t AliveGhost::stepTime() const {
    // A factor of 1.5 makes a step last 400 milliseconds. setOnHorse keeps the factor above 0.
    return int64_t(float(STEP_TIME) / speedFactor_);
}

void AliveGhost::placeBody(engine::Vec2 position) {
    position_ = position;
    m_pBodySprite->setPosition(flipped(position));
    bool lies = mType == GHOST_TYPE_MAP_ITEM || mType == GHOST_TYPE_TRANSFROM;
    // Items and portals lie under everybody, whatever their row; the main character stands
    // slightly in front of his row and a boss well behind it.
    int front = lies ? BELOW_EVERYBODY : mType == GHOST_TYPE_THIS ? OWN_FRONT : isBoss(*this) ? BOSS_FRONT : 0;
    int z = depthOf(position) + front;
    if (m_pBodySprite->z() != z) m_pBodySprite->setZ(z);
}

void AliveGhost::frame(int64_t now) {
    if (view_) view_->frame(now);
    if (!standsStill_) {
        placeBody(step_.at(now));
        // Asked after the body was placed, so the last position of the step is still set before
        // the updates stop.
        standsStill_ = step_.done(now);
    }
    // At normal pace a step is over after 600 + 150 milliseconds. A next step that arrives within
    // the pause finds the walk still on, so the legs don't stop in between.
    bool over = isStep(m_state) ? now >= step_.end() + STEP_PAUSE : now >= actionStart_ + ACTION_TIME;
    if (over && (isStep(m_state) || passesByItself(m_state))) setState(AVATAR_ACTION_IDLE, m_direction);
}

// --- looks and actions

void AliveGhost::createView() {
    // Without a factory nothing is made, and a later call can still do it. An existing view is
    // kept.
    if (!view_ && GhostView::factory()) view_ = GhostView::factory()(*this);
}

void AliveGhost::updateName() {
    if (view_) view_->labelChanged();
}

void AliveGhost::updateFlags() {
    if (view_) view_->flagsChanged();
}

void AliveGhost::setDirection(int direction) {
    direction = validDirection(direction);
    if (direction == m_direction) return;
    m_direction = direction;
    if (view_) view_->actionChanged();
}

void AliveGhost::setState(int action, int direction) {
    // The dead stay down whatever action is asked for, so mDead must be cleared before anyone can
    // rise.
    if (mDead) action = AVATAR_ACTION_DIE;
    direction = validDirection(direction);
    // A walker's legs don't begin anew at every tile; every blow is a new one.
    bool changed = action != m_state || direction != m_direction || passesByItself(action);
    m_state = action;
    m_direction = direction;
    // Set even if nothing changed, so a repeated action gets its full time again.
    actionStart_ = UserData::millisecondNow();
    if (view_ && changed) view_->actionChanged();
}

void AliveGhost::setState(const StateInfo &info) {
    // A negative direction means that none was given; it is then worked out from the actor's tile
    // and the cast's.
    int direction = info.dir >= 0 ? info.dir : directionTo(tile(), {info.ptx, info.pty}, m_direction);
    setState(info.state, direction);
    // After setState, so the view has the new action and direction before it shows the cast.
    if (view_) view_->cast(info);
}

// Taken by value because the state is rewritten here. Skills from 400 upwards use the casting
// gesture, except SKILL_TYPE_MonArrow and a slave's SKILL_TYPE_DaHuoQiu, which look like a blow.
void AliveGhost::NotifyMeUseSkill(StateInfo cast) {
    bool magic = cast.skilltype >= 400 && cast.skilltype != SKILL_TYPE_MonArrow;
    bool petsFireball = mType == GHOST_TYPE_SLAVE && cast.skilltype == SKILL_TYPE_DaHuoQiu;
    cast.state = magic && !petsFireball ? AVATAR_ACTION_MAGIC : AVATAR_ACTION_ATTACK;
    setState(cast);
}

void AliveGhost::playEffect(int id) {
    if (view_) view_->effect(id);
}

void AliveGhost::insertDress(int part, int id) {
    if (part < 0 || part >= AVATAR_TYPE_NUMBER) return;
    // Negative ids become 0, and a part outside the array is ignored above.
    dress_[size_t(part)] = std::max(id, 0);
    if (view_) view_->dressChanged();
}

int AliveGhost::dress(int part) const {
    return part >= 0 && part < AVATAR_TYPE_NUMBER ? dress_[size_t(part)] : 0;
}

std::vector<int> AliveGhost::getDress() const {
    return {dress(AVATAR_TYPE_CLOTH), dress(AVATAR_TYPE_WEAPON), dress(AVATRA_TYPE_CLOAK), 0};
}

void AliveGhost::setOnHorse(bool riding, float factor) {
    riding_ = riding;
    // stepTime divides by this, so 0 or less falls back to 1. A step already under way keeps its
    // time.
    speedFactor_ = factor > 0 ? factor : 1;
    if (view_) view_->dressChanged();
}

// --- health and statuses

void AliveGhost::Add_Injury(int change) {
    if (view_) view_->injured(change, mBaoJiTag == 1);
    // The mark holds for one injury and must be set again before the next critical one.
    mBaoJiTag = 0;
}

void AliveGhost::handleHpmpChange(int hp, int mp) {
    mHp = toldHp = std::max(hp, 0);
    mMp = std::max(mp, 0);
    if (view_) view_->healthChanged();
}

void AliveGhost::changeNetStatus(int id, int duration, int param) {
    auto known = std::find_if(statuses_.begin(), statuses_.end(), [id](auto &status) { return status.id == id; });
    // A duration of 0 or less takes the status away, and a known id is overwritten, so each id is
    // listed at most once. The duration is only stored here, not counted down.
    if (duration <= 0) {
        if (known != statuses_.end()) statuses_.erase(known);
    } else if (known != statuses_.end()) {
        *known = {id, duration, param};
    } else {
        statuses_.push_back({id, duration, param});
    }
}

bool AliveGhost::hasStatus(int id) const {
    return std::any_of(statuses_.begin(), statuses_.end(), [id](auto &status) { return status.id == id; });
}

void AliveGhost::handleNotifyDie() {
    mHp = 0;
    // Before setState, which then refuses any other action.
    mDead = 1;
    setState(AVATAR_ACTION_DIE, m_direction);
    if (auto role = GameData::mainRole()) role->someoneNeedOut(shared_from_this());
}

void AliveGhost::relive() {
    // Cleared first, or setState would turn idle back into dying. Health stays as it is until it
    // is told anew.
    mDead = 0;
    setState(AVATAR_ACTION_IDLE, m_direction);
}

void AliveGhost::toBeSelected(bool on) {
    showSelected(on);
    if (on) return;
    // Only losing the selection tells the main role; showSelected changes the look alone.
    if (auto role = GameData::mainRole()) role->someoneNeedOut(shared_from_this());
}

void AliveGhost::showSelected(bool on) {
    if (view_) view_->selectionChanged(on);
}
