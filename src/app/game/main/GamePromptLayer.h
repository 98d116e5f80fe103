// The front layer of the game view: passing messages (FadeMsgPanel.h) and announcements that roll through the lower
// edge of the screen. It takes no touches, and what it shows or keeps waiting ends with its game view.
#pragma once

#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Node.h"

class GamePromptLayer : public engine::Node {
public:
    GamePromptLayer();

    // Two can be seen at a time, beside a window one; more wait. What stands or waits already isn't said again.
    void addToast(const std::string &text);
    void addStacked(const std::string &text);  // at most five; the newest is the lowest
    void showSingle(const std::string &text);  // in place of the one before

    // Rolls the next announcement that waits in the client state, unless one is rolling. The layer asks by itself.
    // Beside a window an announcement stops, out of sight, while anybody else speaks there.
    bool showRollMsg();

private:
    struct Toast {
        std::string text;
        engine::Node *shown = nullptr;  // null while it waits
        int age = 0;                    // in toasts that came after it
    };

    bool isSaid(const std::string &text) const;
    void step();
    engine::Node *showToast(const std::string &text);
    std::shared_ptr<engine::Node> newsPlate(const std::string &text) const;

    std::deque<Toast> toasts_;  // oldest first
    engine::Node *toastPlace_;
    std::vector<engine::Node *> stack_;  // oldest first
    std::shared_ptr<engine::Node> rolling_;
    bool stepping_ = false;
};
