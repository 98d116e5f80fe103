/*
 * Puts a text on a stretched band, lifts it 30 points in 0.3 s, holds it for 1.2 s and lets it
 * remove itself.
 */
#include "app/game/login/FloatingText.h"

#include "engine/core/Engine.h"
#include "engine/scene/Sprite.h"
#include "engine/ui/Label.h"

using namespace engine;

void showFloatingText(Node &screen, std::string_view text) {
    constexpr int ABOVE = 50, SHOWN = 5001;
    // The tag allows one line per screen: a new text replaces the one still showing.
    screen.removeByTag(SHOWN);
    auto line = std::make_shared<Node>();
    auto *label = line->add(std::make_shared<Label>(text, 25, Color::rgb(0xffe7ad)));
    label->align({0.5, 0.5}, {0, 0});
    label->setOutline(2);
    auto *band = line->add(std::make_shared<Sprite>("tip.png"), -1);
    band->setSliced(true);
    band->setSize({label->size().width + 48, 48});
    line->setPosition(Engine::get().center().x, 200);
    line->run(sequence({moveBy(0.3, {0, 30}), delay(1.2), removeSelf()}));
    screen.addChild(line, ABOVE, SHOWN);
}
