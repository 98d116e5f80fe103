// The red dots on the HUD's buttons. What a dot counts stands with its feature, as a pure function of the client state:
//
//     const RedDot row{resmng::BOTTOM_BAG_INFO, [] { return int(UserDataInfo::getInstance().newItem.size()); }};
#pragma once

#include "app/resmng/PanelKeyType.h"

struct RedDot {
    RedDot(resmng::PanelKey key, int (*count)());
};

namespace resmng {
int countNtips(PanelKey key);    // 0 for a dot that nobody counts
void updateNtips(PanelKey key);  // counts anew, and tells the HUD
}  // namespace resmng

// The same by a name that a window's own updateNtips() doesn't hide.
inline void recountDot(resmng::PanelKey key) {
    resmng::updateNtips(key);
}
