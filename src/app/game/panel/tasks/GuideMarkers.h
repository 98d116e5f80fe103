// What shows a beginner where to tap. All of it belongs to the early levels.
#pragma once

#include <memory>

#include "engine/scene/Action.h"
#include "engine/ui/Widget.h"

namespace guide {

engine::Action bobbing();  // to the right and back, for ever

// A sword that bobs. Its position is that of its tip, which points to the right unless told otherwise.
std::shared_ptr<engine::Node> pointer(bool toTheLeft = false);

std::shared_ptr<engine::Node> getTaskArrowAnim();  // beside the tracker's first row; null for who is no beginner

// The answer of a task's dialogue shines, in place of the tracker's arrow.
void markAnswer(engine::Widget &button);

}  // namespace guide
