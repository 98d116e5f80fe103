#include "localserver/Soul.h"

#include <algorithm>
#include <climits>

#include "localserver/Player.h"
#include "native/net/AlertCodes.h"

namespace localserver {

namespace {

constexpr const char *LEVEL = "soul level", *STONES = "soul stones", *POINTS = "artifact points";

void addTo(Character &character, const char *balance, int64_t amount) {
    character.setNumber(balance, int(std::clamp<int64_t>(character.number(balance) + amount, 0, INT_MAX)));
}

}  // namespace

int soulLevel(const Character &character) {
    return character.number(LEVEL);
}

void setSoulLevel(Player &player, int level) {
    player.me.setNumber(LEVEL, level);
    player.recount();
    tellSoul(player);
}

int soulStones(const Character &character) {
    return character.number(STONES);
}

void gainSoulStones(Player &player, int64_t amount) {
    addTo(player.me, STONES, amount);
    tellSoul(player);
}

bool paySoulStones(Player &player, int64_t amount) {
    if (amount > soulStones(player.me)) {
        player.alert("魂石不足");
        return false;
    }
    gainSoulStones(player, -amount);
    return true;
}

int artifactPoints(const Character &character) {
    return character.number(POINTS);
}

void gainArtifactPoints(Player &player, int64_t amount) {
    addTo(player.me, POINTS, amount);
    tellArtifactPoints(player);
}

bool payArtifactPoints(Player &player, int64_t amount) {
    if (amount > artifactPoints(player.me)) {
        player.alert("神器积分不足");
        return false;
    }
    gainArtifactPoints(player, -amount);
    return true;
}

void tellSoul(const Player &player) {
    player.data(AlertDataCode::SOUL_LEVEL,
                std::to_string(soulLevel(player.me)) + "," + std::to_string(soulStones(player.me)) + ",0,0,0");
}

void tellArtifactPoints(const Player &player) {
    player.data(AlertDataCode::ARTIFACT_POINTS, std::to_string(artifactPoints(player.me)));
}

}  // namespace localserver
