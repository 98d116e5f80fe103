// What the world is made of: the tables in res/data/server. They are read and checked like the client's own tables;
// DataTable.h tells the form of a file.
#pragma once

#include "app/game/data/DataTable.h"
#include "app/game/data/Prizes.h"

namespace localserver {

// Bounds of a random value, both included.
struct Range {
    int low = 0, high = 0;
    DATA_FIELDS(low, high)

    Range &operator+=(Range other) {
        low += other.low;
        high += other.high;
        return *this;
    }
};

struct MonsterRow {
    std::string id;  // its name
    int look = 0;    // clothes 4001 to 4199, bosses from 9001 up
    int level = 1;
    int strength = 1;                     // of its HP and of what it gives; an ordinary one has 1, a boss 20 and more
    bool wild = false;                    // attacks whom it sees
    int reach = 1;                        // tiles
    int pause = 1500;                     // between its blows, milliseconds
    int respawn = 20;                     // seconds
    std::vector<data::NamedPrize> drops;  // besides what all of its level drop
    int luck = 30;                        // of each of these drops, percent
    int gear = 0;                         // the level whose gear it drops; 0: its own
    DATA_FIELDS(id, look, level, strength, wild, reach, pause, respawn, drops, luck, gear)
};
inline const data::DataTable<MonsterRow> monsters{"server/monsters"};

// Something that a talk offers. Actions are those of the client's talk window: "talk" sends the word back to the
// server (Answers.h), "local" opens a window of the client.
struct TalkButton {
    std::string text, kind, word, argument;
    DATA_FIELDS(text, kind, word, argument)
};

// A tile: so far from a named place of the map file ("smith"), or from the map's corner without one.
struct Spot {
    std::string place;
    int x = 0, y = 0;
    DATA_FIELDS(place, x, y)
};

struct NpcRow {
    std::string name;
    int look = 0;  // clothes 5001 and up
    Spot at;
    std::vector<std::string> lines;  // what it says
    std::vector<TalkButton> buttons;
    std::string shop;  // row of `shops`
    DATA_FIELDS(name, look, at, lines, buttons, shop)
};

// Monsters of one kind that live about a place.
struct SpawnRow {
    std::string monster;
    Spot at;
    int count = 1, radius = 8;
    DATA_FIELDS(monster, at, count, radius)
};

struct SafeArea {
    Spot at;
    int size = 0;  // the tiles within so many steps, counted without diagonals
    DATA_FIELDS(at, size)
};

// How many players of which levels stroll about a map.
struct Crowd {
    int count = 0, lowest = 1, highest = 1;
    DATA_FIELDS(count, lowest, highest)
};

// Whatever would stand on a blocked tile moves to the nearest free one.
struct MapRow {
    std::string id, name;
    std::string file;           // of res/interface/map; the id when empty
    Spot start;                 // where one arrives without a portal
    std::string home = "v103";  // where the dead wake up
    SafeArea safe;
    bool lawless = false;  // killing is what one comes for
    Crowd strollers;
    std::vector<NpcRow> npcs;
    std::vector<SpawnRow> spawns;
    DATA_FIELDS(id, name, file, start, home, safe, lawless, strollers, npcs, spawns)

    const std::string &fileName() const { return file.empty() ? id : file; }
};
inline const data::DataTable<MapRow> maps{"server/maps"};
constexpr const char *FIRST_MAP = "v02", *HOME_MAP = "v103";  // of beginners, and of everybody else

// Two portals that lead to each other.
struct WayRow {
    std::string map, place;
    std::string otherMap, otherPlace;
    DATA_FIELDS(map, place, otherMap, otherPlace)
};
inline const data::DataTable<WayRow> ways{"server/ways"};

struct SkillRow {
    int id = 0;
    int job = 0;         // 0: all; -1: none learns it, an item lends it
    int level = 1;       // of the character, when it learns it
    std::string effect;  // world/SkillEffects.cpp
    int percent = 100;   // of an ordinary blow; 0: so much more as its description promises
    int mp = 0;
    int radius = 0;   // of those around the target that are hit, too
    int rest = 0;     // seconds until it can be used again
    int seconds = 0;  // of a status, or of a fire
    int delay = 300;  // until it hits, milliseconds
    int status = 0;   // that it brings
    std::string pet;  // that it calls
    int slot = 0;     // of a new character's skill wheel, 1 to 8
    int base = 0;     // the skill that it grew out of, and whose blow it strengthens
    DATA_FIELDS(id, job, level, effect, percent, mp, radius, rest, seconds, delay, status, pet, slot, base)
};
inline const data::DataTable<SkillRow> skills{"server/skills"};

// What the client is to teach: a scene by its kind and argument, or a tour by its word.
struct GuideRow {
    int kind = 0, step = 0;
    std::string tour;
    DATA_FIELDS(kind, step, tour)
};

// One step of the main line.
struct QuestRow {
    int id = 0;  // 1, 2, 3 ...
    std::string title;
    int level = 1;
    std::string from, to;  // NPCs: who gives it, who rewards it
    std::string monster;   // to kill; without one the way to `to` is the task
    int count = 0;
    std::vector<std::string> offer, thanks;  // what they say
    int exp = 0, gold = 0;
    std::vector<data::NamedPrize> rewards;
    std::vector<int> gear;  // kinds of equipment (type id / 10000): of each, the best for the job at the step's level
    GuideRow guide;         // played when it is accepted
    DATA_FIELDS(id, title, level, from, to, monster, count, offer, thanks, exp, gold, rewards, gear, guide)
};
inline const data::DataTable<QuestRow> quests{"server/quests"};

struct Goods {
    data::ItemName item;
    int price = 0;  // 0: the item's own
    DATA_FIELDS(item, price)
};
struct ShopRow {
    std::string id;
    int money = 0;  // 0 gold, 1 ingots, 2 bound ingots, 3 bound gold
    std::vector<std::vector<Goods>> pages;
    DATA_FIELDS(id, money, pages)
};
inline const data::DataTable<ShopRow> shops{"server/shops"};

// The ready characters (Characters.h).
struct RoleRow {
    std::string name;
    int job = 100, gender = 200, level = 1;
    DATA_FIELDS(name, job, gender, level)
};
inline const data::DataTable<RoleRow> roles{"server/roles"};

// The other players, and what they say: of their own accord, and when they are whispered to.
struct StrollerRow {
    std::string name;
    int job = 100, gender = 200;
    std::string guild;
    DATA_FIELDS(name, job, gender, guild)
};
inline const data::DataTable<StrollerRow> strollers{"server/strollers"};
struct Saying {
    std::string text;
    bool answer = false;
    DATA_FIELDS(text, answer)
};
inline const data::DataTable<Saying> sayings{"server/sayings"};

// The game parameters that are not 0, by their place in cNotifyGameParam, from 1.
struct GameParameter {
    int id = 0, value = 0;
    DATA_FIELDS(id, value)
};
inline const data::DataTable<GameParameter> gameParameters{"server/gameParameters"};

}  // namespace localserver
