// The bag: using, wearing, moving, picking up.

#include "app/game/data/PropItem.h"
#include "localserver/Answers.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Forge.h"
#include "localserver/Growth.h"
#include "localserver/Talk.h"
#include "localserver/Travel.h"
#include "localserver/Wording.h"
#include "localserver/character/Guilt.h"
#include "localserver/social/Guilds.h"
#include "localserver/world/Drop.h"
#include "localserver/world/Herb.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {
namespace {

using namespace NetProtocol;

// Answers what a player does with his items: using, wearing, moving, destroying and picking up, as
// well as travelling by stone. useItem looks for a matching row in uses and runs its function
// inside a trade that also carries what is left of the stack. Such a function returns whether the
// item was really used, so it returns false to refuse or merely to ask. Positions in the guild's
// warehouse are passed on to the guild's own functions. The commands at the end set up and check
// the same state.
constexpr int RANDOM_SCROLL = 10001, HOME_SCROLL = 10002, HOME_STONE = 10289, GUILD_HOME_STONE = 10091;
constexpr int BEGINNERS_STONE = 10040, TRAVEL_STONE = 10041, TRAVEL_CHARM = 10129;
constexpr int BLESSING_OIL = 10037, REPAIR_OIL = 10039, GREAT_BLESSING_OIL = 10043, MOST_LUCK = 7;
// These are values of sub_type in the item table, not item types like the numbers above.
constexpr int POTION = 7, SUN_WATER = 8, BUNDLE = 9, ATONEMENT = 10, TONIC = 11;

// The type must have a row, as the result of find is used unchecked. useItem makes sure of it
// before any use function runs.
const data::PropItem &rowOf(const Item &item) {
    return *data::propItem.find(item.type);
}

bool drink(Player &player, const Item &item) {
    // The armour columns of a potion's row hold the amounts that it heals.
    player.heal(rowOf(item).ac, rowOf(item).mac);
    return true;
}

bool unpack(Player &player, const Item &bundle) {
    // In a bundle's row ac is the type inside and duramax the number of pieces. The result of add
    // passes through, so a bundle that could not be unpacked does not count as used.
    return player.bag.add(rowOf(bundle).ac, rowOf(bundle).duramax);
}

bool recover(Player &player, const Item &item) {
    const data::PropItem &row = rowOf(item);
    // Both amounts travel in one number, mc in the low eight bits: dc 3 and mc 5 give 773. They
    // stay apart only while mc is below 256.
    player.setStatus(RECOVERY, row.ac, row.dc << 8 | row.mc);
    player.change(row.dc, row.mc, row.ac);
    return true;
}

bool atone(Player &player, const Item &item) {
    const int guilt = pkValueOf(player.me);
    // Without guilt there is nothing to take off, so the item is refused and not used.
    if (guilt == 0) {
        player.alert("你没有PK值，无需使用");
        return false;
    }
    setPkValue(player, guilt - rowOf(item).ac);
    return true;
}

// "" when there is something for this oil to do.
std::string whyNoOil(const Item *weapon, int oil) {
    if (!weapon) return "请先装备武器";
    if (oil == REPAIR_OIL) return weapon->durability < weapon->mostDurability ? "" : "武器无需修理";
    // Both blessing oils end here, so neither raises a weapon that has already reached 7.
    return weapon->luck < MOST_LUCK ? "" : "武器的幸运已达上限";
}

// The plain blessing works the less often the luckier the weapon is.
bool anoint(Player &player, const Item &oil) {
    // Luck 0 is blessed in 80 of 100 cases, luck 6 in 20. The curse is rolled only after the
    // blessing has failed: at luck 3 that makes 50 percent blessed, 10 cursed and 40 unchanged.
    constexpr int BLESSED_PERCENT = 80, HARDER_PERCENT = 10, CURSED_PERCENT = 20;
    const Item *worn = player.bag.at(resmng::ITEM_WEAPON_POSITION);
    if (const std::string refusal = whyNoOil(worn, oil.type); !refusal.empty()) {
        player.alert(refusal);
        return false;
    }
    // The changes are made on a copy, which takes effect only when it is put back below. It keeps
    // its position, so it returns to the weapon's place.
    Item weapon = *worn;
    World &world = player.map->world;
    if (oil.type == REPAIR_OIL) {
        weapon.durability = weapon.mostDurability;
        weapon.state = 0;
        player.alert("武器已修复");
    } else if (oil.type == GREAT_BLESSING_OIL || world.chance(BLESSED_PERCENT - HARDER_PERCENT * weapon.luck)) {
        ++weapon.luck;
        player.alert("武器得到了祝福，幸运+1");
    } else if (world.chance(CURSED_PERCENT)) {
        --weapon.luck;
        player.alert("武器受到了诅咒，幸运-1");
    } else {
        player.alert("武器没有任何变化");
    }
    player.bag.put(weapon);
    // Even an oil that changed nothing or brought a curse has been used.
    return true;
}

bool jump(Player &player, const Item &) {
    const Ground &ground = player.map->ground;
    engine::Random &random = player.map->world.random;
    // Tiles count from 0, so the last one is the width or height less 1.
    player.jumpTo({random.between(0, ground.width() - 1), random.between(0, ground.height() - 1)});
    player.arrived();
    return true;
}

bool goHome(Player &player, const Item &) {
    return bring(player, HOME_MAP);
}

// The key under which a visit is remembered. The deed row that writes it and mayTravelTo, which
// reads it, must build it alike, or visited maps would be forgotten.
std::string visitNote(std::string_view map) {
    return "visited " + std::string(map);
}

// Maps that one has been to, and could walk to.
bool mayTravelTo(const Player &player, const std::string &map) {
    const auto touches = [&map](const WayRow &way) { return way.map == map || way.otherMap == map; };
    // Home needs no earlier visit, but like the others it must lie at one end of some way.
    return (map == HOME_MAP || player.me.number(visitNote(map))) && std::any_of(ways.begin(), ways.end(), touches);
}

// The journey uses the stone, not the question.
bool askWhereTo(Player &player, const Item &stone) {
    std::vector<TalkButton> buttons;
    // The button carries the map's id behind the word travel, and the choice comes back to
    // travelByStone, which tests the map again.
    for (const MapRow &map : maps)
        if (mayTravelTo(player, map.id)) buttons.push_back({map.name, "talk", "travel_" + map.id});
    player.send(cNotifyItemTalk, stone.type, 0, rowOf(stone).name,
                talkPage({"你想去哪里？到过的地方，转眼就到。"}, buttons));
    return false;
}

const ItemUses uses{
    {.type = RANDOM_SCROLL, .use = jump},
    {.type = HOME_SCROLL, .use = goHome},
    {.type = HOME_STONE, .use = goHome},
    {.type = GUILD_HOME_STONE, .use = goHome},
    {.type = BEGINNERS_STONE, .use = askWhereTo},
    {.type = TRAVEL_STONE, .use = askWhereTo},
    {.type = TRAVEL_CHARM, .use = askWhereTo},
    {.type = BLESSING_OIL, .use = anoint},
    {.type = GREAT_BLESSING_OIL, .use = anoint},
    {.type = REPAIR_OIL, .use = anoint},
    {.kind = POTION, .use = drink},
    {.kind = SUN_WATER, .use = drink},
    {.kind = BUNDLE, .use = unpack},
    {.kind = ATONEMENT, .use = atone},
    {.kind = TONIC, .use = recover},
};

// One piece goes, or one of the uses of the piece on top. A bundle's durability is what it holds.
Item restAfterUse(Item rest) {
    // With 3 pieces of 5 uses each, a use first lowers the durability from 5 to 4. At 1 the piece
    // is spent: 2 pieces remain and the next one starts with 5 again. The last piece leaves a
    // count of 0.
    if (rest.durability <= 1 || rowOf(rest).sub_type == BUNDLE) {
        rest.durability = rest.mostDurability;
        --rest.count;
    } else {
        --rest.durability;
    }
    return rest;
}

void useItem(Player &player, Packet &in) {
    int position = in.read_int(), type = in.read_int();
    Item *item = player.bag.at(position);
    const data::PropItem *row = item ? data::propItem.find(item->type) : nullptr;
    // The client names the type as well as the position, so a request about an item that has since
    // moved or changed is dropped. The row is tested first, because it is null when the cell is
    // empty.
    if (!row || item->type != type || !Bag::isInBag(position) || !player.alive()) return;
    // Anything with a place on the body is put on, so a row in uses would have no effect for it.
    if (wornPosition(type)) return player.bag.wear(position);

    // A row for the exact type goes before one for the kind, which lets single items differ from
    // the rest of their kind.
    const ItemUse *use = ItemUses::find([type](const ItemUse &use) { return use.type == type; });
    // Rows made for a type do not set a kind and must stay out of this search, or they might match
    // items they were not meant for.
    if (!use) use = ItemUses::find([row](const ItemUse &use) { return !use.type && use.kind == row->sub_type; });
    if (!use) return player.alert("此物品无法直接使用");

    const Item used = *item;  // what it does may move everything
    player.bag.tradeAllBut(restAfterUse(used), [&] { return use->use(player, used); });
}

void travelByStone(Player &player, uint32_t stoneType, const std::string &map) {
    // The stone's type comes with the request, so it has to be one of the three and lie in the
    // bag. The map is checked anew as well, since the list of buttons was only an offer.
    const bool isStone = stoneType == BEGINNERS_STONE || stoneType == TRAVEL_STONE || stoneType == TRAVEL_CHARM;
    const Item *stone = isStone ? player.bag.find(int(stoneType)) : nullptr;
    if (!stone || !mayTravelTo(player, map)) return player.alert("无法传送");
    // The client hears of the stone after the journey, which would take the word about the uses left off the screen.
    player.bag.tradeAllBut(restAfterUse(*stone), [&] { return travel(player, map); });
}

void destroy(Player &player, Packet &in) {
    const int position = in.read_int(), type = in.read_int();
    // Must come before the look into the bag, as these positions belong to the guild's store and
    // not to the player.
    if (isInGuildStore(position)) return destroyInGuildStore(player, position, type);
    const Item *item = player.bag.at(position);
    if (!item || item->type != type || !Bag::isInBag(position)) return;
    // The whole stack goes, not a single piece.
    if (mayPartWith(player, data::Parting::Destruction, *item)) player.bag.take(position, item->count);
}

void pickUp(Player &player, Packet &in) {
    Actor *thing = player.map->find(in.read_uint());
    // If the id finds nothing, both casts give null and the request ends without a word. Herbs
    // leave here, before the tests of life and distance that are made for drops.
    if (auto *herb = dynamic_cast<Herb *>(thing)) return herb->gather(player);
    auto *drop = dynamic_cast<Drop *>(thing);
    if (!drop || !player.alive() || distance(drop->tile, player.tile) > 2) return;
    if (!drop->isFor(player)) return player.alert("物品属于其他玩家");

    // Copied, because the stack is still needed after the drop has left the map.
    Stack stack = drop->stack;
    // The client offers to wear what was found, without asking whose job or gender it is for.
    const data::PropItem *row = data::propItem.find(stack.typeId);
    // FOUND is kept for things that fit this character, so the offer to wear does not come up for
    // the others.
    const Bag::Reason reason = row && fits(player.me, *row) ? Bag::FOUND : Bag::GAIN;
    // Type 0 is gold. Items go into the bag right here, while gold is only tested for room and
    // paid after the removal. If either fails, the drop stays on the ground.
    if (stack.typeId ? !player.bag.add(stack.typeId, stack.count, reason) : !player.hasRoomFor(GOLD, stack.count))
        return;
    drop->map->remove(*drop);
    if (!stack.typeId) player.earn(GOLD, stack.count);
}

const Answers rows{
    {cReqBagUseItem, useItem},
    {cReqPickUp, pickUp},
    {cReqUndressItem, [](Player &player, Packet &in) { player.bag.takeOff(in.read_int()); }},
    {cReqItemPositionExchange,
     [](Player &player, Packet &in) {
         int from = in.read_int(), to = in.read_int();
         // One end in the guild's warehouse is enough to make it the guild's affair.
         if (isInGuildStore(from) || isInGuildStore(to)) return exchangeWithGuild(player, from, to);
         player.bag.move(from, to);
     }},
    {cReqSplitItem,
     [](Player &player, Packet &in) {
         // Read into variables one after the other, because the order of two reads within one
         // argument list is not fixed.
         int position = in.read_int(), count = in.read_int();
         player.bag.split(position, count);
     }},
    {cReqFoldUpItem, [](Player &player, Packet &in) { player.bag.foldUp(in.read_int()); }},
    {cReqDestoryItem, destroy},
};

const WordAnswers words{{cReqItemTalk, "travel", travelByStone}};

// Every map entered leaves a note, which later opens it to the travel stones.
const DeedRows deeds{
    {deed::ENTERED_MAP, [](Player &player, const Deed &deed) { player.me.setNumber(visitNote(deed.subject), 1); }},
};

// Words: gold, ingots, bound ingots, bound gold; then each item by ascending position.
std::string ownsJust(Player &player, const Words &told) {
    const Character &me = player.me;
    Words real;
    for (const int purse : {me.gold, me.ingots, me.boundIngots, me.boundGold}) real.push_back(std::to_string(purse));
    std::vector<Item> items = me.items;
    // A copy is sorted, so the character's own list keeps its order.
    std::ranges::sort(items, {}, &Item::position);
    for (const Item &item : items) real.push_back(joined(":", item.position, item.type, item.count));

    // Stops at the first difference or where the shorter list ends, so an item missing on either
    // side is noticed too and reported as nothing more.
    const auto [believed, owned] = std::ranges::mismatch(told, real);
    if (believed == told.end() && owned == real.end()) return "";
    const auto text = [](auto word, const Words &words) { return word == words.end() ? "nothing more" : *word; };
    return "it owns " + text(owned, real) + ", not " + text(believed, told);
}

// In the warehouse lies what others have put there for him.
std::string wearsBest(Player &player, const Words &) {
    for (const Store store : {Store::Bag, Store::Warehouse})
        for (const Item &item : player.bag.itemsIn(store))
            if (whyNotWorn(player.me, item.type).empty() && player.bag.isBetterThanWorn(item))
                return data::propItem.find(item.type)->name + " is better than what it wears";
    return "";
}

// Each command returns an empty text for success and otherwise the reason for its failure.
const Commands commands{
    {"bestworn", "", "fails when the character owns better equipment than it wears", wearsBest},
    {"owns", "MONEY... POSITION:TYPE:COUNT...", "fails when the character owns anything else", ownsJust},
    {"item", "TYPE|NAME [COUNT]", "puts it into the bag",
     [](Player &player, const Words &words) -> std::string {
         // The first word may be an id or a name; the first row that matches either is taken.
         for (const data::PropItem &item : data::propItem)
             if (item.id == numberAt(words, 0) || item.name == textAt(words, 0))
                 return player.bag.add(item.id, numberAt(words, 1, 1), Bag::FOUND) ? "" : "the bag is full";
         return "there is no such item";
     }},
    {"place", "POSITION TYPE [COUNT] [LEVEL]", "puts an item at a position, worn or in a store",
     [](Player &player, const Words &words) -> std::string {
         Item item = makeItem(numberAt(words, 1), numberAt(words, 2, 1));
         item.position = numberAt(words, 0);
         // Items with a time limit run from this moment; without a time of creation they would not
         // run out.
         item.created = int(calendarOf(player).seconds());
         setStrengthening(item, std::clamp(numberAt(words, 3), 0, 99));
         player.bag.put(item, Bag::GAIN);
         return "";
     }},
    {"use", "POSITION", "uses what lies there",
     [](Player &player, const Words &words) -> std::string {
         const Item *item = player.bag.at(numberAt(words, 0));
         if (!item) return "nothing lies there";
         // Built like the client's own request, so the command passes through the same checks. A
         // refusal inside useItem is not reported here.
         Packet request = Packet::scratch(item->position, item->type);
         useItem(player, request);
         return "";
     }},
    {"fill", "TYPE", "puts it into every free cell of the bag",
     [](Player &player, const Words &words) -> std::string {
         const data::PropItem *row = data::propItem.find(numberAt(words, 0));
         if (!row) return "there is no such item";
         // Three free cells and stacks of 20 make 60 pieces. Types with a stack size of 0 count as
         // 1 a cell.
         player.bag.add(row->id, player.bag.freeCells() * std::max(row->duidie, 1), Bag::SILENT);
         return "";
     }},
    {"drop", "[TYPE] [COUNT]", "lays something before the character's feet; gold without a type",
     [](Player &player, const Words &words) -> std::string {
         Stack stack{numberAt(words, 0), numberAt(words, 1, 1)};
         player.map->add(std::make_shared<Drop>(stack),
                         placeToDrop(*player.map, player.tile + stepTo(player.direction)));
         return "";
     }},
    {"money", "[GOLD] [INGOTS] [BOUND INGOTS] [BOUND GOLD]", "gives money",
     [](Player &player, const Words &words) -> std::string {
         // The order of the words must follow the values of Money. Missing or zero amounts are
         // skipped.
         for (int kind = 0; kind < MONEY_KINDS; ++kind)
             if (int amount = numberAt(words, size_t(kind))) player.earn(Money(kind), amount);
         return "";
     }},
};

}  // namespace
}  // namespace localserver
