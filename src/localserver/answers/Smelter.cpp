// The smelter: strengthening, composing, fusion, separation, recycling, and the stars of holy equipment.

#include <set>

#include "app/game/data/Composing.h"
#include "app/game/data/HolyEquipment.h"
#include "app/game/data/PropItem.h"
#include "app/game/data/Recycling.h"
#include "app/game/data/Strengthening.h"
#include "localserver/Bonus.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Forge.h"
#include "localserver/ForgingOffers.h"
#include "localserver/Growth.h"
#include "localserver/Player.h"
#include "localserver/Rewards.h"
#include "localserver/Soul.h"
#include "localserver/StoredTimes.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {

namespace {

using namespace NetProtocol;

constexpr const char *EVENT_BONUS = "forging event bonus", *EVENT_TEXT = "forging event text";
constexpr const char *NO_SUCH_PIECE = "请选择正确的装备";

// Relies on the item's type having a row in propItem, since the result of the lookup is
// dereferenced at once.
const data::PropItem &rowOf(const Item &item) {
    return *data::propItem.find(item.type);
}

// --- strengthening

void tellEvent(Player &player) {
    // One string carries both: the bonus, a comma, then the text, as in "20,Festival". Without a
    // stored bonus the first part is "0".
    player.data(AlertDataCode::FORGING_EVENT, player.me.note(EVENT_BONUS, "0") + "," + player.me.note(EVENT_TEXT));
}

// The level is the one to be reached, not the present one: a piece at 0 asks for 1, and only there
// may the bound first crystal stand in for the ordinary one.
bool isCrystalFor(int level, int typeId) {
    return typeId == data::crystalFor(level) || (level == 1 && typeId == data::BOUND_FIRST_CRYSTAL);
}

// Wire form: int equipment, crystal, charm or -1, a number without a meaning. A failure costs the materials only.
void strengthen(Player &player, Packet &in) {
    // The three positions are read in wire order before any check. The charm's is kept as a
    // number, because a missing charm and a wrong one are told apart by it below.
    std::optional<Item> piece = equipmentAt(player, in.read_int());
    const std::optional<Item> crystal = itemInBag(player, in.read_int());
    const int charmPosition = in.read_int();
    const std::optional<Item> charm = itemInBag(player, charmPosition);
    if (!piece) return player.alert(NO_SUCH_PIECE);
    if (piece->level >= data::HIGHEST_STRENGTHENING) return player.alert("强化等级已经是最高的");
    if (!crystal || !isCrystalFor(piece->level + 1, crystal->type)) return player.alert("玄晶的品级不符");
    // A negative position means that no charm was asked for. From 0 up there must be a real charm
    // there, so nobody pays for a try without the help he chose.
    if (charmPosition >= 0 && !(charm && data::isCharm(charm->type))) return player.alert("天工神符不足");
    // The fee stands in the crystal's row and is the last condition. Past this line nothing
    // refuses any more, so crystal and charm can be taken at once.
    if (!player.pay(GOLD, rowOf(*crystal).mac2)) return;

    player.bag.take(crystal->position);
    if (charm) player.bag.take(charm->position);
    // The three parts add up: a crystal of 50, a charm of 10 and an event of -20 make 40. The
    // event may count against the player, as its bonus can be negative.
    const int rate = player.me.number(EVENT_BONUS) + rowOf(*crystal).mac + (charm ? rowOf(*charm).ac : 0);
    const bool success = succeeds(player, rate);
    if (success) {
        // Only the copy gains the level here, and put brings it back into the bag. Whether the
        // crystal was bound is handed on, so that the piece can take it over.
        raiseLevel(*piece, isBound(*crystal));
        player.bag.put(*piece);
        did(player, deed::STRENGTHENED, piece->level, rowOf(*piece).name);
    }
    // Sent after a failed try too, with 0 instead of 1. The refusals above return before it.
    player.send(cResUpgradeEquip, int(success));
}

// The text is "1" when the new piece is to be put on afterwards.
void fuse(Player &player, int from, int to, const std::string &wear) {
    std::optional<Item> giver = equipmentAt(player, from), heir = equipmentAt(player, to);
    // The giver must have a level and the heir none, so no level is overwritten. This also rules
    // out one position named twice, as a single piece can't meet both conditions.
    if (!giver || !heir || giver->level <= 0 || heir->level > 0) return player.alert(NO_SUCH_PIECE);
    // Negative positions are worn slots. With a giver from the bag there is no slot to take over,
    // and the "1" is ignored.
    const bool wears = wear == "1" && from < 0;
    if (wears && !fitsSlot(heir->type, from)) return player.alert(NO_SUCH_PIECE);
    // Asked before the gold is taken, because the heir is put on only at the very end and a
    // refusal there would come too late.
    if (const std::string refusal = wears ? whyNotWorn(player.me, heir->type) : ""; !refusal.empty())
        return player.alert(refusal);
    if (!player.pay(GOLD, data::fusionCost(giver->level))) return;

    moveLevel(*giver, *heir);
    player.bag.put(*giver);
    player.bag.put(*heir);
    // The heir goes to the slot where the giver was. Both must have been put back with their new
    // levels first, since move works by position and knows nothing of the copies.
    if (wears) player.bag.move(to, from);
    player.alert("融合成功");
}

// Wire form: int position, type.
void separate(Player &player, Packet &in) {
    std::optional<Item> piece = itemInBag(player, in.read_int());
    // The type that the client names must match what lies there now, so a bag that has changed in
    // the meantime doesn't cost the player another piece.
    if (!piece || piece->type != in.read_int() || piece->level <= 0) return player.alert(NO_SUCH_PIECE);
    // Reckoned while the piece still has its level; takeLevelOff changes the copy that this
    // depends on.
    const Rewards crystals = crystalsIn(*piece);
    // Room is tested before payment, and || stops at the first failure, so a full bag costs no
    // gold.
    if (!hasRoomFor(player, crystals) || !player.pay(GOLD, data::separationCost(piece->level))) return;

    takeLevelOff(*piece);
    player.bag.put(*piece);
    give(player, crystals);
    player.alert("拆分成功");
}

// --- composing

// The stacks of this type among the positions "3,5,12", each once.
std::vector<Item> stacksAt(Player &player, int typeId, const std::string &positions) {
    std::vector<Item> stacks;
    std::set<int> seen;
    for (int position : numbersOf(positions, ',')) {
        const std::optional<Item> stack = itemInBag(player, position);
        // The insert comes last and is true only for a new position: "3,3,5" gives the stacks at 3
        // and 5. Otherwise one stack named twice would count double towards the need.
        if (stack && stack->type == typeId && seen.insert(position).second) stacks.push_back(*stack);
    }
    return stacks;
}

// From 1; 0 for what is no crystal.
int crystalGrade(int typeId) {
    const auto found = std::ranges::find(data::CRYSTALS, typeId);
    // The grade is the place in the list plus one, so the first crystal gives 1 and 0 stays free
    // for everything else.
    return found == data::CRYSTALS.end() ? 0 : int(found - data::CRYSTALS.begin()) + 1;
}

void compose(Player &player, int typeId, int, const std::string &positions) {
    const data::MergeItem *recipe = data::MERGE_ITEM_INFO.find(typeId);
    if (!recipe) return player.alert("该物品无法合成");
    std::vector<Item> stacks = stacksAt(player, typeId, positions);
    std::stable_partition(stacks.begin(), stacks.end(), isBound);  // the window shows a bound result if any of them is
    // An empty result means that the stacks together don't reach the number needed.
    const std::vector<Item> taken = portionsOf(stacks, recipe->need_num);
    if (taken.empty()) return player.alert("材料不足");
    // The deal that trade runs. The && chain keeps the order: no gold is asked for without room,
    // and nothing is added unpaid.
    const auto melt = [&] {
        return player.bag.hasRoomFor(recipe->up_id, 1) && payWithAnyGold(player, recipe->need_bind_money) &&
               player.bag.add(recipe->up_id);
    };
    if (!player.bag.trade(taken, melt)) return;
    // Grade 0 skips the note, so only crystals count as composed ones.
    if (const int grade = crystalGrade(recipe->up_id)) did(player, "composed crystal", grade);
}

// --- recycling

void payForRecycling(Player &player, const Item &piece) {
    constexpr int POINTS_OF_POINT_GEAR = 500;
    const data::PropItem &row = rowOf(piece);
    // The row's time is in minutes and is widened before it is multiplied. A row of 60 gives 3600
    // seconds, and 600 seconds after the piece was made 3000 are left; the result falls below 0
    // when the time has run out.
    const int64_t secondsLeft = int64_t(row.lasttime) * 60 - secondsSince(player, piece.created);
    // recycle lets no piece of kind 0 through, so the default stands for the remaining real kinds,
    // which pay a fixed number of points.
    switch (data::recycleKind(piece.type)) {
        case data::RECYCLE_ORDINARY:
            gainSoulStones(player, row.hunshi);
            return player.gainExperience(row.huishou_exp);
        case data::RECYCLE_ON_LOAN:
            return gainSoulStones(player, data::stonesForLoan(piece.type, secondsLeft));
        default:
            return gainArtifactPoints(player, POINTS_OF_POINT_GEAR);
    }
}

// Wire form: int position, type, kind of recycling. Answer: the first two, and above 1 when it was taken.
void recycle(Player &player, Packet &in) {
    constexpr int REFUSED = 0, TAKEN = 2;
    const int position = in.read_int(), type = in.read_int(), kind = in.read_int();
    const std::optional<Item> piece = itemInBag(player, position);
    // Position, type and kind must all agree with what the server finds itself. The piece is
    // tested first because the later parts read it, and an empty answer from whyKept means that
    // nothing holds it back.
    const bool taken = piece && piece->type == type && kind != 0 && kind == data::recycleKind(type) &&
                       data::whyKept(data::Parting::Recycling, type, piece->level).empty();
    if (taken) {
        // The piece is a copy, so its row and its age can still be read after the bag has let it
        // go.
        player.bag.take(position);
        payForRecycling(player, *piece);
        did(player, "recycled", 1, rowOf(*piece).name);
    }
    player.send(cResItemExchange, position, type, taken ? TAKEN : REFUSED);
}

// --- holy equipment

bool payForStar(Player &player, int fragment, const data::HolyStarCost &cost, const Bag::Deal &deal) {
    // Shared by raising and composing: the caller brings the price and the deal, and hears true
    // only if the trade went through.
    if (rebirthsOf(player.me) < cost.needZhuanSheng) {
        player.alert("需要转生" + std::to_string(cost.needZhuanSheng) + "次");
        return false;
    }
    if (!holds(player, fragment, cost.needPieceNum) || !holds(player, data::REBIRTH_STONE, cost.needStoneNum))
        return false;
    // Fragments and stones go into one list, so that a single trade covers both kinds.
    std::vector<Item> given = player.bag.portions(fragment, cost.needPieceNum);
    for (const Item &stone : player.bag.portions(data::REBIRTH_STONE, cost.needStoneNum)) given.push_back(stone);
    return player.bag.trade(given, deal);
}

void raiseStar(Player &player, int typeId, int position, const std::string &) {
    std::optional<Item> piece = equipmentAt(player, position);
    const int fragment = data::getEquipUpStarNeedPiece(typeId);
    if (!piece || piece->type != typeId || !fragment) return player.alert(NO_SUCH_PIECE);
    // The row belongs to the star to be reached: a piece with 2 stars looks up 3. No row means
    // that it is at the top.
    const data::HolyStarCost *cost = data::upStarCost.find(starsOf(*piece) + 1);
    if (!cost) return player.alert("已达最高星级");
    // The old star bits are cleared before the new number is set, or the two would mix. The other
    // flags, such as the binding, stay as they are. Only the copy changes until the deal puts it
    // back.
    piece->flags = (piece->flags & ~STAR_BITS) | cost->id << STAR_SHIFT;
    const auto raise = [&] {
        player.bag.put(*piece);
        return true;
    };
    if (payForStar(player, fragment, *cost, raise)) player.sendScript(scriptmsg::s2c_equip_upstar, cost->id);
}

void composeHoly(Player &player, int fragment, int, const std::string &) {
    const int piece = data::holyEquipmentOf(fragment);
    if (!piece) return player.alert("材料不足");
    // Row 0 is the price of a new piece without stars, and the table must have it. If the bag
    // can't add the piece, the deal returns false.
    payForStar(player, fragment, *data::upStarCost.find(0), [&] { return player.bag.add(piece); });
}

void addStars(const Character &me, Bonus &bonus) {
    for (const Item &worn : me.items) {
        const data::HolyPart *part = data::getUpStarAttrPropByPos(worn.position);
        const size_t stars = size_t(starsOf(worn));
        // Stars count from 1 and the table from 0, so 3 stars read stars[2]. Positions without a
        // part, pieces without stars and numbers beyond the table add nothing.
        if (!part || stars == 0 || stars > part->stars.size()) continue;
        const data::HolyStar &star = part->stars[stars - 1];
        bonus.hp += star.hp;
        bonus.addToAttacks({star.dc, star.dcmax});
        bonus.reduction += {star.dr, star.drmax};
    }
}

const Answers rows{{cReqUpgradeEquip, strengthen}, {cReqSteelEquip, separate}, {cReqItemExchange, recycle}};

const ScriptAnswers scripts{
    {scriptmsg::c2s_ronglu_ronghe, fuse},
    {scriptmsg::c2s_item_merge, compose},
    {scriptmsg::c2s_equip_upstar, raiseStar},
    {scriptmsg::c2s_equip_upstar_merge, composeHoly},
};

const BonusSources bonuses{{addStars}};

const Greetings greetings{{[](Player &player) {
    // Without a bonus the greeting stays silent. The end of an event is told by setForgingEvent
    // itself, which sends the 0.
    if (player.me.number(EVENT_BONUS) != 0) tellEvent(player);
}}};

const Commands commands{
    {"broke", "", "takes all money away",
     [](Player &player, const Words &) -> std::string {
         // The order must follow the values of Money, because the index is cast to it. Earning the
         // negative of each amount brings that purse to 0.
         const int purses[MONEY_KINDS]{player.me.gold, player.me.ingots, player.me.boundIngots, player.me.boundGold};
         for (int kind = 0; kind < MONEY_KINDS; ++kind) player.earn(Money(kind), -purses[kind]);
         return "";
     }},
    {"bind", "POSITION", "the item there is bound",
     [](Player &player, const Words &words) -> std::string {
         std::optional<Item> item = itemInBag(player, numberAt(words, 0));
         if (!item) return "nothing lies there";
         item->flags |= resmng::ITEM_FLAG_BIND;
         player.bag.put(*item);
         return "";
     }},
    {"swap", "POSITION POSITION", "two items change places, as when the bag is sorted",
     [](Player &player, const Words &words) -> std::string {
         return player.bag.move(numberAt(words, 0), numberAt(words, 1)) ? "" : "they can't";
     }},
    {"forgingevent", "PERCENT [TEXT]", "strengthening succeeds so much more often, or less",
     [](Player &player, const Words &words) -> std::string {
         // The percentage is held between -200 and 100, so 300 becomes 100.
         setForgingEvent(player, std::clamp(numberAt(words, 0), -200, 100), textAt(words, 1));
         return "";
     }},
};

}  // namespace

// Both values are stored before the player is told, because tellEvent reads them back from the
// notes.
void setForgingEvent(Player &player, int bonusPercent, const std::string &text) {
    player.me.setNumber(EVENT_BONUS, bonusPercent);
    player.me.setNote(EVENT_TEXT, text);
    tellEvent(player);
}

}  // namespace localserver
