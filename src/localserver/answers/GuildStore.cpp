// The guild's warehouse. Every move is answered by a page end, a refused one too: the client counts on it.

#include "app/game/data/PropItem.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Growth.h"
#include "localserver/StoredTimes.h"
#include "localserver/social/Guilds.h"
#include "localserver/social/Roster.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {
namespace {

using namespace NetProtocol;
using namespace resmng;

// Serves the warehouse that the members of a guild share: paging through it, donating, taking out
// and destroying. Page requests come from the client through tellPage, while moves and
// destructions are handed in through exchangeWithGuild and destroyInGuildStore. donate, takeOut
// and destroy check first and touch the store only when nothing speaks against it. Whatever they
// decide, their caller then sends the true state of the cell and a page end. Giving and taking use
// the same price, so a piece costs as many points as it earned.
constexpr int PAGE_SIZE = 20, PAGES = ITEM_GUILD_CANGKU_SIZE / PAGE_SIZE;
// Page 0 of a request is the log, so pages of items count from 1. In a page end after a move the 0
// names no page.
constexpr int LOG_PAGE = 0, AFTER_A_MOVE = 0;
constexpr size_t LOG_LENGTH = 50;
constexpr int BUILDING_LEVEL = 30, BUILD_A_LEVEL = 2;  // both of the giver
constexpr int64_t KEEPING_TIME = 3 * Calendar::SECONDS_A_DAY;

// The pointer leads into the store's vector: adding or erasing an item makes it stale, so copy the
// item before changing the store.
Item *stored(Guild &guild, int position) {
    auto found = std::ranges::find(guild.store, position, &Item::position);
    return found == guild.store.end() ? nullptr : &*found;
}

void unstore(Guild &guild, int position) {
    std::erase_if(guild.store, [position](const Item &item) { return item.position == position; });
}

// Only wearable pieces without a time limit have a price. The 0 for everything else is what makes
// donate refuse it.
int pointsOf(const Item &item) {
    const data::PropItem *row = data::propItem.find(item.type);
    return row && wornPosition(item.type) && !row->lasttime ? row->gongxian : 0;
}

// An empty cell is told as an item with count 0 at that position.
Packet cell(Guild &guild, int position) {
    const Item *item = stored(guild, position);
    return Bag::change(item ? *item : Item{.position = position, .count = 0}, Bag::PLAIN);
}

void endPage(const Player &player, Guild &guild, int page) {
    tellContribution(player, guild);
    player.send(cNotifyGuildCangkuEnd, page, int(guild.store.size()));
}

// Expects a member, since the result of find is used unchecked; the callers get their guild from
// ownGuild. Points are negative for taking out, so the log then reads like name_-30_type. The
// newest line stands first and the oldest falls off after 50.
void book(Player &player, Guild &guild, int points, int typeId) {
    guild.find(player.name)->points += points;
    guild.log.insert(guild.log.begin(), player.name + "_" + std::to_string(points) + "_" + std::to_string(typeId));
    if (guild.log.size() > LOG_LENGTH) guild.log.pop_back();
}

void donate(Player &player, Guild &guild, int from, int to) {
    if (!Bag::isInBag(from) || !player.bag.at(from) || stored(guild, to)) return;
    Item item = *player.bag.at(from);
    if (pointsOf(item) <= 0 || item.flags & ITEM_FLAG_BIND) return player.alert("该物品不能捐献");
    player.bag.take(from, item.count);
    item.position = to;
    // The time of giving replaces the old one, because destroy counts the three days from it.
    item.created = int(calendarOf(player).seconds());
    guild.store.push_back(item);
    book(player, guild, pointsOf(item), item.type);

    // The level is tested first, so a lower giver leaves the day's count alone. Only the first
    // donation of a day builds: at level 40 it adds 80.
    if (player.level >= BUILDING_LEVEL && addToday(player, "built the guild") == 1)
        guild.build += BUILD_A_LEVEL * player.level;
    did(player, "donated to the guild");
}

void takeOut(Player &player, Guild &guild, int from, int to) {
    if (!stored(guild, from)) return player.alert("该装备已被取走");
    Item item = *stored(guild, from);
    if (guild.find(player.name)->points < pointsOf(item)) return player.alert("贡献值不足");
    if (!player.bag.isIn(Store::Bag, to) || player.bag.at(to)) return player.alert("背包空间不足");
    unstore(guild, from);
    item.position = to;
    player.bag.put(item, Bag::GAIN);
    book(player, guild, -pointsOf(item), item.type);
}

void destroy(Player &player, Guild &guild, int position, int typeId) {
    const Item *item = stored(guild, position);
    if (!guild.find(player.name)->isOfficer()) return player.alert("权限不足");
    if (!item || item->type != typeId) return player.alert("该装备已被取走");
    // Kept in 64 bits by KEEPING_TIME, as created alone is an int.
    if (secondsUntil(player, item->created + KEEPING_TIME, KEEPING_TIME) > 0)
        return player.alert("存放满3天后才可摧毁");
    unstore(guild, position);
}

Guild *ownGuild(const Player &player) {
    Guild *guild = guildOf(worldOf(player), player.name);
    if (!guild) player.alert("你还没有加入行会");
    return guild;
}

void tellLog(const Player &player, const Guild &guild) {
    Packet packet = Packet::make(cNotifyGuildCangkuLog, int(guild.log.size()));
    for (const std::string &line : guild.log) packet.write_string(line);
    player.send(packet);
}

// Empty cells are told, too: another member may have emptied them.
void tellPage(Player &player, Packet &in) {
    const int page = in.read_int();
    Guild *guild = ownGuild(player);
    if (!guild || page < 0 || page > PAGES) return;
    if (page == LOG_PAGE) return tellLog(player, *guild);
    std::vector<Packet> cells;
    for (int i = 0; i < PAGE_SIZE; ++i)
        cells.push_back(cell(*guild, ITEM_GUILD_CANGKU_BEGIN + (page - 1) * PAGE_SIZE + i));
    player.sendTogether(cells);
    endPage(player, *guild, page);
}

const Answers rows{{cReqGuildCangku, tellPage}};

}  // namespace

bool isInGuildStore(int position) {
    return position >= ITEM_GUILD_CANGKU_BEGIN && position < ITEM_GUILD_CANGKU_END;
}

void exchangeWithGuild(Player &player, int from, int to) {
    Guild *guild = ownGuild(player);
    if (!guild) return;
    // Only the origin decides, so a move from one warehouse cell to another is treated as taking
    // out.
    const bool out = isInGuildStore(from);
    out ? takeOut(player, *guild, from, to) : donate(player, *guild, from, to);
    player.send(cell(*guild, out ? from : to));
    endPage(player, *guild, AFTER_A_MOVE);
}

void destroyInGuildStore(Player &player, int position, int typeId) {
    Guild *guild = ownGuild(player);
    if (!guild) return;
    destroy(player, *guild, position, typeId);
    player.send(cell(*guild, position));
    endPage(player, *guild, AFTER_A_MOVE);
}

}  // namespace localserver
