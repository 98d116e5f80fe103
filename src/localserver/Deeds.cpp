/*
 * Hands each deed to the rows that name it and to those that hear of all, one after the other,
 * before did returns.
 */
#include "localserver/Deeds.h"

#include "localserver/Guarded.h"

namespace localserver {

// The deed only views its texts; a row that keeps them must copy them.
void did(Player &player, std::string_view name, int64_t amount, std::string_view subject) {
    const Deed deed{name, amount, subject};
    for (const DeedRow &row : DeedRows::all())
        if (row.name == name || row.name == deed::ANY) guarded("deed", [&] { row.hear(player, deed); });
}

namespace {

const Commands commands{
    {"did", "DEED [AMOUNT] [SUBJECT]", "as if the character had done this: did \"topped up\" 500",
     [](Player &player, const Words &words) -> std::string {
         if (words.empty()) return "which deed?";
         did(player, words[0], numberAt(words, 1, 1), textAt(words, 2));
         return "";
     }},
};

}  // namespace

}  // namespace localserver
