/*
 * Values a soul fragment by the range that holds its type id, both ends included: 10475 gives 20,
 * 10482 gives 0.
 */
#include "app/game/data/SoulAtlas.h"

namespace data {

int soulValueOf(int typeId) {
    struct Row {
        int first, last, value;
    };
    constexpr Row ROWS[]{
        {10464, 10469, 5}, {10470, 10473, 10}, {10474, 10476, 20}, {10477, 10480, 30}, {10481, 10481, 60}};
    for (const Row &row : ROWS)
        if (typeId >= row.first && typeId <= row.last) return row.value;
    return 0;
}

}  // namespace data
