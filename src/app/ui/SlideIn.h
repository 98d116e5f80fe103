// The rows of a list that arrive one after the other.
#pragma once

#include "app/ui/RowList.h"

namespace ui {

// Each comes from `offset` beside its place, within `seconds`.
void slideIn(const RowList &rows, engine::Vec2 offset, double seconds);

// The card in a row of a list of rewards comes up from below. `place` is the row's, from 0.
void riseIn(engine::Node &card, int place);

}  // namespace ui
