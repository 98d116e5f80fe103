/*
 * Decides from two neighbouring characters whether a line may end between them, by lists of marks
 * and ranges of code points.
 */
#include "engine/graphics/LineBreaks.h"

#include <string_view>

namespace engine {

namespace {

constexpr std::u32string_view CLOSING =
    U"，。、；：！？）】》〉」』〕］｝”’…—～·％‰℃ー々"
    U",.;:!?)]}%>";
constexpr std::u32string_view OPENING =
    U"（【《〈「『〔［｛“‘￥＄"
    U"([{<$¥#@";

}  // namespace

bool standsAlone(char32_t c) {
    return (c >= 0x2E80 && c <= 0xD7FF) || (c >= 0xF900 && c <= 0xFAFF) || (c >= 0xFE30 && c <= 0xFE4F) ||
           (c >= 0xFF00 && c <= 0xFFEF) || (c >= 0x2190 && c <= 0x2BFF) || c >= 0x1F000;
}

bool mayBreakBetween(char32_t before, char32_t after) {
    if (after == U' ' || after == U'\t') return false;  // blanks hang on the line before
    if (before == U' ' || before == U'\t') return true;
    // Checked before standsAlone(), which would allow a break before "。" after an ideograph; a
    // blank before, checked earlier still, allows one even before a closing mark.
    if (CLOSING.find(after) != CLOSING.npos || OPENING.find(before) != OPENING.npos) return false;
    return standsAlone(before) || standsAlone(after) || CLOSING.substr(0, 12).find(before) != CLOSING.npos;
}

}  // namespace engine
