/*
 * Moves the listed actions forward once a pass and drops those whose node has ended them or is off
 * the stage. An action that only left the stage keeps its time and run, so it goes on from there
 * when its node lists it again.
 */
#include "engine/scene/ActionManager.h"

#include "engine/scene/Node.h"

namespace engine {

void ActionManager::advance(double seconds) {
    bool anyGone = false;
    // The count is taken before the loop and erasing waits until after it, because a step may run
    // code that lists more actions.
    for (size_t i = 0, count = running_.size(); i < count; ++i) {
        RunningAction &running = *running_[i];
        if (running.node && running.node->onStage()) step(running, seconds);
        anyGone |= !running.node || !running.node->onStage();
    }
    if (!anyGone) return;
    std::erase_if(running_, [](const std::shared_ptr<RunningAction> &running) {
        running->listed = running->node && running->node->onStage();
        return !running->listed;
    });
}

void ActionManager::step(RunningAction &running, double seconds) {
    if (!running.run) running.run = running.action.start(*running.node);
    running.time += seconds;
    // The last step seeks to exactly the duration: 1.01 s into an action of 1 s becomes 1.
    bool last = running.time + TIME_TOLERANCE >= running.duration;
    running.run->seek(running, last ? running.duration : running.time);
    if (last && running.node) running.node->stop(running.handle);
}

void ActionManager::stopAll() {
    for (size_t i = 0; i < running_.size(); ++i) {
        RunningAction &running = *running_[i];
        if (running.node && running.node->onStage()) running.node->stop(running.handle);
    }
}

void ActionManager::list(const std::shared_ptr<RunningAction> &running) {
    if (running->listed) return;
    running->listed = true;
    running_.push_back(running);
}

}  // namespace engine
