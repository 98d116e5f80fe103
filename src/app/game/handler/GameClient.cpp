/*
 * Keeps two tables, one from message number to handler and one from event number to handler, and
 * sends incoming work through them. Handler files fill both during static initialisation by
 * constructing Handlers and EventHandlers objects. A packet may hold several messages, so
 * handleFunc loops: it runs a handler, then looks for a chain mark and the next message number
 * behind the fields just read.
 */
#include "app/game/handler/GameClient.h"

#include "app/game/handler/HandlerTable.h"
#include "app/resmng/KeepAlive.h"
#include "app/ui/Paying.h"
#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"
#include "native/world/GameData.h"

namespace GameClient {

namespace {

// constinit has both tables ready before any dynamic initialisation, so rows of other files can be
// added in whatever order those files start.
constinit HandlerTable<void (*)(Packet &), 0x7000, 0x8000> game_func_table;
constinit HandlerTable<void (*)(int), 0, 0x1400> eventTable;

void on_ping(Packet &) {
    GameData::handlePing();
    ui::pingAnswered();
}

const Handlers rows{{NetProtocol::cResPing, on_ping}};

}  // namespace

Handlers::Handlers(std::initializer_list<Handler> rows) {
    for (const Handler &row : rows) game_func_table.add(row.message, row.handle);
}

EventHandlers::EventHandlers(std::initializer_list<EventHandler> rows) {
    for (const EventHandler &row : rows) eventTable.add(row.event, row.handle);
}

void handleFunc(Packet &packet, int message) {
    while (true) {
        resmng::ping_num_ = 0;
        if (auto *handle = game_func_table.find(message))
            engine::guard(NetProtocol::name(message), [&] { handle(packet); });
        else
            engine::logError("[GAMECLIENT] invalid packet type: %x, %s", message, NetProtocol::name(message));
        if (packet.failed()) return engine::logError("[GAMECLIENT] %s is cut off", NetProtocol::name(message));

        // Going on takes a two-byte mark and a two-byte number: with 4 bytes left both are read,
        // with 3 the loop ends after the mark.
        if (packet.byteAvailables() <= 2) return;
        if (packet.read_short() != MSG_CHAIN_MARK)
            return engine::logError("[GAMECLIENT] message data is left over behind %s", NetProtocol::name(message));
        if (packet.byteAvailables() < 2) return engine::logInfo("Info: client message!");
        message = packet.read_short();
    }
}

void onClientRecvEvent(int event, int parameter) {
    if (GameData::s_game_state != resmng::GAME_STATE_RUNNING) return;
    engine::logInfo("onClientRecvEvent....: %d", event);
    if (auto *handle = eventTable.find(event)) handle(parameter);
}

}  // namespace GameClient
