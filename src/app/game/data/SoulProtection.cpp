/*
 * Looks up what a soul level or a god power level gives. Soul levels come from the table
 * soulLevels, god power and the names from arrays here. Levels and columns out of range yield 0,
 * null or "", so callers may ask for the level after the last one.
 */
#include "app/game/data/SoulProtection.h"

namespace data {

namespace {

constexpr const char *NAMES[] = {
    "★未激活★",        "★一级神武元神★",  "★二级圣武元神★",  "★三级威武元神★",  "★四级洪武元神★",  "★五级尊武元神★",
    "★六级神威元神★",  "★七级至尊元神★",  "★八级鸿天元神★",  "★九级昊天元神★",  "★十级傲天元神★",  "★啸天元神·乾坤★",
    "★破天元神·无极★", "★鸿钧元神·玄武★", "★九霄元神·白虎★", "★通天元神·朱雀★", "★十绝元神·青龙★",
};

// The first row is level 1; getShenLiAtt subtracts one from both level and column.
constexpr int GOD_POWER[][6] = {
    {3, 5, 2, 3, 100, 1},        {6, 10, 4, 6, 200, 2},         {12, 20, 8, 12, 400, 4},
    {18, 30, 12, 18, 600, 6},    {24, 40, 16, 24, 800, 8},      {36, 60, 24, 36, 1000, 10},
    {48, 80, 32, 48, 1200, 12},  {60, 100, 40, 60, 1400, 14},   {78, 130, 52, 78, 1600, 16},
    {96, 160, 64, 96, 2000, 20}, {120, 200, 80, 120, 2500, 20}, {150, 250, 100, 150, 3000, 20},
};

}  // namespace

int getYuanShenAtt(int level, int column) {
    const SoulLevel *row = soulLevels.find(level);
    if (!row || column < 5 || column > 10) return 0;
    // One pair of values serves all three attacks: columns 5, 7 and 9 give the lowest, 6, 8 and 10
    // the highest.
    return column % 2 ? row->attack : row->attackmax;
}

const SoulReward *getYuanShenReward(int level) {
    const SoulLevel *row = soulLevels.find(level);
    return row ? &row->reward : nullptr;
}

const SoulLevel *getYuanShenInfo(int level) {
    return soulLevels.find(level);
}

int getYuanShenGS(int level) {
    const SoulLevel *row = soulLevels.find(level);
    return row ? row->gs : 0;
}

std::string getYuanShenName(int level) {
    // Rounds up: level 0 gives name 0, levels 1 to 10 name 1, level 160 name 16, the last. Small
    // negative levels would also come to 0, hence the check of the level below.
    const int index = (level + 9) / 10;
    return level >= 0 && index < int(std::size(NAMES)) ? NAMES[index] : "";
}

int getShenLiAtt(int level, int column) {
    if (level < 1 || level > int(std::size(GOD_POWER)) || column < 1 || column > 6) return 0;
    return GOD_POWER[level - 1][column - 1];
}

}  // namespace data
