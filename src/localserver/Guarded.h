// A failure ends one call alone. The client's own guard is not for the server: it tells the game's screen, which lives
// on another thread.
#pragma once

#include <exception>

#include "engine/core/Log.h"

namespace localserver {

template <class Call>
void guarded(const char *where, Call &&call) {
    try {
        call();
    } catch (const std::exception &error) {
        engine::logError("server, %s: %s", where, error.what());
    }
}

}  // namespace localserver
