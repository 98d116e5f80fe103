// Who plays together. A team lasts while one of its members is in the world.
#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace localserver {

class World;

struct Team {
    static constexpr int MOST_MEMBERS = 5;

    int id = 0;
    std::string leader;
    std::vector<std::string> members;           // in the order of their coming
    std::set<std::string> invited, applicants;  // nobody else can be let in
    bool freePickUp = true;                     // what falls for one may be taken by all

    std::string name() const { return leader + "的队伍"; }
};

Team *teamOf(World &world, std::string_view member);  // null: in none

// Some of the strollers go about in teams. `number` counts them as they come out.
void teamUpStroller(World &world, size_t number);

}  // namespace localserver
