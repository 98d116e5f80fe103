// A task as the client's tracker and task board show it. A feature keeps its own state, and tells it at each change and
// in a Greeting:
//
//     tellTask(player, {.id = 255, .kind = "日常", .title = "押镖(3)", .goal = "护送镖车", .stand =
//     TaskStand::UnderWay,
//                       .state = 2, .action = wayToTownsman(world, "夏镖头")});
#pragma once

#include <string>

#include "localserver/world/Ground.h"

namespace localserver {

class Player;
class World;

enum class TaskStand { Locked = 1, Offered = 2, UnderWay = 3, Done = 4 };

struct TaskNews {
    int id = 0;
    std::string kind;   // one of res/data/TASK_LIST_STATE.json; the tracker lists no other
    std::string title;  // a number in brackets says how often it can still be done
    std::string goal;   // "##task_param_1##" stands for the first parameter
    TaskStand stand = TaskStand::Offered;
    int state = 1;              // the tracker lists a higher last digit first, and no state of 0
    std::string action = "{}";  // what a tap does; see below
    int parameters[3] = {};     // progress; of a stage: its two goals, and the seconds that are left

    std::string description() const;
};

void tellTask(const Player &player, const TaskNews &task);
void dropTask(const Player &player, int id);  // it leaves all lists

// Actions. The first two look through all maps, and lead nowhere for an unknown name.
std::string wayToTownsman(World &world, const std::string &name);  // the client talks to it on arrival
std::string wayToMonster(World &world, const std::string &name);   // and fights there
std::string wayTo(const std::string &map, Tile tile, const std::string &whom = {});
// The task board sends it as cReqGiftHandle. Who would rather fly is then brought where that way leads.
std::string taskCommand(const std::string &word, const std::string &way = {});

}  // namespace localserver
