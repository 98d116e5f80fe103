// The connection to the game server, and the one way by which the native layer calls the game.
//
// The application makes one and polls it once a frame; everybody else finds it with shareHandle():
//
//     NetClient net(engine.clock());
//     net.listen({GameClient::handleFunc, GameClient::onClientRecvEvent, [] { return GameData::s_game_state == 4; }});
//     engine.onPoll([&] { net.poll(); });
//
//     NetClient::shareHandle().connect("127.0.0.1", 7000);
//     c_send_ar(Packet::make(NetProtocol::cReqListCharacter, 0));
//     NetClient::shareHandle().raise(EventProtocol::EVENT_MAIN_ROLE_DIE);
//
// The game is called from poll() alone, through the guard, never from within another call. An event that is raised
// while a message is handled arrives after that packet, in order.
//
// What happens to the connection arrives as messages, made here:
//     cResConnectServer     short, 0 = connected: once after each connect() and reConnect()
//     cNotifySessionClosed  string reason: once when an open connection was lost, never after stopServer()
//
// A stopped or replaced connection is silent at once: even messages that stand behind the present one in its packet
// are dropped.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "native/net/Packet.h"
#include "native/net/PacketStream.h"
#include "native/net/Tcp.h"

namespace engine {
class Clock;
}

class NetClient {
public:
    struct Game {
        std::function<void(Packet &packet, int message)> handleFunc;  // read position past the id
        std::function<void(int event, int parameter)> onClientRecvEvent;
        std::function<bool()> isRunning;  // the character is in the world: the connection is kept alive and watched
    };

    explicit NetClient(const engine::Clock &clock, Dial dial = TcpTransport::dial);
    ~NetClient();
    NetClient(const NetClient &) = delete;
    static NetClient &shareHandle();  // the newest one; throws when there is none
    static bool exists();

    void listen(Game game) { game_ = std::move(game); }
    void poll();

    void connect(const std::string &address, int port);
    void reConnect();   // sends what is queued, closes, and dials the last address again
    void stopServer();  // sends what is queued, then closes
    bool connected() const { return connected_; }

    void send(const Packet &packet);  // dropped with a log line while not connected
    void raise(int event, int parameter = 0);

    // The ping's answer came: raises EVENT_NETWORK_PING with 1, 2 or 3 for a quick, a middling or a slow line.
    void handlePing();

private:
    struct Event {
        int id, parameter;
    };
    // A connection that was given up. It lives on until the other side has read everything.
    struct Leaving {
        std::unique_ptr<PacketStream> stream;
        int64_t until;
    };

    void dial();
    void watchDial();
    void watchLine();
    bool lineIsLost() const;
    bool next();
    void handOver();
    void deliverEvents();
    void seeOff();

    const engine::Clock &clock_;
    Dial dial_;
    Game game_;
    std::string address_;
    int port_ = 0;

    std::unique_ptr<PacketStream> stream_;  // null: stopped, refused or lost
    bool connected_ = false;
    int64_t dialledAt_ = 0, watchedAt_ = 0, heardAt_ = 0, pingedAt_ = 0;
    bool awaitsPing_ = false;
    std::vector<Leaving> leaving_;

    std::optional<int> dialResult_;  // not told yet
    Packet incoming_;                // the one being handled
    std::vector<Event> events_, delivering_;
};

// Sends a request: a copy goes out, in the order of the calls.
void c_send_ar(const Packet &packet);
