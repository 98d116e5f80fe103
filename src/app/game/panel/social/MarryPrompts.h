// The questions of a wedding and of a divorce. They belong to the HUD, and nothing is asked without one.
#pragma once

#include <string>

constexpr const char *SECOND_RING_WARNING = "你将拥有多枚结婚戒指,结婚戒指绑定且只能配带一个";

bool checkIsHadRing();  // anywhere: worn, in the bag, in a store

// Who asks stands in the main character's mMarryFrom or mDivorceFrom.
enum class MarryInfo { Proposal = 2, Divorce = 3 };
void showMarryInfo(MarryInfo kind);

// The vow of the groom (1) or the bride (2); `value` goes back with the answer. 0: there is no wedding any more.
void marryShowPledge(int who, int value, const std::string &partner);

// What the matchmaker asks before she is told.
void confirmPeaceDivorce(int npc);
void confirmForceDivorce(int npc);
