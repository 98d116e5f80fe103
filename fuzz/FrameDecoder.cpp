// The same bytes in one piece and in small ones give the same packets.
#include "native/net/FrameDecoder.h"

#include <cstdlib>

#include "native/net/Packet.h"

namespace {

// Writes down all packets that come out of the stream, fed in pieces of at most the given size.
std::string decode(std::string_view stream, size_t piece) {
    FrameDecoder decoder;
    Packet packet;
    std::string seen;
    while (!stream.empty()) {
        size_t size = std::min(piece, stream.size());
        decoder.feed(stream.substr(0, size));
        stream.remove_prefix(size);
        while (decoder.next(packet)) appendFrame(seen, packet);
    }
    // Both ways must also agree on whether the stream is broken.
    return seen + (decoder.broken() ? "broken" : "");
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t *data, size_t size) {
    if (size < 2) return 0;
    std::string_view stream(reinterpret_cast<const char *>(data) + 1, size - 1);
    // The first byte sets the small size: 0 feeds single bytes, 255 feeds 256 at once.
    if (decode(stream, size) != decode(stream, size_t(data[0]) + 1)) std::abort();
    return 0;
}
