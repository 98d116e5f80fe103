/*
 * Counts told seconds down from the last toldNow by the monotonic clock: 60 told leave 47.5 after
 * 12.5 seconds.
 */
#include "app/game/model/BossTimes.h"

#include "engine/core/Clock.h"
#include "engine/core/Engine.h"

void BossTimes::toldNow() {
    toldAt_ = engine::Engine::get().clock().monotonicMs();
}

double BossTimes::left(int secondsTold) const {
    return secondsTold - double(engine::Engine::get().clock().monotonicMs() - toldAt_) / 1000;
}
