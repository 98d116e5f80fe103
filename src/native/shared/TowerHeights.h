// How high the towers are that one climbs alone: nothing is offered behind the last floor.
#pragma once

namespace resmng {

constexpr int TRIAL_FLOORS = 6, WAVES_A_FLOOR = 10, LAST_WAVE = TRIAL_FLOORS * WAVES_A_FLOOR;
constexpr int DEMON_FLOORS = 12;
constexpr int REALM_FLOORS = 140;

}  // namespace resmng
