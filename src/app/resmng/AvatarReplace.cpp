/*
 * Chooses the look that is drawn for a weapon, cloak or cloth id. Each public function first
 * checks whether the animations of the wanted look are there and, if so, gives the id back
 * unchanged. Otherwise it searches a table of id ranges, and an id without a row stays as it is.
 * The tables are constant and nothing is remembered, so a look appears by itself once its files
 * have arrived and it is asked for again.
 */
#include "app/resmng/AvatarReplace.h"

#include <initializer_list>
#include <span>
#include <string>

#include "app/BuildConfig.h"
#include "app/resmng/Settings.h"
#include "native/model/AnimationFile.h"

namespace resmng {

namespace {

// Looks from the first to the last id are drawn as another one.
struct Replacement {
    // Both ends belong to the range: {1012, 1014, 1011} draws 1012, 1013 and 1014 as 1011. A
    // single id is written twice.
    int first, last, drawn;
};

constexpr Replacement WEAPON_REPLACE_TBL[]{
    {1012, 1014, 1011}, {1032, 1032, 1011}, {1057, 1057, 1017}, {1019, 1021, 1018}, {1023, 1023, 1018},
    {1026, 1028, 1025}, {1031, 1031, 1025}, {1059, 1059, 1029}, {1024, 1024, 1037}, {1038, 1038, 1037},
    {1040, 1040, 1037}, {1042, 1042, 1037}, {1051, 1051, 1037}, {1055, 1055, 1037}, {1058, 1058, 1039},
    {1015, 1016, 1044}, {1030, 1030, 1044}, {1041, 1041, 1044}, {1050, 1050, 1044}, {1053, 1054, 1044},
    {1034, 1036, 1049}, {1043, 1043, 1049}, {1052, 1052, 1049}, {1056, 1056, 1049},
};

constexpr Replacement CLOAK_REPLACE_TBL[]{
    {1112, 1113, 1111}, {2111, 2113, 1111}, {3111, 3113, 1111}, {4111, 4113, 1111}, {5112, 5115, 5111},
};

// Rows that both sets of clothes share.
constexpr Replacement CLOTH_COMMON[]{
    {1022, 1022, 1009}, {1030, 1030, 1009}, {1029, 1029, 1010}, {1032, 1032, 1010}, {1025, 1025, 1018},
    {1031, 1031, 1018}, {1027, 1028, 1026}, {1033, 1035, 1026}, {4004, 4004, 4001}, {4011, 4011, 4001},
    {4021, 4022, 4001}, {4031, 4032, 4001}, {4041, 4044, 4001}, {4051, 4052, 4001}, {4061, 4061, 4001},
    {4065, 4065, 4001}, {4003, 4003, 4002}, {4012, 4016, 4002}, {4024, 4026, 4002}, {4033, 4036, 4002},
    {4045, 4046, 4002}, {4053, 4056, 4002}, {4062, 4064, 4002}, {4066, 4066, 4002}, {4081, 4081, 4082},
    {4815, 4815, 4813}, {4817, 4817, 4813}, {4819, 4819, 4813}, {9001, 9006, 9101}, {9102, 9114, 9101},
};
constexpr Replacement CLOTH_LARGE[]{
    {72, 76, 71},       {78, 82, 77},       {1006, 1008, 1005}, {1017, 1017, 1005}, {1013, 1016, 1012},
    {1011, 1011, 1019}, {1020, 1020, 1019}, {1023, 1024, 1019}, {9115, 9115, 9101},
};
constexpr Replacement CLOTH_SMALL[]{
    {1005, 1008, 1003},
    {1011, 1017, 1003},
    {1019, 1020, 1003},
    {1023, 1024, 1003},
};

using Table = std::span<const Replacement>;

// The id itself when the table has no entry.
int find(Table table, int id) {
    // The first matching row wins and its result is not looked up again, so a row must name the
    // final look.
    for (const Replacement &row : table)
        if (id >= row.first && id <= row.last) return row.drawn;
    return id;
}

// Weapons and clothes of players exist twice, the second time 1000 lower.
int findWithTwin(Table table, int id) {
    int drawn = find(table, id);
    // Weapon 12 has no row, so 1012 is looked up, gives 1011 and becomes 11. Without a row for the
    // twin either, adding and taking off 1000 gives the id back.
    return drawn == id && id < 100 ? find(table, id + 1000) - 1000 : drawn;
}

bool isComplete(const std::string &part, int id, std::initializer_list<int> directions) {
    // Once the download counts as done, no file is looked for.
    if (getDownloadStatus()) return true;
    // One missing direction is enough to replace the look. Weapon 1012 in direction 4 is
    // "hum/weapon/101204"; the 64-bit product keeps large ids from overflowing.
    for (int direction : directions)
        if (!isAnimateBinExists("hum/" + part + "/" + std::to_string(int64_t(id) * 100 + direction))) return false;
    return true;
}

constexpr int FIRST_MONSTER = 4000;
bool isCart(int cloth) {
    return cloth == 4813 || cloth == 4815 || cloth == 4817 || cloth == 4819;
}

bool isClothComplete(int id) {
    // Must come before the test for monsters, since cart ids also lie above 4000 and would then
    // need directions 4 and 7 too.
    if (isCart(id)) return isComplete("cloth", id, {0, 1});
    if (id >= FIRST_MONSTER) return isComplete("cloth", id, {0, 1, 4, 7});
    return isComplete("cloth", id, {0, 1, 2, 4, 5, 7});
}

}  // namespace

int get_weapon_replace(int id) {
    return isComplete("weapon", id, {0, 1, 2, 4, 5, 7}) ? id : findWithTwin(WEAPON_REPLACE_TBL, id);
}

int get_cloak_replace(int id) {
    // Cloaks do without direction 7 and without the lower twin ids, hence the plain find().
    return isComplete("cloak", id, {0, 1, 2, 4, 5}) ? id : find(CLOAK_REPLACE_TBL, id);
}

int get_cloth_replace(int id) {
    if (isClothComplete(id)) return id;
    int drawn = findWithTwin(CLOTH_COMMON, id);
    if (drawn != id) return drawn;
    // Reached only when the shared rows have nothing. Cloth 6 goes by its twin 1006 and becomes 3
    // with the small art, 5 with the large.
    return findWithTwin(BuildConfig::get().edition.smallArt ? Table(CLOTH_SMALL) : Table(CLOTH_LARGE), id);
}

}  // namespace resmng
