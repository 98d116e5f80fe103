/*
 * Keeps the map's actors by id in one ordered map, which lookups, lists, target choice and taps
 * read. addGhost and removeGhost change it and note when items on the ground come or go; frame
 * moves the bodies, then reports such changes. The layer is held weakly, so actors may arrive
 * before it exists, and addParent puts them on it later.
 */
#include "native/world/GhostManager.h"

#include <algorithm>
#include <climits>
#include <optional>

#include "engine/scene/Node.h"
#include "native/net/Protocol.h"
#include "native/role/Foes.h"
#include "native/role/GameRole.h"
#include "native/world/GameData.h"
#include "native/world/ItemGhost.h"
#include "native/world/NetMap.h"
#include "native/world/PathFinder.h"
#include "native/world/PixesMap.h"
#include "native/world/UserData.h"

using namespace resmng;

namespace {

// Tiles. In a fight of one's own there are no limits.
constexpr int ATTENTION = 8;     // within which a monster becomes the target by itself
constexpr int LONGEST_WAY = 16;  // to it, round what lies between

}  // namespace

GhostManager::GhostManager() = default;
GhostManager::~GhostManager() = default;

void GhostManager::addGhost(std::shared_ptr<AliveGhost> ghost) {
    if (!ghost) return;
    // Another actor with this id leaves properly first, so its body comes off the layer and the
    // main character hears of it. Adding the same actor again skips this.
    if (auto known = getGhostById(ghost->mID); known && known != ghost) removeGhost(ghost->mID);

    itemsChanged_ |= ghost->mType == GHOST_TYPE_MAP_ITEM;
    ghost->createView();
    showOnLayer(*ghost);
    ghosts_[ghost->mID] = std::move(ghost);
}

void GhostManager::removeGhost(uint32_t id) {
    auto found = ghosts_.find(id);
    if (found == ghosts_.end()) return;

    // Held here and erased before anybody is told: someoneNeedOut gets a live actor, while a
    // lookup of the id already finds nothing.
    auto ghost = std::move(found->second);
    ghosts_.erase(found);
    itemsChanged_ |= ghost->mType == GHOST_TYPE_MAP_ITEM;
    ghost->m_pBodySprite->detach();  // what plays on the main character goes on where he arrives
    if (auto role = GameData::mainRole()) role->someoneNeedOut(ghost);
}

void GhostManager::release() {
    while (!ghosts_.empty()) removeGhost(ghosts_.begin()->first);
    layer_.reset();
}

std::shared_ptr<AliveGhost> GhostManager::getGhostById(uint32_t id) const {
    auto found = ghosts_.find(id);
    return found == ghosts_.end() ? nullptr : found->second;
}

std::shared_ptr<AliveGhost> GhostManager::getGhostByName(const std::string &name) const {
    std::shared_ptr<AliveGhost> other;
    for (const auto &[id, ghost] : ghosts_) {
        if (ghost->mName != name) continue;
        if (ghost->isPlayer() || ghost->mType == GHOST_TYPE_THIS) return ghost;
        // Kept only in case no player of that name follows; the lowest id wins.
        if (!other) other = ghost;
    }
    return other;
}

GhostManager::Ghosts GhostManager::select(std::initializer_list<int> types) const {
    Ghosts result;
    for (const auto &[id, ghost] : ghosts_)
        if (std::find(types.begin(), types.end(), ghost->mType) != types.end()) result.push_back(ghost);
    return result;
}

GhostManager::Ghosts GhostManager::getGhostPlayerList() const {
    return select({GHOST_TYPE_PLAYER, GHOST_TYPE_ROBOT, GHOST_TYPE_THIS});
}
GhostManager::Ghosts GhostManager::getGhostNpcList() const {
    return select({GHOST_TYPE_NPC, GHOST_TYPE_TRANSFROM});
}
GhostManager::Ghosts GhostManager::getGhostItemList() const {
    return select({GHOST_TYPE_MAP_ITEM});
}
GhostManager::Ghosts GhostManager::getGhostMonsterList() const {
    return select({GHOST_TYPE_MONSTER, GHOST_TYPE_NEUTRAL, GHOST_TYPE_COLLECTION});
}

void GhostManager::updateAllPlayerName() {
    for (const auto &player : getGhostPlayerList()) player->updateName();
}

std::shared_ptr<AliveGhost> GhostManager::getMonsterAim() {
    auto role = GameData::mainRole();
    if (!role) return nullptr;
    if (auto aim = role->aim(); aim && !aim->isPlayer() && mayStrike(*role, *aim)) return aim;

    const bool isOwnFight = m_pMap && m_pMap->isOwnFight();
    std::optional<PathFinder> finder;
    std::shared_ptr<AliveGhost> nearest;
    // The limit is exclusive: starting at 17 lets a way of 16 still count.
    int shortest = isOwnFight ? INT_MAX : LONGEST_WAY + 1;
    for (const auto &[id, ghost] : ghosts_) {
        int way = distance(role->tile(), ghost->tile());
        if ((way > ATTENTION && !isOwnFight) || way >= shortest || !ghost->isMonster() || !mayStrike(*role, *ghost))
            continue;
        // Beyond reach the walked way replaces the straight distance. A monster 3 tiles off behind
        // a wall, 12 steps to walk, loses to one 6 tiles off with 6 steps.
        if (way > reachOf(*role) && role->map()) {
            // Built at most once a call, and only when a way has to be searched.
            if (!finder) finder.emplace(*role->map());
            const auto place = finder->nearestReachable(role->tile(), ghost->tile(), 1);
            // An unreachable monster gets INT_MAX and fails the next check, even in a fight of
            // one's own, where shortest starts at INT_MAX.
            way = place ? int(finder->find(role->tile(), *place).size()) : INT_MAX;
        }
        if (way >= shortest) continue;
        nearest = ghost;
        shortest = way;
    }
    // An aim that is already set, such as a player, stays; the monster is then only returned.
    if (nearest && !role->aim()) role->changeTheAim(nearest);
    return nearest;
}

void GhostManager::addParent(engine::Node &layer) {
    layer_ = layer.weak_from_this();
    for (const auto &[id, ghost] : ghosts_) showOnLayer(*ghost);
    if (auto user = GameData::userData(); user && user->m_pPixesMap) user->m_pPixesMap->joinActors(layer);
}

void GhostManager::showOnLayer(AliveGhost &ghost) {
    if (auto layer = layer_.lock()) layer->add(ghost.m_pBodySprite, ghost.m_pBodySprite->z());
}

void GhostManager::frame(int64_t now) {
    // An actor's frame must not remove that actor from the map, or this loop loses its place.
    for (const auto &[id, ghost] : ghosts_) ghost->frame(now);
    // However many items came or went since the last frame, one event is raised.
    if (itemsChanged_) GameData::raise(EventProtocol::EVENT_REFESH_MAP_ITEM);
    itemsChanged_ = false;
}

bool GhostManager::handleTouches(engine::Vec2 screenPoint) {
    auto role = GameData::mainRole();
    // ghostAt uses the role unchecked, so it is asked only when there is one.
    auto ghost = role ? ghostAt(screenPoint) : nullptr;
    return ghost && role->meet(ghost);
}

// The one in front of the others.
std::shared_ptr<AliveGhost> GhostManager::ghostAt(engine::Vec2 screenPoint) const {
    auto role = GameData::mainRole();
    engine::Vec2 way = screenPoint - role->getSceenPosition();
    // Screen y runs against map y, hence the minus: a tap 50 above his screen position, with him
    // at map y 1000, means 950.
    engine::Vec2 point = role->getMapPosition() + engine::Vec2{way.x, -way.y};

    std::shared_ptr<AliveGhost> front;
    for (const auto &[id, ghost] : ghosts_) {
        if (ghost == role || !ghost->m_pBodySprite->visible() || !ghost->covers(point)) continue;
        // At equal z the higher id wins, as ids ascend here.
        if (!front || ghost->m_pBodySprite->z() >= front->m_pBodySprite->z()) front = ghost;
    }
    return front;
}
