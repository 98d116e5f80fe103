// The bonuses that a worn piece unlocks: by its strengthening, its prayers, or its wearer's level.

#include "app/game/data/Prayer.h"
#include "app/game/data/PropItemPlus.h"
#include "app/game/data/SimpleItem.h"
#include "localserver/Bonus.h"
#include "localserver/Forge.h"
#include "native/shared/SharedValues.h"

namespace localserver {
namespace {

// Adds to a character's total what his pieces at work have unlocked. addOpenBonuses takes the
// bonus ids of each piece's type, isOpen compares the row's need with the piece or its wearer, and
// add sums up the rows that pass. The first need is 200 and the others follow it, matching
// need_type in the table; a row with an unknown need stays shut.
enum Need { STRENGTHENED = 200, IDENTIFIED, PRAYED, LEVEL };

// Of the weakest line of its prayer; 0 without any.
int fewestStars(const Item &piece) {
    int fewest = 0;
    for (const data::PrayerKind &kind : data::GoodProps) {
        const int stars = data::getPropStar(kind.id, piece.*prayerValue(kind.id), piece.type);
        // Lines without stars are passed over, and a fewest of 0 means that none was found yet:
        // stars of 3, 0 and 5 give 3.
        if (stars > 0 && (fewest == 0 || stars < fewest)) fewest = stars;
    }
    return fewest;
}

bool isOpen(const data::PropItemPlus &row, const Item &piece, const Character &wearer) {
    switch (row.need_type) {
        case STRENGTHENED:
            return piece.level >= row.need_param1;
        case IDENTIFIED:
            return piece.flags & resmng::ITEM_FLAG_IDENTIFIED;
        case PRAYED:
            // At least one star is asked even if the row says 0, or a piece without prayers would
            // pass with its 0.
            return fewestStars(piece) >= std::max(row.need_param1, 1);
        case LEVEL:
            return wearer.level >= row.need_param1;
        default:
            return false;
    }
}

void add(const data::PropItemPlus &row, Bonus &bonus) {
    bonus.armour += {row.ac, row.ac_max};
    bonus.magicArmour += {row.mac, row.mac_max};
    bonus.attack += {row.dc, row.dc_max};
    bonus.magic += {row.mc, row.mc_max};
    bonus.spirit += {row.sc, row.sc_max};
    // A curse is negative luck: luck 1 with curse 3 gives -2.
    bonus.luck += row.luck - row.curse;
    bonus.accuracy += row.accuracy;
    bonus.dodge += row.dodge;
    bonus.hp += row.max_hp;
    bonus.mp += row.max_mp;
    bonus.hpShare += row.max_hp_pres * PERCENT;
    bonus.mpShare += row.max_mp_pres * PERCENT;
}

void addOpenBonuses(const Character &me, Bonus &bonus) {
    for (const Item &piece : me.items) {
        if (!isAtWork(piece)) continue;
        for (int id : resmng::simpleItemPlus(piece.type)) {
            const data::PropItemPlus *row = data::propItemPlus.find(id);
            if (row && isOpen(*row, piece, me)) add(*row, bonus);
        }
    }
}

const BonusSources bonuses{{addOpenBonuses}};

}  // namespace
}  // namespace localserver
