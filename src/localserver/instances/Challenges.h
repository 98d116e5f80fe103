// What the challenges' answers share: their channel, their gates, their prizes and their rivals.
#pragma once

#include <string>
#include <vector>

#include "localserver/Answers.h"
#include "localserver/Rewards.h"
#include "localserver/instances/Instance.h"

namespace localserver {

using Text = const std::string &;

// A request of the challenge channel, by its two numbers.
struct ChallengeAnswer {
    int type, sub;
    void (*answer)(Player &player, Text text);
};
using ChallengeAnswers = Rows<ChallengeAnswer>;

void openChallengeWindow(const Player &player, int type);  // the client's, as a townsman's answer does

// Both refuse with an alert.
bool hasLevel(const Player &player, int level);
bool hasTriesLeft(const Player &player, int left);

// So many percent of what a character of this level needs for the next.
int shareOfLevel(int level, int percent);

// Items go to the store, quantities to the character. False, with an alert and nothing given, without room.
bool giveInto(Store store, Player &player, const Rewards &rewards);
// For a fight that can't be won again: what the bag doesn't hold goes to the store of the mop-ups.
void giveSurely(Player &player, const Rewards &rewards);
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

// Fields with a separator between them: joined(",", 3, "甲") is "3,甲".
template <class... Field>
std::string joined(std::string_view separator, const Field &...fields) {
    std::string text;
    auto append = [&](const auto &field) {
        if constexpr (std::is_arithmetic_v<std::decay_t<decltype(field)>>) {
            text += std::to_string(field);
        } else {
            text += field;
        }
        text += separator;
    };
    (append(fields), ...);
    text.resize(text.size() - separator.size());
    return text;
}
void appendTo(std::string &list, std::string_view separator, std::string_view entry);

// The whole numbers between the characters that are no digits.
std::vector<int> numbersIn(std::string_view text);
int firstNumberIn(std::string_view text);  // 0 without one

}  // namespace localserver
