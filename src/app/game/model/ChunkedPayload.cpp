/*
 * Joins numbered parts, keeping just the text and the count so far. A part out of turn or too long
 * empties both, so later parts fail too until part 1 comes again.
 */
#include "app/game/model/ChunkedPayload.h"

#include <utility>

namespace {
constexpr size_t LONGEST_TEXT = 256 * 1024;
}

std::optional<std::string> ChunkedPayload::add(Part part, std::string_view text) {
    if (part.index == 1) *this = {};
    if (part.index != parts_ + 1 || text_.size() + text.size() > LONGEST_TEXT) {
        *this = {};
        return std::nullopt;
    }
    text_ += text;
    if (++parts_ != part.total) return std::nullopt;
    return std::exchange(*this, {}).text_;
}
