// Short messages over the running game. Elsewhere nobody reads them, and they are dropped.
#pragma once

#include <string>

namespace FadeMsgPanel {

void show_common_msg(const std::string &text);         // a toast: what came of an action, or why nothing did
void show_middle_msg(const std::string &text);         // notices, stacked in the middle
void show_simple_middle_msg(const std::string &text);  // one in the middle, in place of the one before

}  // namespace FadeMsgPanel
