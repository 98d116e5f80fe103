// Artifact points, and what they buy: the artifacts of the artifact window, and a townsman's work on point gear.

#include "app/game/data/Artifacts.h"

#include "app/game/data/PropItem.h"
#include "app/game/data/SimpleItem.h"
#include "localserver/Deeds.h"
#include "localserver/Forge.h"
#include "localserver/ForgingOffers.h"
#include "localserver/Mall.h"
#include "localserver/Player.h"
#include "localserver/Rewards.h"
#include "localserver/Soul.h"
#include "localserver/WordFamilies.h"
#include "localserver/world/World.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"

namespace localserver {

namespace {

using namespace NetProtocol;

constexpr const char *DISCOUNT = "artifact discount";  // its description; "": there is none
constexpr const char *NO_SUCH_PIECE = "无升级需要的装备";

// --- points and stones

void buyPoints(Player &player, uint32_t, const std::string &) {
    constexpr int INGOTS_ASKED = 5888, POINTS_GIVEN = 6000;
    if (!player.pay(INGOTS, INGOTS_ASKED)) return;
    gainArtifactPoints(player, POINTS_GIVEN);
    player.alert("获得神器积分" + std::to_string(POINTS_GIVEN));
}

// A boss is worth its level.
void rewardKill(Player &player, const Deed &deed) {
    constexpr int BOSS_STRENGTH = 20;
    const MonsterRow *monster = monsters.find(deed.subject);
    if (monster && monster->strength >= BOSS_STRENGTH) gainArtifactPoints(player, monster->level);
}

// As many as are missing, at the mall's price.
void buyStonesUpTo(Player &player, int wanted) {
    // With 3 in the bag and 5 wanted, 2 are sold; with 5 or more, none.
    const int missing = wanted - player.bag.count(data::NUWA_STONE);
    const std::string &name = data::propItem.find(data::NUWA_STONE)->name;
    // The mall's row is found by the item's name, not its type, so both tables must spell it
    // alike; otherwise nothing is sold and nothing is said.
    const auto goods = std::ranges::find(mallGoods, name, &MallGoods::item);
    if (missing <= 0 || goods == mallGoods.end()) return;
    // Widened before the multiplication, so that a large number of stones can't overflow an int.
    sell(player, data::NUWA_STONE, missing, false, Money(goods->money), int64_t(goods->price) * missing);
}

// --- artifacts

int priceOf(const Player &player, const data::ArtifactTier &tier) {
    return tier.price(!player.me.note(DISCOUNT).empty());
}

void tellDiscount(Player &player) {
    const std::string description = player.me.note(DISCOUNT);
    // Sends "1," and the description, or "0," alone, which tells the client that the discount is
    // over.
    player.data(AlertDataCode::ARTIFACT_DISCOUNT, (description.empty() ? "0," : "1,") + description);
}

void exchange(Player &player, const data::ArtifactTier &tier) {
    // Room is asked for first, so a full bag ends it before any points are taken.
    if (!player.bag.hasRoomFor(tier.typeId(), 1) || !payArtifactPoints(player, priceOf(player, tier))) return;
    player.bag.add(tier.typeId());
    did(player, "exchanged artifact");
}

void upgrade(Player &player, data::ArtifactPlace target, int position) {
    const std::optional<Item> piece = equipmentAt(player, position);
    // The piece has to be of the tier right below the target. A first tier has none below, which
    // is why answerArtifactWord sends those to exchange.
    if (!piece || piece->type != target.below().typeId()) return player.alert(NO_SUCH_PIECE);
    if (!holds(player, data::NUWA_STONE, data::STONES_AN_UPGRADE)) return;
    // Runs within the trade of the stones, and its result tells the trade whether the upgrade came
    // about. Room is checked before the points are paid, so nobody pays for a piece that can't be
    // replaced.
    const auto raise = [&] {
        const int typeId = target.row().typeId();
        if (!hasRoomToReforge(player, *piece, typeId) || !payArtifactPoints(player, priceOf(player, target.row())))
            return false;
        reforge(player, *piece, typeId);
        return true;
    };
    if (!player.bag.trade(player.bag.portions(data::NUWA_STONE, data::STONES_AN_UPGRADE), raise)) return;
    player.alert("神器升级成功");
    player.data(
        target.chain->isWeapon() ? AlertDataCode::ARTIFACT_WEAPON_RAISED : AlertDataCode::ARTIFACT_CLOTHES_RAISED, "");
}

bool answerArtifactWord(Player &player, std::string_view word, int position) {
    const data::ArtifactPlace target = data::artifactOfWord(word);
    // False only for a word that names no artifact. A refused exchange or upgrade still counts as
    // answered.
    if (!target.chain) return false;
    target.isFirst() ? exchange(player, target.row()) : upgrade(player, target, position);
    return true;
}

// --- point gear

// The stone goes in any case, the points only for a success.
void upgradeGear(Player &player, const Item &piece, const data::PointGear &gear) {
    // Points are checked here although a failure costs none: without enough of them no stone is
    // risked and no roll is made.
    if (!hasArtifactPoints(player, gear.points) || !holds(player, data::NUWA_STONE, 1)) return;
    // Rolled ahead of the trade because the alert below needs the result as well.
    const bool success = succeeds(player, gear.rate);
    player.bag.trade(player.bag.portions(data::NUWA_STONE, 1), [&] {
        if (success && payArtifactPoints(player, gear.points))
            reforge(player, piece, resmng::simpleItem(gear.target)->type_id);
        // True after a failed roll too, since the stone is the price of the attempt.
        return true;
    });
    player.alert(success ? "升级成功" : "升级失败，女娲石消失了");
}

// Each prayer may add a point to the attack of the piece's job, the less likely the more it has.
void prayOverGear(Player &player, Item piece, const data::PointGear &gear, int times) {
    constexpr int POINTS_A_PRAYER = 3;
    constexpr int Item::*ATTACKS[]{&Item::prayerDc, &Item::prayerMc, &Item::prayerSc};
    // Jobs 1, 2 and 3 pick prayerDc, prayerMc and prayerSc; the clamp turns a job of 0 into 1 and
    // one above 3 into 3. The reference points into this function's own copy of the piece, so the
    // bag sees nothing of it until put.
    int &value = piece.*ATTACKS[std::clamp(data::propItem.find(piece.type)->needjob, 1, 3) - 1];
    if (value >= gear.prayerLimit) return player.alert("祈灵属性已达最高");
    if (!hasArtifactPoints(player, POINTS_A_PRAYER)) return;

    // Who asks for 20 prayers with 31 points gets 31 / 3 = 10.
    const int before = value, affordable = std::min(times, artifactPoints(player.me) / POINTS_A_PRAYER);
    int prayers = 0;
    // Ends at the limit even when prayers are left over. With a limit of 20, the rate is 100 at
    // value 0, 100 - 47 = 53 at 10 and 100 - 90 = 10 at 19.
    for (; prayers < affordable && value < gear.prayerLimit; ++prayers)
        if (succeeds(player, 100 - 95 * value / gear.prayerLimit)) ++value;
    player.bag.put(piece);
    // Charges the prayers said, not those asked for: if the limit is reached after 5 of 20, they
    // cost 15.
    payArtifactPoints(player, prayers * POINTS_A_PRAYER);
    player.alert("祈灵" + std::to_string(prayers) + "次，属性提升" + std::to_string(value - before) + "点");
}

// How often a word prays over this gear; 0: it is no prayer of its.
int prayersOf(std::string_view word, const data::PointGear &gear) {
    // For a gear whose prayer is "p", "p10" gives 10, "p20" gives 20 and "p" gives 1; "p5" gives
    // 0.
    for (int times : {10, 20})
        if (word == gear.prayer + std::to_string(times)) return times;
    return word == gear.prayer ? 1 : 0;
}

bool answerGearWord(Player &player, std::string_view word, int position) {
    const auto knowsWord = [word](const data::PointGear &gear) { return word == gear.word || prayersOf(word, gear); };
    // A word that any gear knows belongs to this family, even if the piece turns out wrong; then
    // the player gets an alert, and the word isn't passed on as unknown.
    if (std::ranges::none_of(data::pointGear, knowsWord)) return false;

    const std::optional<Item> piece = itemInBag(player, position);
    const data::PointGear *gear = piece ? data::pointGearOfType(piece->type) : nullptr;
    // Asked again of this very piece, as the word may belong to other gear. It also means that
    // prayersOf can't be 0 in the last branch.
    if (!gear || !knowsWord(*gear)) {
        player.alert(NO_SUCH_PIECE);
    } else if (word == gear->word) {
        upgradeGear(player, *piece, *gear);
    } else {
        prayOverGear(player, *piece, *gear, prayersOf(word, *gear));
    }
    return true;
}

// The same word buys by need: as a gift request it fills up to the stones of an artifact upgrade,
// from a townsman up to the single stone that upgradeGear takes.
const WordAnswers words{
    {cReqGiftHandle, "getbosspoint", [](Player &player, uint32_t, const std::string &) { tellArtifactPoints(player); }},
    {cReqGiftHandle, "gmsl", buyPoints},
    {cReqGiftHandle, "buynvwa",
     [](Player &player, uint32_t, const std::string &) { buyStonesUpTo(player, data::STONES_AN_UPGRADE); }},
    {cReqNPCTalk, "buynvwa", [](Player &player, uint32_t, const std::string &) { buyStonesUpTo(player, 1); }},
};

// Each family hears one kind of request, so a gear word in a gift request, or an artifact word in
// a townsman's talk, finds no answer here.
const WordFamilies families{{cReqGiftHandle, answerArtifactWord}, {cReqNPCTalk, answerGearWord}};

const ItemUses uses{{.type = data::CONCH, .use = [](Player &player, const Item &) {
                         gainArtifactPoints(player, data::POINTS_A_CONCH);
                         player.alert("获得神器积分" + std::to_string(data::POINTS_A_CONCH));
                         return true;
                     }}};

const Quantities quantities{{"神器积分", [](Player &player, int amount) { gainArtifactPoints(player, amount); }}};

const DeedRows deeds{{deed::KILLED, rewardKill}};

// Points are sent at every greeting, the discount only when there is one.
const Greetings greetings{{[](Player &player) {
    tellArtifactPoints(player);
    if (!player.me.note(DISCOUNT).empty()) tellDiscount(player);
}}};

const Commands commands{
    {"artifactpoints", "POINTS", "gives artifact points",
     [](Player &player, const Words &words) -> std::string {
         gainArtifactPoints(player, numberAt(words, 0));
         return "";
     }},
    {"artifactdiscount", "[TEXT]", "artifacts cost a fifth less; without a text, no longer",
     [](Player &player, const Words &words) -> std::string {
         setArtifactDiscount(player, textAt(words, 0));
         return "";
     }},
};

}  // namespace

// An empty text ends the discount. The client is told in that case as well, since it may have been
// shown one before.
void setArtifactDiscount(Player &player, const std::string &text) {
    player.me.setNote(DISCOUNT, text);
    tellDiscount(player);
}

}  // namespace localserver
