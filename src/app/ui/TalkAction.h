// What a button of a dialogue, a link or a task does: its kind, its command or name, and arguments.
//
//     {"talk", "101"}    {"task", "accept_201"}    {"local", "shop", "1"}    {"local", "goto", "v103", "52", "81"}
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/resmng/Literal.h"
#include "app/resmng/Texts.h"
#include "app/ui/GoTo.h"

class TalkAction : public resmng::Fields {
public:
    TalkAction() = default;  // does nothing
    explicit TalkAction(std::vector<std::string> words) { pieces_ = std::move(words); }
    explicit TalkAction(const resmng::LiteralValue &tuple);

    const std::string &kind() const { return text(0); }
    const std::string &name() const { return text(1); }

    // Where a "goto" leads, or a "task" is done; nothing for any other action, and for one of a wrong length.
    std::optional<ui::Destination> destination() const;
};
