/*
 * Shows messages in a scrolling list on a half-transparent ground: addInfo() has linesOf() cut a
 * text into pieces that fit and appends each as a yellow label below the heading.
 */
#include "app/game/panel/system/ErrorInfoPanel.h"

#include "app/resmng/Texts.h"
#include "engine/ui/Label.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Panel.h"

using namespace engine;

namespace {
constexpr int LINE_WIDTH = 50;
}

ErrorInfoPanel::ErrorInfoPanel() {
    auto *ground = add(std::make_shared<Panel>(Size{570, 312}));
    ground->align({0, 0}, {0, 0});
    ground->setFill({0, 0, 0, 140});
    info_listview = add(std::make_shared<ListView>(Size{550, 300}));
    info_listview->align({0, 0}, {10, 6});
    info_listview->setTouchable(true);
    info_listview->append(std::make_shared<Label>("Error log:", 20, Color{0, 255, 0, 255}));
}

void ErrorInfoPanel::addInfo(const std::string &text) {
    for (const std::string &line : linesOf(text)) {
        info_listview->append(std::make_shared<Label>(line, 20, Color{255, 255, 0, 255}));
    }
    info_listview->scrollToBottom();
}

std::vector<std::string> ErrorInfoPanel::linesOf(const std::string &text) {
    std::vector<std::string> lines;
    for (std::string &line : resmng::split(text, "\n")) {
        // Takes one piece off the front until nothing is left, so 120 Latin letters give lines of
        // 50, 50 and 20. A piece must not be empty, or the loop would not end.
        while (!line.empty()) {
            lines.push_back(resmng::subByWidth(line, LINE_WIDTH + 1));
            line.erase(0, lines.back().size());
        }
    }
    return lines;
}
