// One top-up, as the device remembers it.
#pragma once

#include <cstdint>
#include <string>

struct NetPayRecord {
    int yuanBao = 0;        // ingots received
    std::string account;    // the character's name
    int64_t timeStamp = 0;  // seconds
};
