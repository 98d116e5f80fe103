/*
 * Writes seconds as clock times and repairs ranking texts in which a player's name contains the
 * separator. NamedFields rejoins a name within one record; namedRecords rejoins whole records that
 * were cut inside a name.
 */
#include "app/game/panel/challenges/ChallengeTexts.h"

#include <algorithm>

namespace challenge {

namespace {

std::string twoDigits(int64_t number) {
    return (number < 10 ? "0" : "") + std::to_string(number);
}

}  // namespace

std::string hoursText(int64_t seconds) {
    seconds = std::max<int64_t>(seconds, 0);
    // 7325 seconds give 2 hours and a rest of 125, so "02:02:05".
    return twoDigits(seconds / 3600) + ":" + minutesText(seconds % 3600);
}

std::string minutesText(int64_t seconds) {
    seconds = std::max<int64_t>(seconds, 0);
    return twoDigits(seconds / 60) + ":" + twoDigits(seconds % 60);
}

NamedFields::NamedFields(std::string_view text, std::string_view separator, int count, int nameIndex)
    : Fields(text, separator) {
    if (this->count() <= count) return;
    // With 3 fields and the name at 1, "7,a,b,30" has one piece too many: "b" is joined to "a",
    // which leaves "7", "a,b" and "30".
    auto name = pieces_.begin() + nameIndex, behindName = name + 1 + (this->count() - count);
    for (auto piece = name + 1; piece != behindName; ++piece) name->append(separator).append(*piece);
    pieces_.erase(name + 1, behindName);
}

std::vector<std::string> namedRecords(std::string_view text, std::string_view separator, char inner) {
    const resmng::Fields pieces(text, separator);
    const size_t lastInner = text.rfind(inner);
    std::vector<std::string> records;
    bool inName = false;
    size_t end = 0;  // of the piece
    for (int i = 0; i < pieces.count(); ++i) {
        const std::string piece = pieces.text(i);
        (inName ? records.back().append(separator) : records.emplace_back()) += piece;
        end += piece.size() + (i ? separator.size() : 0);
        const std::string &record = records.back();
        // For "a|b,1|c,2" the piece "a" has no comma yet but one follows, so "b,1" is joined to
        // it.
        inName = !record.empty() && record.find(inner) == record.npos && lastInner != text.npos && lastInner > end;
    }
    return records;
}

}  // namespace challenge
