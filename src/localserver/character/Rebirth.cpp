// Rebirth, and the exchange of the skill books that belong to it.

#include "app/game/data/Rebirth.h"

#include "app/game/data/SimpleItem.h"
#include "localserver/Bonus.h"
#include "localserver/Deeds.h"
#include "localserver/Growth.h"
#include "localserver/PanelActions.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

constexpr int REBIRTH_STONE = 10298;
constexpr int LEVELS_LOST = 5;

void tell(Player &player) {
    player.sendScript(scriptmsg::s2c_zhuansheng_level, rebirthsOf(player.me));
}

// The count is stored before the calls, so that what they send is already the new one.
void setRebirths(Player &player, int rebirths) {
    player.me.setNumber(REBIRTHS_NOTE, rebirths);
    player.changeClothes();
    tell(player);
}

// A next row whose succeed is 0 ends the ladder just as a missing row does. The level is checked
// before the stones are taken, and the stones before the roll, so a failed roll costs the stones
// but no levels.
void beReborn(Player &player, const ActionLines &) {
    const data::RebirthLevel *next = data::zhuansheng_data.find(rebirthsOf(player.me) + 1);
    if (!next || !next->succeed) return player.alert("已达到最高转生等级");
    if (!hasLevel(player, next->needlevel)) return;
    if (!player.bag.takeKind(REBIRTH_STONE, next->needstone)) return player.alert("转生石不足");
    if (!player.map->world.chance(next->succeed)) return player.alert("转生失败");

    player.setLevel(player.level - LEVELS_LOST);
    // Reads the level just lowered, so it must follow setLevel(). Experience is cut to one below
    // what that level needs: if it needs 1,000, a stored 5,000 becomes 999, and the lost levels
    // aren't regained at once.
    player.me.exp = std::min(player.me.exp, experienceFor(player.level) - 1);
    player.tellExperience(0);
    setRebirths(player, next->id);
    player.alert("转生成功");
    did(player, "reborn", next->id);
}

// The row names both books, and their type ids are looked up by name, so each name must exist
// among the items.
void exchangeBooks(Player &player, int id, int, const std::string &) {
    const data::BookExchange *row = data::zhuansheng_skill_shengji.find(id);
    if (!row) return player.alert("无法兑换");
    int given = resmng::simpleItem(row->need_name)->type_id, gained = resmng::simpleItem(row->up_name)->type_id;
    if (player.bag.count(given) < row->need_num) return player.alert(row->need_name + "不足");
    player.bag.trade(player.bag.portions(given, row->need_num), [&] {
        // The order matters: room is tested before the ingots are paid, so a full bag costs none,
        // and the new book is added last.
        return player.bag.hasRoomFor(gained, 1) && player.pay(INGOTS, row->need_yuanbao) && player.bag.add(gained);
    });
}

// Only the row of the current count is added, not those below it, so each row must hold the total
// for its count.
void addBonus(const Character &me, Bonus &bonus) {
    const data::RebirthLevel *row = data::zhuansheng_data.find(rebirthsOf(me));
    if (!row) return;
    bonus.attack += {row->dc, row->dcmax};
    bonus.magic += {row->mc, row->mcmax};
    bonus.spirit += {row->sc, row->scmax};
    bonus.armour += {row->ac, row->acmax};
    bonus.magicArmour += {row->mac, row->macmax};
    bonus.hpShare += row->hpmax * PERCENT;
    bonus.mpShare += row->mpmax * PERCENT;
    bonus.critical += row->baojiprob * PERCENT;
    bonus.criticalDamage += row->baojipres;
    bonus.power += row->fight;
}

const PanelActions actions{{"showproperty", "btnZS", beReborn}};
const ScriptAnswers scripts{{scriptmsg::c2s_jineng_duihuan, exchangeBooks}};
const Greetings greetings{{tell}};
const BonusSources bonuses{{addBonus}};

const Commands commands{
    {"rebirths", "COUNT", "the character has been reborn so often",
     [](Player &player, const Words &words) -> std::string {
         // Counts without a row are refused, since addBonus() would find nothing for them.
         if (!data::zhuansheng_data.find(numberAt(words, 0))) return "no such rebirth";
         setRebirths(player, numberAt(words, 0));
         return "";
     }},
};

}  // namespace
}  // namespace localserver
