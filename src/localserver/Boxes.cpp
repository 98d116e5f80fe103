/*
 * Opens items by a table: a box gives everything in its fixed list and, if it has a second list,
 * one random entry of that. The item uses lead to open, which looks up the type, checks the daily
 * limit, draws, hands out and only then counts the use. The weapon box is kept out of the table
 * because its content depends on the player's job.
 */
#include "localserver/Boxes.h"

#include "app/game/data/PropItem.h"
#include "localserver/Days.h"
#include "localserver/Elixirs.h"
#include "localserver/Growth.h"
#include "localserver/world/World.h"
#include "native/net/AlertCodes.h"
#include "native/shared/SharedValues.h"

namespace localserver {
namespace {

constexpr int OPENS = 14;  // a kind of use
constexpr int FIRST_CRYSTAL = 10142, FIRST_FEATHER = 10265, FIRST_PILL = 10116;
constexpr int FIRST_GEM = 10300, GEM_COLOURS = 4, GEM_GRADES = 10;
constexpr int FIRST_GEM_CHEST = 10400, GEM_CHESTS = 7, FIRST_COLOUR_BAG = 10432, FIRST_GRADE_BAG = 10437,
              GRADE_BAGS = 4;
constexpr int WEAPON_BOX = 15157, FIRST_BOXED_WEAPON = 20132;  // one for each job

// Grades count from 1.
Rewards grades(int firstType, int lowest, int highest) {
    // For example, grades(FIRST_CRYSTAL, 3, 5) gives the types 10144 to 10146.
    Rewards items;
    for (int grade = lowest; grade <= highest; ++grade) items.emplace_back(firstType + grade - 1);
    return items;
}

// Each colour takes GEM_GRADES consecutive types, so grade 2 of the third colour is 10300 + 2 * 10
// + 1 = 10321. gems(1, 3) yields twelve rewards.
Rewards gems(int lowest, int highest) {
    Rewards items;
    for (int colour = 0; colour < GEM_COLOURS; ++colour)
        for (const Reward &gem : grades(FIRST_GEM + colour * GEM_GRADES, lowest, highest)) items.push_back(gem);
    return items;
}

// An empty first list with a filled second one means that the box gives just one drawn thing. A
// type should stand here once, as open takes the first match.
std::vector<Box> makeBoxes() {
    std::vector<Box> boxes{
        {10086, {{"金币", 1'000'000}}},
        {10087, {{"金币", 2'000'000}}},
        {10088, {{"金币", 5'000'000}}},
        {10206, {{"绑定元宝", 18}}},
        {10207, {{"绑定元宝", 88}}},
        {10208, {{"绑定元宝", 388}}},

        {10060, {{"经验", 500}}},
        {.type = 10079, .all = {{"经验", 2000}}, .aDay = 3},
        {.type = 10080, .all = {{"经验", 8000}}, .aDay = 3},
        {.type = 10081, .all = {{"经验", 30'000}}, .aDay = 3},
        {10131, {{"经验", 1000}}},
        {10132, {{"经验", 5000}}},
        {10133, {{"经验", 25'000}}},
        {10174, {{"经验", 300}}},
        {10171, {{"魂石", 200}}},

        {10061, {{"金创药(中)", 30}, {"魔力药(中)", 30}, {"新手传送石"}, {"会员体验卡"}, {"金币(绑定)", 5000}}},
        {10441, {{"强效太阳水", 20}, {"二品玄晶", 3}, {"双倍宝典"}, {"绑定元宝", 50}}},
        {10442, {{"超级太阳水", 20}, {"四品玄晶", 3}, {"三倍宝典"}, {"绑定元宝", 200}}},
        {10446, {{"百年雪参", 5}}},
        {10448, {{"强效太阳水包", 6}}},
        {10447, {}, {{"淡青灵珠"}, {"深蓝灵珠"}, {"紫金灵珠"}}},
        {10436, {}, {{"金条"}, {"祝福油"}, {"双倍宝典"}, {"三品玄晶"}, {"进阶石", 2}, {"千年雪参"}}},
        {10141, {}, {{"金锭"}, {"超级祝福油"}, {"三倍宝典"}, {"五品玄晶"}, {"进阶石", 5}, {WEAPON_BOX}}},
        {10848, {}, {{"五品玄晶", 2}, {"进阶石", 10}, {"高级祈灵玉", 3}}},
        {10849, {}, {{"七品玄晶"}, {"进阶石", 30}, {"高级祈灵玉", 10}}},
        {10850, {}, {{"九品玄晶"}, {"转生石", 10}, {WEAPON_BOX}}},

        {10082, {}, grades(FIRST_CRYSTAL, 1, 3)},
        {10443, {}, grades(FIRST_CRYSTAL, 3, 5)},
        {10444, {}, grades(FIRST_CRYSTAL, 5, 7)},
        {10445, {}, grades(FIRST_CRYSTAL, 7, 9)},
        {10851, {{"五品玄晶"}}},
        {10852, {{"七品玄晶"}}},
        {10853, {{"九品玄晶"}}},
        {10854, {}, grades(FIRST_FEATHER, 3, 5)},
        {10857, {}, gems(1, 3)},
        {10860, {}, grades(FIRST_PILL, 1, 5)},
    };
    // Chest 10400 draws among the four colours of grade 1, chest 10406 among those of grade 7.
    for (int i = 0; i < GEM_CHESTS; ++i) boxes.push_back({FIRST_GEM_CHEST + i, {}, gems(i + 1, i + 1)});
    // These are 10437 to 10440; 10436, between them and the colour bags, has its own row above.
    for (int i = 0; i < GRADE_BAGS; ++i) boxes.push_back({FIRST_GRADE_BAG + i, {}, gems(i + 1, i + 1)});
    for (int i = 0; i < GEM_COLOURS; ++i)
        boxes.push_back({FIRST_COLOUR_BAG + i, {}, grades(FIRST_GEM + i * GEM_GRADES, 1, 3)});
    return boxes;
}

bool open(Player &player, const Item &item) {
    const auto box = std::ranges::find(allBoxes(), item.type, &Box::type);
    const std::string counter = "opened " + std::to_string(item.type);
    // An aDay of 0 skips the count. With 3, the fourth use of the day finds 3 counted and is
    // refused; each type has its own counter.
    if (box == allBoxes().end() || (box->aDay && countToday(player, counter) >= box->aDay)) {
        player.alert(box == allBoxes().end() ? "暂时无法使用" : "今日使用次数已达上限");
        return false;
    }

    Rewards content = box->all;
    if (content.size() == 1 && content.front().name == "经验" && !canLearn(player)) return false;
    if (!box->oneOf.empty()) content.push_back(player.map->world.anyOf(box->oneOf));
    if (!give(player, content)) return false;
    // Counted after give has succeeded, so a failed opening costs none of the day's uses.
    if (box->aDay) addToday(player, counter);
    if (content.size() < 2) return true;  // a pill or a gold bar is no chest, however many are used at once
    for (const Reward &found : content)
        player.data(AlertDataCode::CHEST_ITEM, found.name + "," + std::to_string(found.count));
    return true;
}

// Counts on the jobs being numbered consecutively from CARRER_ZS: that job gets 20132, the next
// one 20133.
bool openWeaponBox(Player &player, const Item &) {
    return player.bag.add(FIRST_BOXED_WEAPON + player.me.job - resmng::CARRER_ZS, 1, Bag::FOUND);
}

const ItemUses uses{{.kind = OPENS, .use = open}, {.type = WEAPON_BOX, .use = openWeaponBox}};

}  // namespace

// Built at the first call and never changed after it, so iterators and references into it hold.
const std::vector<Box> &allBoxes() {
    static const std::vector<Box> BOXES = makeBoxes();
    return BOXES;
}

}  // namespace localserver
