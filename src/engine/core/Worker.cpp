/*
 * Runs queued jobs on one thread, which sleeps on the condition variable while there are none. The
 * mutex guards the queue and the stop flag, and is released while a job runs.
 */
#include "engine/core/Worker.h"

namespace engine {

Worker::~Worker() {
    {
        std::lock_guard lock(mutex_);
        stopping_ = true;
        jobs_.clear();
    }
    wake_.notify_one();
    if (thread_.joinable()) thread_.join();
}

void Worker::add(std::function<void()> job) {
    {
        std::lock_guard lock(mutex_);
        jobs_.push_back(std::move(job));
    }
    if (!thread_.joinable()) thread_ = std::thread([this] { work(); });
    wake_.notify_one();
}

void Worker::work() {
    std::unique_lock lock(mutex_);
    while (true) {
        wake_.wait(lock, [this] { return stopping_ || !jobs_.empty(); });
        if (stopping_) return;
        auto job = std::move(jobs_.front());
        jobs_.pop_front();
        lock.unlock();
        job();
        // Frees what the job captured before locking, since a destructor there may call add().
        job = nullptr;
        lock.lock();
    }
}

}  // namespace engine
