#pragma once

namespace resmng {

// Pings the server each second once nothing has come from it for ten seconds. The connection does as much by itself
// while the character is in the world; this also works on the screens before.
void add_timer_ping();

}  // namespace resmng
