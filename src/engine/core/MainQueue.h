// The way from other threads into the game: calls posted anywhere run on the main thread between two frames.
#pragma once

#include <functional>
#include <mutex>
#include <vector>

#include "engine/core/Owner.h"

namespace engine {

class MainQueue {
public:
    // From any thread. The call is dropped when `owner` is gone by the time it would run.
    void post(std::function<void()> call, Owner owner = {});

    // On the main thread, once a frame: runs what was posted so far, in order, each call through guard().
    // What these calls post waits for the next frame.
    void drain();

    void clear();  // forgets what was posted

private:
    struct Entry {
        std::function<void()> call;
        Owner owner;
    };

    std::mutex mutex_;
    std::vector<Entry> waiting_;
};

}  // namespace engine
