/*
 * Turns episodes into flat text and back, one step after the other, each behind a head of three
 * bytes.
 */
#include "tour/Episode.h"

#include <algorithm>

namespace {
constexpr size_t HEAD = 3, LONGEST_STEP = 0xffff;
}

Episode Episode::read(std::string_view text) {
    Episode episode;
    while (text.size() >= HEAD) {
        // Low byte first: 0x2c and 0x01 give 300. If fewer bytes are left, substr takes what there
        // is.
        size_t size = uint8_t(text[1]) | uint8_t(text[2]) << 8;
        std::string_view bytes = text.substr(HEAD, size);
        episode.steps.push_back({Step::Kind(uint8_t(text[0]) % Step::KINDS), std::string(bytes)});
        text.remove_prefix(HEAD + bytes.size());
    }
    return episode;
}

std::string Episode::text() const {
    std::string text;
    for (const Step &step : steps) {
        // A size has two bytes, so longer steps are cut to 65535 bytes.
        size_t size = std::min(step.bytes.size(), LONGEST_STEP);
        text += {char(step.kind), char(size & 0xff), char(size >> 8)};
        text.append(step.bytes, 0, size);
    }
    return text;
}
