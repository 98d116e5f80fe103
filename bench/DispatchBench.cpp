// From the received bytes to the handler: what each step of each actor on the map costs.
#include <benchmark/benchmark.h>

#include "app/game/handler/GameClient.h"
#include "native/net/FrameDecoder.h"

namespace {

int lastX = 0;

// A request that the client never receives stands in for a movement message.
const GameClient::Handlers rows{{NetProtocol::cReqForceMove, [](Packet &in) {
                                     in.read_uint();
                                     in.read_int();
                                     lastX = in.read_int() + in.read_int();
                                 }}};

void dispatchMovement(benchmark::State &state) {
    std::string stream;
    appendFrame(stream, Packet::make(NetProtocol::cReqForceMove, 7u, 2, 52, 81));
    FrameDecoder decoder;
    Packet packet;
    for (auto _ : state) {
        decoder.feed(stream);
        while (decoder.next(packet)) GameClient::handleFunc(packet, packet.read_short());
    }
    benchmark::DoNotOptimize(lastX);
}
BENCHMARK(dispatchMovement);

}  // namespace
