/*
 * Builds an actor's greeting packet: the common fields, the record of its kind, a closing 0.
 */
#include "localserver/world/Actor.h"

#include "native/net/Protocol.h"

namespace localserver {

Packet Actor::meeting() const {
    Packet meeting = Packet::make(NetProtocol::cNotifyMapMeet, id, kind, name, tile.x, tile.y, direction);
    describe(meeting);
    return meeting.write_int(0);
}

}  // namespace localserver
