// The types of the ids in Protocol.h, for headers that name none of their values: a new message rebuilds only who does.
#pragma once

namespace NetProtocol {
enum Message : int;
}
namespace scriptmsg {
enum FromServer : int;
enum ToServer : int;
}  // namespace scriptmsg
namespace EventProtocol {
enum Event : int;
}
