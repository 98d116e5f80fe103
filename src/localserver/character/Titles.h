// Titles of honour, the rows of data::propCoolName. A feature awards one, or says who holds it at the moment:
//
//     awardTitle(winner.me, 129);
//     const TitleRules rules{{127, [](const Player &player) { return isLord(player); }}};
#pragma once

#include "localserver/Answers.h"

namespace localserver {

void awardTitle(Character &character, int title);  // for good

struct TitleRule {
    int title;
    bool (*holds)(const Player &player);
};
using TitleRules = Rows<TitleRule>;

}  // namespace localserver
