/*
 * Finds the widgets that accept touches and tells which of them a tap would really hit. A tap goes
 * to the middle of a widget, so that one point decides: it must lie on the screen, and the touch
 * lookup must give this very widget there.
 */
#include "tour/Reach.h"

#include <cmath>

#include "app/ui/Hud.h"
#include "app/ui/OpenPanels.h"
#include "engine/core/Engine.h"
#include "engine/scene/Touch.h"
#include "engine/tour/Tour.h"
#include "engine/ui/Widget.h"

using engine::Engine;
using engine::Node;
using engine::Vec2;

namespace {

void collectTouchable(const Node &node, std::vector<const Node *> &found) {
    // A hidden node hides its children too, so the whole branch is left out.
    if (!node.visible()) return;
    if (node.isWidget() && static_cast<const engine::Widget &>(node).touchable()) found.push_back(&node);
    for (const auto &child : node.children()) collectTouchable(*child, found);
}

}  // namespace

Vec2 middleOf(const Node &node) {
    Vec2 middle = node.screenPoint({node.size().width / 2, node.size().height / 2});
    // Rounded here because wordsOf cuts fractions off: 50.6 becomes 51, and the point tested is
    // the point written.
    return {std::round(middle.x), std::round(middle.y)};
}

std::string wordsOf(Vec2 point) {
    return std::to_string(int(point.x)) + " " + std::to_string(int(point.y));
}

std::vector<const Node *> touchableWidgets() {
    std::vector<const Node *> widgets;
    collectTouchable(*Engine::get().scene(), widgets);
    return widgets;
}

bool isInReach(const Node &widget) {
    engine::Size screen = Engine::get().screen();
    Vec2 middle = middleOf(widget);
    return engine::Rect{0, 0, screen.width, screen.height}.contains(middle) &&
           Engine::get().touches().widgetAt(middle) == &widget;
}

bool isBareHud() {
    ui::Hud *hud = ui::Hud::current();
    Node *menu = engine::Tour::find("Button_callsys");
    return hud && hud->panels->keys().empty() && menu && isInReach(*menu);
}
