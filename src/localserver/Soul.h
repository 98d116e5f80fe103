// A character's soul protection, and the two balances that forging runs on: soul stones and artifact points. Every
// change is told to the client at once.
//
//     gainSoulStones(player, row->hunshi);
//     if (payArtifactPoints(player, 1500)) player.bag.add(sword);
#pragma once

#include <cstdint>

namespace localserver {

class Player;
struct Character;

int soulLevel(const Character &character);  // 0: not woken
void setSoulLevel(Player &player, int level);

int soulStones(const Character &character);
void gainSoulStones(Player &player, int64_t amount);
bool hasSoulStones(const Player &player, int64_t amount);  // false, with an alert: it has not enough
bool paySoulStones(Player &player, int64_t amount);        // likewise

// Nobody needs a second vessel of a kind: true, with an alert, when he has one, wherever it lies.
bool hasVessel(const Player &player, int typeId);

int artifactPoints(const Character &character);
void gainArtifactPoints(Player &player, int64_t amount);
bool hasArtifactPoints(const Player &player, int64_t amount);  // as with the stones
bool payArtifactPoints(Player &player, int64_t amount);

// A woken soul gathers stones some times a day, with a rest between.
struct Gathering {
    int left = 0;  // today
    bool ready = false;
};
Gathering gatheringOf(const Player &player);
void noteGathering(Player &player);
void watchGathering(Player &player);  // tells the client when a rest is over

void tellSoul(const Player &player);        // level, stones and the state of the day's gathering
void tellSoulStatus(const Player &player);  // what it gives, among the character's statuses
void tellArtifactPoints(const Player &player);

}  // namespace localserver
