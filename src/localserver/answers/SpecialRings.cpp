// Special rings: raising one, composing their materials, the free ones, and summoning a team.

#include "app/game/data/SpecialRings.h"

#include "localserver/Carts.h"
#include "localserver/Days.h"
#include "localserver/Forge.h"
#include "localserver/Growth.h"
#include "localserver/Player.h"
#include "localserver/Rewards.h"
#include "localserver/RingPowers.h"
#include "localserver/TopUp.h"
#include "localserver/Travel.h"
#include "localserver/social/Roster.h"
#include "localserver/social/Teams.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {
namespace {

// Answers the requests to raise a ring, to compose ring materials, to claim earned rings and to
// call the team together. Raising and composing portion out their materials and hand them to
// bag.trade with a deal that pays the gold and makes the result. Claiming compares what a
// condition has earned with a stored count of what was handed over; the daily due at the end feeds
// the conditions that depend on days played. Summoning goes through the team's names and brings
// over those who can come.
constexpr int RING_RAISED = 0, MATERIAL_COMPOSED = 1;  // which tab the answer redraws
constexpr const char *DAYS_PLAYED = "ring days";

// The text is the position of a crystal, or empty.
void raise(Player &player, int mainPosition, int otherPosition, const std::string &crystalPosition) {
    const std::optional<Item> ring = itemInBag(player, mainPosition), other = itemInBag(player, otherPosition);
    const std::optional<Item> crystal = itemInBag(player, numberIn(crystalPosition, 0, -1));
    const int bonus = crystal ? data::ringCrystalBonus(crystal->type) : 0;
    // The same position named twice is refused, or one ring would serve both as the one raised and
    // as the one used up.
    if (!ring || !other || mainPosition == otherPosition || ring->type != other->type ||
        !data::isRingOfLevels(ring->type))
        return player.alert("升级需要两个相同的戒指");
    const data::RingLevel *level = data::ringLevels.find(data::ringLevel(ring->type));
    if (!level) return player.alert("该戒指已达最高级");
    // An empty text means no crystal. A position without a fitting crystal is refused instead of
    // being tried without the bonus that the player expects.
    if (!crystalPosition.empty() && bonus == 0) return player.alert("结晶石不足");
    if (!holds(player, data::CORUNDUM, 1)) return;

    std::vector<Item> given = player.bag.portions(data::CORUNDUM, 1);
    given.push_back(*other);
    if (crystal) given.push_back({.position = crystal->position, .count = 1});  // it only helps, and binds nothing
    // Drawn once, before the trade, so that the deal and the message below speak of the same
    // outcome. A ring's 30 and a crystal's 10 make 40.
    const bool success = succeeds(player, level->prob + bonus);
    const auto forge = [&] {
        if (!player.pay(GOLD, level->need_money)) return false;
        // The levels of a ring have types that follow each other, so the next level is type + 1. A
        // failure still returns true: gold and materials are spent, and the main ring stays as it
        // was.
        if (success) reforge(player, *ring, ring->type + 1);
        return true;
    };
    if (!player.bag.trade(given, forge)) return;
    // The second ring is gone either way, but the crystals from its strengthening come back after
    // success and failure alike. They are reckoned from the copy.
    giveSurely(player, crystalsIn(*other));
    player.alert(success ? "特戒升级成功" : "特戒升级失败");
    player.sendScript(scriptmsg::s2c_specialring_result, RING_RAISED);
}

// Bound and unbound stacks are used apart. The text is "1" for as many as material and gold allow.
void compose(Player &player, int typeId, int bound, const std::string &all) {
    const data::RingRecipe *recipe = data::ringRecipes.find(typeId);
    std::vector<Item> stacks = player.bag.itemsIn(Store::Bag);
    // Drops other types and the wrong binding: 1 keeps bound stacks, any other number the unbound
    // ones.
    std::erase_if(stacks, [&](const Item &item) { return item.type != typeId || isBound(item) != (bound == 1); });
    int held = 0;
    for (const Item &stack : stacks) held += stack.count;
    if (!recipe || held < recipe->need_num) return player.alert("材料不足");

    // With 17 held, 5 needed, 2000 gold and a price of 1000, the material allows 3 and the gold 2,
    // so 2 are made. Both numbers of the recipe must be above 0, as they divide.
    const int most = std::min(held / recipe->need_num, player.me.gold / recipe->need_money);
    // At least 1 is tried even when the gold allows none, so that the payment in the deal gives
    // the refusal.
    const int count = all == "1" ? std::max(most, 1) : 1;
    const std::vector<Item> taken = portionsOf(stacks, count * recipe->need_num);
    // Widened before multiplying, because price times count may not fit an int.
    const int64_t cost = int64_t(recipe->need_money) * count;
    const auto melt = [&] {
        return player.bag.hasRoomFor(recipe->target, count) && player.pay(GOLD, cost) &&
               player.bag.add(recipe->target, count);
    };
    if (!player.bag.trade(taken, melt)) return;
    player.alert("合成成功");
    player.sendScript(scriptmsg::s2c_specialring_result, MATERIAL_COMPOSED);
}

// How many rings a character has earned by each condition of the catalogue, from the first.
constexpr int (*EARNED[])(const Character &me){
    // The order is that of the kinds, which claim uses as index + 1. The first three are earned
    // once at most; the last grows by one a week, so 20 days give 2.
    [](const Character &me) { return int(vipLevel(me) >= 8); },
    [](const Character &me) { return int(me.level >= 60); },
    [](const Character &me) { return int(me.number(DAYS_PLAYED) >= 30); },
    [](const Character &me) { return me.number(DAYS_PLAYED) / 7; },
};

void claim(Player &player, int kind, int, const std::string &) {
    const auto entry = std::ranges::find(data::ringCatalogue, kind, &data::RingEntry::gettype);
    // The kind comes from the client, so its range is tested before it serves as an index.
    if (kind < 1 || kind > int(std::size(EARNED)) || entry == data::ringCatalogue.end()) return;
    const std::string key = "rings claimed " + std::to_string(kind);
    const int earned = EARNED[kind - 1](player.me), claimed = player.me.number(key);
    if (earned <= claimed) return player.alert(claimed > 0 ? "已经领取过了" : "未达到领取条件");
    // One ring for each request: with 2 earned and 1 claimed, one is given and the count becomes
    // 2. The count rises only if give succeeded, so a failed gift can be claimed again.
    if (give(player, {{entry->name}})) player.me.setNumber(key, claimed + 1);
}

bool hasCart(const Player &player) {
    // Owners are compared by address. A cart whose master is gone yields null and so belongs to
    // nobody here.
    const auto isOwn = [&player](const Cart &cart) { return cart.master.lock().get() == &player; };
    return player.map->nearest<Cart>(player.tile, INT32_MAX, isOwn) != nullptr;
}

// The memory ring brings the players of its wearer's team to him, from and to wherever one gets on foot. Whoever has a
// cart stays with it: no friend spares him the road.
void summonTeam(Player &player, int, int, const std::string &) {
    const Team *team = teamOf(worldOf(player), player.name);
    const auto isInTheOpen = [](const Player &one) { return one.alive() && one.map->isOpen(); };
    if (levelOfWorn(player, Ring::Memory) == 0) return player.alert("请先佩戴记忆戒指");
    if (!team) return player.alert("你还没有队伍");
    if (!isInTheOpen(player)) return player.alert("此处无法召唤队友");

    int called = 0;
    // Runs over a copy of the names, so the loop holds even if bringing someone changes the team.
    for (const std::string &name : std::vector(team->members)) {
        Player *member = playerNamed(worldOf(player), name);
        // Skips names without a player in the world, the wearer himself, the dead, those on closed
        // maps and those with a cart. The null test must come first, as the others read the
        // member.
        if (!member || member == &player || !isInTheOpen(*member) || hasCart(*member)) continue;
        bring(*member, player.map->row.id, player.tile);
        ++called;
    }
    if (called == 0) player.alert("没有可以召唤的队友");
}

const ScriptAnswers scripts{
    {scriptmsg::c2s_specialring_jiyi_use, summonTeam},
    {scriptmsg::c2s_specialring_upgrade_ring, raise},
    {scriptmsg::c2s_specialring_upgrade_cailiao, compose},
    {scriptmsg::c2s_specialring_get_reward, claim},
};

// Adds one for each daily due; two of the conditions in EARNED live on this number.
const DailyDues dues{{[](Player &player) { player.me.addNumber(DAYS_PLAYED); }}};

}  // namespace
}  // namespace localserver
