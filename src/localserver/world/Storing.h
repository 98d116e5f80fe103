// What may have gone badly is stored at once: nobody has another try by killing the server.
#pragma once

namespace localserver {

// Shared by a world.
struct Storing {
    bool isDue = false;  // in this turn
};

}  // namespace localserver
