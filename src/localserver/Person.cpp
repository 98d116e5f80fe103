/*
 * Makes a fighter out of a character's record and puts what others see of it into packets. The
 * constructor takes over level, powers and look as they are at that moment. details() answers the
 * client that meets the player, while changesSince() compares the look with an earlier one and
 * makes packets for what differs. finery() is that same comparison with an earlier look made up
 * for the purpose.
 */
#include "localserver/Person.h"

#include <tuple>

#include "localserver/Growth.h"
#include "localserver/social/Guilds.h"
#include "localserver/social/Teams.h"
#include "localserver/world/Map.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {

using namespace resmng;

namespace {
constexpr int REBIRTH_ATTRIBUTES = 18;  // which no client reads
constexpr const char *NOTHING = "";
}  // namespace

// The character is kept by reference and has to outlive the person.
Person::Person(const Character &character)
    : Fighter(GHOST_TYPE_PLAYER, character.name), job(character.job), gender(character.gender), character_(character) {
    level = character.level;
    powers = powersOf(character);
    look = lookOf(character);
    // The stored value may lie above the present maximum: 500 stored with a maximum of 450 gives
    // 450.
    hp = std::min(character.hp, powers.maxHp);
    mp = std::min(character.mp, powers.maxMp);
}

Packet Person::details() const {
    // Guild and team are looked up in the map's world, so the person must have a map by then.
    // Without a guild the title is 0.
    Guild *own = guildOf(map->world, name);
    Packet packet = Packet::make(NetProtocol::cNotifyMeetPlayerInfo, int(id), guild, own ? own->find(name)->title : 0);
    if (const Team *team = teamOf(map->world, name)) {
        packet.write_int(team->id).write_string(team->name()).write_string(team->leader());
        packet.write_int(int(team->members.size())).write_int(Team::MOST_MEMBERS);
    } else {
        // The same five fields as with a team, since the client reads them by position.
        packet.write_int(0).write_string(NOTHING).write_string(NOTHING).write_int(0).write_int(0);
    }
    packet.write_int(pkStateOf(character_)).write_int(pkValueOf(character_));
    packet.write_int(level).write_int(job).write_int(gender).write_int(powers.maxHp).write_int(0);
    packet.write_int(0).write_string(NOTHING);  // team
    return packet.write_string(look.title).write_string(look.suffix);
}

std::vector<Packet> Person::finery() const {
    // The earlier look has the present cloth, weapon and cloak and nothing else. These three cause
    // no packet by themselves, but anything beyond them does.
    return changesSince({.cloth = look.cloth, .weapon = look.weapon, .cloak = look.cloak});
}

std::vector<Packet> Person::changesSince(const Look &before) const {
    using namespace NetProtocol;
    auto figure = [](const Look &of) {
        // Holds references to the look's members, so both looks must live until the comparison is
        // done.
        return std::tie(of.cloth, of.weapon, of.cloak, of.fashionCloth, of.fashionWeapon, of.lightCloak, of.mount);
    };
    std::vector<Packet> news;
    if (figure(look) != figure(before)) {
        news.push_back(Packet::make(cNotifyAvatarChange, int(id), look.cloth, look.cloak, look.weapon, look.lightCloak,
                                    look.mount, look.lightCloak ? "1" : "0"));
        // Follows the avatar's packet only while some fashion is worn. Once the last piece is off,
        // the avatar's packet goes alone.
        if (look.fashionCloth || look.fashionWeapon)
            news.push_back(Packet::make(cNotifyFashionChange, int(id), look.fashionCloth, look.cloth,
                                        look.fashionWeapon, look.weapon, 1, 1, NOTHING));
    }
    if (look.treasure != before.treasure)
        news.push_back(Packet::make(cNotifyFabaoChange, int(id), look.treasure, 0, 0, 0));
    if (look.title != before.title || look.suffix != before.suffix)
        news.push_back(Packet::make(cNotifyNameAdd, int(id), look.title, look.suffix));
    if (look.rebirths != before.rebirths) {
        news.push_back(Packet::make(cNotifyReinAttr, int(id), look.rebirths));
        // The zeros go into the packet that was just added, behind the number of rebirths.
        for (int i = 0; i < REBIRTH_ATTRIBUTES; ++i) news.back().write_int(0);
    }
    return news;
}

Range Person::attack() const {
    // Every job but these two strikes with the plain attack.
    return job == CARRER_FS ? powers.magic : job == CARRER_DS ? powers.spirit : powers.attack;
}

bool Person::usesMagic() const {
    return job != CARRER_ZS;
}

}  // namespace localserver
