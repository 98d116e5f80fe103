/*
 * Ties one client's connection to its player. poll() reads requests and hands them to handle(),
 * which picks the answer by request number; what the answers send is queued by send() and goes out
 * in flush() once its time has come. enter() puts a character into the world and makes this
 * session the player's line.
 */
#include "localserver/Session.h"

#include <algorithm>

#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Game.h"
#include "localserver/Guarded.h"
#include "localserver/world/Storing.h"
#include "native/net/Protocol.h"

namespace localserver {

namespace {
constexpr int SHARE = 50;  // requests in a turn: whoever sends more waits, and nobody else does

// They come many times a second. What comes of any other request is stored at once.
constexpr int STEPS_AND_BLOWS[]{NetProtocol::cReqWalk, NetProtocol::cReqRun, NetProtocol::cReqTurn,
                                NetProtocol::cReqUseSkill, NetProtocol::cReqPlayerMeet};
}  // namespace

Session::Session(Game &game, std::unique_ptr<Transport> transport) : game(game), stream_(std::move(transport)) {}

Session::~Session() {
    // The player's line points to this session, and leaveWorld() replaces it, so a player who
    // outlives the session can't call into it.
    if (player) player->leaveWorld();
}

void Session::poll() {
    stream_.pump();
    Packet request;
    int answered = 0;
    for (; answered < SHARE && stream_.next(request); ++answered)
        guarded("answer", [this, &request] { handle(request); });
    // A full share counts as being behind: 120 waiting requests take three turns of 50, 50 and 20.
    isBehind_ = answered == SHARE;
    flush();
    stream_.pump();
}

void Session::handle(Packet &request) {
    if (game.trouble.deaf) return;
    int id = request.read_short();
    auto fits = [id](const auto &row) { return row.request == id; };
    // Login answers come first, as they take the session and need no player. The others need one
    // who is on a map.
    if (const LoginAnswer *row = LoginAnswers::find(fits)) return row->answer(*this, request);
    const Answer *row = Answers::find(fits);
    if (!row) return unanswered(NetProtocol::name(id));
    if (!player || !player->map) return;
    // Only ever added to, so a step doesn't undo what an earlier request made due.
    game.world.shared<Storing>().isDue |= !std::ranges::count(STEPS_AND_BLOWS, id);
    row->answer(*player, request);
}

void Session::lose() {
    outgoing_.clear();
    close();
}

void Session::send(const Packet &packet) {
    if (closing_) return;
    outgoing_.push_back({game.world.now() + game.trouble.delay, packet});
}

// What troubles the line happens here, to whole packets.
void Session::flush() {
    // Only the front is looked at, so packets keep their order even when the delay shrinks in
    // between.
    while (!outgoing_.empty() && outgoing_.front().until <= game.world.now()) {
        Packet packet = std::move(outgoing_.front().packet);
        outgoing_.pop_front();
        if (std::exchange(game.trouble.cut, false)) {
            Packet torn;
            // The first two bytes stay and half of the rest: 10 bytes become 6.
            torn.assign(packet.bytes().substr(0, 2 + (packet.bytes().size() - 2) / 2));
            packet = torn;
        }
        stream_.send(packet);
    }
    // A closing session still sends what is queued before it finishes.
    if (closing_ && outgoing_.empty()) stream_.finish();
}

void Session::enter(Character &character) {
    if (player) player->leaveWorld();
    // Somebody who signs in anew, perhaps because his old line broke.
    if (auto *twin = dynamic_cast<Player *>(game.world.findPerson(character.name))) {
        // Has to go out before leaveWorld(), which cuts the twin's line. Leaving also stores
        // health and place before the new player is made.
        twin->send(NetProtocol::cNotifySessionClosed, "signed in elsewhere");
        twin->leaveWorld();
    }
    player = std::make_shared<Player>(character, [this](const Packet &packet) { send(packet); });
    player->enterWorld(game.world);
    watchDay(*player);
    for (const Greeting &greeting : Greetings::all()) guarded("greeting", [&] { greeting.greet(*player); });
    if (std::string warning = game.characters.warning(); !warning.empty()) player->announce(warning);
    did(*player, deed::ENTERED_MAP, 1, player->map->row.id);
    game.latest = player;
    if (!character.account.empty()) game.characters.commons.get<LastPlayer>().account = character.account;
}

}  // namespace localserver
