// Words that stand in a table, too many for a WordAnswer each. A family is asked when no row knows a word:
//
//     const WordFamilies families{{cReqGiftHandle, [](Player &player, std::string_view stem, int number) {
//         const Recipe *recipe = recipes.find(stem);
//         if (recipe) cook(player, *recipe, number);
//         return recipe != nullptr;
//     }}};
#pragma once

#include "localserver/Answers.h"
#include "native/net/ProtocolTypes.h"

namespace localserver {

struct WordFamily {
    NetProtocol::Message request;
    // "mhd1_-4" comes as "mhd1" and -4; without a number, as NO_NUMBER. False: the word is none of this family.
    bool (*answer)(Player &player, std::string_view stem, int number);

    static constexpr int NO_NUMBER = INT32_MIN;
};
using WordFamilies = Rows<WordFamily>;

}  // namespace localserver
