// Topics for whose messages the client has no handlers yet. The server keeps them to itself: an unknown message costs
// the client the rest of its packet. Whoever writes the handlers turns the switch on; a test reminds him.
#pragma once

namespace localserver {

constexpr bool CLIENT_READS_CHAT = false;           // what anybody says
constexpr bool CLIENT_READS_OTHER_PLAYERS = true;   // what somebody wears whom the player looks at

}  // namespace localserver
