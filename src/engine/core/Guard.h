// The one door through which touches, timers, packets and answers enter the game's code.
#pragma once

#include <functional>
#include <string>

namespace engine {

// Called once per failure with the error's text and a trace of the call.
using FailureHook = std::function<void(const std::string &error, const std::string &trace)>;
void setFailureHook(FailureHook hook);

// For guard() only: logs the exception being handled and tells the hook, whose own failures are swallowed.
void reportFailure(const char *where);

// Runs `call`. A failure ends that call alone and is reported; the game goes on. False when it failed.
template <class Call>
bool guard(const char *where, Call &&call) {
    try {
        call();
        return true;
    } catch (...) {
        reportFailure(where);
        return false;
    }
}

}  // namespace engine
