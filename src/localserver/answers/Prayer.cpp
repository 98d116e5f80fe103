// Prayer rolls the extra attributes of a piece of equipment anew, but for those that seal stones keep.

#include "app/game/data/Prayer.h"

#include <set>

#include "app/game/data/Artifacts.h"
#include "app/game/data/PropItem.h"
#include "localserver/Answers.h"
#include "localserver/Deeds.h"
#include "localserver/Forge.h"
#include "localserver/Player.h"
#include "localserver/Soul.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

// Handles a prayer from the client's text to the changed piece. The text becomes a wish, the piece
// is looked up and checked, the price is taken, and only then are the open attributes cleared and
// rolled. The client gets a yes or no in either case. A command sets the attributes directly,
// without price or chance.
constexpr int POINTS_A_PRAYER = 4;  // of an artifact, in place of the jade
constexpr int LOWEST_QUALITY = 4, MOST_LINES = 4;

constexpr int KINDS = data::BAOSHANGJM;  // from 1
// That a line goes on to the next star, percent.
constexpr int NEXT_STAR = 68, MOST_STARS = 10;

// "1,2,3:6": buy a jade, buy two seal stones, keep the kinds 3 and 6.
struct Wish {
    bool buysJade;
    int stonesToBuy;
    std::set<int> kept;

    // The example gives buysJade, two stones and the kinds 3 and 6. Without a comma, rfind's npos
    // plus one wraps to 0 and the whole text is read as kinds. The set drops doubles, so a kind
    // named twice costs one stone.
    explicit Wish(const std::string &text) {
        const std::vector<int> numbers = numbersOf(text, ',');
        buysJade = !numbers.empty() && numbers[0] == 1;
        stonesToBuy = numbers.size() > 1 ? std::clamp(numbers[1], 0, MOST_LINES) : 0;
        for (int kind : numbersOf(text.substr(text.rfind(',') + 1), ':'))
            if (kind >= 1 && kind <= KINDS) kept.insert(kind);
    }
};

// Two for blue pieces, and one more for each better quality.
int linesOf(const Item &piece) {
    const int quality = data::propItem.find(piece.type)->shape;
    // Quality 4 gives two lines, 5 gives three, and from 6 on it stays at four.
    return quality < LOWEST_QUALITY ? 0 : std::min(quality - LOWEST_QUALITY + 2, MOST_LINES);
}

// All or nothing. What the bag holds is used first, and only the rest is bought.
bool pay(Player &player, const Wish &wish, bool artifact) {
    const int seals = int(wish.kept.size());
    const int ownSeals = std::min(seals, player.bag.count(data::LockID));
    const bool buysJade = !artifact && wish.buysJade && player.bag.count(data::StaffID) == 0;
    if (!artifact && !buysJade && !holds(player, data::StaffID, 1)) return false;
    // Stones he agreed to buy lower the number he must hold: three kept kinds with two to buy need
    // one in the bag. If he holds all three, ownSeals is 3 and none is bought.
    if (!holds(player, data::LockID, seals - wish.stonesToBuy)) return false;
    if (artifact && !hasArtifactPoints(player, POINTS_A_PRAYER)) return false;
    const int ingots = (seals - ownSeals) * data::propItem.find(data::LockID)->price +
                       (buysJade ? data::propItem.find(data::StaffID)->price : 0);
    // Ingots are charged after the other checks and before anything leaves the bag, so a refusal
    // here costs nothing.
    if (ingots > 0 && !player.pay(INGOTS, ingots)) return false;

    player.bag.takeKind(data::LockID, ownSeals);
    if (artifact) return payArtifactPoints(player, POINTS_A_PRAYER);
    return buysJade || player.bag.takeKind(data::StaffID);
}

// Each further star has a chance of 68 percent, so about 46 in 100 rolls reach three. The value
// lies between the least of its star and one below the least of the next; the top star has no next
// one and gives exactly its least.
int rollValue(World &world, int kind, bool artifact) {
    int stars = 1;
    while (stars < MOST_STARS && world.chance(NEXT_STAR)) ++stars;
    const int least = data::leastOfStar(kind, stars, artifact);
    return stars == MOST_STARS ? least : world.random.between(least, data::leastOfStar(kind, stars + 1, artifact) - 1);
}

void roll(World &world, Item &piece, const std::set<int> &kept, bool artifact) {
    std::vector<int> open;
    for (int kind = 1; kind <= KINDS; ++kind) {
        if (kept.contains(kind)) continue;
        piece.*prayerValue(kind) = 0;
        open.push_back(kind);
    }
    // Kept kinds already fill lines, so a piece of four lines with one kept draws three. A drawn
    // kind leaves the list, and no kind is drawn twice.
    for (int line = int(kept.size()); line < linesOf(piece); ++line) {
        const auto drawn = open.begin() + world.random.between(0, int(open.size()) - 1);
        piece.*prayerValue(*drawn) = rollValue(world, *drawn, artifact);
        open.erase(drawn);
    }
}

bool tryPrayer(Player &player, int typeId, int position, Wish wish) {
    std::optional<Item> piece = equipmentAt(player, position);
    if (!piece || piece->type != typeId) return false;
    // Kinds the piece does not have are dropped before paying, so they cost no seal stones and
    // take up no line.
    std::erase_if(wish.kept, [&](int kind) { return (*piece).*prayerValue(kind) <= 0; });
    // At least one line must be left to roll. A piece too low in quality has 0 lines and ends here
    // too, with its own notice.
    if (linesOf(*piece) <= int(wish.kept.size())) {
        player.alert(linesOf(*piece) ? "不可封印所有属性" : "蓝色及以上品质的装备才可进行祈灵");
        return false;
    }
    const bool artifact = data::artifactOfType(typeId).chain != nullptr;
    if (!pay(player, wish, artifact)) return false;

    // The rolls change a copy; the bag sees them only with the put.
    roll(player.map->world, *piece, wish.kept, artifact);
    player.bag.put(*piece);
    did(player, "prayed");
    return true;
}

const Commands commands{
    {"prayed", "POSITION VALUE...", "the extra attributes of a piece, in the order of their kinds",
     [](Player &player, const Words &words) -> std::string {
         std::optional<Item> piece = equipmentAt(player, numberAt(words, 0));
         if (!piece) return "no equipment lies there";
         // Word 0 is the position, so the value of a kind stands at the word with the same number.
         for (int kind = 1; kind <= KINDS; ++kind)
             (*piece).*prayerValue(kind) = std::clamp(numberAt(words, size_t(kind)), 0, 9999);
         player.bag.put(*piece);
         return "";
     }},
};

const ScriptAnswers scripts{
    {scriptmsg::c2s_equip_pray,
     [](Player &player, int typeId, int position, const std::string &text) {
         player.sendScript(scriptmsg::s2c_equip_pray, tryPrayer(player, typeId, position, Wish(text)));
     }},
};

}  // namespace
}  // namespace localserver
