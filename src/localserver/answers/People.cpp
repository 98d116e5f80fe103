// The others: what one sees of them.

#include "localserver/Answers.h"
#include "localserver/Growth.h"
#include "localserver/world/Stroller.h"
#include "localserver/world/World.h"
#include "native/net/AlertCodes.h"

namespace localserver {
namespace {

using namespace NetProtocol;

void meet(Player &player, Packet &in) {
    auto *other = dynamic_cast<Person *>(player.map->find(in.read_uint()));
    if (!other) return;
    player.send(other->details());
    player.sendTogether(other->finery());
}

// The items go first: their window opens with the answer.
void view(Player &player, Packet &in) {
    Person *other = player.map->world.findPerson(in.read_string());
    if (!other) return player.alert("该玩家不在线");
    player.data(AlertDataCode::VIEWED_ITEMS_CLEARED, "");
    for (const Item &item : other->character().items) {
        if (item.position >= 0) continue;
        Packet packet = Packet::make(cNotifyInfoItemChange, 0, item.position, item.type, item.mostDurability,
                                     item.durability, item.flags, item.level);
        for (int i = 0; i < 10; ++i) packet.write_short(0);  // prayer and strengthening
        packet.write_short(int16_t(item.luck)).write_short(0).write_short(0).write_short(0);
        packet.write_int(item.created).write_int(0).write_int(item.count).write_int(item.state);
        player.send(packet.write_string(item.text));
    }
    player.send(cResInfoPlayer, int(other->id), other->name, other->guild, "", other->gender,
                combatPower(other->character()), 0, 0, 0, 0);
}

const Answers rows{{cReqPlayerMeet, meet}, {cReqInfoPlayer, view}};

const Commands commands{
    {"visitor", "", "another player comes to the character's right side",
     [](Player &player, const Words &) -> std::string {
         for (const auto &[id, actor] : player.map->actors())
             if (auto *stroller = dynamic_cast<Stroller *>(actor.get())) return stroller->visit(player), "";
         return "nobody is on this map";
     }},
};

}  // namespace
}  // namespace localserver
