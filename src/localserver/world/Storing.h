// What may have gone badly, and what two have agreed on, is stored at once: nobody undoes it by killing the server.
#pragma once

namespace localserver {

// Shared by a world.
struct Storing {
    bool isDue = false;  // in this turn
};

}  // namespace localserver
