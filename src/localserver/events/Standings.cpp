#include "localserver/events/Standings.h"

#include <algorithm>

#include "localserver/Player.h"
#include "localserver/social/Roster.h"
#include "localserver/world/World.h"

namespace localserver {

namespace {

struct Score {
    std::string contest, name;
    int64_t score = 0;
    DATA_FIELDS(contest, name, score)
};

struct Standings {
    static constexpr const char *KEPT_AS = "event standings";
    std::vector<Score> scores;  // the highest first
    DATA_FIELDS(scores)
};

std::vector<Score> &scoresOf(const Player &player) {
    return player.map->world.shared<Standings>().scores;
}

// The places of one who is deleted go to those behind him.
void followName(World &world, const Character &character, const std::string &next) {
    std::vector<Score> &scores = world.shared<Standings>().scores;
    for (Score &one : scores)
        if (one.name == character.name) one.name = next;
    std::erase_if(scores, [](const Score &one) { return one.name.empty(); });
}

const NameChanges names{{followName}};

}  // namespace

void setScore(Player &player, const std::string &contest, int64_t score) {
    std::vector<Score> &scores = scoresOf(player);
    auto isOwn = [&](const Score &one) { return one.contest == contest && one.name == player.name; };
    if (const auto own = std::ranges::find_if(scores, isOwn); own != scores.end()) {
        if (own->score >= score) return;
        scores.erase(own);
    }
    const auto firstBehind = std::ranges::find_if(scores, [score](const Score &one) { return one.score < score; });
    scores.insert(firstBehind, {contest, player.name, score});
}

std::vector<std::string> leadersOf(const Player &player, const std::string &contest, size_t places) {
    std::vector<std::string> names;
    for (const Score &one : scoresOf(player))
        if (one.contest == contest) names.push_back(one.name);
    names.resize(places);
    return names;
}

}  // namespace localserver
