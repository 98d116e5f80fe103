// What escorts and robberies share: the kinds of cart, and how often a day one may have to do with them.
#pragma once

#include "localserver/instances/Foe.h"

namespace localserver {

class World;

struct CartKind {
    const char *name;
    int look, gold, experience, points;  // experience: times the square of the level
    int odds;                            // percent of the rolls

    int experienceAt(int level) const;
};
constexpr CartKind CARTS[]{
    {"青铜镖车", 4813, 50'000, 800, 0, 40},
    {"黄金镖车", 4815, 120'000, 1000, 1, 30},
    {"蓝玉镖车", 4817, 200'000, 1600, 1, 20},
    {"紫金镖车", 4819, 250'000, 2400, 3, 10},
};
constexpr int CART_LEVEL = 50;  // to escort one, or to rob it

int rollCartGrade(World &world);      // from 1, by the odds
int cartsADay(const Player &player);  // to escort, and as many to rob
int robberiesToday(const Player &player);

// It never fights. It follows its master, or stands where it is. The player who breaks it has robbed it; when bandits
// do, the one who has done the most.
class Cart : private OwnMonsterRow, public Monster {
public:
    Cart(const CartKind &kind, int level, Tile tile, std::shared_ptr<Fighter> master = nullptr);

    void act() override;

private:
    void struckBy(Fighter &attacker) override { noteBlow(attacker); }
    void died(Fighter &killer) override;

    const CartKind &kind_;
};

constexpr int ROBBERY_RESULT = 3;  // among those of the result window
void tellBooty(Player &player);    // where one waits
void claimBooty(Player &player);

}  // namespace localserver
