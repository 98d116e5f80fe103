// A line that the player has sent is on its way until the server has repeated it to him. What it refuses, such as a
// horn without a loudspeaker, comes back into its field, unless he has begun another line by then.
#pragma once

#include <string>

namespace engine {
class TextField;
}

// After `line` has gone out, and its field stands ready for the next one. `written`: what stood there.
void awaitEcho(engine::TextField &field, const std::string &written, const std::string &line);
void lineEchoed(const std::string &line);  // by the handlers
