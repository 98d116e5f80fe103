// What players do. A feature says it, and any file adds rows that hear of it; neither knows the other.
//
//     did(player, deed::STRENGTHENED, item.level, name);
//     did(player, "bonfire");                                any other deed, by a name of its own
//
//     const DeedRows deeds{
//         {deed::SPENT_INGOTS, [](Player &player, const Deed &deed) { kept<Spending>(player).sum += deed.amount; }},
//     };
#pragma once

#include <cstdint>
#include <string_view>

#include "localserver/Answers.h"

namespace localserver {

namespace deed {
// Told by the server itself.                                 amount            subject
constexpr std::string_view KILLED = "killed";              // 1                 the monster's name
constexpr std::string_view REACHED_LEVEL = "level";        // the level
constexpr std::string_view SPENT_INGOTS = "spent ingots";  // how many          (not bound ones)
constexpr std::string_view SPENT = "spent";                // how much          the money's name
constexpr std::string_view EARNED = "earned";              // how much          the money's name
constexpr std::string_view ENTERED_MAP = "entered map";    // 1                 the map's id; also at login
constexpr std::string_view DIED = "died";                  // 1                 the killer's name, or his master's
// Told by the features.
constexpr std::string_view TOPPED_UP = "topped up";          // ingots            (`me.toppedUp` has them already)
constexpr std::string_view STRENGTHENED = "strengthened";    // the new level     the item's name
constexpr std::string_view FINISHED_TASK = "finished task";  // 1                 "main", or the kind of task
constexpr std::string_view ENTERED_CHALLENGE = "entered challenge";  // 1         its name, as the player reads it
constexpr std::string_view WON_CHALLENGE = "won challenge";          // 1, or the floor; the same name

constexpr std::string_view ANY = "";  // a row with this name hears of all
}  // namespace deed

struct Deed {
    std::string_view name;
    int64_t amount = 1;
    std::string_view subject;
};

struct DeedRow {
    std::string_view name;
    void (*hear)(Player &player, const Deed &deed);
};
using DeedRows = Rows<DeedRow>;

void did(Player &player, std::string_view name, int64_t amount = 1, std::string_view subject = {});

// Runs once a second for each player in the world.
struct Tick {
    void (*run)(Player &player);
};
using Ticks = Rows<Tick>;

// Runs when a player leaves the world, while he still stands on his map.
struct Farewell {
    void (*run)(Player &player);
};
using Farewells = Rows<Farewell>;

}  // namespace localserver
