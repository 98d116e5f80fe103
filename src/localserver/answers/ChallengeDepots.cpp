// The three stores in which the prizes of challenges wait: taking all out, and throwing all away.

#include "localserver/instances/Challenges.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace scriptmsg;

constexpr int TOWER_DELETE = 1;

template <Store store>
void takeAll(Player &player, int, int, Text) {
    if (player.bag.itemsIn(store).empty()) return player.alert("仓库里没有物品");
    player.bag.moveAll(store);
}

template <Store store>
void deleteAll(Player &player, int, int, Text) {
    for (const Item &item : player.bag.itemsIn(store)) player.bag.take(item.position, item.count);
}

template <void (*change)(Player &, int, int, Text)>
void changeMopUps(Player &player, int a, int b, Text text) {
    change(player, a, b, text);
    player.sendScript(s2c_mop_up_item_change);
}

void changeTower(Player &player, int what, int b, Text text) {
    (what == TOWER_DELETE ? deleteAll<Store::Tower> : takeAll<Store::Tower>)(player, what, b, text);
    player.sendScript(s2c_slzt_resgetitems);
}

const ScriptAnswers scripts{
    {c2s_mop_up_get_all_item, changeMopUps<takeAll<Store::MopUp>>},
    {c2s_mop_up_del_all_item, changeMopUps<deleteAll<Store::MopUp>>},
    {c2s_kunlun_get_all_item, takeAll<Store::SecretRealm>},
    {c2s_kunlun_del_all_item, deleteAll<Store::SecretRealm>},
    {c2s_slzt_getallitem, changeTower},
};

}  // namespace
}  // namespace localserver
