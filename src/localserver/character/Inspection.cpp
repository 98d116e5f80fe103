// Looking at another player, and clearing one's own name.

#include "localserver/Answers.h"
#include "localserver/Growth.h"
#include "localserver/TopUp.h"
#include "localserver/character/Sockets.h"
#include "localserver/social/Roster.h"
#include "native/net/AlertCodes.h"
#include "native/shared/SharedValues.h"

namespace localserver {
namespace {

using namespace NetProtocol;

constexpr uint32_t ABSENT = 1;  // the id of who is not in the world: no actor has it
constexpr int PK_CLEARED = 200, PK_PRICE = 200;

std::string joined(std::initializer_list<int> numbers, const std::string &between) {
    std::string text;
    for (int number : numbers) text += (text.empty() ? "" : between) + std::to_string(number);
    return text;
}

std::string loverLine(const Character &character) {
    std::string spouse = character.note("spouse");
    return spouse.empty() ? "" : spouse + (character.gender == resmng::SEX_MALE ? "的丈夫" : "的妻子");
}

// Wire form: text name. The records go first: their window opens with the answer.
void inspect(Player &player, Packet &in) {
    std::string name = in.read_string();
    const Person *present = player.map->world.findPerson(name);
    const Character *other = characterNamed(worldOf(player), name);
    if (!other) return player.alert("该玩家不存在");
    uint32_t id = present && present != &player ? present->id : ABSENT;

    player.data(AlertDataCode::VIEWED_ITEMS_CLEARED, "");
    for (const Item &item : other->items)
        if (item.position < 0) player.send(Bag::shown(item));
    tellSockets(player, *other, id);
    player.data(
        AlertDataCode::VIEWED_PLAYER,
        joined({vipLevel(*other), other->level, rebirthsOf(*other), other->job}, "##") + "##" + loverLine(*other));
    Look look = lookOf(*other);
    player.data(AlertDataCode::VIEWED_DRESS, "{" +
                                                 joined({look.cloth, look.weapon, look.cloak, 0, look.fashionCloth,
                                                         look.fashionWeapon, look.lightCloak},
                                                        ",") +
                                                 "}");
    player.send(cResInfoPlayer, int(id), other->name, present ? present->guild : "", "", other->gender,
                combatPower(*other), 0, 0, 0, 0);
}

void setPkValue(Player &player, int value) {
    player.me.setNumber(PK_VALUE_NOTE, std::max(value, 0));
    player.map->tell(cNotifyPKStateChange, player.id, pkValueOf(player.me), pkStateOf(player.me));
}

void clearPk(Player &player, uint32_t, const std::string &) {
    if (pkValueOf(player.me) == 0) return player.alert("你没有PK值，无需清除");
    if (player.pay(INGOTS, PK_PRICE)) setPkValue(player, pkValueOf(player.me) - PK_CLEARED);
}

void tellPk(Player &player) {
    if (int value = pkValueOf(player.me)) setPkValue(player, value);
}

const Answers rows{{cReqInfoPlayer, inspect}};
const WordAnswers words{{cReqGiftHandle, "onReducePk", clearPk}};
const Greetings greetings{{tellPk}};

const Commands commands{
    {"pk", "VALUE", "sets the character's PK value",
     [](Player &player, const Words &words) -> std::string {
         setPkValue(player, numberAt(words, 0));
         return "";
     }},
};

}  // namespace
}  // namespace localserver
