/*
 * Parses bonus lines written for display and adds up what they give, including the combat power
 * they are worth; nothing is replaced, so repeated calls accumulate.
 */
#include "localserver/Bonus.h"

#include <sstream>

#include "engine/core/Log.h"

namespace localserver {

namespace {

constexpr int LIFE_FOR_A_POINT = 4;  // of combat power

struct Described {
    std::string_view caption;
    std::vector<Range Bonus::*> ranges;
};
const Described RANGES[]{
    {"物理攻击", {&Bonus::attack}}, {"魔法攻击", {&Bonus::magic}},
    {"道术攻击", {&Bonus::spirit}}, {"三系攻击", {&Bonus::attack, &Bonus::magic, &Bonus::spirit}},
    {"物理防御", {&Bonus::armour}}, {"魔法防御", {&Bonus::magicArmour}},
};

void addLine(Bonus &bonus, const std::string &line) {
    std::istringstream words(line);
    std::string caption;
    int low = 0, negatedHigh = 0;
    words >> caption >> low >> negatedHigh;
    // The dash of a range is read as the second number's minus sign: "+50-100" gives 50 and -100,
    // hence 50 to 100. "+72" has no second number, which leaves 0, and max makes it 72 to 72.
    Range amount{low, std::max(low, -negatedHigh)};

    if (caption == "生命上限") {
        bonus.hp += amount.high;
        bonus.power += amount.high / LIFE_FOR_A_POINT;
        return;
    }
    auto known = std::ranges::find(RANGES, caption, &Described::caption);
    if (known == std::end(RANGES)) return engine::logError("server: no such bonus: %s", line.c_str());
    for (Range Bonus::*range : known->ranges) {
        bonus.*range += amount;
        // "三系攻击 +50-100" earns 150 for each of its three ranges, 450 in all.
        bonus.power += amount.low + amount.high;
    }
}

}  // namespace

void Bonus::addDescribed(std::string_view lines) {
    std::istringstream text{std::string(lines)};
    for (std::string line; std::getline(text, line);) addLine(*this, line);
}

}  // namespace localserver
