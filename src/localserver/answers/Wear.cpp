// Equipment suffers when its wearer falls. A broken piece gives nothing until a shop has repaired it.

#include <algorithm>

#include "localserver/Deeds.h"
#include "localserver/Player.h"
#include "native/shared/SharedValues.h"

namespace localserver {
namespace {

using namespace resmng;

// Each death takes a twentieth of the full durability from every piece in the listed positions,
// such as 5 from a piece of 100, and a piece that comes to 0 is marked as broken.
constexpr int DEATHS_TO_BREAK = 20;
constexpr int SUFFERING[]{ITEM_WEAPON_POSITION, ITEM_CLOTH_POSITION,  ITEM_HAT_POSITION,    ITEM_RING1_POSITION,
                          ITEM_RING2_POSITION,  ITEM_GLOVE1_POSITION, ITEM_GLOVE2_POSITION, ITEM_NICKLACE_POSITION,
                          ITEM_BELT_POSITION,   ITEM_BOOT_POSITION};

void wearDown(Player &player, const Deed &) {
    bool broke = false;
    for (int position : SUFFERING) {
        const Item *worn = player.bag.at(position);
        // Pieces already at 0 are passed over, so the alert below comes only when something broke
        // at this death.
        if (!worn || worn->durability <= 0) continue;
        // The bag lends the item as const, so a copy is changed and put back.
        Item piece = *worn;
        piece.durability = std::max(piece.durability - piece.mostDurability / DEATHS_TO_BREAK, 0);
        piece.state = piece.durability == 0;
        broke |= piece.state != 0;
        player.bag.put(piece);
    }
    if (broke) player.alert("装备已损坏，请到商店修理");
}

const DeedRows deeds{{deed::DIED, wearDown}};

}  // namespace
}  // namespace localserver
