// Answers to `NetSend::GetPanelActionInfo`:
//
//     const PanelActions actions{
//         {"shenqi", "upshqi", [](Player &player, const ActionLines &lines) { upgrade(player, numberAt(lines[0], 0));
//         }},
//     };
#pragma once

#include <string_view>
#include <vector>

#include "localserver/Answers.h"

namespace localserver {

// The lines of an action, three words each. One that wasn't sent has no words.
struct ActionLines {
    std::vector<Words> all;

    Words operator[](size_t i) const { return i < all.size() ? all[i] : Words(); }
};

struct PanelAction {
    std::string_view module, action;
    void (*answer)(Player &player, const ActionLines &lines);
};
using PanelActions = Rows<PanelAction>;

}  // namespace localserver
