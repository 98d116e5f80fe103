// Short messages over the running game. Outside of it they are dropped.
//
//     FadeMsgPanel::show_common_msg("背包空间不足");
#pragma once

#include <string>

namespace FadeMsgPanel {

void show_common_msg(const std::string &text);         // a toast: what came of an action, or why nothing did
void show_middle_msg(const std::string &text);         // news in the middle, at most five above one another
void show_simple_middle_msg(const std::string &text);  // one in the middle, in place of the one before

}  // namespace FadeMsgPanel
