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
    std::vector<Score> scores;      // the highest first
    std::vector<std::string> paid;  // contests that have given a prize
    DATA_FIELDS(scores, paid)
};

std::vector<Score> &scoresOf(const Player &player) {
    return player.map->world.shared<Standings>().scores;
}

auto ownScore(const Player &player, const std::string &contest) {
    return std::ranges::find_if(scoresOf(player),
                                [&](const Score &one) { return one.contest == contest && one.name == player.name; });
}

constexpr const char *DELETED_WINNER = "某位退隐的侠客";  // longer than any name

// Those behind one who is deleted move up, until a place has been paid: no prize is given twice.
void followName(World &world, const Character &character, const std::string &next) {
    auto &[scores, paid] = world.shared<Standings>();
    for (Score &one : scores) {
        if (one.name != character.name) continue;
        one.name = next.empty() && std::ranges::count(paid, one.contest) ? DELETED_WINNER : next;
    }
    std::erase_if(scores, [](const Score &one) { return one.name.empty(); });
}

const NameChanges names{{followName}};

}  // namespace

void setScore(Player &player, const std::string &contest, int64_t score) {
    std::vector<Score> &scores = scoresOf(player);
    if (const auto own = ownScore(player, contest); own != scores.end()) {
        if (own->score >= score) return;
        scores.erase(own);
    }
    const auto firstBehind = std::ranges::find_if(scores, [score](const Score &one) { return one.score < score; });
    scores.insert(firstBehind, {contest, player.name, score});
}

void withdraw(Player &player, const std::string &contest) {
    if (const auto own = ownScore(player, contest); own != scoresOf(player).end()) scoresOf(player).erase(own);
}

void settle(const Player &player, const std::string &contest) {
    std::vector<std::string> &paid = player.map->world.shared<Standings>().paid;
    if (!std::ranges::count(paid, contest)) paid.push_back(contest);
}

std::vector<std::string> leadersOf(const Player &player, const std::string &contest, size_t places) {
    std::vector<std::string> names;
    for (const Score &one : scoresOf(player))
        if (one.contest == contest) names.push_back(one.name);
    names.resize(places);
    return names;
}

}  // namespace localserver
