/*
 * Moves the main character step by step and keeps what is shown in line with the server's answers.
 * Once a frame update() asks mayStep(), then lets the finger, an errand or the automatic walk
 * choose the step; the latter two share goTowards(), which plans into way_ and takes tiles off its
 * front. step() shows the move, sends it and counts it in unconfirmed_; answered() counts it down
 * or throws the plan away. Automatic walks live in the target fields of GameRole, where findLeg()
 * enters the next portal, until arrive() picks up, fights or talks.
 */
#include "native/role/RoleWalk.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <utility>

#include "engine/core/Log.h"
#include "native/net/NetClient.h"
#include "native/net/Protocol.h"
#include "native/role/AutoFight.h"
#include "native/role/GameRole.h"
#include "native/world/GameData.h"
#include "native/world/GhostManager.h"
#include "native/world/NetMap.h"
#include "native/world/PathFinder.h"
#include "native/world/PixesMap.h"
#include "native/world/UserData.h"

using namespace resmng;

namespace {

constexpr int MOST_UNCONFIRMED = 2;     // steps
constexpr int64_t ANSWER_LIMIT = 2000;  // milliseconds; then they are lost
constexpr int MOST_REFUSED = 5;         // steps, then a walk ends
constexpr int64_t REFUSAL_PAUSE = 300;  // milliseconds
constexpr int64_t WAIT_LIMIT = 5000;    // milliseconds, for a route
constexpr int NEAR_BLOCKED_TARGET = 5;  // tiles
constexpr int TALKING_DISTANCE = 4;     // tiles
constexpr int WIDEST_PORTAL = 3;        // tiles to each side
constexpr Tile NO_TARGET{-1, -1};

// Fractions are rounded; what lies outside of every map stays outside.
Tile roundedTile(double x, double y) {
    // The clamp comes before the conversion, because a huge double has no int to become. 12.5
    // gives 13, and -300 gives -1, which walkAutomatically() takes for no target.
    auto rounded = [](double value) { return int(std::lround(std::clamp(value, -1.0, 1e6))); };
    return {rounded(x), rounded(y)};
}

int directionBetween(Tile from, Tile next) {
    return directionTo(from, next, 0);
}

}  // namespace

RoleWalk::RoleWalk(GameRole &role) : role_(role) {}
RoleWalk::~RoleWalk() = default;

// Built on first use from the map of that moment, so the role must have a map by then. enterMap()
// drops it, or ways would be sought on the map that was left.
PathFinder &RoleWalk::finder() {
    if (!finder_) finder_ = std::make_unique<PathFinder>(*role_.map());
    return *finder_;
}

// The target fields of GameRole stay untouched, so that goOnAcrossMaps() can take up a walk to
// another map again. Finger, errand and way belong to the old map and have to go.
void RoleWalk::enterMap() {
    finder_.reset();
    finger_.reset();
    errand_.reset();
    waitingSince_ = -1;
    pauseUntil_ = refused_ = 0;
    placed();
}

void RoleWalk::update(int64_t now, bool fights) {
    if (!mayStep(now)) return;
    if (finger_) return followFinger();
    if (errand_) {
        // Arrival and a missing way both end the errand; onErrand() does not tell which it was.
        if (goTowards(errand_->target, errand_->range) != Progress::Going) errand_.reset();
        return;
    }
    if (role_.m_bAutoMove && !fights) walkAutomatically(now);
}

// `now` is compared with steppedAt_ and pauseUntil_, which come from UserData::millisecondNow(),
// so it has to be of the same clock. With two steps unanswered the next one waits until 2000 ms
// after the last.
bool RoleWalk::mayStep(int64_t now) const {
    return role_.map() && role_.alive() && !role_.m_is_colleting && !role_.hasStatus(STATUS_TYPE_MABI) &&
           role_.standing(now) && now >= pauseUntil_ &&
           (unconfirmed_ < MOST_UNCONFIRMED || now - steppedAt_ >= ANSWER_LIMIT);
}

// --- steps

void RoleWalk::step(int direction, int tiles) {
    // The count is 2 here only when mayStep() has written the answers off as lost; it then starts
    // again at 1 with this step.
    unconfirmed_ = unconfirmed_ < MOST_UNCONFIRMED ? unconfirmed_ + 1 : 1;
    steppedAt_ = UserData::millisecondNow();
    waitingSince_ = -1;
    Tile way = DIRECTION_STEP[direction];
    // A table entry of (1, 0) with two tiles leads from (10, 10) to (12, 10) and is sent as a run.
    Tile to = role_.tile() + Tile{way.x * tiles, way.y * tiles};
    role_.stepTo(to.x, to.y, tiles > 1 ? AVATAR_ACTION_RUN : AVATAR_ACTION_WALK, direction);
    c_send_ar(Packet::make(tiles > 1 ? NetProtocol::cReqRun : NetProtocol::cReqWalk, direction, to.x, to.y));
}

void RoleWalk::answered(bool accepted) {
    if (accepted) {
        // An answer may come after placed() has zeroed the count. Below 0 it would let more than
        // two steps be on their way.
        unconfirmed_ = std::max(unconfirmed_ - 1, 0);
        refused_ = 0;
        return;
    }
    // A refusal voids the plan, and with refused_ above 0 the next plan() goes around actors. The
    // first four in a row cost a pause of 300 ms each; the fifth ends the errand and an automatic
    // walk.
    placed();
    pauseUntil_ = UserData::millisecondNow() + REFUSAL_PAUSE;
    if (++refused_ < MOST_REFUSED) return;
    refused_ = 0;
    errand_.reset();
    if (!role_.m_bAutoMove) return;
    engine::logWarning("walk given up: the server refuses the way");
    stop();
}

// wayTarget_ and wayEnd_ stay, so goTowards() still recognises the end of the last plan when the
// character stands on it.
void RoleWalk::placed() {
    unconfirmed_ = 0;
    way_.clear();
}

// A diagonal step fails at the corners only when both tiles beside it are blocked: from (5, 5) to
// (6, 4), one of (6, 5) and (5, 4) must be open. Actors are not looked at.
bool RoleWalk::isFree(Tile from, int direction) const {
    Tile step = DIRECTION_STEP[direction];
    const PixesMap &map = *role_.map();
    if (map.isBlocked(from + step)) return false;
    return !step.x || !step.y || !map.isBlocked({from.x + step.x, from.y}) || !map.isBlocked({from.x, from.y + step.y});
}

// --- the finger

void RoleWalk::touchBegan(engine::Vec2 point) {
    finger_ = point;
    stick_ = role_.m_bIsInControlPanel;
    errand_.reset();
    stop();
}

// A finger whose touch began as something else steers nothing; the stick begins anew whenever it leaves its middle.
void RoleWalk::touchMoved(engine::Vec2 point) {
    if (role_.m_bIsInControlPanel && !finger_) touchBegan(point);
    if (!finger_) return;
    finger_ = point;
    // Read anew with each move, so the last move decides whether touchEnded() takes the release
    // for a tile.
    stick_ = role_.m_bIsInControlPanel;
}

void RoleWalk::touchEnded() {
    if (!finger_) return;
    engine::Vec2 way = *finger_ - role_.getSceenPosition();
    finger_.reset();
    // Screen y grows upwards and map y downwards, hence the turned sign. Range 0 asks for the very
    // tile under the finger, while a released stick leaves no errand behind.
    if (!stick_) approach(tileAt(role_.getMapPosition() + engine::Vec2{way.x, -way.y}), 0);
}

void RoleWalk::followFinger() {
    engine::Vec2 way = *finger_ - role_.getSceenPosition();
    way.y = -way.y;
    // Within 24 points sideways and 16 up or down the finger rests on the character and gives no
    // direction.
    if (std::abs(way.x) < TILE_WIDTH / 2 && std::abs(way.y) < TILE_HEIGHT / 2) return;

    double turn = turnOf(way);
    // After the rounded direction, the neighbour on the finger's side is tried first: a turn of
    // 2.3 tries 2, 3, 1, and 1.7 tries 2, 1, 3. So the character slides along a wall instead of
    // stopping.
    int ahead = int(std::lround(turn)), nearerSide = turn > ahead ? 1 : -1;
    bool run = way.length() >= float(GameData::m_distance);
    for (int side : {0, nearerSide, -nearerSide}) {
        int direction = validDirection(ahead + side);
        if (!isFree(role_.tile(), direction)) continue;
        // A run needs the second tile to be open as well; otherwise one tile is walked.
        return step(direction, run && isFree(role_.tile() + DIRECTION_STEP[direction], direction) ? 2 : 1);
    }
    // All three directions are blocked, so the character only turns. Without this check a finger
    // held against a wall would send a request again and again.
    if (role_.m_direction == validDirection(ahead)) return;
    role_.setDirection(ahead);
    c_send_ar(Packet::make(NetProtocol::cReqTurn, role_.m_direction));
}

// --- the way to a tile

std::optional<Tile> RoleWalk::sideOf(Tile target) {
    constexpr int COVERED = 2;  // steps worth walking for a place before which nobody stands
    // The character itself is not in this list, so the place where it already stands can be
    // chosen.
    const std::vector<Tile> taken = standing();
    auto isTaken = [&taken](Tile tile) { return std::ranges::find(taken, tile) != taken.end(); };
    std::optional<Tile> best;
    int least = 0;
    for (int y : {0, -1, 1}) {
        for (int x : {-1, 1}) {
            const Tile place = target + Tile{x, y};
            // A place 3 tiles off with somebody south of it counts 5 and loses to an uncovered one
            // 4 tiles off. Equal efforts keep the earlier place, and the target's own row is tried
            // first.
            const int effort = distance(role_.tile(), place) + (isTaken(place + Tile{0, 1}) ? COVERED : 0);
            if (isTaken(place) || (best && effort >= least)) continue;
            if (!finder().nearestReachable(role_.tile(), place, 0)) continue;
            best = place;
            least = effort;
        }
    }
    return best;
}

void RoleWalk::approachSide(Tile target) {
    const std::optional<Tile> side = sideOf(target);
    // With range 1 any tile next to the target will do, even above or below him.
    side ? approach(*side, 0) : approach(target, 1);
}

RoleWalk::Progress RoleWalk::goTowards(Tile target, int range) {
    Tile at = role_.tile();
    if (distance(at, target) <= range) return Progress::There;

    // A plan lasts over many steps. It is made anew when it has run out, was for another target,
    // or no longer begins next to the character.
    bool lost = way_.empty() || target != wayTarget_ || distance(at, way_.front()) != 1;
    // The plan for a blocked target ends on a tile near it, and standing there counts as arrival.
    if (lost && at == wayEnd_ && target == wayTarget_) return Progress::There;
    if (lost && !plan(target)) return Progress::Stuck;
    if (way_.empty()) return Progress::There;

    int direction = directionBetween(at, way_.front());
    bool straightOn = way_.size() > 1 && directionBetween(way_[0], way_[1]) == direction;
    // Two tiles are taken only in one direction and not past the range: with range 1 a target 3
    // tiles off allows a run, one 2 tiles off a single step.
    int tiles = straightOn && distance(at, target) > range + 1 ? 2 : 1;
    way_.erase(way_.begin(), way_.begin() + tiles);
    step(direction, tiles);
    return Progress::Going;
}

// Actors are in nobody's way, until the server has refused a step. Portals are passed by, unless one closes the only
// way.
bool RoleWalk::plan(Tile target) {
    // One accepted step sets refused_ back to 0, but a way already planned around the actors is
    // kept while it holds.
    auto closed = refused_ ? occupied() : std::vector<Tile>();
    auto withPortals = closed;
    addPortals(withPortals, target);
    return planAround(withPortals, target) || planAround(closed, target);
}

bool RoleWalk::planAround(const std::vector<Tile> &closed, Tile target) {
    auto end = finder().nearestReachable(role_.tile(), target, NEAR_BLOCKED_TARGET, closed);
    if (!end) return false;

    wayTarget_ = target;
    wayEnd_ = *end;
    auto way = finder().find(role_.tile(), *end, closed);
    way_.assign(way.begin(), way.end());
    // An empty way is a success only when the character already stands on its end.
    return !way_.empty() || wayEnd_ == role_.tile();
}

// The tiles on which one would be taken elsewhere, unless the portal itself is the target.
void RoleWalk::addPortals(std::vector<Tile> &tiles, Tile target) const {
    auto user = GameData::userData();
    if (!user || !user->m_pMap) return;
    for (const auto &[mapId, portal] : user->m_pMap->getMConn()) {
        Tile middle{portal.mFromX, portal.mFromY};
        // A size of 1 closes 3 x 3 tiles; more than 3 is cut to 3, which closes 7 x 7.
        int size = std::clamp(portal.mSize, 0, WIDEST_PORTAL);
        if (middle == target) continue;
        for (int y = -size; y <= size; ++y)
            for (int x = -size; x <= size; ++x) tiles.push_back(middle + Tile{x, y});
    }
}

std::vector<Tile> RoleWalk::occupied() const {
    std::vector<Tile> tiles;
    auto user = GameData::userData();
    if (!user || !user->m_pMap || !user->m_pGhostManager) return tiles;
    for (const auto &[id, ghost] : user->m_pGhostManager->all()) {
        bool inTheWay =
            ghost->isPlayer() ? !user->m_pMap->mRunPlayer : ghost->isMonster() && !user->m_pMap->mRunMonster;
        if (inTheWay && ghost->alive()) tiles.push_back(ghost->tile());
    }
    return tiles;
}

// Where the others who live are, whether one may run through them or not.
std::vector<Tile> RoleWalk::standing() const {
    std::vector<Tile> tiles;
    auto user = GameData::userData();
    if (!user || !user->m_pGhostManager) return tiles;
    for (const auto &[id, ghost] : user->m_pGhostManager->all())
        if (id != role_.mID && ghost->alive() && ghost->mType != GHOST_TYPE_MAP_ITEM) tiles.push_back(ghost->tile());
    return tiles;
}

bool RoleWalk::canReach(Tile target) {
    // Standing next to the target is enough, and actors do not count, since no closed tiles are
    // handed over.
    return role_.map() && finder().nearestReachable(role_.tile(), target, 1).has_value();
}

// --- automatic walks

void RoleWalk::goTo(const std::string &mapId, double x, double y, uint32_t pick) {
    auto user = GameData::userData();
    bool here = mapId.empty() || (user && user->m_pMap && user->m_pMap->mMap_ID == mapId);
    Tile target = roundedTile(x, y);
    // For another map the tile waits in m_nTargetMapX and m_nTargetMapY; the near target stays
    // empty until findLeg() enters a portal there.
    here ? setTarget("", NO_TARGET, target) : setTarget(mapId, target, NO_TARGET);
    errand_.reset();
    pick_ = pick;
    waitingSince_ = -1;
    role_.m_bAutoMove = true;
}

// Neither errand_ nor m_strTargetNPC is cleared here; whoever wants them gone has to do it
// himself.
void RoleWalk::stop() {
    setTarget("", NO_TARGET, NO_TARGET);
    pick_ = 0;
    waitingSince_ = -1;
    role_.m_bAutoMove = false;
}

void RoleWalk::setTarget(const std::string &mapId, Tile onMap, Tile here) {
    role_.m_bCrossAutoMove = !mapId.empty();
    role_.m_targetMap = mapId;
    role_.m_nTargetMapX = onMap.x;
    role_.m_nTargetMapY = onMap.y;
    role_.m_nTargetX = here.x;
    role_.m_nTargetY = here.y;
}

void RoleWalk::goOnAcrossMaps() {
    if (role_.m_bCrossAutoMove && !role_.m_targetMap.empty()) role_.m_bAutoMove = true;
}

void RoleWalk::walkAutomatically(int64_t now) {
    auto user = GameData::userData();
    if (!user || !user->m_pMap) return;
    if (!role_.m_targetMap.empty() && !findLeg(*user->m_pMap, *user)) return waitOrGiveUp(now);

    // Read only now, because findLeg() has just written these fields.
    Tile target{role_.m_nTargetX, role_.m_nTargetY};
    if (target.x < 0 || target.y < 0) {
        role_.m_bAutoMove = false;
        return;
    }
    if (const auto side = role_.m_targetMap.empty() && isTownsmanAt(target) ? sideOf(target) : std::nullopt) {
        target = *side;
        // Written back so that the side is chosen once and not again at each step. Nobody stands
        // on the new tile, so it is walked to with range 0.
        setTarget("", NO_TARGET, target);
    }
    switch (goTowards(target, isTownsmanAt(target) ? 1 : 0)) {
        case Progress::Going:
            return;
        case Progress::There:
            // The target map is still set, so this is the portal and not the goal: the server has
            // yet to move the character on.
            if (!role_.m_targetMap.empty()) return waitOrGiveUp(now);
            return mayArrive() ? arrive() : void();
        case Progress::Stuck:
            engine::logWarning("walk given up: no way to %d, %d", target.x, target.y);
            return stop();
    }
}

bool RoleWalk::isTownsmanAt(Tile tile) const {
    auto user = GameData::userData();
    return user && user->m_pGhostManager &&
           std::ranges::any_of(user->m_pGhostManager->getGhostNpcList(), [tile](const auto &ghost) {
               return ghost->mType == GHOST_TYPE_NPC && ghost->tile() == tile;
           });
}

// Looks for the next map on the shortest route, breadth first, and for the portal that leads there. On the target's own
// map the rest is a plain walk.
bool RoleWalk::findLeg(const NetMap &map, const UserData &user) {
    if (map.mMap_ID == role_.m_targetMap) {
        setTarget("", NO_TARGET, {role_.m_nTargetMapX, role_.m_nTargetMapY});
        return true;
    }
    // Each map remembers the portal of the present map that starts the route to it. If portal p
    // leads to B and B links to D, D gets p as well. The present map is entered first, so no route
    // leads back through it.
    std::map<std::string, const NetMapConn *> portalTo{{map.mMap_ID, nullptr}};  // by the maps reached through it
    std::deque<std::string> reached;
    auto reach = [&](const std::string &mapId, const NetMapConn *portal) {
        if (portalTo.emplace(mapId, portal).second) reached.push_back(mapId);
    };
    for (const auto &[mapId, portal] : map.getMConn()) reach(mapId, &portal);
    for (; !reached.empty() && !portalTo.contains(role_.m_targetMap); reached.pop_front()) {
        auto links = user.miniMapConns().find(reached.front());
        if (links == user.miniMapConns().end()) continue;
        for (const auto &mapId : links->second) reach(mapId, portalTo[reached.front()]);
    }
    auto found = portalTo.find(role_.m_targetMap);
    if (found == portalTo.end()) return false;
    // The portal is never null here: only the present map has null, and that case returned at the
    // top.
    role_.m_nTargetX = found->second->mFromX;
    role_.m_nTargetY = found->second->mFromY;
    return true;
}

// The links between maps may still be on their way, and so may the answer of the portal that it stands on.
void RoleWalk::waitOrGiveUp(int64_t now) {
    // step() sets the mark back to -1, so only waiting without a step counts: begun at 10000, it
    // ends the walk at 15000.
    if (waitingSince_ < 0) waitingSince_ = now;
    if (now - waitingSince_ < WAIT_LIMIT) return;
    engine::logWarning("walk given up: no route to map %s", role_.m_targetMap.c_str());
    stop();
}

// A talk would open over the window that the player has opened on the way: he is spoken to when it is closed.
bool RoleWalk::mayArrive() const {
    const std::string &name = role_.m_strTargetNPC;
    return name.empty() || livesHere(name) || !GameData::isPlayerBusy || !GameData::isPlayerBusy();
}

void RoleWalk::arrive() {
    // stop() clears pick_, so it has to be copied first.
    uint32_t pick = pick_;
    std::string name = std::exchange(role_.m_strTargetNPC, {});
    stop();

    auto user = GameData::userData();
    // The item may be gone by the time of arrival; then nothing is asked for.
    if (pick && user->m_pGhostManager && user->m_pGhostManager->getGhostById(pick))
        c_send_ar(Packet::make(NetProtocol::cReqPickUp, pick));
    if (name.empty()) return;
    livesHere(name) ? AutoFight::start(role_, name) : talkTo(name);
}

// The small map marks the places of monsters with their level: "野猪 Lv:6".
bool RoleWalk::livesHere(const std::string &monster) const {
    // Needs user data and a map. The level mark belongs to the comparison, so that "野猪" does not
    // match "野猪王 Lv:9".
    const auto &marks = GameData::userData()->m_pMap->getMMiniNpc();
    return std::ranges::any_of(marks, [mark = monster + " Lv:"](auto &one) { return one.mNpcName.starts_with(mark); });
}

void RoleWalk::talkTo(const std::string &name) const {
    auto user = GameData::userData();
    if (!user || !user->m_pGhostManager) return;
    for (const auto &npc : user->m_pGhostManager->getGhostNpcList()) {
        // The first townsman of that name within 4 tiles is spoken to; when there is none, nothing
        // is sent.
        if (npc->mName != name || distance(npc->tile(), role_.tile()) > TALKING_DISTANCE) continue;
        return c_send_ar(Packet::make(NetProtocol::cReqNPCTalk, int(npc->mID), ""));
    }
}
