// One packet for the game: every handler of the client may meet any bytes.
#include "app/game/handler/GameClient.h"
#include "engine/core/Guard.h"
#include "engine/core/Log.h"

extern "C" int LLVMFuzzerInitialize(int *, char ***) {
    engine::setLogSink([](engine::LogLevel, const std::string &) {});
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t *data, size_t size) {
    Packet packet;
    packet.assign({reinterpret_cast<const char *>(data), size});
    int message = 0x7000 | (packet.read_short() & 0xFFF);
    GameClient::handleFunc(packet, message);
    return 0;
}
