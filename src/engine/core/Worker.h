// One thread that does jobs in the order they come, for what would hold up a frame. Answers go back by the MainQueue.
#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

namespace engine {

class Worker {
public:
    ~Worker();  // ends the present job and drops the rest

    void add(std::function<void()> job);  // must not throw

private:
    void work();

    std::mutex mutex_;
    std::condition_variable wake_;
    std::deque<std::function<void()>> jobs_;
    bool stopping_ = false;
    std::thread thread_;  // started by the first job
};

}  // namespace engine
