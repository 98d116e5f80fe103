// The magic treasure and its spirit.

#include "app/game/data/MagicTreasure.h"
#include "localserver/Bonus.h"
#include "localserver/Deeds.h"
#include "localserver/Growth.h"
#include "localserver/PanelActions.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using data::TreasureLevel;

// Keeps two tracks of progress for a character, the treasure and its spirit, each a stage and a
// star stored as notes. A raise from the panel or the command ends in reach, which stores the
// level and then refreshes clothes and client. The bonus and look callbacks hold no state of their
// own but read the notes again through levelOf.
constexpr int NEEDED_LEVEL = 20;

// Stored keys, such as "treasure spirit star" against "treasure star": with other texts the
// progress already saved would no longer be found.
std::string noteOf(bool spirit, const char *what) {
    return std::string(spirit ? "treasure spirit " : "treasure ") + what;
}

// Without a stored stage the treasure counts as stage 1 and the spirit as stage 0; both begin at
// star 0.
TreasureLevel levelOf(const Character &me, bool spirit) {
    return {spirit, me.number(noteOf(spirit, "stage"), spirit ? 0 : 1), me.number(noteOf(spirit, "star"))};
}

// The spirit travels as one text: treasure 2/3 with spirit 1/4 is sent as 2, 3, "1,4".
void tell(Player &player) {
    TreasureLevel treasure = levelOf(player.me, false), spirit = levelOf(player.me, true);
    player.sendScript(scriptmsg::s2c_faobao_info, treasure.stage, treasure.star,
                      std::to_string(spirit.stage) + "," + std::to_string(spirit.star));
}

// The notes come first, since tell and dress read the level back from them.
void reach(Player &player, TreasureLevel level) {
    player.me.setNumber(noteOf(level.spirit, "stage"), level.stage);
    player.me.setNumber(noteOf(level.spirit, "star"), level.star);
    player.changeClothes();
    tell(player);
}

// Line: 1 when the stones that lack are to be bought.
template <bool SPIRIT>
void advance(Player &player, const ActionLines &lines) {
    TreasureLevel level = levelOf(player.me, SPIRIT);
    if (!hasLevel(player, NEEDED_LEVEL)) return;
    if (!level.next().row()) return player.alert("已经是最高级");

    // Capped at the need, so the lack can't turn negative and no surplus is taken: of 10 needed, a
    // bag with 7 leaves 3 to buy, one with 50 gives 10.
    int need = level.stonesForNext(), held = std::min(player.bag.count(level.stone()), need);
    if (held < need) {
        if (numberAt(lines[0], 0) != 1) return player.alert(SPIRIT ? "器灵石不足" : "进阶石不足");
        // Paid before any stone is taken, so a refused payment leaves the bag and the level as
        // they were.
        if (!player.pay(INGOTS, (need - held) * data::TREASURE_STONE_PRICE)) return;
    }
    if (held > 0) player.bag.takeKind(level.stone(), held);
    reach(player, level.next());
    did(player, SPIRIT ? "raised treasure spirit" : "raised treasure");
}

void addBonus(const Character &me, Bonus &bonus) {
    for (bool spirit : {false, true}) {
        // A level without a row in the table adds nothing.
        const data::TreasureStar *row = levelOf(me, spirit).row();
        if (!row) continue;
        bonus.armour += {row->wf1, row->wf2};
        bonus.magicArmour += {row->mf1, row->mf2};
        bonus.attack += {row->wg1, row->wg2};
        bonus.magic += {row->mg1, row->mg2};
        bonus.spirit += {row->dg1, row->dg2};
        bonus.critical += row->bjgl;
        bonus.criticalDamage += row->bjsh;
        bonus.hpShare += row->maxhp;
        bonus.mpShare += row->maxmp;
        bonus.power += row->gs;
    }
}

void dress(const Character &me, Look &look) {
    TreasureLevel level = levelOf(me, false);
    // Only the treasure shows, not its spirit; the row is checked before stageRow is dereferenced.
    if (level.row()) look.treasure = level.stageRow()->resid;
}

const PanelActions actions{
    {"shenqi", "getfaobaoinfo", [](Player &player, const ActionLines &) { tell(player); }},
    {"shenqi", "upshqi", advance<false>},
    {"shenqi", "upqiling", advance<true>},
};
const Greetings greetings{{tell}};
const BonusSources bonuses{{addBonus}};
const LookSources looks{{dress}};

const Commands commands{
    {"treasure", "STAGE STAR [spirit]", "sets the magic treasure, or its spirit",
     [](Player &player, const Words &words) -> std::string {
         TreasureLevel level{textAt(words, 2) == "spirit", numberAt(words, 0), numberAt(words, 1)};
         if (!level.row()) return "no such level";
         reach(player, level);
         return "";
     }},
};

}  // namespace
}  // namespace localserver
