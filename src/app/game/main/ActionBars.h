// Bars for what takes a while: gathering and drinking. The server starts and breaks them; the client only paces them.
#pragma once

#include <functional>
#include <string>

#include "app/game/main/HudPart.h"

class ActionBars : public HudPart {
public:
    using HudPart::HudPart;

    // The character stands still meanwhile. The full bar waits a moment for the server to confirm this very name.
    void showCollectProcess(const std::string &name, int seconds);
    void collectSuccess(const std::string &name) { collectSuccess_name = name; }
    void breakCollect();

    void showHejiuProcess(const std::string &caption, int milliseconds);
    void breakHejiu();

private:
    // It is full after so many steps; then `beyond` hears at each further step how many of those there were.
    engine::Node *addBar(const std::string &caption, double steps, std::function<void(int more)> beyond);
    void doCollectSuccess(const std::string &name);

    engine::Node *collect_panel = nullptr, *he_jiu_panel = nullptr;
    std::optional<std::string> collectSuccess_name;
};
