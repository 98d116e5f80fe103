/*
 * Finds mounts and their bonus rows, and derives a tier from experience.
 */
#include "app/game/data/Mounts.h"

namespace data {

int mountOf(int line, int level) {
    for (const Mount &mount : propHorsesBase)
        if (mount.line == line && mount.level == level) return mount.id;
    return 0;
}

int mountTier(const Mount &mount, int experience) {
    // Experience equal to an entry already counts as past it: with entries 100 and 200, 100 gives
    // tier 2.
    const auto next = std::upper_bound(mount.stars.begin(), mount.stars.end(), experience);
    return std::min(MOUNT_TIERS, int(next - mount.stars.begin()) + 1);
}

const MountBonus *mountBonus(int mount, int tier) {
    return propHorseAdds.find(mount * 100 + tier);
}

}  // namespace data
