// Who plays together. Whoever loses his line keeps his place for a while; another player leads as long as the captain
// is away. Somebody whom the server plays takes over only when the captain is gone for good.
#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace localserver {

class World;

struct Team {
    static constexpr int MOST_MEMBERS = 5;

    int id = 0;
    std::string captain;
    std::vector<std::string> members;           // in the order of their coming
    std::map<std::string, int64_t> away;        // until when their places are kept
    std::set<std::string> invited, applicants;  // nobody else can be let in
    bool freePickUp = true;                     // what falls for one may be taken by all

    const std::string &leader() const;
    std::string name() const { return leader() + "的队伍"; }
};

Team *teamOf(World &world, std::string_view member);  // null: in none

// Some of the strollers go about in teams. `number` counts them as they come out.
void teamUpStroller(World &world, size_t number);

}  // namespace localserver
