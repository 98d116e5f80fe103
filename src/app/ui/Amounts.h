// Numbers as players read them: counts on items, what is owned beside what is needed.
#pragma once

#include <cstdint>
#include <string>

#include "engine/ui/Label.h"

namespace ui {

// On cells. Stack: nothing for a single piece, and "1万" from 10001. Every: any count, and "1万" from 10000.
// Long and Plain are as Stack, with "10万" from 100000, or never.
enum class CountStyle : uint8_t { Stack, Every, Long, Plain };
std::string countText(int64_t count, CountStyle style = CountStyle::Stack);

// "3/10", in the good colour once it is enough, else in the bad one.
void needLabel(engine::Label *label, int64_t have, int64_t need);
// The cost alone, in the bad colour when it can't be paid.
void costLabel(engine::Label *label, int64_t cost, int64_t have);

}  // namespace ui
