#pragma once

namespace resmng {

// Pings the server each second once nothing has come from it for ten seconds. The connection does as much by itself
// while the character is in the world; this also works on the screens before.
void add_timer_ping();

inline int ping_num_ = 0;  // seconds since the last message

}  // namespace resmng
