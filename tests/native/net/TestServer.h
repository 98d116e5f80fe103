// The other end of a NetClient without a socket, for tests that look at requests or push messages:
//
//     engine::ManualClock clock;
//     TestServer server;
//     NetClient net(clock, server.dial());
//     net.connect("", 0);
//     net.poll();                                  // connected
//     NetSend::getLevelReward(3);
//     EXPECT_EQ(server.take().read_int(), 3);      // the next request, read position past its id
//     server.push(Packet::make(...)); net.poll();  // a message to the client
#pragma once

#include <memory>
#include <string>

#include "native/net/Packet.h"
#include "native/net/PacketStream.h"

class TestServer {
    struct Line {
        std::string toServer, toClient;
        Transport::State state;
    };
    class End : public Transport {
    public:
        End(std::shared_ptr<Line> line, bool isServer) : line_(std::move(line)), isServer_(isServer) {}

        // Bytes that arrived before the end are still read.
        State state() override {
            return line_->state == State::Lost && !incoming().empty() ? State::Open : line_->state;
        }
        size_t write(std::string_view bytes) override {
            (isServer_ ? line_->toClient : line_->toServer).append(bytes);
            return bytes.size();
        }
        size_t read(char *buffer, size_t size) override {
            size = incoming().copy(buffer, size);
            incoming().erase(0, size);
            return size;
        }
        void endWriting() override {}

    private:
        std::string &incoming() { return isServer_ ? line_->toServer : line_->toClient; }

        std::shared_ptr<Line> line_;
        bool isServer_;
    };

public:
    // Each dialling makes a new line in this state.
    Dial dial(Transport::State state = Transport::State::Open) {
        return [this, state](const std::string &, int) {
            ++dialled;
            line_ = std::make_shared<Line>(Line{{}, {}, state});
            stream_ = std::make_unique<PacketStream>(std::make_unique<End>(line_, true));
            return std::make_unique<End>(line_, false);
        };
    }

    int dialled = 0;

    void push(const Packet &packet) { stream_->send(packet); }
    void hangUp() { line_->state = Transport::State::Lost; }

    // The next request, read position past its id; one of id 0 when there is none.
    Packet take() {
        Packet request;
        stream_->pump();
        stream_->next(request);
        request.read_short();
        return request;
    }

private:
    std::shared_ptr<Line> line_;
    std::unique_ptr<PacketStream> stream_;
};
