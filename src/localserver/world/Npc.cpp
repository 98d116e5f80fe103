#include "localserver/world/Npc.h"

#include "native/shared/SharedValues.h"

namespace localserver {

Npc::Npc(const NpcRow &row) : Actor(resmng::GHOST_TYPE_NPC, row.name), row(row) {}

void Npc::describe(Packet &meeting) const {
    for (int field : {row.look, 0, 0, 0, 0, 100, 100, 0, 0}) meeting.write_int(field);
}

}  // namespace localserver
