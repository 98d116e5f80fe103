// Activity points without their window: requests, what the server's numbers mean, the red dot, the ways to the tasks.
#pragma once

#include <string>
#include <vector>

#include "app/game/data/VitalityData.h"
#include "engine/core/Types.h"

namespace VitalityLogic {

struct Row {
    int index = 0;  // the task's number
    int times = 0;
    std::string limit;  // "前往挑战", or what stands in the way
    engine::Color color;
};

void getData_server();
void getReward4client(int stage);

// The server's messages.
void initData(int points, int states, const std::string &doneCounts);  // "1_5_0_3"
void addVit(int points, int times, const std::string &taskAndStates);  // "2_6"
void getReward4server(int stage);
void onGetState(int states);

double getPercent(int points);
Row rowOf(const VitalityData::Task &task, int times);
std::vector<Row> makeRows(const std::string &doneCounts);  // those that are done stand last
void goTo(int task, const std::string &label);             // or says what the label holds against it

}  // namespace VitalityLogic
