// The kinds of short scenes that the server plays by number, and which of them the character has seen. The server's
// list is what lasts; the client only adds to its copy.
#pragma once

#include <functional>
#include <memory>

#include "engine/ui/Panel.h"

namespace resmng {

constexpr bool GUIDE_OPEN = true;

constexpr int SYSTEM_OPEN_SYSBTN = 1;   // only recorded
constexpr int SYSTEM_OPEN_CONTROL = 2;  // the stick and the wheel come
constexpr int SYSTEM_OPEN_SKILL = 3;    // of a skill id
constexpr int SYSTEM_AUTO_USE = 4;      // of an item type: it is offered for use
constexpr int SYSTEM_SHOW_ITEM = 5;     // of an item type: its place on the wheel

void setGuideInfo(int kind, int step);
bool getGuideInfo(int kind, int step);  // of the controls, any step will do; the kinds of items are never "seen"

// A colour over the whole screen, for a parent that counts from the screen's lower left corner.
std::shared_ptr<engine::Panel> createAcolorlayer(engine::Color color, int opacity, bool touchable,
                                                 std::function<void()> tapped = nullptr);

}  // namespace resmng
