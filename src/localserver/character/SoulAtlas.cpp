// The atlas of boss souls. An activated entry adds to the character for good, and so does a page that is whole. A
// charged entry can be attached: the character takes the boss's shape for a while, which uses the charge up.

#include "app/game/data/SoulAtlas.h"

#include <algorithm>

#include "localserver/Bonus.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Rewards.h"
#include "localserver/StoredTimes.h"
#include "localserver/Wording.h"
#include "localserver/social/Roster.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {
namespace {

using data::AtlasEntry;

enum Kind { ACTIVATE = 1, STATE = 1, ASK = 2, CHARGE = 3, ATTACH = 5 };  // of requests; STATE and ATTACH of answers
constexpr std::string_view ATTACHED = "attached soul", ATTACHED_UNTIL = "attached until";  // notes
constexpr int ATTACHED_SECONDS = 600;

std::string activeNote(int entry) {
    return "atlas " + std::to_string(entry);
}

// Holds the soul power gathered so far, from 0 to the entry's needPower.
std::string chargeNote(int entry) {
    return "atlas charge " + std::to_string(entry);
}

bool isActive(const Character &me, int entry) {
    return me.number(activeNote(entry)) != 0;
}

// Two lists in table order, parted by "@": with two entries, the first active and charged to 30,
// it sends "true#false@30#0".
void tell(Player &player) {
    std::string flags, charges;
    for (const AtlasEntry &entry : data::tujianTB) {
        appendTo(flags, "#", isActive(player.me, entry.id) ? "true" : "false");
        appendTo(charges, "#", std::to_string(player.me.number(chargeNote(entry.id))));
    }
    player.sendScript(scriptmsg::s2c_lianhun, STATE, 0, flags + "@" + charges);
}

// The fragments are taken as the last check, so a repeated request costs nothing. The note must be
// set before recount(), because addBonus() reads it.
void activate(Player &player, const AtlasEntry &entry) {
    if (isActive(player.me, entry.id)) return player.alert("该图鉴已激活");
    if (!player.bag.takeKind(entry.actiId, entry.needActiNum)) return player.alert("激活图鉴所需碎片不足");
    player.me.setNumber(activeNote(entry.id), 1);
    player.recount();
    tell(player);
}

// Text: "type#position#count".
void charge(Player &player, const AtlasEntry &entry, std::string text) {
    std::ranges::replace(text, '#', '_');
    int type = numberIn(text, 0), position = numberIn(text, 1), count = numberIn(text, 2);
    int charged = player.me.number(chargeNote(entry.id));
    // The position comes from the client and is tested before the bag is read there.
    const Item *stack = Bag::isInBag(position) ? player.bag.at(position) : nullptr;
    if (!isActive(player.me, entry.id)) return player.alert("请先激活图鉴");
    if (charged >= entry.needPower) return player.alert("魂值已充满");
    // take() stands last in the condition because it changes the bag: it is reached once the type,
    // its soul value and the count have passed.
    if (!stack || stack->type != type || !data::soulValueOf(type) || count < 1 || !player.bag.take(position, count))
        return player.alert("魂魄不足");
    // Power above the limit is lost: with 90 of 100 stored, three souls worth 5 each make 105, and
    // 100 is kept.
    player.me.setNumber(chargeNote(entry.id), std::min(charged + count * data::soulValueOf(type), entry.needPower));
    tell(player);
}

int secondsLeft(const Player &player) {
    return int(secondsUntil(player, player.me.number(ATTACHED_UNTIL), ATTACHED_SECONDS));
}

// Without an attached soul it carries 0 seconds and entry 0, which is how setAttached(player, 0)
// announces the end of a shape.
Packet shapeOf(const Player &player) {
    const int entry = player.me.number(ATTACHED);
    return Packet::make(NetProtocol::cNotifyStatusChange, player.id, resmng::STATUS_TYPE_LIANHUN,
                        entry ? secondsLeft(player) : 0, entry);
}

void showShape(Player &player) {
    player.map->tell(shapeOf(player));
    player.sendScript(scriptmsg::s2c_lianhun, ATTACH, player.me.number(ATTACHED));
}

// The old entry loses its charge here, whether another replaces it or its time is up. If 7 follows
// 3, the charge of 3 drops to 0 and that of 7 stays until 7 ends in turn. With entry 0 the new end
// time has no effect, since watchTime() looks at ATTACHED first.
void setAttached(Player &player, int entry) {
    if (int old = player.me.number(ATTACHED)) player.me.setNumber(chargeNote(old), 0);
    player.me.setNumber(ATTACHED, entry);
    player.me.setNumber(ATTACHED_UNTIL, int(calendarOf(player).seconds() + ATTACHED_SECONDS));
    player.recount();
    showShape(player);
    tell(player);
}

// Asks for a full charge and not for activation, which charge() has already demanded. The entry
// that is attached now is refused, so its time can't be renewed while it runs.
void attach(Player &player, const AtlasEntry &entry) {
    if (player.me.number(ATTACHED) == entry.id) return player.alert("已在附魂中");
    if (player.me.number(chargeNote(entry.id)) < entry.needPower) return player.alert("魂值不足");
    setAttached(player, entry.id);
}

// An unknown entry is answered like a plain question, with the current state. Kinds that aren't
// listed get no answer.
void answer(Player &player, int kind, int id, const std::string &text) {
    const AtlasEntry *entry = data::tujianTB.find(id);
    if (!entry || kind == ASK) return tell(player);
    if (kind == ACTIVATE) activate(player, *entry);
    if (kind == CHARGE) charge(player, *entry, text);
    if (kind == ATTACH) attach(player, *entry);
}

void addLines(const std::vector<std::string> &lines, Bonus &bonus) {
    for (const std::string &line : lines) bonus.addDescribed(line);
}

// Adds up three sources: each active entry, each page whose entries are all active, and the
// attached soul. The last is looked up by its note and adds nothing when that names no entry.
void addBonus(const Character &me, Bonus &bonus) {
    auto active = [&me](int entry) { return isActive(me, entry); };
    for (const AtlasEntry &entry : data::tujianTB)
        if (active(entry.id)) addLines(entry.addAttr, bonus);
    for (const data::AtlasPage &page : data::sortTujian)
        if (std::ranges::all_of(page.entries, active)) addLines(page.attrs, bonus);
    if (const AtlasEntry *attached = data::tujianTB.find(me.number(ATTACHED))) addLines(attached->buffAttr, bonus);
}

// Who beats a boss of the atlas wins a fragment of its soul.
void winFragment(Player &player, const Deed &deed) {
    auto entry = std::ranges::find(data::tujianTB.rows(), deed.subject, &AtlasEntry::boss);
    if (entry != data::tujianTB.end()) giveSurely(player, {{entry->actiId}});
}

// The shape was told to the people of the map where it began, so it is sent again on entering
// another.
void keepShape(Player &player, const Deed &) {
    if (player.me.number(ATTACHED)) showShape(player);
}

// Goes to the newcomer alone, as the others need no repeat. The other player is found by name and
// may be absent.
void showToNewcomer(Player &newcomer, const Deed &meeting) {
    const Player *other = playerNamed(worldOf(newcomer), meeting.subject);
    if (other && other->me.number(ATTACHED)) newcomer.send(shapeOf(*other));
}

// ATTACHED is tested first; without that, every tick after the end would recount and send the
// state again.
void watchTime(Player &player) {
    if (player.me.number(ATTACHED) && secondsLeft(player) == 0) setAttached(player, 0);
}

const ScriptAnswers scripts{{scriptmsg::c2s_lianhun, answer}};
const DeedRows deeds{{deed::KILLED, winFragment}, {deed::ENTERED_MAP, keepShape}, {"met", showToNewcomer}};
const Ticks ticks{{watchTime}};
const BonusSources bonuses{{addBonus}};

}  // namespace
}  // namespace localserver
