// Brings each message of the server and each event of the native layer to its handler.
//
// A handler file adds its own rows; there is no list to keep anywhere else:
//
//     namespace GameClient {
//     namespace {
//
//     // Wire form: uint actor, int direction.
//     void notifyTurn(Packet &in) {
//         unsigned id = in.read_uint();
//         int direction = in.read_int();
//         if (in.failed()) return;
//         ...
//     }
//
//     const Handlers rows{
//         {NetProtocol::cNotifyTurn, notifyTurn},
//     };
//
//     }  // namespace
//     }  // namespace GameClient
//
// A handler reads every field of its message, those that it ignores too, before it does anything: the next message of
// the packet stands right behind. One that throws ends alone. Messages of the script channel: ScriptDispatch.h.
#pragma once

#include <initializer_list>

#include "native/net/Packet.h"
#include "native/net/ProtocolTypes.h"

namespace GameClient {

// --- for the connection

void handleFunc(Packet &packet, int message);      // one packet: this message and those chained behind it
void onClientRecvEvent(int event, int parameter);  // ignored unless the character is in the world

// --- for handler files

struct Handler {
    NetProtocol::Message message;
    void (*handle)(Packet &in);
};
struct Handlers {
    Handlers(std::initializer_list<Handler> rows);
};

// An event's row: {EventProtocol::EVENT_BAG_FULL, [](int parameter) { ... }}
struct EventHandler {
    EventProtocol::Event event;
    void (*handle)(int parameter);
};
struct EventHandlers {
    EventHandlers(std::initializer_list<EventHandler> rows);
};

}  // namespace GameClient
