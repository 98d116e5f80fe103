// Tasks beside the main line, some times a day each. A townsman gives and rewards them, or the task board does. Until
// one is accepted it stands only on the board, so that the tracker keeps leading along the main line.
#pragma once

#include <string>
#include <string_view>

#include "localserver/Content.h"

namespace localserver {

class Npc;
class Player;

struct SideTaskRow {
    int id = 0;
    std::string kind, title;
    int level = 1, times = 1;
    std::string monster;
    int count = 1;
    int exp = 0, gold = 0;  // for each level of the character; see also experienceFactor
    std::vector<data::NamedPrize> rewards;

    // Of a townsman's task: the pages when it is offered, under way, done and used up, and the first three's words.
    std::string npc;
    std::array<int, 4> pages{};
    std::array<std::string, 3> words;

    std::string verb = "消灭";  // what is to be done with the monsters
    int activity = 0;           // of data::propActivity: accepted only while it runs, and from its level on
    DATA_FIELDS(id, kind, title, level, times, monster, count, exp, gold, rewards, npc, pages, words, verb, activity)
};
inline const data::DataTable<SideTaskRow> sideTasks{"server/sideTasks"};

bool answerForSideTask(Player &player, const Npc &npc, std::string_view word);  // false: the word is not theirs

// Signs above townsmen.
constexpr int MARK_NONE = 0, MARK_DONE = 1, MARK_OFFER = 10;
int sideTaskMark(const Player &player, const std::string &npc);

}  // namespace localserver
