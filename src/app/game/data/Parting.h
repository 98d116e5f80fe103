// The ways in which a player parts with a thing for good, and what can't go by each of them. The client says so at the
// tap, and the server refuses by the same rule.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace data {

// A medal brings points. A material is used up to raise its twin, and its crystals come back.
enum class Parting : uint8_t { Sale, MedalSale, Recycling, Destruction, Donation, Material };

const char *nameOf(Parting way);  // as buttons and questions call it

// Why a thing that is strengthened so often can't go this way, as a toast; "" when it can.
std::string whyKept(Parting way, int typeId, int level);

bool hasNoPrice(int typeId);  // no merchant takes it
bool isIndestructible(std::string_view name);

}  // namespace data
