// Mounts. Requests and messages name one by its row's id; it belongs to a line and has a level within it.
#pragma once

#include "app/game/data/DataTable.h"

namespace data {

struct Mount {
    int id = 0;
    int line = 0;  // 1 horses, 2 tigers, 3 lions and dragons, 4 qilins, 6 the car
    int level = 0;
    std::string name;
    std::string getDesc;  // how to get it; "" when it can be bought
    int bindcoin = 1000;  // its price in bound ingots
    int maxExp = 0;
    int resid = 0;                   // its body; -1: only the rider's look changes
    int resmale = 0, resfemale = 0;  // the rider
    double speed = 1.5;              // factor while riding
    std::vector<int> stars;          // least experience behind each of the ten tiers; none for mounts without tiers
    std::string tip;                 // when somebody wants to ride it who has not got it
    std::string note;                // stands in place of the tiers of one that has none
    DATA_FIELDS(id, line, level, name, getDesc, bindcoin, maxExp, resid, resmale, resfemale, speed, stars, tip, note)

    // Qilins and special mounts are shown in place of the one that is ridden, and don't grow.
    bool isQilin() const { return line == 4; }
    bool isSpecial() const { return id >= 16; }
    bool grows() const { return !isQilin() && !isSpecial(); }
};
inline const DataTable<Mount> propHorsesBase{"propHorsesBase"};

// What a mount adds: id = mount x 100 + tier. The timed dragon's rows: id = its status' value x 1000 + 1.
struct MountBonus {
    int id = 0;
    std::array<int, 2> ac{}, mac{}, dc{}, mc{}, sc{};  // lowest, highest
    int acSub = 0, macSub = 0;                         // percent of the target's defences that is ignored
    int gs = 0;
    DATA_FIELDS(id, ac, mac, dc, mc, sc, acSub, macSub, gs)
};
inline const DataTable<MountBonus> propHorseAdds{"propHorseAdds"};

// Maps on which nobody rides.
struct MountlessMap {
    std::string id;
    DATA_FIELDS(id)
};
inline const DataTable<MountlessMap> propHorseForbiddenMaps{"propHorseForbiddenMaps"};

// Experience pills, and the one that turns the last lion into a dragon; prices in ingots where one has none.
constexpr int normalHorseDragItemid = 10519, seniorHorseDragItemid = 10520, superHorseDragItemid = 10521,
              changeHorseDragItemid = 10522;
constexpr int horseUpdVcoin = 50, changehorseVcoin = 8888;

int mountOf(int line, int level);                   // its id; 0 when there is none
int mountTier(const Mount &mount, int experience);  // 1 to 10
const MountBonus *mountBonus(int mount, int tier);  // null when there is none

constexpr int MOUNT_TIERS = 10;
constexpr int LAST_LION = 9;  // becomes a dragon by a pill, not by experience

}  // namespace data
