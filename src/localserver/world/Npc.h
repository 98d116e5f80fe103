// A townsman: stands where he stands and talks to who asks.
#pragma once

#include "localserver/Content.h"
#include "localserver/world/Actor.h"

namespace localserver {

class Npc : public Actor {
public:
    explicit Npc(const NpcRow &row);

    const NpcRow &row;

protected:
    void describe(Packet &meeting) const override;
};

}  // namespace localserver
