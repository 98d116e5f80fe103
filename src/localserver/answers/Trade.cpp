// Trades. What is offered stays in its owner's bag and purse until both have confirmed. Then everything is checked
// once more and changes hands in one step, or nothing does: a trade that breaks off has nothing to give back.

#include <list>
#include <set>

#include "app/game/data/PropItem.h"
#include "app/game/data/Wings.h"
#include "localserver/Deeds.h"
#include "localserver/Forge.h"
#include "localserver/social/Contacts.h"
#include "localserver/social/Roster.h"
#include "localserver/world/Storing.h"
#include "localserver/world/Stroller.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {
namespace {

using namespace NetProtocol;

constexpr size_t SLOTS = 4;
// Sides are as the receiver sees them: the same item goes to its owner as 100 and to his partner
// as 101.
constexpr int OWN_SIDE = 100, OTHER_SIDE = 101;
constexpr int STROLLERS_WARE = 10001;  // random teleport scrolls
constexpr const char *CANCELLED = "交易已取消";

struct Offer {
    std::string name;
    // Copies, since the originals stay in the bag; hindrance compares the two before anything
    // changes hands.
    std::vector<Item> items = {};  // as they lay when they were offered
    int gold = 0, ingots = 0;
    // Once set, openTradeOf refuses further additions, and it isn't unset again.
    bool confirmed = false;
};

struct Trade {
    std::array<Offer, 2> offers;

    // A name that isn't the first's gets the second offer, even a stranger's. Callers must know
    // that the name takes part, or compare it afterwards as tradeOf does.
    Offer &of(const std::string &name) { return offers[offers[0].name == name ? 0 : 1]; }
    Offer &facing(const std::string &name) { return offers[offers[0].name == name ? 1 : 0]; }
};

struct Market {
    // A list, so that a Trade pointer or reference holds while other trades begin and end.
    std::list<Trade> trades;
    std::set<std::pair<std::string, std::string>> invitations;  // from, to
    std::map<std::string, int64_t> lastEnds;                    // of each player's trades, in milliseconds
};

Trade *tradeOf(World &world, const std::string &name) {
    for (Trade &trade : world.shared<Market>().trades)
        if (trade.of(name).name == name) return &trade;
    return nullptr;
}

// --- what the clients are told

void tellOffers(World &world, Trade &trade) {
    for (const Offer &own : trade.offers) {
        const Offer &other = trade.facing(own.name);
        if (Player *player = playerNamed(world, own.name))
            player->send(cNotifyTradeInfo, own.gold, own.ingots, int(own.confirmed), other.name, other.gold,
                         other.ingots, int(other.confirmed), characterNamed(world, other.name)->level);
    }
}

// The order and width of the fields are the wire format, so neither may change here alone.
Packet slotChange(int side, int slot, const Item &item) {
    Packet packet = Packet::make(cNotifyTradeItemChange, side, slot, item.type, item.mostDurability, item.durability,
                                 item.flags, item.level);
    for (int value : {item.prayerAc, item.prayerMac, item.prayerDc, item.prayerMc, item.prayerSc, item.upgradeAc,
                      item.upgradeMac, item.upgradeDc, item.upgradeMc, item.upgradeSc, item.luck})
        packet.write_short(int16_t(value));
    packet.write_int(0);
    for (int value : {item.protect, item.hp, item.mp}) packet.write_short(int16_t(value));
    return packet.write_int(item.created).write_int(addedPower(item)).write_int(item.count);
}

void lay(World &world, Trade &trade, const std::string &owner, const Item &item) {
    std::vector<Item> &items = trade.of(owner).items;
    for (const Offer &offer : trade.offers)
        if (Player *player = playerNamed(world, offer.name))
            player->send(slotChange(offer.name == owner ? OWN_SIDE : OTHER_SIDE, int(items.size()), item));
    items.push_back(item);
}

// Clears both windows with an empty offer, gives the reason and notes the time for isEcho. The
// trade is destroyed at the end, so callers must return without touching it or its offers.
void end(World &world, Trade &trade, const std::string &why) {
    for (const Offer &offer : trade.offers) {
        Player *player = playerNamed(world, offer.name);
        if (!player) continue;
        player->send(cNotifyTradeInfo, 0, 0, 0, "", 0, 0, 0, 0);
        player->alert(why);
        world.shared<Market>().lastEnds[offer.name] = world.now();
    }
    // Compared by address, so exactly this trade goes.
    world.shared<Market>().trades.remove_if([&trade](const Trade &other) { return &other == &trade; });
}

// --- the exchange

bool isSame(Item one, Item other) {
    // Compares all that toJson writes, so a stack that has shrunk or an item that has changed
    // since it was offered no longer matches.
    return toJson(one).encode() == toJson(other).encode();
}

// What keeps a player from giving `own` and taking `other`; null when nothing does.
const char *hindrance(Player &player, const Offer &own, const Offer &other) {
    for (const Item &item : own.items) {
        const Item *there = player.bag.at(item.position);
        if (!there || !isSame(*there, item)) return "的物品有变动";
    }
    const Character &me = player.me;
    if (me.gold < own.gold || me.ingots < own.ingots) return "的金币或元宝不足";
    // Arranged so that the sum can't overflow. With 2,000,000,000 gold and 200,000,000 coming in,
    // the limit is 2,147,483,647 - 200,000,000 = 1,947,483,647, so the trade is refused.
    if (me.gold - own.gold > INT32_MAX - other.gold || me.ingots - own.ingots > INT32_MAX - other.ingots)
        return "的金币或元宝将超过上限";
    bool fits = false;
    // The question is put with his own items out of the bag, so a full bag can still swap item for
    // item.
    player.bag.trade(own.items, [&] {
        fits = player.bag.fits(other.items);
        return false;  // only a question
    });
    return fits ? nullptr : "的背包空间不足";
}

void settle(Player &player, const Offer &own, const Offer &other) {
    // Giving comes before taking in: it frees the room that hindrance counted on, and nothing just
    // received can lie at a position still to be emptied.
    for (const Item &item : own.items) player.bag.take(item.position, item.count);
    for (const Item &item : other.items) player.bag.give(item);
    // Only the difference moves: who gives 100 and gets 30 is shifted by -70.
    player.shift(GOLD, other.gold - own.gold);
    player.shift(INGOTS, other.ingots - own.ingots);
}

// What a stroller gets, it carries off to the market.
void settle(Stroller &stroller, const Offer &own) {
    Character &character = stroller.belongings();
    // Ingots don't come up, since haggle offers gold alone.
    character.gold -= own.gold;
    for (const Item &given : own.items)
        std::erase_if(character.items, [&given](const Item &item) { return item.position == given.position; });
}

void exchange(World &world, Trade &trade) {
    // Both sides are checked before either is settled, which is what makes it all or nothing. A
    // stroller isn't checked; haggle has already kept its gold within its purse.
    for (const Offer &own : trade.offers) {
        Player *player = playerNamed(world, own.name);
        const char *why = player ? hindrance(*player, own, trade.facing(own.name)) : nullptr;
        if (why) return end(world, trade, "交易失败：" + own.name + why);
    }
    world.shared<Storing>().isDue = true;
    // Both settle from the copies in the offers, so the second doesn't depend on what the first
    // did to a bag.
    for (const Offer &own : trade.offers) {
        if (Player *player = playerNamed(world, own.name)) settle(*player, own, trade.facing(own.name));
        if (Stroller *stroller = strollerNamed(world, own.name)) settle(*stroller, own);
    }
    end(world, trade, "交易成功");
}

// --- strollers: they lay out some scrolls, and pay for what they are offered

void layOutWares(World &world, Trade &trade, const Stroller &stroller) {
    // Only the first matching item is laid out; a stroller without one trades with an empty offer.
    for (const Item &item : stroller.character().items)
        if (item.type == STROLLERS_WARE) return lay(world, trade, stroller.name, item);
}

void haggle(World &world, const std::string &name) {
    Trade *trade = tradeOf(world, name);
    // This runs after a delay, so the trade is looked up anew: it may have ended, or the stroller
    // may have confirmed already.
    if (!trade || !trade->facing(name).confirmed || trade->of(name).confirmed) return;
    int64_t worth = 0;
    for (const Item &item : trade->facing(name).items)
        if (const data::PropItem *row = data::propItem.find(item.type)) worth += int64_t(row->price) * item.count / 2;
    Offer &own = trade->of(name);
    // A stroller short of gold offers what it has, and the player has already confirmed: the deal
    // goes through for less.
    own.gold = int(std::min<int64_t>(worth, characterNamed(world, name)->gold));
    own.confirmed = true;
    tellOffers(world, *trade);
    world.after(THINKING_TIME, [&world, name] {
        // Looked up once more, because the player can still break off during the second delay.
        Trade *agreed = tradeOf(world, name);
        if (agreed && agreed->of(name).confirmed) exchange(world, *agreed);
    });
}

// --- requests

const char *whyNotWith(Player &player, Person *partner) {
    if (!partner || partner == &player) return NOT_ONLINE;
    if (partner->map != player.map) return "对方不在附近";
    if (tradeOf(worldOf(player), player.name)) return "你正在交易中";
    if (tradeOf(worldOf(player), partner->name)) return "对方正在交易中";
    if (!player.alive() || !partner->alive() || ignores(*partner, player.name)) return "对方现在无法交易";
    return nullptr;
}

void begin(Player &player, const std::string &partner) {
    World &world = worldOf(player);
    if (const char *refusal = whyNotWith(player, world.findPerson(partner))) return player.alert(refusal);
    Trade &trade = world.shared<Market>().trades.emplace_back(Trade{{Offer{player.name}, Offer{partner}}});
    // The empty offers go out first, so the clients know of the trade before a stroller's item
    // arrives for it.
    tellOffers(world, trade);
    if (const Stroller *stroller = strollerNamed(world, partner)) layOutWares(world, trade, *stroller);
}

void invite(Player &player, Packet &in) {
    World &world = worldOf(player);
    std::string name = in.read_string();
    if (const char *refusal = whyNotWith(player, world.findPerson(name))) return player.alert(refusal);
    if (Player *partner = playerNamed(world, name)) {
        // agree needs this entry. Inviting the same player twice leaves just one.
        world.shared<Market>().invitations.insert({player.name, name});
        return partner->send(cNotifyTradeInvite, player.name);
    }
    // The partner was found but isn't a player, so it is a stroller, which agrees by itself. The
    // names are copied, as the asker may have left by then.
    world.after(THINKING_TIME, [&world, name, asker = player.name] {
        if (Player *waiting = playerNamed(world, asker)) begin(*waiting, name);
    });
}

void agree(Player &player, Packet &in) {
    std::string inviter = in.read_string();
    // Erasing doubles as the check: nothing erased means no such invitation. It is used up even if
    // begin then refuses.
    if (!worldOf(player).shared<Market>().invitations.erase({inviter, player.name}))
        return player.alert("交易申请已失效");
    begin(player, inviter);
}

// The player's trade, while he may still add to it. Nothing can be taken back, so the other's confirmation holds.
Trade *openTradeOf(Player &player) {
    Trade *trade = tradeOf(worldOf(player), player.name);
    return trade && !trade->of(player.name).confirmed ? trade : nullptr;
}

// Wire form: int position, type.
void addItem(Player &player, Packet &in) {
    int position = in.read_int(), type = in.read_int();
    Trade *trade = openTradeOf(player);
    if (!trade) return;
    const std::vector<Item> &offered = trade->of(player.name).items;
    // An item offered twice is ignored without a word; otherwise one stack would be promised in
    // two slots.
    if (std::ranges::find(offered, position, &Item::position) != offered.end()) return;
    const Item *item = Bag::isInBag(position) ? player.bag.at(position) : nullptr;
    // The type sent along shows that the client and the bag still agree on what lies at this
    // position.
    if (!item || item->type != type) return player.alert("物品不存在");
    if (item->flags & resmng::ITEM_FLAG_BIND) return player.alert("绑定物品无法交易");
    if (data::isWing(type)) return player.alert("羽翼不能交易");
    if (offered.size() >= SLOTS) return player.alert("交易栏已满");
    // The whole stack is offered, and settle later takes its full count.
    lay(worldOf(player), *trade, player.name, *item);
}

// The confirmation follows at once and means this amount: who doesn't have it ends the trade.
template <int Offer::*offered, int Character::*purse>
void addMoney(Player &player, Packet &in) {
    int amount = in.read_int();
    Trade *trade = openTradeOf(player);
    if (!trade || amount <= 0) return;
    int &sum = trade->of(player.name).*offered;
    // Compared without adding, so a huge amount can't overflow. With 500 in the purse and 300
    // offered, 200 more pass and 201 end the trade.
    if (amount > player.me.*purse - sum)
        return end(worldOf(player), *trade, "交易失败：" + player.name + "的金币或元宝不足");
    sum += amount;
    tellOffers(worldOf(player), *trade);
}

void confirm(Player &player, Packet &) {
    World &world = worldOf(player);
    Trade *trade = openTradeOf(player);
    if (!trade) return;
    trade->of(player.name).confirmed = true;
    const Offer &other = trade->facing(player.name);
    // The second confirmation carries out the trade at once. No offers are sent before it, as end
    // clears both windows.
    if (other.confirmed) return exchange(world, *trade);
    tellOffers(world, *trade);
    // A stroller never confirms first; it answers with a price only after the player has committed
    // himself.
    if (isStroller(other.name)) world.after(THINKING_TIME, [&world, name = other.name] { haggle(world, name); });
}

void breakOff(Player &player) {
    if (Trade *trade = tradeOf(worldOf(player), player.name)) end(worldOf(player), *trade, CANCELLED);
}

// A window says it once more when its trade has ended.
bool isEcho(const Player &player) {
    constexpr int LATEST = 3000;  // milliseconds
    const auto &ends = worldOf(player).shared<Market>().lastEnds;
    const auto last = ends.find(player.name);
    // For a trade that ended at 10,000, a close at 11,000 is an echo and one at 13,000 is not.
    return last != ends.end() && worldOf(player).now() - last->second < LATEST;
}

// Without a trade it declines the invitations that wait.
void close(Player &player, Packet &) {
    World &world = worldOf(player);
    if (tradeOf(world, player.name)) return breakOff(player);
    // Without this the repeated message would decline invitations that came in since the trade
    // ended.
    if (isEcho(player)) return;
    // All invitations to this player go at once, and each inviter is told while his entry is being
    // removed.
    std::erase_if(world.shared<Market>().invitations, [&](const auto &invitation) {
        if (invitation.second == player.name) alertTo(world, invitation.first, player.name + "拒绝了交易");
        return invitation.second == player.name;
    });
}

const Answers rows{
    {cReqTradeInvite, invite},
    {cReqAgreeTradeInvite, agree},
    {cReqTradeAddItem, addItem},
    {cReqTradeAddGameMoney, addMoney<&Offer::gold, &Character::gold>},
    {cReqTradeAddVcoin, addMoney<&Offer::ingots, &Character::ingots>},
    {cReqTradeSubmit, confirm},
    {cReqCloseTrade, close},
};
const Farewells farewells{{breakOff}};
// whyNotWith asks that both be alive and on the same map; breaking off here keeps that true for as
// long as a trade runs.
const DeedRows deeds{
    {deed::ENTERED_MAP, [](Player &player, const Deed &) { breakOff(player); }},
    {deed::DIED, [](Player &player, const Deed &) { breakOff(player); }},
};

const Commands commands{
    {"tradewith", "NAME", "a stroller asks the character for a trade",
     [](Player &player, const Words &words) -> std::string {
         std::string name = textAt(words, 0);
         if (!strollerNamed(worldOf(player), name)) return "no such stroller is in the world";
         // Entered as if the stroller had invited, so the player's usual answer goes through
         // agree.
         worldOf(player).shared<Market>().invitations.insert({name, player.name});
         player.send(cNotifyTradeInvite, name);
         return "";
     }},
};

}  // namespace
}  // namespace localserver
