// The rows of a list that arrive one after the other.
#pragma once

#include "app/ui/RowList.h"

namespace ui {

// Each comes from `offset` beside its place, within `seconds`.
void slideIn(const RowList &rows, engine::Vec2 offset, double seconds);

}  // namespace ui
