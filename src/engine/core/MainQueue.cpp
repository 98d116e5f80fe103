#include "engine/core/MainQueue.h"

#include "engine/core/Guard.h"

namespace engine {

void MainQueue::post(std::function<void()> call, Owner owner) {
    std::lock_guard lock(mutex_);
    waiting_.push_back({std::move(call), std::move(owner)});
}

void MainQueue::drain() {
    std::vector<Entry> entries;
    {
        std::lock_guard lock(mutex_);
        entries.swap(waiting_);
    }
    for (Entry &entry : entries) {
        auto held = entry.owner.hold();
        if (entry.owner.gone()) continue;
        guard("answer", entry.call);
    }
}

void MainQueue::clear() {
    std::vector<Entry> dropped;  // outlives the lock: what the calls hold may post once more as it goes
    std::lock_guard lock(mutex_);
    dropped.swap(waiting_);
}

}  // namespace engine
