// What it takes to found a guild.
#pragma once

#include <cstdint>

namespace data {

constexpr int GUILD_LEVEL_NEEDED = 22;
constexpr int64_t GUILD_PRICE = 100'000;  // gold

}  // namespace data
