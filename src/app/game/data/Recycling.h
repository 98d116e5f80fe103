// What equipment is worth when it is recycled.
#pragma once

#include <cstdint>

namespace data {

constexpr int RECYCLE_ORDINARY = 100;    // for the soul stones and the experience of its row
constexpr int RECYCLE_POINT_GEAR = 101;  // for what the server says
constexpr int RECYCLE_ON_LOAN = 102;     // for soul stones, by the time that it has left
int recycleKind(int typeId);             // 0: it is not taken

bool isPointGear(int typeId);
int stonesADayOfLoan(int typeId);                        // 0 for what is not on loan
int64_t stonesForLoan(int typeId, int64_t secondsLeft);  // only whole days count

}  // namespace data
