// Everybody by name: players and strollers, whether they are in the world just now or not. What is kept between
// players holds names, and looks them up here.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "localserver/Answers.h"
#include "localserver/world/World.h"

namespace localserver {

class Stroller;

constexpr const char *NOT_ONLINE = "对方不在线";
constexpr int64_t THINKING_TIME = 1000;  // of a stroller who is asked something; milliseconds

inline World &worldOf(const Actor &actor) {
    return actor.map->world;
}

const Character *characterNamed(World &world, std::string_view name);  // null: nobody has this name
std::vector<const Character *> everybody(World &world);
bool isStroller(std::string_view name);

// Those who are in the world; null otherwise.
Player *playerNamed(World &world, std::string_view name);
Stroller *strollerNamed(World &world, std::string_view name);
std::vector<Player *> playersOnline(World &world);

void alertTo(World &world, std::string_view name, std::string_view text);  // lost on who is not there
void alertSoon(const Player &player, std::string_view text);  // after his map has changed, with which a toast goes
void announce(World &world, std::string_view text);           // rolls over every screen

// Runs before a character gives up its name, which may be somebody else's tomorrow. `next` is its new one; "" when it
// is deleted.
struct NameChange {
    void (*follow)(World &world, const Character &character, const std::string &next);
};
using NameChanges = Rows<NameChange>;

void giveUpName(World &world, const Character &character, const std::string &next = "");

// Runs once, when the world begins: a damaged save may have lost somebody whom others still name.
struct Repair {
    void (*forgetMissing)(World &world);
};
using Repairs = Rows<Repair>;

}  // namespace localserver
