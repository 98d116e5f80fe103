/*
 * Keeps, for each line of mounts, the row that the character owns and its experience as numbered
 * notes, and works out everything else from them. Client requests, item use, greetings, deeds and
 * ticks change the notes through own(), and changed() then refreshes the looks and sends the list
 * again. A choice among growing mounts is stored as a line and so survives growth, while a shown
 * qilin or special mount is stored as a row id and must be updated when that row is replaced.
 * addBonus() counts the whole stable, and dress() shows a mount while the riding note is set.
 */
#include "localserver/character/Mounts.h"

#include "app/game/data/Mounts.h"
#include "app/game/data/PropItem.h"
#include "localserver/Bonus.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/StoredTimes.h"
#include "localserver/TopUp.h"
#include "localserver/Wording.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"

namespace localserver {

namespace {

using data::Mount;
using namespace scriptmsg;

// Notes: the line that it rides, the qilin or special mount that is shown in its place, 1 while it rides, and the
// moment at which its qilin leaves.
constexpr std::string_view CHOSEN = "mount line", SHOWN = "mount shown", RIDING = "riding", QILIN_END = "qilin until";
constexpr std::string_view QILIN_GONE = "qilin gone";  // which one has left

constexpr int MOUNT_ITEMS = 17;  // their kind
constexpr int FIRST_HORSE = 1, FIRST_HORSE_VIP = 2;
constexpr int QILIN_DAYS = 7;
constexpr int WITH_ITEM = 1;  // otherwise for ingots
constexpr int INGOT_EXPERIENCE = 20'000;
constexpr int CRITICAL_CHANCE = 15, CRITICAL_FACTOR = 2;

// feed() may double these amounts. payFeed() takes the first kind that the bag holds, so the rows
// must stay in rising order of experience.
struct Pill {
    int typeId, experience;
};
constexpr Pill PILLS[]{{data::normalHorseDragItemid, 5'000},
                       {data::seniorHorseDragItemid, 50'000},
                       {data::superHorseDragItemid, 5'000'000}};

// --- what it owns

const Mount *ownedOf(const Character &me, int line) {
    return data::propHorsesBase.find(me.number("mount " + std::to_string(line)));
}

const Mount *nextOf(const Mount &mount) {
    return data::propHorsesBase.find(data::mountOf(mount.line, mount.level + 1));
}

// What it becomes by experience alone.
const Mount *grownFrom(const Mount &mount) {
    return mount.id == data::LAST_LION ? nullptr : nextOf(mount);
}

// The last tier of a line is full at once: more experience would bring nothing.
int experienceOf(const Character &me, int line) {
    const int experience = me.number("mount experience " + std::to_string(line));
    const Mount *mount = ownedOf(me, line);
    const bool isLast = mount && mount->grows() && !nextOf(*mount);
    return isLast && data::mountTier(*mount, experience) == data::MOUNT_TIERS ? mount->maxExp : experience;
}

// Overwrites both notes together, because experience counts within the current row and means
// nothing for another one.
void own(Character &me, int line, int mount, int experience) {
    me.setNumber("mount " + std::to_string(line), mount);
    me.setNumber("mount experience " + std::to_string(line), experience);
}

// Runs through the table and keeps the rows that are the owned one of their line. Each line gives
// at most one mount, and the order is the table's, not that of acquisition; defaultMount() relies
// on this order for its first pick.
std::vector<const Mount *> stableOf(const Character &me) {
    std::vector<const Mount *> stable;
    for (const Mount &mount : data::propHorsesBase)
        if (ownedOf(me, mount.line) == &mount) stable.push_back(&mount);
    return stable;
}

// Who has chosen none rides whatever he has.
int defaultMount(const Character &me) {
    if (const Mount *chosen = ownedOf(me, me.number(CHOSEN))) return chosen->id;
    std::vector<const Mount *> stable = stableOf(me);
    return stable.empty() ? 0 : stable.front()->id;
}

// "line=level&experience,..." + the shown qilin + the shown special mount
void tell(Player &player, int selected) {
    const Character &me = player.me;
    std::string text;
    for (const Mount *mount : stableOf(me))
        appendTo(text, ",", joined("", mount->line, "=", mount->level, "&", experienceOf(me, mount->line)));
    const Mount *shown = data::propHorsesBase.find(me.number(SHOWN));
    text += "+" + std::to_string(shown && shown->isQilin() ? shown->id : 0);
    text += "+" + std::to_string(shown && shown->isSpecial() ? shown->id : 0);
    player.sendScript(s2c_horseInfo, defaultMount(me), selected, text);
}

void changed(Player &player, int selected) {
    player.changeClothes();
    tell(player, selected);
}

// The mount of the same line as a row that a request names. Null, with an alert, when it has none.
const Mount *ownedLike(Player &player, int id) {
    const Mount *named = data::propHorsesBase.find(id);
    const Mount *owned = named ? ownedOf(player.me, named->line) : nullptr;
    if (!owned) player.alert("尚未获得此坐骑");
    return owned;
}

// --- getting and choosing

void tellAll(Player &player, int, int, const std::string &) {
    tell(player, std::max(defaultMount(player.me), FIRST_HORSE));
    if (player.me.number(RIDING)) player.sendScript(s2c_horseDrive, 0, 1);
}

// For sale are rows of level 1 with an empty getDesc. The line must be unowned before the payment,
// which also means that giveMount() can't refuse after the ingots are gone.
void buy(Player &player, int id, int, const std::string &) {
    const Mount *mount = data::propHorsesBase.find(id);
    if (!mount || !mount->getDesc.empty() || mount->level > 1) return player.alert("此坐骑无法购买");
    if (ownedOf(player.me, mount->line)) return player.alert("你已拥有此坐骑");
    if (player.pay(BOUND_INGOTS, mount->bindcoin)) giveMount(player, id);
}

// The item has no mount id of its own: the first mount row with the same name as the item is the
// one given. The result is false when no row matches or giveMount() refuses.
bool useItem(Player &player, const Item &item) {
    const std::string &name = data::propItem.find(item.type)->name;
    auto mount = std::ranges::find(data::propHorsesBase.rows(), name, &Mount::name);
    if (mount == data::propHorsesBase.end() || !giveMount(player, mount->id)) return false;
    player.sendScript(s2c_horseGet, mount->id);
    return true;
}

// Runs at each greeting and after each top-up, so ownership is tested first; otherwise giveMount()
// would alert the player every time. A higher mount of the same line counts as owned too.
void giveMembersHorse(Player &player) {
    if (vipLevel(player.me) < FIRST_HORSE_VIP || ownedOf(player.me, data::propHorsesBase.find(FIRST_HORSE)->line))
        return;
    giveMount(player, FIRST_HORSE);
}

void choose(Player &player, int id, int, const std::string &) {
    const Mount *mount = ownedLike(player, id);
    if (!mount || !mount->grows()) return;
    // The line is stored, so the choice stays valid when feed() or transform() replaces the row.
    // Clearing SHOWN lets the chosen mount be seen, since dress() prefers the shown one.
    player.me.setNumber(CHOSEN, mount->line);
    player.me.setNumber(SHOWN, 0);
    changed(player, mount->id);
}

// Asked for again, it is put away.
void show(Player &player, int id, int, const std::string &) {
    const Mount *mount = ownedLike(player, id);
    if (!mount || mount->grows()) return;
    player.me.setNumber(SHOWN, player.me.number(SHOWN) == mount->id ? 0 : mount->id);
    changed(player, mount->id);
}

// Compares two facts: whether the end has passed, and whether a departure is recorded. When they
// agree there is nothing to do. With an end of 1000 and a clock at 1000, the first tick finds it
// over with none gone and removes the qilin; the next finds both true and returns. If the end lies
// ahead again while a departure is recorded, the qilin comes back.
void watchQilin(Player &player) {
    const int end = player.me.number(QILIN_END);
    const Mount *gone = data::propHorsesBase.find(player.me.number(QILIN_GONE));
    const bool isOver = calendarOf(player).seconds() >= end;
    if (!end || isOver == (gone != nullptr)) return;
    if (gone) {
        player.me.setNumber(QILIN_GONE, 0);
        own(player.me, gone->line, gone->id, 0);
        return changed(player, gone->id);
    }
    for (const Mount *mount : stableOf(player.me)) {
        if (!mount->isQilin()) continue;
        player.me.setNumber(QILIN_GONE, mount->id);
        own(player.me, mount->line, 0, 0);
        if (player.me.number(SHOWN) == mount->id) player.me.setNumber(SHOWN, 0);
        player.alert(mount->name + "已到期");
    }
    // Must follow the removal above: only then does defaultMount() tell whether another mount is
    // left to ride on.
    if (!defaultMount(player.me)) dismount(player);
    changed(player, 0);
}

// --- growing

// The experience that it gives; 0, with an alert, when it can't be paid. The smallest pill goes first.
int payFeed(Player &player, int mode) {
    if (mode != WITH_ITEM) return player.pay(INGOTS, data::horseUpdVcoin) ? INGOT_EXPERIENCE : 0;
    for (const Pill &pill : PILLS)
        if (player.bag.takeKind(pill.typeId)) return pill.experience;
    player.alert("坐骑经验丹不足");
    return 0;
}

// Ownership and fullness are checked before payFeed(), so a refused feeding costs nothing. The
// critical roll doubles the gain, and the client is told the doubled number.
void feed(Player &player, int id, int mode, const std::string &) {
    const Mount *mount = ownedLike(player, id);
    if (!mount) return;
    int experience = experienceOf(player.me, mount->line);
    if (!mount->grows() || experience >= mount->maxExp) return player.alert("已满级");
    int gain = payFeed(player, mode);
    if (!gain) return;
    bool critical = player.map->world.chance(CRITICAL_CHANCE);
    if (critical) gain *= CRITICAL_FACTOR;

    experience += gain;
    // One feeding may climb several levels. With 4,000 stored, a gain of 20,000 and maxExp of
    // 10,000 and then 30,000, the 24,000 pass the first row and leave 14,000 on the second. Where
    // grownFrom() gives nothing the loop stops, and the min() below drops the surplus.
    for (; experience >= mount->maxExp && grownFrom(*mount); mount = grownFrom(*mount)) experience -= mount->maxExp;
    own(player.me, mount->line, mount->id, std::min(experience, mount->maxExp));
    player.sendScript(s2c_horseUpd, critical ? 2 : 1, gain);
    changed(player, mount->id);
    did(player, "raised mount");
}

// The one way past LAST_LION. It needs the lion's experience full, then takes either ingots or the
// item. The dragon is the next level of the same line, so a CHOSEN note for that line goes on to
// mean the dragon, which starts at 0 experience.
void transform(Player &player, int id, int mode, const std::string &) {
    const Mount *lion = ownedLike(player, id);
    if (!lion) return;
    if (lion->id != data::LAST_LION || experienceOf(player.me, lion->line) < lion->maxExp)
        return player.alert("金甲圣狮满级后才能化形");
    if (mode != WITH_ITEM) {
        if (!player.pay(INGOTS, data::changehorseVcoin)) return;
    } else if (!player.bag.takeKind(data::changeHorseDragItemid)) {
        return player.alert("蛟魂丹不足");
    }
    int dragon = data::mountOf(lion->line, lion->level + 1);
    own(player.me, lion->line, dragon, 0);
    changed(player, dragon);
}

// --- riding

void setRiding(Player &player, bool riding) {
    player.me.setNumber(RIDING, riding);
    player.changeClothes();
    player.sendScript(s2c_horseDrive, 0, riding);
    if (riding) did(player, "rode");
}

// An empty text means that riding is allowed. toggleRiding() shows the text as an alert, while
// mountIfPossible() just tests whether it is empty.
std::string whyNotRide(const Player &player) {
    if (!defaultMount(player.me)) return "你还没有坐骑";
    if (!player.alive()) return "死亡状态无法骑乘";
    return data::propHorseForbiddenMaps.find(player.map->row.id) ? "此地图无法骑乘" : "";
}

void toggleRiding(Player &player, int, int, const std::string &) {
    if (player.me.number(RIDING)) return dismount(player);
    std::string refusal = whyNotRide(player);
    if (!refusal.empty()) return player.alert(refusal);
    setRiding(player, true);
}

// Comes before every long way, so it refuses without a word.
void mountIfPossible(Player &player, int, int, const std::string &) {
    if (!player.me.number(RIDING) && whyNotRide(player).empty()) setRiding(player, true);
}

// Mounts that don't grow have no experience tiers and use the row of tier 1. A mount without a
// bonus row for its tier adds nothing.
void addBonus(const Character &me, Bonus &bonus) {
    for (const Mount *mount : stableOf(me)) {
        int tier = mount->grows() ? data::mountTier(*mount, experienceOf(me, mount->line)) : 1;
        const data::MountBonus *row = data::mountBonus(mount->id, tier);
        if (!row) continue;
        bonus.armour += {row->ac[0], row->ac[1]};
        bonus.magicArmour += {row->mac[0], row->mac[1]};
        bonus.attack += {row->dc[0], row->dc[1]};
        bonus.magic += {row->mc[0], row->mc[1]};
        bonus.spirit += {row->sc[0], row->sc[1]};
        bonus.armourIgnored += row->acSub * PERCENT;
        bonus.magicArmourIgnored += row->macSub * PERCENT;
        bonus.power += row->gs;
    }
}

void dress(const Character &me, Look &look) {
    if (me.number(RIDING)) look.mount = me.number(SHOWN) ? me.number(SHOWN) : defaultMount(me);
}

const ScriptAnswers scripts{
    {c2s_horseInfo, tellAll},
    {c2s_horseGet, buy},
    {c2s_horseSet, choose},
    {c2s_horseShowQilin, show},
    {c2s_horseShow, show},
    {c2s_horseUpd, feed},
    {c2s_horseChange, transform},
    {c2s_horseDrive, toggleRiding},
    {c2s_horseDriveUp, mountIfPossible},
};
const ItemUses uses{{.kind = MOUNT_ITEMS, .use = useItem}};
const Greetings greetings{{giveMembersHorse}};
const DeedRows deeds{
    {deed::TOPPED_UP, [](Player &player, const Deed &) { giveMembersHorse(player); }},
    {deed::DIED, [](Player &player, const Deed &) { dismount(player); }},
};
const Ticks ticks{{watchQilin}};
const BonusSources bonuses{{addBonus}};
const LookSources looks{{dress}};

// Writes the notes directly, without the checks of giveMount(): a lower level may replace a higher
// one, and a qilin's end is left as it was.
const Commands commands{
    {"mount", "ROW [EXPERIENCE]", "the character has this mount in place of any other of its line",
     [](Player &player, const Words &words) -> std::string {
         const Mount *mount = data::propHorsesBase.find(numberAt(words, 0));
         if (!mount) return "no such mount";
         own(player.me, mount->line, mount->id, std::clamp(numberAt(words, 1), 0, mount->maxExp));
         changed(player, mount->id);
         return "";
     }},
};

}  // namespace

// A mount of a higher level replaces the owned one and starts at 0 experience. An equal or lower
// level is refused, except the very qilin that is owned, which is accepted again to prolong its
// stay.
bool giveMount(Player &player, int id) {
    const Mount *mount = data::propHorsesBase.find(id);
    if (!mount) return false;
    const Mount *owned = ownedOf(player.me, mount->line);
    bool renewed = owned == mount && mount->isQilin();
    if (owned && owned->level >= mount->level && !renewed) {
        player.alert("你已拥有此坐骑");
        return false;
    }
    own(player.me, mount->line, id, 0);
    // The owned row was looked up before own() overwrote the note, so its old id can still be
    // compared here. Without this step SHOWN would go on naming a row that the character no longer
    // has.
    if (owned && player.me.number(SHOWN) == owned->id) player.me.setNumber(SHOWN, id);
    if (mount->grows() && !player.me.number(CHOSEN)) player.me.setNumber(CHOSEN, mount->line);
    if (mount->isQilin()) {
        // A new qilin cancels a recorded departure; otherwise watchQilin() would bring the old one
        // back over it.
        player.me.setNumber(QILIN_GONE, 0);
        player.me.setNumber(QILIN_END, int(prolonged(player, player.me.number(QILIN_END),
                                                     QILIN_DAYS * int64_t(Calendar::SECONDS_A_DAY))));
    }
    changed(player, id);
    player.alert("获得坐骑" + mount->name);
    return true;
}

int highestMountLevel(const Character &me) {
    int level = 0;
    for (const Mount *mount : stableOf(me))
        if (mount->grows()) level = std::max(level, mount->level);
    return level;
}

// Does nothing for someone on foot, so death and a lost qilin can call it without asking first.
void dismount(Player &player) {
    if (player.me.number(RIDING)) setRiding(player, false);
}

}  // namespace localserver
