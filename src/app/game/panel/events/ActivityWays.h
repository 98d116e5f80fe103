// The ways to the events with opening hours, for the start notice, the calendar and the guides.
#pragma once

#include "app/game/data/Activities.h"
#include "app/ui/GoTo.h"

namespace activity {

ui::GoTo walkTo(const data::Activity &event);  // to its entrance; nowhere for one that has none
bool setOutFor(const data::Activity &event);   // the same now, or its window; false, with a toast: dead, or shut in
ui::GoTo wayTo(const data::Activity &event);   // by its word, which may stand for a window

// Before setting out: a keeper who names the event last in his talk is to open it at its end.
void prepareKeepersTalk(const data::Activity &event);

}  // namespace activity
