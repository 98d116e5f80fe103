/*
 * Remembers what lies reserved for somebody, so that it reaches him after a restart. noteDrops()
 * writes the present state into `lying`; clearGround(), a repair, moves that into `left`, and
 * handOver(), a greeting, gives a player his share of `left` and strikes it out.
 */
#include "localserver/world/UnclaimedDrops.h"

#include "localserver/Rewards.h"
#include "localserver/instances/Instance.h"
#include "localserver/social/Roster.h"
#include "localserver/world/Drop.h"

namespace localserver {

namespace {

struct OwnedStack {
    std::string owner;
    int type = 0, count = 0;
    DATA_FIELDS(owner, type, count)
};

struct UnclaimedDrops {
    static constexpr const char *KEPT_AS = "drops";
    std::vector<OwnedStack> lying, left;  // now, and by a server that has ended
    DATA_FIELDS(lying, left)
};

void clearGround(World &world) {
    UnclaimedDrops &drops = world.shared<UnclaimedDrops>();
    // `lying` is emptied as it is taken, so that no stack is moved twice; stacks whose owner is no
    // longer among the characters are dropped.
    for (OwnedStack &stack : std::exchange(drops.lying, {}))
        if (std::ranges::count(world.characters.all(), stack.owner, &Character::seed)) drops.left.push_back(stack);
}

void handOver(Player &player) {
    std::vector<OwnedStack> &left = worldOf(player).shared<UnclaimedDrops>().left;
    const auto isOwn = [&player](const OwnedStack &stack) { return stack.owner == player.me.seed; };
    Rewards own;
    for (const OwnedStack &stack : left)
        if (isOwn(stack)) own.emplace_back(stack.type, stack.count);
    if (own.empty()) return;
    std::erase_if(left, isOwn);
    giveSurely(player, own);
    alertSoon(player, "已找回未拾取的战利品");
}

const Repairs repairs{{clearGround}};
const Greetings greetings{{handOver}};

}  // namespace

void noteDrops(World &world) {
    std::vector<OwnedStack> &lying = world.shared<UnclaimedDrops>().lying;
    lying.clear();
    world.eachMap([&lying](const Map &map) {
        for (const auto &[id, actor] : map.actors()) {
            const auto *drop = dynamic_cast<const Drop *>(actor.get());
            // In an instance a drop counts once the instance is won, elsewhere while it is
            // reserved; one without an owner is passed over.
            if (!drop || drop->owner.empty() || !(map.instance ? map.instance->isWon() : drop->isReserved())) continue;
            lying.push_back({drop->owner, drop->stack.typeId ? drop->stack.typeId : GOLD_ITEM, drop->stack.count});
        }
    });
}

}  // namespace localserver
