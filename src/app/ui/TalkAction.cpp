/*
 * Holds an action as a list of words and reads a destination out of those that lead to a place.
 */
#include "app/ui/TalkAction.h"

namespace {
constexpr int ON_THIS_MAP = 4, WITH_MAP = 5, WITH_NPC = 6;  // lengths of a "goto"
}

TalkAction::TalkAction(const resmng::LiteralValue &tuple) {
    // The tuple counts from 1 and the pieces from 0, so tuple[1] becomes kind(); the first nil
    // ends the list.
    for (int position = 1; !tuple[position].isNil(); ++position) pieces_.push_back(tuple[position].text());
}

std::optional<ui::Destination> TalkAction::destination() const {
    if (kind() != "task" && (kind() != "local" || name() != "goto")) return std::nullopt;
    if (count() == ON_THIS_MAP) return ui::Destination{"", num(2), num(3)};
    if (count() == WITH_MAP || count() == WITH_NPC) return ui::Destination{text(2), num(3), num(4), text(5)};
    return std::nullopt;
}
