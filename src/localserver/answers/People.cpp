// The others: what one sees of them.

#include "localserver/Answers.h"
#include "localserver/Deeds.h"
#include "localserver/world/Stroller.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace NetProtocol;

// Answers a look at another player and offers a command that brings one over. The request names an
// actor on the player's own map; if it is a person, his details and finery are sent and the
// meeting counts as a deed under his name.
void meet(Player &player, Packet &in) {
    // Null when the id belongs to something other than a person; the request then gets no answer.
    auto *other = dynamic_cast<Person *>(player.map->find(in.read_uint()));
    if (!other) return;
    player.send(other->details());
    player.sendTogether(other->finery());
    did(player, "met", 1, other->name);
}

const Answers rows{{cReqPlayerMeet, meet}};

const Commands commands{
    {"visitor", "", "another player comes to the character's right side",
     [](Player &player, const Words &) -> std::string {
         // The first stroller in the map's order goes, and the search ends there.
         for (const auto &[id, actor] : player.map->actors()) {
             auto *stroller = dynamic_cast<Stroller *>(actor.get());
             if (!stroller) continue;
             stroller->visit(player);
             return "";
         }
         return "nobody is on this map";
     }},
};

}  // namespace
}  // namespace localserver
