// Titles of honour, the rows of data::propCoolName. Those for rank, membership, forging and marriage follow from the
// character itself. The others are awarded by the feature in which they are won:
//
//     awardTitle(winner.me, 129);
#pragma once

namespace localserver {

struct Character;

void awardTitle(Character &character, int title, bool held = true);

}  // namespace localserver
