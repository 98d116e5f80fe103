// What townsmen answer. Where one stands is a line of res/data/server/maps.json; what it does for a feature is a row in
// that feature's own file:
//
//     const NpcAnswers talks{
//         {"夏镖头", FIRST_PAGE, [](Player &player, const Npc &npc) { say(player, npc, numberedPage(141, {a, b}));
//         }},
//         {"夏镖头", "101", startEscort},
//     };
//
// Many townsmen offer the same word, so a row names both. The first of these that knows the word answers it: the main
// line, a row like those above, a side task, a plain reply (PlainReplies.h), a WordAnswer.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "localserver/Answers.h"
#include "localserver/world/Npc.h"

namespace localserver {

constexpr const char *FIRST_PAGE = "100";  // a tap on the townsman, and each "back"

struct NpcAnswer {
    std::string_view npc, word;
    void (*answer)(Player &player, const Npc &npc);
};
using NpcAnswers = Rows<NpcAnswer>;

void say(const Player &player, const Npc &npc, const std::string &text);

// A page of the client's own table, res/data/npc_msg.json, with a value for each of its placeholders. Talk.h has the
// pages that the server words itself.
std::string numberedPage(int id, const std::vector<std::string> &values = {});

}  // namespace localserver
