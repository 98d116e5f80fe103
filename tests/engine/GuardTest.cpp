/*
 * Checks that failures are caught where they occur, reported once and kept from stopping other
 * work. The fixture installs a failure hook that collects messages and traces, and guard and
 * MainQueue feed it. A hook that fails itself is tested too, as is a queue whose tasks throw, post
 * more tasks or lose their owner.
 */
#include "engine/core/Guard.h"

#include <gtest/gtest.h>

#include "CaughtLog.h"
#include "engine/core/MainQueue.h"

using namespace engine;

namespace {

class GuardTest : public testing::Test {
protected:
    GuardTest() {
        setFailureHook([this](const std::string &error, const std::string &trace) {
            errors.push_back(error);
            traces.push_back(trace);
        });
    }
    // The hook writes into this object, so it must be gone before the object is.
    ~GuardTest() override { setFailureHook({}); }

    std::vector<std::string> errors, traces;
    CaughtLog log;
};

}  // namespace

// Inlined, the function would have no frame of its own and its name would be missing from the
// trace.
__attribute__((noinline)) void failInside() {
    throw std::out_of_range("no such row");
}

TEST_F(GuardTest, ReportsEachFailureOnceWithTheTraceOfItsOrigin) {
    EXPECT_FALSE(guard("tap", failInside));
    // The value is no std::exception and has no message, so the name of its type is reported.
    EXPECT_FALSE(guard("tap", [] { throw 5; }));
    EXPECT_TRUE(guard("tap", [] {}));
    EXPECT_EQ(errors, (std::vector<std::string>{"no such row", "int"}));
    EXPECT_NE(traces[0].find("failInside"), std::string::npos) << traces[0];
}

TEST_F(GuardTest, SwallowsTheFailuresOfTheHookItself) {
    int calls = 0;
    setFailureHook([&](auto &, auto &) {
        ++calls;
        // A failure inside the hook must not call the hook again, or this would never end. Two
        // taps thus make two calls.
        guard("inside the hook", failInside);
        throw std::runtime_error("the hook is broken");
    });
    guard("tap", failInside);
    guard("tap", failInside);
    EXPECT_EQ(calls, 2);
    EXPECT_EQ(log.take().back(), "The failure hook failed: the hook is broken");
}

TEST_F(GuardTest, QueueDeliversInOrderPastFailuresAndLostOwners) {
    MainQueue queue;
    std::string delivered;
    auto alive = std::make_shared<int>(), lost = std::make_shared<int>();
    queue.post([&] { delivered += 'a'; });
    // Resets the last pointer to the owner, so the next task is dropped. What it posts waits for
    // the second drain, which keeps a task that posts itself again from holding up the first.
    queue.post([&] { delivered += 'b', lost.reset(), queue.post([&] { delivered += 'e'; }); }, lost);
    queue.post([&] { delivered += '!'; }, lost);
    queue.post(failInside);
    queue.post([&] { delivered += 'c'; }, alive);
    queue.drain();
    EXPECT_EQ(delivered, "abc");
    EXPECT_EQ(errors.size(), 1u);
    queue.drain();
    EXPECT_EQ(delivered, "abce");
}
