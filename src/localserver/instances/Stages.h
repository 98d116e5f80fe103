#pragma once

#include "app/game/data/Prizes.h"

namespace localserver {

// A stage for one player. Its id is its task's, and its row of `instances` has the same.
struct StageRow {
    int id = 0;
    int stage = 0;  // of data::propStage
    int boundIngots = 0, exp = 0;
    data::NamedPrize prize;
    DATA_FIELDS(id, stage, boundIngots, exp, prize)
};
inline const data::DataTable<StageRow> stages{"server/stages"};

}  // namespace localserver
