#pragma once

#include "app/game/data/DataTable.h"
#include "app/game/data/References.h"

namespace data {

// A soul vessel is had for soul stones and the vessel before it, whose strengthening it keeps.
struct SoulVessel {
    int id = 0;  // from 1; also the soul's grade from which it can be worn
    ItemId type_id;
    ItemId need_id;  // given up; 0 for the first
    int price = 0;
    DATA_FIELDS(id, type_id, need_id, price)
};
inline const DataTable<SoulVessel> soulVessels{"soulVessels"};

constexpr int HIGHEST_SOUL_LEVEL = 160, STAGES_A_SOUL_GRADE = 10;

constexpr int soulGrade(int level) {
    return (level + STAGES_A_SOUL_GRADE - 1) / STAGES_A_SOUL_GRADE;
}

}  // namespace data
