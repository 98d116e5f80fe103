// The experience that has gathered while the character was away. It is claimed once: one share by anybody, two or
// three by members.
#pragma once

#include <cstdint>
#include <string>

struct OfflineExperience {
    static constexpr int MOST_SHARES = 3;

    int minutes = 0;
    int64_t share = 0;

    static OfflineExperience stored();  // all 0 when there is none
    static void claim(int shares);      // the server looks at the membership

    std::string timeText() const;  // "02:05:00"
};
