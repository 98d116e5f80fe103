// What the challenges' answers share: their channel, their gates, their prizes and their rivals.
#pragma once

#include <string>
#include <vector>

#include "localserver/Answers.h"
#include "localserver/Days.h"
#include "localserver/Growth.h"
#include "localserver/Rewards.h"
#include "localserver/Wording.h"
#include "localserver/instances/Instance.h"

namespace localserver {

// A request of the challenge channel, by its two numbers.
struct ChallengeAnswer {
    int type, sub;
    void (*answer)(Player &player, Text text);
};
using ChallengeAnswers = Rows<ChallengeAnswer>;

void openChallengeWindow(const Player &player, int type);  // the client's, as a townsman's answer does

// So many percent of what a character of this level needs for the next.
int shareOfLevel(int level, int percent);

std::string mopUpText(const Rewards &rewards);  // "经验&5000&0,进阶石&2&0"

// The other players of rankings and fights; any number names one.
const StrollerRow &rival(int number);
Character rivalOf(const StrollerRow &who, int level);

// A ranking of invented scores, with the player's own where it is above 0. The best stand first.
struct Ranked {
    std::string name;
    int score = 0;
};
std::vector<Ranked> rankingWith(const Player &player, int score, const std::vector<int> &others);

}  // namespace localserver
