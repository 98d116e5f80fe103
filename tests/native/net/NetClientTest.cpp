/*
 * Checks what the game is told by a NetClient, in which order and how often. Most tests use the
 * TestServer and a clock moved by hand; those about lost, stopped and refused connections use real
 * sockets. Each test calls start() to build the client with its way of dialling, connects, and
 * then compares the lines that poll() returns. Messages and events go into the same list, so their
 * order is checked along with their content.
 */
#include "native/net/NetClient.h"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "engine/core/Clock.h"
#include "native/net/Protocol.h"
#include "native/net/TestServer.h"

using namespace NetProtocol;
using Told = std::vector<std::string>;

namespace {

// The client exists only after start(). It is declared after the clock and the server it uses and
// therefore destroyed before them. A test that wants to act in the middle of a delivery sets
// onMessage.
class NetClientTest : public testing::Test {
protected:
    void start(Dial dial) {
        net = std::make_unique<NetClient>(clock, std::move(dial));
        net->listen({[this](Packet &packet, int message) { handle(packet, message); },
                     [this](int event, int parameter) {
                         told.push_back("event " + std::to_string(event) + " " + std::to_string(parameter));
                     },
                     [this] { return running; }});
    }

    void handle(Packet &packet, int message) {
        // Only the answer to a connection has its first field read here; for other messages
        // onMessage finds the read position where the client left it.
        bool hasResult = message == cResConnectServer;
        told.push_back(name(message) + (hasResult ? " " + std::to_string(packet.read_short()) : ""));
        if (onMessage) onMessage(packet, message);
    }

    // What the game was told since the last call.
    Told poll() {
        net->poll();
        return std::exchange(told, {});
    }
    void connect() {
        net->connect("", 0);
        ASSERT_EQ(poll(), Told{"cResConnectServer 0"});
    }
    // For real sockets: polls until the game was told that much.
    Told pollFor(size_t count) {
        // Real sockets need real time, so the limit of five seconds is measured by the system's
        // clock. The manual one stands still, and the client's own time limits with it.
        auto giveUp = std::chrono::steady_clock::now() + std::chrono::seconds(5);
        while (told.size() < count && std::chrono::steady_clock::now() < giveUp) {
            net->poll();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        // Polls once more, so that a line too many shows up in the comparison too.
        return poll();
    }

    engine::ManualClock clock;
    TestServer server;
    std::unique_ptr<NetClient> net;
    Told told;
    bool running = false;
    std::function<void(Packet &, int)> onMessage;
};

}  // namespace

TEST_F(NetClientTest, TalksOverARealSocketAndTellsOfItsLossOnce) {
    TcpListener listener;
    start(TcpTransport::dial);
    net->connect("localhost", listener.port());
    ASSERT_EQ(pollFor(1), Told{"cResConnectServer 0"});

    PacketStream player(listener.accept());
    player.send(Packet(cNotifyWalk));
    player.send(Packet(cNotifyRun));
    EXPECT_EQ(pollFor(2), (Told{"cNotifyWalk", "cNotifyRun"}));

    // Sent right before the end, this still has to arrive, and ahead of the news of the loss,
    // although the client's own writing fails in the meantime.
    player.send(Packet(cNotifyTurn));
    player = PacketStream(nullptr);
    for (int i = 0; i < 3; ++i) c_send_ar(Packet(cReqPing));  // hits the closed socket
    EXPECT_EQ(pollFor(2), (Told{"cNotifyTurn", "cNotifySessionClosed"}));
    EXPECT_EQ(poll(), Told{});
}

TEST_F(NetClientTest, AStoppedConnectionStillDeliversWhatWasSent) {
    TcpListener listener;
    start(TcpTransport::dial);
    net->connect("127.0.0.1", listener.port());
    pollFor(1);

    const int COUNT = 24;  // more than the system takes at once; what waits is not enough to give the line up
    // Together 4.8 million bytes, so a part of them is still waiting in the client when
    // stopServer() is called.
    for (int i = 0; i < COUNT; ++i) c_send_ar(Packet::make(cReqMapChat, std::string(200'000, 'x')));
    net->stopServer();

    PacketStream player(listener.accept());
    Packet packet;
    int received = 0;
    while (player.state() == Transport::State::Open) {
        // Both ends are worked in turn: what the system didn't take at once leaves the client in
        // later polls, and only if the player reads.
        net->poll();
        player.pump();
        while (player.next(packet)) ++received;
    }
    EXPECT_EQ(received, COUNT);
    // Whoever stops the connection himself isn't told that it was lost.
    EXPECT_EQ(poll(), Told{});
}

TEST_F(NetClientTest, ARefusedOrUnansweredDialGivesOneResult) {
    // The listener is a temporary and gone at the end of this line, which leaves a port where
    // nobody listens.
    int deadPort = TcpListener().port();
    start(TcpTransport::dial);
    net->connect("127.0.0.1", deadPort);
    EXPECT_EQ(pollFor(1), Told{"cResConnectServer 1"});
    EXPECT_EQ(poll(), Told{});

    // This line stays in the state of dialling for ever, so only the clock can end it: nothing
    // after 9.9 s, the failure at 10 s, and no second one.
    start(server.dial(Transport::State::Dialling));
    net->connect("", 0);
    clock.advance(9.9);
    EXPECT_EQ(poll(), Told{});
    clock.advance(0.1);
    EXPECT_EQ(poll(), Told{"cResConnectServer 1"});
    EXPECT_EQ(poll(), Told{});
}

TEST_F(NetClientTest, AReplacedConnectionIsSilentAtOnce) {
    start(server.dial());
    connect();
    onMessage = [this](Packet &packet, int message) {
        if (message != cNotifyWalk) return;
        // Replaces the connection while its packet is being handled. The rest of that packet is
        // emptied at once, so the chained cNotifyRun is not told, nor is cNotifyTurn, which came
        // in a packet of its own.
        net->reConnect();
        EXPECT_EQ(packet.byteAvailables(), 0u);
    };
    server.push(Packet(cNotifyWalk).chain(Packet(cNotifyRun)));
    server.push(Packet(cNotifyTurn));

    EXPECT_EQ(poll(), Told{"cNotifyWalk"});
    EXPECT_EQ(poll(), Told{"cResConnectServer 0"});
    EXPECT_EQ(server.dialled, 2);
}

TEST_F(NetClientTest, EventsFollowThePacketThatRaisedThemAndFailuresEndAlone) {
    start(server.dial());
    connect();
    // Events raised in a handler wait until it has ended, even if it ends by an exception, and
    // come before the next packet. The exception costs nothing but the rest of this handler.
    onMessage = [this](Packet &, int message) {
        if (message != cNotifyDie) return;
        net->raise(1500);
        net->raise(4800, 1);
        throw std::runtime_error("a handler failed");
    };
    server.push(Packet(cNotifyDie));
    server.push(Packet(cNotifyRun));
    EXPECT_EQ(poll(), (Told{"cNotifyDie", "event 1500 0", "event 4800 1", "cNotifyRun"}));
}

TEST_F(NetClientTest, TheLineIsKeptAliveAndWatchedInTheWorldOnly) {
    start(server.dial());
    connect();
    // Outside the world even 100 s of silence cause no ping and no loss.
    clock.advance(100);
    EXPECT_EQ(poll(), Told{});
    EXPECT_EQ(server.take().id(), 0);

    running = true;
    // Five seconds in the world bring the first ping; its answer after 0.2 s raises event 4900
    // with 2.
    clock.advance(5);
    poll();
    EXPECT_EQ(server.take().id(), cReqPing);
    onMessage = [this](Packet &, int message) {
        if (message == cResPing) net->handlePing();
    };
    clock.advance(0.2);
    server.push(Packet(cResPing));
    EXPECT_EQ(poll(), (Told{"cResPing", "event 4900 2"}));

    // While the program itself stands still, nobody can say that the server is silent.
    clock.advance(33);
    EXPECT_EQ(poll(), Told{});

    // Silence: each unanswered ping turns the lamp red, and after 30 s the line counts as lost.
    Told silence;
    // Second by second, because one long jump would count as a standstill of the program, like the
    // 33 s above.
    for (int second = 1; second < 30; ++second) {
        clock.advance(1);
        for (auto &line : poll()) silence.push_back(line);
    }
    // Four times red within 29 s, and no loss yet; the next second brings it.
    EXPECT_EQ(silence, Told(4, "event 4900 3"));
    clock.advance(1);
    EXPECT_EQ(poll().front(), "cNotifySessionClosed");
    EXPECT_FALSE(net->connected());
}
