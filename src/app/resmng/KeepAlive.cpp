/*
 * Counts the seconds of silence in ping_num_ and pings on each tick from the tenth on. The count
 * is not set back here, so whoever receives a message must do it.
 */
#include "app/resmng/KeepAlive.h"

#include "app/game/protocol/NetSend.h"
#include "engine/core/Engine.h"
#include "engine/scene/Scheduler.h"

namespace resmng {

namespace {
constexpr int PATIENCE = 10;  // seconds
}

void add_timer_ping() {
    static engine::TimerHandle timer = 0;
    engine::Scheduler &scheduler = engine::Engine::get().scheduler();
    // A second timer would count each second twice.
    scheduler.cancel(timer);
    timer = scheduler.every(1, [](double) {
        if (++ping_num_ >= PATIENCE) NetSend::send_ping();
    });
}

}  // namespace resmng
