// The front layer of the game view: passing messages (FadeMsgPanel.h) and announcements that roll through the lower
// edge of the screen. It takes no touches, and what it shows or keeps waiting ends with its game view.
#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/scene/Node.h"

class GamePromptLayer : public engine::Node {
public:
    GamePromptLayer();

    void addToast(const std::string &text);    // two can be seen at a time; more wait
    void addStacked(const std::string &text);  // at most five; the newest is the lowest
    void showSingle(const std::string &text);  // in place of the one before

    // Rolls the next announcement that waits in the client state, unless one is rolling. The layer asks by itself.
    bool showRollMsg();

private:
    struct Toast {
        std::string text;
        engine::Node *shown = nullptr;  // null while it waits
        int age = 0;                    // in toasts that came after it
    };

    void step();
    engine::Node *showToast(const std::string &text);
    engine::Node *addNews(const std::string &text, float above);

    std::deque<Toast> toasts_;           // oldest first
    std::vector<engine::Node *> stack_;  // oldest first
    engine::Node *single_ = nullptr, *rolling_ = nullptr;
    bool stepping_ = false;
};
