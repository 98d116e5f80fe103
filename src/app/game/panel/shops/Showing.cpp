/*
 * Helpers that turn prize data into cells and add motion to them; they keep no state of their own.
 */
#include "app/game/panel/shops/Showing.h"

#include "app/game/data/PropItem.h"
#include "app/game/main/HudEffects.h"
#include "app/resmng/Effects.h"
#include "app/resmng/ItemKinds.h"
#include "app/ui/ItemManager.h"

using namespace engine;

namespace shops {

ui::ItemView viewOf(const data::Prize &prize) {
    return {.typeId = prize.item, .number = prize.count, .bound = prize.bound};
}

Color nameColor(int typeId) {
    const data::PropItem *row = data::propItem.find(typeId);
    return row ? ui::qualityColor(resmng::Quality2color(row->shape)) : Color{};
}

// The delay grows with row plus column: cell 5 (row 1, column 1) waits 2 steps, 0.14, and cell 15
// waits 6. Cell 16 starts again at 2 steps, and cell 17 follows at 3.
void popIn(Node &cell, int index) {
    constexpr int COLUMNS = 4, IN_THE_WAVE = 16, POPPING = 7301;
    constexpr double STEP = 0.07;
    // Those behind the wave follow one by one, from its second step on.
    int steps = index < IN_THE_WAVE ? index / COLUMNS + index % COLUMNS : index - IN_THE_WAVE + 2;
    // A cell may be shown again while it still pops in; without this, two runs would fight over
    // its visibility and scale.
    cell.stopByTag(POPPING);
    cell.setVisible(false);
    cell.run(sequence({delay(steps * STEP), show(), scaleTo(0.1, 1.2f), scaleTo(0.05, 1)}), POPPING);
}

void addSparkle(Widget &slot) {
    constexpr int ABOVE_ITEM = 10;
    std::shared_ptr<Effect> sparkle = resmng::getFlashAction("interface/animation/hum/effect/910001", 0);
    // Children are placed relative to the slot's child origin, so it is subtracted to reach the
    // true middle.
    sparkle->setPosition(Vec2{slot.size().width / 2, slot.size().height / 2} - slot.childOrigin());
    slot.add(std::move(sparkle), ABOVE_ITEM)->start();
}

void flyToBag(int typeId) {
    // Does nothing if that part of the HUD isn't there or the item is unknown.
    auto *effects = hudPart<HudEffects>();
    if (effects && data::propItem.find(typeId)) effects->onGetItem(*ItemManager::getLocalNetItem(typeId));
}

}  // namespace shops
