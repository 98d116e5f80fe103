// A townsman: stands where he stands and talks to who asks.
#pragma once

#include "localserver/Content.h"
#include "localserver/world/Actor.h"

namespace localserver {

class Npc : public Actor {
public:
    explicit Npc(const NpcRow &row);

    const NpcRow &row;

    // The one whom a player speaks to; null when it is too far away, or nobody.
    static Npc *near(const Actor &speaker, uint32_t id);

protected:
    void describe(Packet &meeting) const override;
};

}  // namespace localserver
