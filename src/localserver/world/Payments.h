// What somebody has paid is stored at once: whoever had bad luck can't kill the server to have it back.
#pragma once

namespace localserver {

// Shared by a world.
struct Payments {
    bool areNew = false;
};

}  // namespace localserver
