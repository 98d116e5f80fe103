// Where a line of text may end.
#pragma once

namespace engine {

// Ideographs, kana and emoji: a line may end on either side of them.
bool standsAlone(char32_t character);

// Whether a line may end between these two neighbours: not before a closing mark, nor after an opening one, nor
// inside a word.
bool mayBreakBetween(char32_t before, char32_t after);

}  // namespace engine
