/*
 * Turns names into characters or into those present in the world, and carries messages to players
 * by name. characterNamed asks the world's characters first, then the persons in the world, and
 * last the table of strollers. A stroller found only there gets a Character made for him, which is
 * kept in Absentees and given out again. playerNamed and strollerNamed share one lookup and differ
 * in the type they accept.
 */
#include "localserver/social/Roster.h"

#include "localserver/world/Stroller.h"

namespace localserver {

namespace {

// Strollers come out with their map. Until then they are players who are not online.
struct Absentees {
    std::map<std::string, Character, std::less<>> byName;
};

const Character &absentee(World &world, const StrollerRow &row) {
    auto &byName = world.shared<Absentees>().byName;
    const auto known = byName.find(row.name);
    // Made once for each name. Entries of a std::map don't move, so references given out earlier
    // survive later additions.
    return known != byName.end() ? known->second : byName.emplace(row.name, characterOf(row)).first->second;
}

const StrollerRow *strollerRow(std::string_view name) {
    for (const StrollerRow &row : strollers)
        if (row.name == name) return &row;
    return nullptr;
}

}  // namespace

const Character *characterNamed(World &world, std::string_view name) {
    if (const Character *character = std::as_const(world.characters).find(name)) return character;
    // Comes before the table, so that a stroller who is out is seen as he is now and not as his
    // absentee's copy.
    if (const Person *person = world.findPerson(name)) return &person->character();
    const StrollerRow *row = strollerRow(name);
    return row ? &absentee(world, *row) : nullptr;
}

std::vector<const Character *> everybody(World &world) {
    std::vector<const Character *> all;
    for (const Character &character : world.characters.all()) all.push_back(&character);
    // Gives no null: each name comes from the table, which is the last place characterNamed looks.
    for (const StrollerRow &row : strollers) all.push_back(characterNamed(world, row.name));
    return all;
}

bool isStroller(std::string_view name) {
    return strollerRow(name) != nullptr;
}

Player *playerNamed(World &world, std::string_view name) {
    // Null also for a stroller's name, since the cast fails for whoever isn't a Player.
    return dynamic_cast<Player *>(world.findPerson(name));
}

Stroller *strollerNamed(World &world, std::string_view name) {
    return dynamic_cast<Stroller *>(world.findPerson(name));
}

std::vector<Player *> playersOnline(World &world) {
    std::vector<Player *> players;
    world.eachMap([&players](const Map &map) {
        for (const auto &[id, actor] : map.actors())
            if (auto *player = dynamic_cast<Player *>(actor.get())) players.push_back(player);
    });
    return players;
}

void alertTo(World &world, std::string_view name, std::string_view text) {
    if (Player *player = playerNamed(world, name)) player->alert(text);
}

void alertSoon(const Player &player, std::string_view text) {
    World &world = worldOf(player);
    // Keeps copies of the name and the text, because the player may be gone and the viewed text
    // freed when the time is up. The name is looked up again then.
    world.after(THINKING_TIME, [&world, name = player.name, text = std::string(text)] { alertTo(world, name, text); });
}

void announce(World &world, std::string_view text) {
    for (Player *player : playersOnline(world)) player->announce(text);
}

void giveUpName(World &world, const Character &character, const std::string &next) {
    for (const NameChange &change : NameChanges::all()) change.follow(world, character, next);
}

}  // namespace localserver
