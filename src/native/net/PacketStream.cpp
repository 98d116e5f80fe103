#include "native/net/PacketStream.h"

#include "native/net/Packet.h"

namespace {
// Read in one go; the rest waits in the socket, so that a flood never holds up a frame.
constexpr int MAX_READS = 32;
constexpr size_t READ_SIZE = 16 * 1024;
constexpr size_t MOST_WAITING = 4 * 1024 * 1024;  // to be written, and to be taken; bytes
}  // namespace

bool PacketStream::send(const Packet &packet) {
    if (!appendFrame(outgoing_, packet)) return false;
    flush();
    return true;
}

void PacketStream::flush() {
    if (outgoing_.empty()) return;
    outgoing_.erase(0, transport_->write(outgoing_));
    if (outgoing_.empty() && finishing_) transport_->endWriting();
}

void PacketStream::finish() {
    finishing_ = true;
    if (outgoing_.empty())
        transport_->endWriting();
    else
        flush();
}

bool PacketStream::pump() {
    if (transport_->state() != Transport::State::Open) return false;
    flush();
    char buffer[READ_SIZE];
    bool heard = false;
    for (int i = 0; i < MAX_READS && decoder_.waiting() < MOST_WAITING; ++i) {
        size_t size = transport_->read(buffer, sizeof buffer);
        if (size == 0) break;
        heard = true;
        if (!finishing_) decoder_.feed({buffer, size});
    }
    return heard;
}

bool PacketStream::next(Packet &packet) {
    return !finishing_ && !isStuffed() && decoder_.next(packet);
}

bool PacketStream::isStuffed() const {
    return outgoing_.size() > MOST_WAITING;
}

Transport::State PacketStream::state() {
    return decoder_.broken() || isStuffed() ? Transport::State::Lost : transport_->state();
}
