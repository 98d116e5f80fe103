// The festive tree: every gift box that is opened hangs ornaments on it, and enough of them win a prize for everybody.

#include "app/game/data/Lotteries.h"
#include "localserver/Rewards.h"
#include "localserver/Townsfolk.h"
#include "localserver/chance/Winnings.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace scriptmsg;

// Opening a gift box, from the bag or for ingots, gives a random content and hangs ornaments on
// one tree that the whole world shares. Their number unlocks the stages of a common prize, which
// each player claims for himself and in order. The ornaments are counted only after the box was
// paid for and its content given. Claiming doesn't use them up, so one player's claim takes
// nothing from the others.
constexpr const char *TREE_WINDOW = "1000013";  // as a townsman's answer
constexpr std::string_view STAGES_CLAIMED = "festive prizes";
constexpr int FROM_BAG = 1, FOR_INGOTS = 2;
constexpr int DOUBLE_CHANCE = 20;  // percent

struct Tree {
    static constexpr const char *KEPT_AS = "festive tree";
    int ornaments = 0;
    DATA_FIELDS(ornaments)
};

struct GiftBox {
    int item, price;
    int ornaments;
    int pieces;  // of what it holds
};
// Ordered by grade, since openBox finds the row at grade - 1.
constexpr GiftBox BOXES[]{{data::GIFT_ITEM_1, data::GIFT_VCOIN_1, 30, 1},
                          {data::GIFT_ITEM_2, data::GIFT_VCOIN_2, 60, 2},
                          {data::GIFT_ITEM_3, data::GIFT_VCOIN_3, 100, 3}};
constexpr const char *CONTENTS[]{"五品玄晶", "高级祈灵玉", "高级坐骑经验丹", "天工神符(20%)",
                                 "如意糕",   "节庆烟花",   "二级灵羽"};

int &ornaments(const Player &player) {
    return player.map->world.shared<Tree>().ornaments;
}

void tellTree(Player &player) {
    player.sendScript(s2c_xmastree_info, player.me.number(STAGES_CLAIMED), ornaments(player));
}

bool payAndGive(Player &player, const GiftBox &box, int way, const Rewards &content) {
    // Ingots are paid before the content is given, so the room has to be checked before that, or a
    // full bag would cost the price for nothing.
    if (way == FOR_INGOTS) return hasRoomFor(player, content) && player.pay(INGOTS, box.price) && give(player, content);
    // An empty list means that he has no such box. The trade is then not tried, for it would have
    // nothing to take.
    const std::vector<Item> given = player.bag.portions(box.item, 1);
    if (given.empty()) player.alert("背包中没有" + Reward(box.item).name);
    return !given.empty() && player.bag.trade(given, [&] { return give(player, content); });
}

void openBox(Player &player, int grade, int way, const std::string &) {
    if (grade < 1 || grade > int(std::size(BOXES)) || (way != FROM_BAG && way != FOR_INGOTS))
        return player.alert("没有这种礼盒");
    const GiftBox &box = BOXES[grade - 1];
    // One draw doubles both the content and the ornaments: grade 2 gives 2 pieces and 60
    // ornaments, or 4 and 120.
    const int factor = player.map->world.chance(DOUBLE_CHANCE) ? 2 : 1;
    const Rewards content{{player.map->world.anyOf(CONTENTS), box.pieces * factor}};
    if (!payAndGive(player, box, way, content)) return;

    // Added in 64 bits and cut at the largest int, so a full tree stays full instead of turning
    // negative.
    ornaments(player) = int(std::min<int64_t>(int64_t(ornaments(player)) + box.ornaments * factor, INT32_MAX));
    player.sendScript(s2c_xmastree_open, player.me.number(STAGES_CLAIMED), ornaments(player), std::to_string(factor));
}

void claim(Player &player, int, int, const std::string &) {
    // The number of stages claimed is also the row of the next one, so none can be skipped or
    // taken twice.
    const int claimed = player.me.number(STAGES_CLAIMED);
    if (size_t(claimed) >= data::propServerGift.size()) return player.alert("奖励已全部领取");
    const data::ServerGift &stage = data::propServerGift.rows()[size_t(claimed)];
    if (player.me.level < data::SERVER_PRIZE_LV_LIMIT) return player.alert("等级不足，无法领取");
    if (ornaments(player) < stage.need) return player.alert("饰品数量尚未达到，无法领取");
    // The stage is counted only after the gift succeeded, so a refused one stays open.
    if (!give(player, rewardsOf(stage.item))) return;
    player.me.setNumber(STAGES_CLAIMED, claimed + 1);
    tellTree(player);
}

const ScriptAnswers scripts{
    {c2s_xmastree_info, [](Player &player, int, int, const std::string &) { tellTree(player); }},
    {c2s_xmastree_open, openBox},
    {c2s_xmastree_serverprize, claim},
};
const NpcAnswers talks{
    {"节庆使者", FIRST_PAGE, [](Player &player, const Npc &npc) { say(player, npc, TREE_WINDOW); }},
};
const Commands commands{
    {"ornaments", "COUNT", "hang on the festive tree",
     [](Player &player, const Words &words) -> std::string {
         // The number replaces the one on the tree and isn't added to it; below zero it becomes 0.
         ornaments(player) = std::max(numberAt(words, 0), 0);
         tellTree(player);
         return "";
     }},
};

}  // namespace
}  // namespace localserver
