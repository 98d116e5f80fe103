// The features that open with the character's level.
#pragma once

#include "app/resmng/PanelKeys.h"

namespace resmng {

struct SystemLock {
    PanelKey key;
    int level;           // it opens
    int preview;         // the HUD announces it from here on
    const char *system;  // its picture, without ".png"
};

inline constexpr SystemLock SystemOpenSwitch[]{
    {SOULPROTECT_INFO, 10, 1, "sysbtn_yuanshen2"},
    {FA_BAO_INFO, 20, 10, "sysbtn_fabao2"},
    {GODPOWER_INFO, 30, 20, "sysbtn_shenli2"},
    {WING_EQUIP_INFO, 35, 30, "sysbtn_wing2"},
};

// All give null for none.
const SystemLock *lockOn(PanelKey key, int level);  // that keeps a character of this level out
const SystemLock *openedAt(int level);
const SystemLock *announcedAt(int level);

}  // namespace resmng
