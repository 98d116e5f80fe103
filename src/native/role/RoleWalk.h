// Everything by which the main character gets from place to place: steps, the finger or the stick, automatic walks.
//
// A step is shown at once and asked for; the server confirms or refuses it. What comes next is decided anew after each
// step, in this order: where the finger or the stick points; an errand of its own (a tapped tile, a target to come near
// to); the automatic walk that the target fields of GameRole describe. The way is derived from those fields each time,
// so the game may change them, or pause the walk, at any moment.
#pragma once

#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "native/world/MapGeometry.h"

class GameRole;
class NetMap;
class PathFinder;
class UserData;

class RoleWalk {
public:
    explicit RoleWalk(GameRole &role);
    ~RoleWalk();

    void enterMap();
    void update(int64_t now, bool fights);  // once a frame; an automatic walk goes on after the fight

    // --- automatic walks. `pick` is an item on the ground, taken up on arrival.
    void goTo(const std::string &mapId, double x, double y, uint32_t pick = 0);
    void stop();
    void goOnAcrossMaps();  // after a map entry

    // --- errands: they leave the automatic walk's fields alone
    void approach(Tile target, int range) { errand_ = Errand{target, range}; }
    void approachSide(Tile target);  // or as near as there is room
    void endErrand() { errand_.reset(); }
    bool onErrand() const { return errand_.has_value(); }
    bool canReach(Tile target);
    bool livesHere(const std::string &monster) const;

    // --- the finger, in screen points
    void touchBegan(engine::Vec2 point);
    void touchMoved(engine::Vec2 point);
    void touchEnded();
    bool steered() const { return finger_.has_value(); }

    // --- the server's word
    void answered(bool accepted);
    void placed();  // the character was put somewhere

private:
    struct Errand {
        Tile target;
        int range;
    };
    enum class Progress { Going, There, Stuck };

    bool mayStep(int64_t now) const;
    void followFinger();
    // Next to somebody, at his left or right: north of him one would be covered, south of him one would cover him.
    std::optional<Tile> sideOf(Tile target);
    Progress goTowards(Tile target, int range);
    bool plan(Tile target);
    bool planAround(const std::vector<Tile> &closed, Tile target);
    void addPortals(std::vector<Tile> &tiles, Tile target) const;
    std::vector<Tile> occupied() const;
    std::vector<Tile> standing() const;
    bool isFree(Tile from, int direction) const;
    void step(int direction, int tiles);

    void walkAutomatically(int64_t now);
    bool isTownsmanAt(Tile tile) const;
    bool findLeg(const NetMap &map, const UserData &user);
    void setTarget(const std::string &mapId, Tile onMap, Tile here);
    bool mayArrive() const;
    void arrive();
    void talkTo(const std::string &name) const;
    void waitOrGiveUp(int64_t now);

    PathFinder &finder();

    GameRole &role_;
    std::unique_ptr<PathFinder> finder_;  // of the present map

    std::optional<engine::Vec2> finger_;
    bool stick_ = false;
    std::optional<Errand> errand_;
    uint32_t pick_ = 0;

    std::deque<Tile> way_;     // the tiles still to go
    Tile wayTarget_, wayEnd_;  // what it was planned for, and where it ends

    int unconfirmed_ = 0;        // steps
    int64_t steppedAt_ = 0;      // the last one
    int refused_ = 0;            // steps, one after the other
    int64_t pauseUntil_ = 0;     // after a refusal
    int64_t waitingSince_ = -1;  // for a route, or for the portal to work; -1: not waiting
};
