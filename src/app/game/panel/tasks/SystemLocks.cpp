/*
 * Answers three questions about the table of level-locked features, each by a linear search that
 * gives the first matching row or null.
 */
#include "app/game/panel/tasks/SystemLocks.h"

#include <algorithm>

namespace resmng {

namespace {

template <class Fits>
const SystemLock *findLock(Fits fits) {
    const SystemLock *found = std::find_if(std::begin(SystemOpenSwitch), std::end(SystemOpenSwitch), fits);
    return found == std::end(SystemOpenSwitch) ? nullptr : found;
}

}  // namespace

const SystemLock *lockOn(PanelKey key, int level) {
    return findLock([=](const SystemLock &lock) { return lock.key == key && level < lock.level; });
}

const SystemLock *openedAt(int level) {
    return findLock([=](const SystemLock &lock) { return lock.level == level; });
}

const SystemLock *announcedAt(int level) {
    // At level 10 the first row no longer matches and FA_BAO_INFO does; from 35 on none is left.
    return findLock([=](const SystemLock &lock) { return lock.preview <= level && level < lock.level; });
}

}  // namespace resmng
