/*
 * Keeps the connection to the game server going and hands what arrives to the game. Each poll()
 * first serves the streams on their way out, then watches the dial or the open line, then takes
 * messages one by one from next(), delivering waiting events after each. The outcome of a dial and
 * the loss of a line become packets, so the game learns of them as it does of the server's
 * messages. The shared pointer, the traffic counts and the sentBy() list are file-wide and have no
 * lock, so the calls belong on one thread.
 */
#include "native/net/NetClient.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "native/net/Protocol.h"
#include "native/net/SentBy.h"
#include "native/net/Traffic.h"

namespace {

// Milliseconds.
constexpr int64_t DIAL_LIMIT = 10'000;
constexpr int64_t PING_INTERVAL = 5'000;
constexpr int64_t SILENCE_LIMIT = 30'000;
constexpr int64_t LEAVE_LIMIT = 5'000;
constexpr int64_t LONGEST_FRAME = 5'000;  // after a longer one the program has slept, and can't have heard anything
constexpr int64_t QUICK_PING = 150, MIDDLING_PING = 400;

NetClient *shared = nullptr;
Traffic counted;
std::vector<Packet> *noted = nullptr;

}  // namespace

const Traffic &traffic() {
    return counted;
}

NetClient::NetClient(const engine::Clock &clock, Dial dial) : clock_(clock), dial_(std::move(dial)) {
    shared = this;
}

NetClient::~NetClient() {
    if (shared == this) shared = nullptr;
}

bool NetClient::exists() {
    return shared != nullptr;
}

NetClient &NetClient::shareHandle() {
    if (!shared) throw std::logic_error("there is no connection object");
    return *shared;
}

std::vector<Packet> sentBy(const std::function<void()> &action) {
    // Calls can nest: the inner list takes the notes while it lives, so the outer one misses what
    // the inner action sends. The destructor puts the outer list back even when the action throws.
    struct Notes {
        std::vector<Packet> requests;
        std::vector<Packet> *outer = std::exchange(noted, &requests);
        ~Notes() { noted = outer; }
    } notes;
    action();
    return notes.requests;
}

void c_send_ar(const Packet &packet) {
    if (noted) noted->push_back(packet);
    if (NetClient::exists()) return NetClient::shareHandle().send(packet);
    engine::logWarning("no connection, dropped: %s", NetProtocol::name(packet.id()));
}

// --- the connection

void NetClient::connect(const std::string &address, int port) {
    address_ = address;
    port_ = port;
    dial();
}

void NetClient::reConnect() {
    dial();
}

void NetClient::dial() {
    stopServer();
    stream_ = std::make_unique<PacketStream>(dial_(address_, port_));
    dialledAt_ = clock_.monotonicMs();
}

void NetClient::stopServer() {
    // An open stream moves to leaving_, where seeOff() pumps it for up to LEAVE_LIMIT; one that is
    // still dialling is destroyed by the reset below.
    if (connected_) {
        stream_->finish();
        leaving_.push_back({std::move(stream_), clock_.monotonicMs() + LEAVE_LIMIT});
    }
    stream_.reset();
    connected_ = false;
    dialResult_.reset();
    // When a handler calls this, the unread rest of its packet goes too, so no message of the old
    // connection follows.
    incoming_.drop();
}

void NetClient::seeOff() {
    std::erase_if(leaving_, [now = clock_.monotonicMs()](Leaving &leaving) {
        leaving.stream->pump();
        return leaving.stream->state() == Transport::State::Lost || now >= leaving.until;
    });
}

void NetClient::send(const Packet &packet) {
    if (!connected_) return engine::logWarning("not connected, dropped: %s", NetProtocol::name(packet.id()));
    if (!stream_->send(packet)) return engine::logError("too long, dropped: %s", NetProtocol::name(packet.id()));
    ++counted.sent;
    if (packet.id() != NetProtocol::cReqPing) return;
    pingedAt_ = clock_.monotonicMs();
    awaitsPing_ = true;
    ++counted.pings;
    ++counted.awaitedPings;
    ++counted.unansweredPings;
}

// With two pings awaited, the first answer brings the count to 1 and returns; the second brings it
// to 0 and is measured from pingedAt_, the time of the later ping. A delay of 149 ms gives 1, 150
// gives 2 and 400 gives 3.
void NetClient::handlePing() {
    counted.unansweredPings = std::max(counted.unansweredPings - 1, 0);
    if (counted.awaitedPings > 0 && --counted.awaitedPings > 0) return;  // the latest one tells
    int64_t delay = clock_.monotonicMs() - pingedAt_;
    awaitsPing_ = false;
    raise(EventProtocol::EVENT_NETWORK_PING, delay < QUICK_PING ? 1 : delay < MIDDLING_PING ? 2 : 3);
}

void NetClient::watchDial() {
    Transport::State state = stream_->state();
    bool late = clock_.monotonicMs() - dialledAt_ >= DIAL_LIMIT;
    // A dial that is still undecided after DIAL_LIMIT falls through and counts as refused, with
    // result 1.
    if (state == Transport::State::Dialling && !late) return;

    connected_ = state == Transport::State::Open;
    dialResult_ = connected_ ? 0 : 1;
    // All times start here, so that the time spent dialling is not taken for silence and the first
    // ping waits a full interval.
    heardAt_ = pingedAt_ = watchedAt_ = clock_.monotonicMs();
    awaitsPing_ = false;
    counted.awaitedPings = counted.unansweredPings = 0;
    if (!connected_) stream_.reset();
}

void NetClient::watchLine() {
    int64_t now = clock_.monotonicMs();
    bool heard = stream_->pump();
    bool slept = now - std::exchange(watchedAt_, now) > LONGEST_FRAME;
    bool watched = game_.isRunning && game_.isRunning() && !slept;
    // While nobody watches, both times move along with the clock: no ping goes out and no silence
    // adds up. Otherwise a long loading time or a sleep would look like a lost line.
    if (heard || !watched) heardAt_ = now;
    if (!watched) pingedAt_ = now;
    if (now - pingedAt_ < PING_INTERVAL) return;

    if (awaitsPing_) raise(EventProtocol::EVENT_NETWORK_PING, 3);
    if (counted.awaitedPings == 0) counted.unansweredPings = 0;  // later ones have been answered: the rest is lost
    counted.awaitedPings = 0;                                    // given up
    send(Packet(NetProtocol::cReqPing));
}

bool NetClient::lineIsLost() const {
    return stream_->state() == Transport::State::Lost || clock_.monotonicMs() - heardAt_ >= SILENCE_LIMIT;
}

// --- calls into the game

void NetClient::poll() {
    seeOff();
    if (stream_ && !connected_) watchDial();
    if (connected_) watchLine();
    while (next()) {
        handOver();
        deliverEvents();
    }
    deliverEvents();
}

// The connection's next message, those made here in their place among the received ones.
bool NetClient::next() {
    if (dialResult_) {
        incoming_ = Packet::make(NetProtocol::cResConnectServer, int16_t(*dialResult_));
        dialResult_.reset();
        return true;
    }
    if (!connected_) return false;
    // Whole packets that had arrived come before the check for a lost line, so the closing message
    // stands behind the last of them.
    if (stream_->next(incoming_)) return true;
    if (!lineIsLost()) return false;

    incoming_ = Packet::make(NetProtocol::cNotifySessionClosed, "connection lost");
    stream_.reset();
    connected_ = false;
    return true;
}

void NetClient::handOver() {
    int message = incoming_.read_short();
    engine::guard(NetProtocol::name(message), [&] {
        if (game_.handleFunc) game_.handleFunc(incoming_, message);
    });
}

void NetClient::raise(int event, int parameter) {
    events_.push_back({event, parameter});
}

// Those raised meanwhile wait for the next packet or frame.
void NetClient::deliverEvents() {
    // The swap leaves events_ empty for whatever the callbacks raise, so the loop runs over a list
    // that does not grow under it.
    delivering_.swap(events_);
    for (Event event : delivering_)
        engine::guard(EventProtocol::name(event.id), [&] {
            if (game_.onClientRecvEvent) game_.onClientRecvEvent(event.id, event.parameter);
        });
    delivering_.clear();
}
