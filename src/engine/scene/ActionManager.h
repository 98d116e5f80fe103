// Steps all running actions, once a frame. Game code starts and stops them through Node.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/scene/Action.h"

namespace engine {

using ActionHandle = uint64_t;  // 0: none

// One action at work on one node.
struct RunningAction {
    Node *node;  // null once it has ended or was stopped, also from inside one of its own calls
    ActionHandle handle;
    int tag;
    Action action;
    double duration;
    std::unique_ptr<ActionRun> run;  // made at the first step
    double time = 0;
    bool listed = false;  // known to the manager; nodes off the stage keep theirs for themselves
};

class ActionManager {
public:
    // What is started meanwhile waits for the next pass.
    void advance(double seconds);
    void stopAll();  // on the whole stage

private:
    friend class Node;
    void list(const std::shared_ptr<RunningAction> &running);
    void step(RunningAction &running, double seconds);

    std::vector<std::shared_ptr<RunningAction>> running_;
};

}  // namespace engine
