// What shops pay for an item and what they ask for its repair. `price` is that of its definition.
#pragma once

#include <cstdint>

namespace data {

struct Durability {
    int left = 0, most = 0;

    bool isWornDown() const;  // as players see it: in whole thousands
};

// A third of the price: of a stack for each piece, of equipment for what is left of it.
int64_t sellPrice(int typeId, int price, int count, Durability durability);
// A third of the price for what is missing.
int64_t repairCost(int price, Durability durability);

}  // namespace data
