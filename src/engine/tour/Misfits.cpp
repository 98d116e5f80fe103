/*
 * Walks a node tree depth first and gathers one line for each node whose text, button or window
 * doesn't fit. The walk hands Surroundings down by value, so what a panel or a list adds to them
 * holds for its descendants and not for its siblings. A node is judged before it is entered, so it
 * is measured against what lies around it and not against itself.
 */
#include "engine/tour/Misfits.h"

#include "engine/core/Engine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/PageView.h"
#include "engine/ui/RichText.h"
#include "engine/ui/ScrollView.h"

namespace engine {

namespace {

constexpr float SLACK = 5;  // points: letters don't fill their lines
constexpr Size SMALLEST_WINDOW{200, 120};

// What lies around a node.
struct Surroundings {
    std::vector<Rect> grounds;  // panels with a picture
    bool inWindow = false;
    // Only its left and right edges count: upwards and downwards a text may scroll out of sight.
    std::optional<Rect> list;  // the nearest one that scrolls up and down
    bool clipped = false;
};

bool holdsAcross(const Rect &outer, const Rect &inner) {
    return inner.x >= outer.x - SLACK && inner.x + inner.width <= outer.x + outer.width + SLACK;
}

bool holds(const Rect &outer, const Rect &inner) {
    return holdsAcross(outer, inner) && inner.y >= outer.y - SLACK &&
           inner.y + inner.height <= outer.y + outer.height + SLACK;
}

// The list comes first, because a list also sets `clipped`, which ends the search for a fault. One
// ground must hold the whole text; two that hold half of it each don't do.
std::string faultOfText(const Node &node, const Surroundings &around) {
    Rect area = node.screenArea();
    if (around.list && !holdsAcross(*around.list, area)) return "is cut by its list";
    if (around.clipped || !around.inWindow) return {};
    for (const Rect &ground : around.grounds)
        if (holds(ground, area)) return {};
    return "leaves its window";
}

bool isWindow(const Node &node) {
    auto *panel = dynamic_cast<const Panel *>(&node);
    return panel && !panel->background().empty() && node.size().width >= SMALLEST_WINDOW.width &&
           node.size().height >= SMALLEST_WINDOW.height;
}

std::string faultOf(const Node &node, const Surroundings &around) {
    const Rect screen{0, 0, Engine::get().screen().width, Engine::get().screen().height};
    if (isWindow(node) && !around.clipped && node.screenArea().width > screen.width + SLACK)
        return "is wider than the screen";
    if (auto *label = dynamic_cast<const Label *>(&node); label && !label->text().empty()) {
        // A box 30 points high takes a text of up to 40.
        if (label->textSize().height > label->size().height + 2 * SLACK) return "is higher than its box";
        return faultOfText(node, around);
    }
    if (auto *rich = dynamic_cast<const RichText *>(&node); rich && !rich->text().empty())
        return faultOfText(node, around);
    if (auto *button = dynamic_cast<const Button *>(&node)) {
        if (button->titleSize().width > button->size().width + SLACK) return "is too narrow for its title";
        if (around.inWindow && !around.clipped && !holds(screen, node.screenArea())) return "lies beside the screen";
    }
    return {};
}

std::string nameOf(const Node &node) {
    std::string name = node.name();
    if (auto *label = dynamic_cast<const Label *>(&node)) name += " \"" + label->text() + "\"";
    if (auto *button = dynamic_cast<const Button *>(&node)) name += " \"" + button->title() + "\"";
    return name;
}

void enter(const Node &node, Surroundings &around) {
    if (auto *panel = dynamic_cast<const Panel *>(&node); panel && !panel->background().empty()) {
        around.grounds.push_back(node.screenArea());
        // Once true it stays so: a small panel within a window doesn't end the window.
        around.inWindow |= isWindow(node);
    }
    if (!node.clips()) return;
    around.clipped = true;
    auto *list = dynamic_cast<const ScrollView *>(&node);
    bool upright = list && list->direction() == ScrollDirection::Vertical;
    // A clipping node that doesn't scroll upright also drops the list around it.
    around.list = upright ? std::optional(node.screenArea()) : std::nullopt;
}

void search(const Node &node, Surroundings around, std::string &found) {
    if (!node.visible() || node.opacity() == 0) return;
    bool moves = node.runningActions() > 0;
    if (std::string fault = moves ? "" : faultOf(node, around); !fault.empty())
        found += "\n    " + nameOf(node) + " " + fault;
    // Within a window a moving node hides its whole subtree from the search. Elsewhere only the
    // node itself goes unjudged.
    if (moves && around.inWindow) return;
    enter(node, around);
    for (const auto &child : node.children()) search(*child, around, found);
}

}  // namespace

std::string misfitsBelow(const Node &root) {
    std::string found;
    // The root is judged too. Each line found starts with a line break, so the result can follow
    // other words directly.
    search(root, {}, found);
    return found;
}

}  // namespace engine
