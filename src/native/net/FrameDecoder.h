// Cuts the received bytes into packets. A frame is the packet's length as 4 bytes, then the packet.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

class Packet;

class FrameDecoder {
public:
    static constexpr uint32_t MAX_PACKET = 1 << 20;

    void feed(std::string_view bytes);

    // Moves the next whole packet into `packet`. False when none is there yet, and for good once the stream is broken.
    bool next(Packet &packet);

    size_t waiting() const { return bytes_.size() - begin_; }  // bytes that were not handed out yet

    // A frame had a length that no packet has. Where the next one begins can't be known.
    bool broken() const { return broken_; }

private:
    std::string bytes_;
    size_t begin_ = 0;  // of what has not been handed out
    bool broken_ = false;
};

// Puts a packet behind `stream` as a frame. False, and nothing is put, when the packet is too long.
bool appendFrame(std::string &stream, const Packet &packet);
