// One line to a client, from the first byte to the last.
#pragma once

#include <deque>
#include <memory>
#include <string>

#include "localserver/Answers.h"
#include "native/net/PacketStream.h"
#include "native/net/ProtocolTypes.h"

namespace localserver {

class Session {
public:
    Session(Game &game, std::unique_ptr<Transport> transport);
    ~Session();
    Session(const Session &) = delete;

    Game &game;
    std::string account;             // "": not signed in
    std::shared_ptr<Player> player;  // null: not in the world

    void poll();
    bool over() { return !isBehind_ && stream_.state() == Transport::State::Lost; }
    void close() { closing_ = true; }  // after what still waits
    void lose();                       // at once

    void send(const Packet &packet);
    template <class... Fields>
    void send(NetProtocol::Message message, const Fields &...fields) {
        send(Packet::make(message, fields...));
    }
    void enter(Character &character);

private:
    struct Waiting {
        int64_t until;
        Packet packet;
    };

    void handle(Packet &request);
    void flush();

    PacketStream stream_;
    std::deque<Waiting> outgoing_;
    bool isBehind_ = false;  // requests wait for its next turn
    bool closing_ = false;
};

}  // namespace localserver
