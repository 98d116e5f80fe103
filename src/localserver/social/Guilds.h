// The guilds, as they are kept from day to day. A new server has those of its strollers.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "localserver/Character.h"

namespace localserver {

class Player;
class World;

struct GuildMember {
    std::string name;
    int title = 0;   // resmng::GUILD_TITLE_...
    int points = 0;  // earned by donations, spent in the warehouse
    int64_t lastSeen = 0;
    DATA_FIELDS(name, title, points, lastSeen)
    Unknown unknown;

    bool isApplicant() const;
    bool isOfficer() const;  // an elder or the leader
};

struct Guild {
    static constexpr int TOP_LEVEL = 6, NO_NEXT_LEVEL = -2;

    std::string name, slogan, notice;
    int level = 1, build = 0;
    std::vector<GuildMember> people;  // members and applicants
    std::vector<Item> store;          // at the positions of the client's guild warehouse
    std::vector<std::string> log;     // "name_points_type", the newest first
    DATA_FIELDS(name, slogan, notice, level, build, people, store, log)
    Unknown unknown;

    GuildMember *find(std::string_view person);
    const GuildMember &leader() const;
    int memberCount() const;
    int mostMembers() const;
    int nextLevelNeed() const;  // build points
};

// Pointers hold until a guild is founded or dissolved, or somebody comes or goes.
std::vector<Guild> &allGuilds(World &world);
Guild *guildNamed(World &world, std::string_view name);
Guild *guildOf(World &world, std::string_view member);       // null for an applicant, too
Guild *guildListing(World &world, std::string_view person);  // as a member or as an applicant

void tellContribution(const Player &player, Guild &guild);

// The requests of the bag, when they name a position of the guild's warehouse.
bool isInGuildStore(int position);
void exchangeWithGuild(Player &player, int from, int to);
void destroyInGuildStore(Player &player, int position, int typeId);

}  // namespace localserver
