// A line that tells of every packet that passes.
#pragma once

#include <functional>
#include <memory>

#include "native/net/FrameDecoder.h"
#include "native/net/Packet.h"
#include "native/net/Transport.h"

// Passes each call on to the line it owns and decodes the bytes that went through, so that a
// listener gets whole packets. Each direction has its own decoder, as the pieces of two streams
// must not mix. The listener is called within read or write, before the caller gets its count.
class Overheard : public Transport {
public:
    using Ear = std::function<void(const Packet &packet)>;
    struct Ears {
        Ear sent = nullptr, received = nullptr;
    };

    static Dial dial(Dial plain, Ears ears) {
        return [plain, ears](const std::string &address, int port) {
            return std::make_unique<Overheard>(plain(address, port), ears);
        };
    }

    Overheard(std::unique_ptr<Transport> line, Ears ears) : line_(std::move(line)), ears_(std::move(ears)) {}

    State state() override { return line_->state(); }
    void endWriting() override { line_->endWriting(); }
    size_t read(char *buffer, size_t size) override {
        size_t count = line_->read(buffer, size);
        tell(ears_.received, received_, {buffer, count});
        return count;
    }
    size_t write(std::string_view bytes) override {
        size_t taken = line_->write(bytes);
        // If the line takes 4 of 10 bytes, just those 4 are told; the other 6 count when they are
        // written again.
        tell(ears_.sent, sent_, bytes.substr(0, taken));
        return taken;
    }

private:
    static void tell(const Ear &ear, FrameDecoder &frames, std::string_view bytes) {
        if (!ear) return;
        frames.feed(bytes);
        for (Packet packet; frames.next(packet);) ear(packet);
    }

    std::unique_ptr<Transport> line_;
    Ears ears_;
    FrameDecoder sent_, received_;
};
