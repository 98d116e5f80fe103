// Packets both ways over one transport. The client has one to its server, the local server one to each player:
//
//     PacketStream player(listener.accept());
//     each frame:  player.pump();
//                  while (player.next(packet)) answer(packet.read_short(), packet);
//                  if (player.state() == Transport::State::Lost) forget it
#pragma once

#include <memory>
#include <string>

#include "native/net/FrameDecoder.h"
#include "native/net/Transport.h"

class Packet;

class PacketStream {
public:
    explicit PacketStream(std::unique_ptr<Transport> transport) : transport_(std::move(transport)) {}

    bool send(const Packet &packet);  // copies it, in the order of the calls; false when it is too long
    bool pump();                      // writes what waits and reads what came; whether anything came
    bool next(Packet &packet);        // the next whole packet; false when there is none

    // Writes what still waits and takes nothing more in. pump() goes on until the state is Lost.
    void finish();

    // Lost also when the bytes make no sense: packets that came before are still there. And when the other side takes
    // nothing any more: then it isn't heard, either.
    Transport::State state();

private:
    void flush();
    bool isStuffed() const;

    std::unique_ptr<Transport> transport_;
    FrameDecoder decoder_;
    std::string outgoing_;
    bool finishing_ = false;
};
