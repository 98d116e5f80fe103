// Where a character stands on one of data::eventLadders, and its claims there.
//
//     Ladder topUps(Player &player) { return {player, "sprint.topUp", upTo(eventSum(player, "sprint top-up"))}; }
//     const WordAnswers words{{cReqGiftHandle, "getcongzifanli", claimOn<topUps>}};
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/game/data/Events.h"
#include "localserver/Rewards.h"
#include "localserver/Wording.h"

namespace localserver {

struct Ladder {
    using Reached = std::function<bool(int index, int need)>;

    Player &player;
    std::string_view id;  // its event's name, a dot, and its own
    Reached reached;
    bool open = true;          // its rewards can be claimed
    std::string season = {};   // of an event that comes again: each has its own claims
    std::string contest = {};  // of Standings.h, when it pays the places there

    const data::EventLadder &table() const { return data::eventLadder(id); }
    bool isClaimed(int index) const;
    bool anyClaimed() const;
    int stateOf(int index) const;  // 0 not met, 1 claimable, 2 claimed

    // One figure a tier, as the client reads them.
    std::vector<int> states() const;
    std::vector<int> claimedFlags() const;

    // By the number in its command. Gives the rewards once or says why not; the event's news follow either way.
    void claim(int number) const;
    void claim(int number, const Rewards &instead) const;
};

Ladder::Reached upTo(int64_t progress);
Ladder::Reached ownPlace(const Player &player, std::vector<std::string> names);

template <Ladder (*ladderOf)(Player &)>
void claimOn(Player &player, uint32_t, const std::string &number) {
    ladderOf(player).claim(numberIn(number, 0, 1));
}

std::string packed(const std::vector<int> &figures);  // "201": the first is the lowest digit

// What a character has done during an event.
int64_t eventSum(const Player &player, const std::string &key);
void addToEventSum(Player &player, const std::string &key, int64_t amount);

}  // namespace localserver
