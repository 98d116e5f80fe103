// Reads one message in an order of fields that the input chooses: nothing may lie outside it.
#include "native/net/Packet.h"

#include <cstdlib>

extern "C" int LLVMFuzzerTestOneInput(const uint8_t *data, size_t size) {
    if (size < 8) return 0;
    Packet packet;
    // The first eight bytes choose the reads, the rest is the message.
    packet.assign({reinterpret_cast<const char *>(data) + 8, size - 8});

    for (int step = 0; packet.byteAvailables() > 0; ++step) {
        size_t before = packet.byteAvailables();
        // The choices repeat after eight steps. A byte of 9 gives 9 % 7 = 2, a short.
        switch (data[step % 8] % 7) {
            case 0:
                packet.read_int();
                break;
            case 1:
                packet.read_uint();
                break;
            case 2:
                packet.read_short();
                break;
            case 3:
                packet.read_ubyte();
                break;
            case 4:
                packet.read_float();
                break;
            case 5:
                if (packet.read_string().size() > before) std::abort();
                break;
            case 6:
                // A count of entries of at least 3 bytes must fit into what is left.
                if (size_t(packet.readCount(3)) * 3 > packet.byteAvailables()) std::abort();
                break;
        }
        // Each read must use something up, even if too little is left for it; otherwise this loop
        // would not end.
        if (packet.byteAvailables() >= before) std::abort();
    }
    // Nothing is left here, so one more read has to fail.
    packet.read_string();
    if (!packet.failed()) std::abort();
    return 0;
}
