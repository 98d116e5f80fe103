/*
 * Keeps soul level, soul stones and artifact points as named numbers on the character and sends
 * the new value after each change. Paying is a check followed by a gain of the negated amount.
 * Gatherings combine a daily count with a kept record of the last one: noteGathering starts a
 * rest, and watchGathering has to be called again and again to end it, since time alone does not
 * clear the flag.
 */
#include "localserver/Soul.h"

#include <algorithm>

#include "app/game/data/SoulProtection.h"
#include "localserver/Days.h"
#include "localserver/Kept.h"
#include "localserver/Player.h"
#include "localserver/StoredTimes.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"

namespace localserver {

namespace {

// Names under which the numbers are stored; under a changed name the balances kept so far would
// not be found.
constexpr const char *LEVEL = "soul level", *STONES = "soul stones", *POINTS = "artifact points";

constexpr const char *GATHERINGS = "soul gatherings";
constexpr int EXTRA_REST = 60;  // seconds that the client counts beyond a level's own

struct LastGathering {
    static constexpr const char *KEY = "soul gathering";
    int64_t at = 0;  // seconds
    bool resting = false;
    DATA_FIELDS(at, resting)
};

}  // namespace

int soulLevel(const Character &character) {
    return character.number(LEVEL);
}

// The level is stored first because both tell functions read it back from the character.
void setSoulLevel(Player &player, int level) {
    player.me.setNumber(LEVEL, level);
    player.changeClothes();
    tellSoul(player);
    tellSoulStatus(player);
}

int soulStones(const Character &character) {
    return character.number(STONES);
}

// A negative amount takes stones away. The balance is not checked here; paySoulStones does that
// first.
void gainSoulStones(Player &player, int64_t amount) {
    player.me.addNumber(STONES, amount);
    tellSoul(player);
}

// Having exactly the amount is enough. A shortage alerts the player, so this is no silent query.
bool hasSoulStones(const Player &player, int64_t amount) {
    const bool enough = amount <= soulStones(player.me);
    if (!enough) player.alert("魂石不足");
    return enough;
}

bool paySoulStones(Player &player, int64_t amount) {
    if (!hasSoulStones(player, amount)) return false;
    gainSoulStones(player, -amount);
    return true;
}

bool hasVessel(const Player &player, int typeId) {
    const bool has = std::ranges::count(player.me.items, typeId, &Item::type) > 0;
    if (has) player.alert("你已拥有该魂器，还是不要兑换了吧！");
    return has;
}

int artifactPoints(const Character &character) {
    return character.number(POINTS);
}

void gainArtifactPoints(Player &player, int64_t amount) {
    player.me.addNumber(POINTS, amount);
    tellArtifactPoints(player);
}

bool hasArtifactPoints(const Player &player, int64_t amount) {
    const bool enough = amount <= artifactPoints(player.me);
    if (!enough) player.alert("神器积分不足");
    return enough;
}

bool payArtifactPoints(Player &player, int64_t amount) {
    if (!hasArtifactPoints(player, amount)) return false;
    gainArtifactPoints(player, -amount);
    return true;
}

// With 3 times a day and 1 gathering counted, 2 are left, but ready stays false while the soul
// rests. A level without a row has none left.
Gathering gatheringOf(const Player &player) {
    const data::SoulLevel *level = data::getYuanShenInfo(soulLevel(player.me));
    const int left = level ? std::max(level->times - countToday(player, GATHERINGS), 0) : 0;
    return {left, left > 0 && !kept<LastGathering>(player).resting};
}

void noteGathering(Player &player) {
    addToday(player, GATHERINGS);
    kept<LastGathering>(player) = {calendarOf(player).seconds(), true};
}

void watchGathering(Player &player) {
    LastGathering &last = kept<LastGathering>(player);
    const data::SoulLevel *level = data::getYuanShenInfo(soulLevel(player.me));
    if (!last.resting || !level) return;
    const int rest = level->need_time + EXTRA_REST;
    // With need_time 600 the rest is 660 seconds: after a gathering at 1000 it ends at 1660.
    // Passing rest as the longest wait also ends it when the clock has been set back to before the
    // gathering.
    if (secondsUntil(player, last.at + rest, rest) > 0) return;
    last.resting = false;
    tellSoul(player);
}

// The fields are level, stones, time of the last gathering, ready and left, as in
// "3,250,1000,0,2".
void tellSoul(const Player &player) {
    const Gathering gathering = gatheringOf(player);
    player.data(AlertDataCode::SOUL_LEVEL, std::to_string(soulLevel(player.me)) + "," +
                                               std::to_string(soulStones(player.me)) + "," +
                                               std::to_string(kept<LastGathering>(player).at) +
                                               (gathering.ready ? ",1," : ",0,") + std::to_string(gathering.left));
    player.data(AlertDataCode::SOUL_STONES, std::to_string(soulStones(player.me)));  // for the merchant's shop
}

// A status has to name a time; this one is told anew on every map.
void tellSoulStatus(const Player &player) {
    constexpr int SOUL_GUARD = 21, A_DAY = 24 * 3600;
    const int level = soulLevel(player.me);
    if (level > 0) player.send(NetProtocol::cNotifyStatusChange, player.id, SOUL_GUARD, A_DAY, level);
}

void tellArtifactPoints(const Player &player) {
    player.data(AlertDataCode::ARTIFACT_POINTS, std::to_string(artifactPoints(player.me)));
}

}  // namespace localserver
