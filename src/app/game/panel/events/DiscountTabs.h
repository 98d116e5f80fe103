// Reads the tabs of the discount event.
//
//   tab   {caption, {rows}, rule, rule, rule, tail, status, action caption, action code}
//   rows  {1, caption, {{name, count}, ...}, state, command}    up to five items; kind 5 has up to ten
//         {2, caption, rebate, state, command}
//         {4, caption, {items}, state, command, seconds to wait, as of when, seconds online by then}
//         {7, {{up to four costs}, {result}}, command}
//   or as its first row, instead of all others:  {3, _, picture}  {6, _, {twelve drops of the robber chief}}
#pragma once

#include "app/game/panel/events/EventPanelFrame.h"
#include "app/resmng/Literal.h"

namespace discount {

std::string captionOf(const resmng::LiteralValue &tab);                   // "" for what is no tab
EventPage pageOf(const resmng::LiteralValue &tab, engine::Node &window);  // item tips belong to the window
int claimable(const resmng::LiteralValue &tab);

}  // namespace discount
