/*
 * Gathers received bytes in one buffer and moves begin_ past each packet handed out; appendFrame()
 * writes the same format. A caller feeds what came in, then calls next() until it gives false.
 */
#include "native/net/FrameDecoder.h"

#include <cstring>

#include "native/net/Packet.h"

namespace {
constexpr size_t LENGTH_SIZE = sizeof(uint32_t), ID_SIZE = sizeof(int16_t);
}

void FrameDecoder::feed(std::string_view bytes) {
    if (broken_) return;
    bytes_.erase(0, begin_);
    begin_ = 0;
    bytes_.append(bytes);
}

bool FrameDecoder::next(Packet &packet) {
    std::string_view rest = std::string_view(bytes_).substr(begin_);
    if (broken_ || rest.size() < LENGTH_SIZE) return false;

    uint32_t length;
    std::memcpy(&length, rest.data(), LENGTH_SIZE);
    // The length counts the id but not itself, so a frame of length 6 takes 10 bytes.
    if (length < ID_SIZE || length > MAX_PACKET) {
        broken_ = true;
        return false;
    }
    // begin_ has not moved yet, so the same frame is tried again after the next feed().
    if (rest.size() - LENGTH_SIZE < length) return false;
    packet.assign(rest.substr(LENGTH_SIZE, length));
    begin_ += LENGTH_SIZE + length;
    return true;
}

bool appendFrame(std::string &stream, const Packet &packet) {
    uint32_t length = uint32_t(packet.bytes().size());
    if (packet.bytes().size() > FrameDecoder::MAX_PACKET) return false;
    stream.append(reinterpret_cast<const char *>(&length), LENGTH_SIZE);
    stream.append(packet.bytes());
    return true;
}
