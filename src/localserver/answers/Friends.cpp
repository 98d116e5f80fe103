// Friends, enemies and the blacklist.

#include "localserver/Deeds.h"
#include "localserver/Kept.h"
#include "localserver/social/Contacts.h"
#include "localserver/social/Roster.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace NetProtocol;

// Keeps a list of contacts for a character, each with a name and a relation. Requests and grudges
// both change it through setRelation, which holds the size limit and keeps one entry for a name.
// Coming and going is told to players who list the person as a friend, and a new name is carried
// into the lists where the old one stands. The blacklist is open to other code through ignores.
constexpr int FRIEND = 100, ENEMY = 50, BLACKLISTED = 20, KNOWN = 0, REMOVED = -1;
constexpr size_t MOST_CONTACTS = 100;

// The pointer leads into the list itself, so it must not be used after an entry has been added or
// erased.
Contact *contactOf(Character &character, const std::string &name) {
    for (Contact &contact : kept<Contacts>(character).all)
        if (contact.name == name) return &contact;
    return nullptr;
}

void tell(const Player &player, const Contact &contact) {
    bool online = worldOf(player).findPerson(contact.name) != nullptr;
    player.send(cResFriendChange, contact.name, contact.relation, int(online));
}

void setRelation(Player &player, const std::string &name, int relation) {
    std::vector<Contact> &contacts = kept<Contacts>(player).all;
    // A full list refuses new names only; at 100 contacts a friend can still be made an enemy.
    if (!contactOf(player.me, name) && contacts.size() >= MOST_CONTACTS) return player.alert("名单已满");
    // Erasing before adding prevents duplicates and moves a changed contact to the end of the
    // list.
    std::erase_if(contacts, [&name](const Contact &contact) { return contact.name == name; });
    if (relation != REMOVED) contacts.push_back({name, relation});
    tell(player, {name, relation});
}

// Wire form: text name, int relation.
void change(Player &player, Packet &in) {
    std::string name = in.read_string();
    int relation = in.read_int();
    // Removal comes before the checks below, so a name can be taken off even when no character
    // bears it.
    if (relation < 0) return setRelation(player, name, REMOVED);
    if (relation != FRIEND && relation != ENEMY && relation != BLACKLISTED) return;
    if (name == player.name) return player.alert("不能添加自己");
    if (!characterNamed(worldOf(player), name)) return player.alert("没有这个玩家");
    const Contact *known = contactOf(player.me, name);
    if (known && known->relation == relation) return player.alert("对方已在名单中");

    setRelation(player, name, relation);
    // A full list makes setRelation give up without a result, so the list is asked again before
    // anybody hears of a friendship.
    if (relation != FRIEND || !contactOf(player.me, name)) return;
    player.alert(name + "已成为你的好友");
    alertTo(worldOf(player), name, player.name + "将你加为好友");
    did(player, "made a friend");
}

void list(Player &player, Packet &) {
    for (const Contact &contact : kept<Contacts>(player).all) {
        if (contact.relation == ENEMY) tell(player, {contact.name, KNOWN});  // else the client takes him for a new one
        tell(player, contact);
    }
}

void tellPresence(Player &player, bool online) {
    // Friendship has one side here: what counts is who lists this player, not whom he lists.
    for (Player *other : playersOnline(worldOf(player)))
        if (const Contact *contact = contactOf(other->me, player.name); contact && contact->relation == FRIEND)
            other->send(cResFriendChange, player.name, FRIEND, int(online));
}

// Who kills a stranger is his enemy.
void bearGrudge(Player &player, const Deed &death) {
    std::string killer(death.subject);
    // Whoever is listed already keeps his relation, so a friend who kills stays a friend.
    if (killer != player.name && worldOf(player).findPerson(killer) && !contactOf(player.me, killer))
        setRelation(player, killer, ENEMY);
}

// A client knows its contacts by name.
void followName(World &world, const Character &character, const std::string &next) {
    for (const Character &listed : world.characters.all()) {
        // The loop hands out const characters; this second lookup gives one that can be changed.
        Character &other = *world.characters.find(listed.name);
        Contact *contact = contactOf(other, character.name);
        if (!contact) continue;
        // Relation and place stay as they are. An empty new name marks the entry for the erasure
        // at the end of the loop.
        contact->name = next;
        if (const Player *player = playerNamed(world, other.name)) {
            tell(*player, {character.name, REMOVED});
            if (!next.empty()) tell(*player, *contact);
        }
        // This has to come last, because contact points into the same list.
        std::erase_if(kept<Contacts>(other).all, [](const Contact &one) { return one.name.empty(); });
    }
}

const Answers rows{{cReqFriendChange, change}, {cReqFriendFresh, list}};
const Greetings greetings{{[](Player &player) { tellPresence(player, true); }}};
const Farewells farewells{{[](Player &player) { tellPresence(player, false); }}};
const DeedRows deeds{{deed::DIED, bearGrudge}};
const NameChanges names{{followName}};

}  // namespace

bool ignores(Person &listener, const std::string &name) {
    // A listener who is not a Player has no list here and ignores nobody.
    auto *player = dynamic_cast<Player *>(&listener);
    const Contact *contact = player ? contactOf(player->me, name) : nullptr;
    return contact && contact->relation == BLACKLISTED;
}

}  // namespace localserver
