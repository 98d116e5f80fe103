#include "localserver/Person.h"

#include "localserver/Growth.h"
#include "native/shared/SharedValues.h"

namespace localserver {

using namespace resmng;

namespace {
constexpr int GUILD_MEMBER = 102;
constexpr const char *NOTHING = "";
}  // namespace

Person::Person(const Character &character)
    : Fighter(GHOST_TYPE_PLAYER, character.name), job(character.job), gender(character.gender), character_(character) {
    level = character.level;
    powers = powersOf(character);
    look = lookOf(character);
    hp = std::min(character.hp, powers.maxHp);
    mp = std::min(character.mp, powers.maxMp);
}

Packet Person::details() const {
    Packet packet = Packet::make(NetProtocol::cNotifyMeetPlayerInfo, int(id), guild, guild.empty() ? 0 : GUILD_MEMBER);
    packet.write_int(0).write_string(NOTHING).write_string(NOTHING).write_int(0).write_int(0);  // group
    packet.write_int(0).write_int(0);                                                           // PK state and value
    packet.write_int(level).write_int(job).write_int(gender).write_int(powers.maxHp).write_int(0);
    packet.write_int(0).write_string(NOTHING);                  // team
    return packet.write_string(NOTHING).write_string(NOTHING);  // before and behind the name
}

Range Person::attack() const {
    return job == CARRER_FS ? powers.magic : job == CARRER_DS ? powers.spirit : powers.attack;
}

bool Person::usesMagic() const {
    return job != CARRER_ZS;
}

}  // namespace localserver
