/*
 * Holds the tables of instances and stages against the other tables and the map files they refer
 * to. The first test lets both tables name their own faults, then looks up the places, map and
 * monsters of the instances. The second pairs a stage with its instance and its task through the
 * stage's number and compares foes, goal and prizes.
 */
#include <gtest/gtest.h>

#include "app/game/data/Tasks.h"
#include "app/game/data/Titles.h"
#include "engine/core/Files.h"
#include "engine/core/Json.h"
#include "localserver/instances/Instance.h"
#include "localserver/instances/Stages.h"

using namespace localserver;

TEST(ServerInstances, WhatTheirTablesNameExists) {
    data::Faults faults;
    instances.check(faults);
    stages.check(faults);
    for (const std::string &fault : faults.lines()) ADD_FAILURE() << fault;

    for (const InstanceRow &row : instances) {
        auto file =
            engine::Json::parse(engine::Files::readFile("res/interface/map/" + row.file + ".json").value_or(""));
        for (const Spot &spot : {row.start, row.field}) EXPECT_TRUE(file["places"][spot.place].exists()) << row.id;
        EXPECT_FALSE(maps.find(row.map)) << row.id << " passes for an open map";
        for (const auto &wave : row.waves)
            for (const Pack &pack : wave) EXPECT_TRUE(monsters.find(pack.monster)) << pack.monster;
    }
}

TEST(ServerInstances, AStageHasTheFoesThatItsTaskAsksFor) {
    for (const StageRow &stage : stages) {
        const InstanceRow *row = instances.find(std::to_string(stage.id));
        const data::StageTask *goals = data::TASK_LIST_PARAM.find(stage.id);
        ASSERT_TRUE(row && goals) << stage.id;
        int foes = 0;
        for (const auto &wave : row->waves)
            for (const Pack &pack : wave) foes += pack.count;
        EXPECT_EQ(foes, goals->count1 + goals->count2) << stage.id;
        // The goal's text has to name the last pack of the last wave, so reordering the waves
        // breaks this unless the goal changes too.
        EXPECT_EQ("击败" + row->waves.back().back().monster, goals->goal2);
        EXPECT_FALSE(promisedBy(data::propStage.find(stage.stage)->drop).empty()) << stage.id;
    }
}
