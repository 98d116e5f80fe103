// Looking at another player.

#include "localserver/Answers.h"
#include "localserver/Growth.h"
#include "localserver/TopUp.h"
#include "localserver/Wording.h"
#include "localserver/character/Sockets.h"
#include "localserver/social/Roster.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {
namespace {

using namespace NetProtocol;

constexpr uint32_t ABSENT = 1;  // the id of who is not in the world: no actor has it

std::string loverLine(const Character &character) {
    std::string spouse = character.note(SPOUSE_NOTE);
    // The suffix tells what this character is to the spouse, so a man reads as the husband of the
    // name before it.
    return spouse.empty() ? "" : spouse + (character.gender == resmng::SEX_MALE ? "的丈夫" : "的妻子");
}

// Wire form: text name. The records go first: their window opens with the answer.
void inspect(Player &player, Packet &in) {
    std::string name = in.read_string();
    // Two lookups, because the character can be found while nobody of that name is in the world.
    // Only the first gives an id and a guild.
    const Person *present = player.map->world.findPerson(name);
    const Character *other = characterNamed(worldOf(player), name);
    if (!other) return player.alert("该玩家不存在");
    // Looking at oneself also uses the id of the absent.
    uint32_t id = present && present != &player ? present->id : ABSENT;

    // Clears the items of whoever was viewed before, so that the two sets don't mix.
    player.data(AlertDataCode::VIEWED_ITEMS_CLEARED, "");
    // Worn items have negative positions; what lies in the bag isn't shown.
    for (const Item &item : other->items)
        if (item.position < 0) player.send(Bag::shown(item));
    tellSockets(player, *other, id);
    player.data(AlertDataCode::VIEWED_PLAYER,
                joined("##", vipLevel(*other), other->level, rebirthsOf(*other), other->job, loverLine(*other)));
    const Look look = lookOf(*other);
    // The client reads these by place, so the 0 has to keep the fourth one filled.
    const std::vector dress{look.cloth,        look.weapon,        look.cloak,     0,
                            look.fashionCloth, look.fashionWeapon, look.lightCloak};
    player.data(AlertDataCode::VIEWED_DRESS, "{" + listed(dress) + "}");
    // Comes last, since this answer opens the window. The guild stays empty for someone absent.
    player.send(cResInfoPlayer, int(id), other->name, present ? present->guild : "", "", other->gender,
                combatPower(*other), 0, 0, 0, 0);
}

const Answers rows{{cReqInfoPlayer, inspect}};

}  // namespace
}  // namespace localserver
