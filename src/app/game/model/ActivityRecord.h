// What is left to do today, and the state of a new server's events. `NetSend::ServerScript("activity")` asks for it;
// the answer refreshes the windows that show it.
//
//     int bottles = info().new_activity_info.num(activity::BOTTLES_DRUNK);
//     NetSend::PlayerTalk(activity::seed(), "gotofire");
#pragma once

#include "app/game/data/ActivityFields.h"
#include "app/game/model/UserDataInfo.h"

namespace activity {

struct Script {
    int seed_id = 0;  // 0 until the first record
};

// Whom words to the server's activity script are addressed to.
inline int seed() {
    return stateOf<Script>().seed_id;
}

}  // namespace activity
