// What the server says of an item type, and the end of items that last only for a time.

#include "app/game/data/PropItem.h"
#include "app/game/data/SimpleItem.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Forge.h"
#include "localserver/Rewards.h"
#include "localserver/StoredTimes.h"
#include "localserver/Wording.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {
namespace {

using namespace NetProtocol;

constexpr int POTION = 7, SUN_WATER = 8, BUNDLE = 9;

// Wire form: int type, text name; the name counts when the type is unknown.
// Answer: text name, text description, int type, 46 ints, text bonus ids.
void describe(Player &player, Packet &in) {
    const data::PropItem *found = data::propItem.find(in.read_int());
    if (const resmng::SimpleItem *named = resmng::simpleItem(in.read_string()); named && !found)
        found = data::propItem.find(named->type_id);
    if (!found) return;

    const data::PropItem &row = *found;
    const bool potion = row.sub_type == POTION || row.sub_type == SUN_WATER, bundle = row.sub_type == BUNDLE;
    Packet answer = Packet::make(cNotifyItemDesp, row.name, row.desc, row.id);
    auto write = [&answer](std::initializer_list<int> values) {
        for (int value : values) answer.write_int(value);
    };
    write({row.icon_id, row.price, row.weight, row.texiao, row.lasttime * 60, row.notips, row.duramax, row.need,
           row.needlevel, row.shape, row.nologsrc, row.res_id});
    write({row.ac, row.ac2, row.mac, row.mac2, row.dc, row.dc2, row.mc, row.mc2, row.sc, row.sc2});
    write({row.luck, row.curse, row.hit, row.dge, row.mdeg, row.ddeg, row.rHP, row.rMP, row.rDU, row.sub_type});
    write({potion ? row.ac : 0, potion ? row.mac : 0, bundle ? row.ac : 0, bundle ? row.duramax : 1});
    write({row.xishou_prob, row.xishou_pres, row.fantan_prob, row.fantan_pres});
    write({row.max_hp, row.max_mp, row.max_hp_pres, row.max_mp_pres, row.fight, row.duidie});

    std::string bonuses;
    for (int bonus : resmng::simpleItemPlus(row.id)) appendTo(bonuses, ",", std::to_string(bonus));
    player.send(answer.write_string(bonuses));
}

// The last ones that have run out: they come back with their time, but for the crystals, which the player has.
struct RunOut {
    static constexpr const char *KEY = "run out";
    std::vector<Item> items;
    DATA_FIELDS(items)
};

bool hasRunOut(const Player &player, const Item &item) {
    const data::PropItem *row = item.created > 0 ? data::propItem.find(item.type) : nullptr;
    return row && row->lasttime > 0 && calendarOf(player).seconds() >= item.created + int64_t(row->lasttime) * 60;
}

// One a second: each changes the lists.
void watchTime(Player &player) {
    constexpr size_t KEPT = resmng::ITEM_BAG_END;  // a wrong clock may have taken a full bag at once
    std::vector<Item> &gone = kept<RunOut>(player).items;
    auto over = std::ranges::find_if(player.me.items, [&player](auto &item) { return hasRunOut(player, item); });
    if (over != player.me.items.end()) {
        const Item piece = *over;
        if (gone.size() == KEPT) gone.erase(gone.begin());
        gone.push_back(piece);
        takeLevelOff(gone.back());
        player.alert(data::propItem.find(piece.type)->name +
                     (piece.level > 0 ? "已到期，强化的玄晶退还给你" : "已到期"));
        player.bag.take(piece.position, piece.count);
        giveSurely(player, crystalsIn(piece));
        return;
    }
    auto early = std::ranges::find_if(gone, [&player](auto &item) { return !hasRunOut(player, item); });
    if (early != gone.end() && player.bag.hasRoomFor(*early) && player.bag.give(*early)) gone.erase(early);
}

const Answers rows{{cReqGetItemDesp, describe}};
const Ticks ticks{{watchTime}};

}  // namespace
}  // namespace localserver
