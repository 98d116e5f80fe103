// Runs the actions of dialogue buttons, links and task rows. They share one table; each window says which one it is,
// with whom it talks and how it closes.
//
//     ActionRunner{ActionRunner::LINKS, partner_, [this] { close(); }}.run(action);
#pragma once

#include <functional>
#include <optional>

#include "app/resmng/Constants.h"
#include "app/ui/TalkAction.h"

// Who hears the words of a dialogue.
struct TalkPartner {
    int seed = 0;
    int type = resmng::TAG_TALK_PANEL;
    int item = 0, npc = 0;  // of an item's talk

    static TalkPartner of(int seed, int type);  // with the item and the NPC of the latest item talk
    void say(const std::string &word) const;
};

struct ActionRunner {
    enum Window { DIALOGUE = 1, LINKS = 2, TASK_BOARD = 4 };

    Window window;
    TalkPartner partner = {};
    std::function<void()> close = [] {};
    std::optional<int> value = std::nullopt;  // the first one of a numbered page

    void run(const TalkAction &action) const;  // what it doesn't know does nothing
};
