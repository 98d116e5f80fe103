// Where chance comes from. Tests seed it.
#pragma once

#include <cstdint>
#include <random>

namespace engine {

class Random {
public:
    explicit Random(uint32_t seed = std::random_device{}()) : source_(seed) {}

    // A whole number from low to high, both included. With high below low: low.
    int between(int low, int high) {
        return high <= low ? low : std::uniform_int_distribution<int>(low, high)(source_);
    }
    double unit() { return std::uniform_real_distribution<double>(0, 1)(source_); }

private:
    std::mt19937 source_;
};

}  // namespace engine
