// One row of a dialogue as a widget: runs of text in their looks, with items between them.
#pragma once

#include <memory>
#include <string_view>

#include "app/game/panel/tasks/NpcTalkText.h"
#include "engine/ui/Widget.h"

// Null for a row that shows nothing.
std::shared_ptr<engine::Widget> talkLine(std::string_view line, float width, Placeholders &placeholders);

// An empty place for a name that no item has.
std::shared_ptr<engine::Widget> awardCell(const NpcTalkText::Award &award);
