/*
 * Keeps all guilds in one record shared by the world, and finds them by their own name or by a
 * person's. Lookups go through allGuilds, which founds the strollers' guilds on its first call, so
 * any lookup may be the one that starts them. Members and applicants stand in the same list and
 * differ only by title; guildOf therefore filters what guildListing finds, and memberCount takes
 * the applicants off.
 */
#include "localserver/social/Guilds.h"

#include "app/game/data/PropItem.h"
#include "localserver/Growth.h"
#include "localserver/social/Roster.h"
#include "native/net/Protocol.h"
#include "native/shared/GuildTitles.h"
#include "native/shared/SharedValues.h"

namespace localserver {

using namespace resmng;

namespace {

constexpr int LEVEL_NEEDS[Guild::TOP_LEVEL - 1]{100, 500, 2000, 8000, 30'000};
constexpr int FIRST_MEMBERS = 50, MEMBERS_A_LEVEL = 10;

struct OldGuild {
    const char *name, *slogan, *notice;
    int level;
};
constexpr OldGuild OLD_GUILDS[]{
    {"天下盟", "四海之内皆兄弟，王城之上唯我盟。", "每晚八点王城集合，不见不散。用不上的装备请捐进仓库。", 4},
    {"风云阁", "风起云涌，快意恩仇。新人也欢迎！", "有事找长老，打BOSS记得喊人。", 3},
    {"青云门", "不争一时长短，但求同门齐心。", "同门之间不得私斗，违者逐出师门。", 2},
};
constexpr size_t OLD_ELDERS = 2, OLD_STOCK = 26;
constexpr int HIGHEST_OLD_STOCK = 40;  // level; recycled, the best gear is worth millions of experience

struct Guilds {
    static constexpr const char *KEPT_AS = "guilds";
    bool begun = false;
    std::vector<Guild> all;
    DATA_FIELDS(begun, all)
};

// Pieces of every kind.
std::vector<Item> oldStock() {
    std::vector<int> types;
    // Only gear with a contribution value is taken, up to the level that isTooGood allows as well.
    for (const data::PropItem &row : data::propItem)
        if (isOrdinaryGear(row) && row.gongxian > 0 && row.needlevel <= HIGHEST_OLD_STOCK) types.push_back(row.id);
    std::vector<Item> stock;
    for (size_t i = 0; i < OLD_STOCK && !types.empty(); ++i) {
        // Spreads the picks evenly over the types: of 52, each second one is taken; of 13, each
        // comes twice. As i stays below OLD_STOCK, the index stays within the list.
        stock.push_back(makeItem(types[i * types.size() / OLD_STOCK]));
        stock.back().position = ITEM_GUILD_CANGKU_BEGIN + int(i);
    }
    return stock;
}

Guild guildOfStrollers(const OldGuild &old) {
    Guild guild;
    guild.name = old.name;
    guild.slogan = old.slogan;
    guild.notice = old.notice;
    guild.level = old.level;
    guild.store = oldStock();
    for (const StrollerRow &stroller : strollers) {
        if (stroller.guild != guild.name) continue;
        const size_t before = guild.people.size();
        // The order of the strollers' table decides: a guild's first is its leader, the next two
        // are elders, the rest plain members.
        const int title = before == 0            ? GUILD_TITLE_TYPE_ADMIN
                          : before <= OLD_ELDERS ? GUILD_TITLE_TYPE_ADV
                                                 : GUILD_TITLE_TYPE_NORMAL;
        guild.people.push_back({stroller.name, title});
    }
    return guild;
}

// Older servers began with pieces of all levels. What members have given has a date.
bool isTooGood(const Item &stored) {
    const data::PropItem *row = data::propItem.find(stored.type);
    // A piece whose type has no row is kept, as its level can't be told.
    return stored.created == 0 && row && row->needlevel > HIGHEST_OLD_STOCK;
}

const Repairs repairs{{[](World &world) {
    // Goes to the record itself and not through allGuilds, so it founds nothing. Guilds founded
    // later get stock within the limit anyway.
    for (Guild &guild : world.shared<Guilds>().all) std::erase_if(guild.store, isTooGood);
}}};

}  // namespace

bool GuildMember::isApplicant() const {
    return title == GUILD_TITLE_TYPE_ENTERING;
}

bool GuildMember::isOfficer() const {
    // Relies on the leader's title being a higher number than an elder's, as leader() does.
    return title >= GUILD_TITLE_TYPE_ADV;
}

GuildMember *Guild::find(std::string_view person) {
    auto found = std::ranges::find(people, person, &GuildMember::name);
    return found == people.end() ? nullptr : &*found;
}

const GuildMember &Guild::leader() const {
    // The list must not be empty: the result is dereferenced unchecked. Among equal titles the
    // first in the list wins.
    return *std::ranges::max_element(people, {}, &GuildMember::title);
}

int Guild::memberCount() const {
    return int(people.size()) - int(std::ranges::count_if(people, &GuildMember::isApplicant));
}

int Guild::mostMembers() const {
    // 50 at level 1, 80 at level 4.
    return FIRST_MEMBERS + MEMBERS_A_LEVEL * (level - 1);
}

int Guild::nextLevelNeed() const {
    // Level 1 reads the first need, 100; level 5 the last, 30000. The bounds keep other levels
    // from reading outside the table.
    return level >= 1 && level < TOP_LEVEL ? LEVEL_NEEDS[level - 1] : NO_NEXT_LEVEL;
}

std::vector<Guild> &allGuilds(World &world) {
    Guilds &guilds = world.shared<Guilds>();
    // The flag is set for good, so the old guilds don't return after they are dissolved.
    if (!std::exchange(guilds.begun, true))
        for (const OldGuild &old : OLD_GUILDS) guilds.all.push_back(guildOfStrollers(old));
    return guilds.all;
}

Guild *guildNamed(World &world, std::string_view name) {
    for (Guild &guild : allGuilds(world))
        if (guild.name == name) return &guild;
    return nullptr;
}

Guild *guildListing(World &world, std::string_view person) {
    for (Guild &guild : allGuilds(world))
        if (guild.find(person)) return &guild;
    return nullptr;
}

Guild *guildOf(World &world, std::string_view member) {
    Guild *guild = guildListing(world, member);
    return guild && !guild->find(member)->isApplicant() ? guild : nullptr;
}

void tellContribution(const Player &player, Guild &guild) {
    // The player must be listed in this guild, since what find returns is used without a test.
    player.send(NetProtocol::cNotifyGuildGongxian, 0, guild.find(player.name)->points, guild.build,
                guild.nextLevelNeed(), 0);
}

}  // namespace localserver
