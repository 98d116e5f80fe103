// An engine without a window and without sound, for benchmarks.
#pragma once

#include "engine/core/Engine.h"

inline engine::EngineOptions headless() {
    engine::EngineOptions options;
    options.headless = true;
    options.sound = false;
    options.resources = {"res"};
    return options;
}
