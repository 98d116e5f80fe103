/*
 * Finds the townsman a player speaks to and tells his looks to whoever meets him.
 */
#include "localserver/world/Npc.h"

#include "localserver/world/Map.h"
#include "native/shared/Earshot.h"
#include "native/shared/SharedValues.h"

namespace localserver {

Npc::Npc(const NpcRow &row) : Actor(resmng::GHOST_TYPE_NPC, row.name), row(row) {}

Npc *Npc::near(const Actor &speaker, uint32_t id) {
    // An unknown id and an actor of another kind both end as null here.
    auto *npc = dynamic_cast<Npc *>(speaker.map->find(id));
    return npc && distance(npc->tile, speaker.tile) <= resmng::EARSHOT ? npc : nullptr;
}

void Npc::describe(Packet &meeting) const {
    for (int field : {row.look, 0, 0, 0, 0, 100, 100, 0, 0, 0}) meeting.write_int(field);
}

}  // namespace localserver
