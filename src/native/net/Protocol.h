// The ids of everything that crosses a boundary, shared by the client, its native layer and the local server.
// They are listed in Protocol.def.
//
//   NetProtocol::cResWalk        a typed message of the game connection
//   scriptmsg::s2c_horseInfo     a message of the script channel, inside cResScript2Client
//   scriptmsg::c2s_horseInfo     a request of the script channel, inside cReqClient2Script
//   EventProtocol::EVENT_...     an event that the native layer raises into the game
//
// The name functions are for logs: they give "unknown" for a number that is none of theirs.
#pragma once

namespace NetProtocol {

enum Message : int {
#define MESSAGE(name, id) name = id,
#include "native/net/Protocol.def"
};
const char *name(int message);

// What cResAuthenticate answers. No message ids.
enum AuthenticateResult : int {
    cResAuthenticateResultSucc = 100,
    cResAuthenticateResultErrorSystem = 101,
    cResAuthenticateResultErrorSessionIDError = 102,
    cResAuthenticateResultErrorReqError = 103,
    cResAuthenticateResultErrorAuthTypeError = 104,
    cReqAuthenticateResultErrorSessionTimeOut = 105,
};

}  // namespace NetProtocol

namespace scriptmsg {

enum FromServer : int {
#define SCRIPT_MESSAGE(name, id) name = id,
#include "native/net/Protocol.def"
};
const char *messageName(int message);

enum ToServer : int {
#define SCRIPT_REQUEST(name, id) name = id,
#include "native/net/Protocol.def"
};
const char *requestName(int request);

}  // namespace scriptmsg

namespace EventProtocol {

enum Event : int {
#define EVENT(name, id) name = id,
#include "native/net/Protocol.def"
};
const char *name(int event);

}  // namespace EventProtocol
