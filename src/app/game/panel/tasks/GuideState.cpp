/*
 * Records in the client's GuideList which guide scenes have been seen, answers questions about it,
 * and builds the plain colour layer that covers the screen.
 */
#include "app/game/panel/tasks/GuideState.h"

#include "app/game/model/UserDataInfo.h"
#include "engine/scene/ScreenWatch.h"

namespace resmng {

void setGuideInfo(int kind, int step) {
    info().GuideList[kind][step] = 1;
}

bool getGuideInfo(int kind, int step) {
    // Looks the kind up with find, since operator[] would insert an empty entry, and for the
    // controls the mere presence of the kind counts as seen.
    auto steps = info().GuideList.find(kind);
    if (steps == info().GuideList.end()) return false;
    if (kind == SYSTEM_OPEN_CONTROL) return true;
    return (kind == SYSTEM_OPEN_SYSBTN || kind == SYSTEM_OPEN_SKILL) && steps->second.contains(step);
}

std::shared_ptr<engine::Panel> createAcolorlayer(engine::Color color, int opacity, bool touchable,
                                                 std::function<void()> tapped) {
    auto layer = std::make_shared<engine::Panel>();
    layer->setName("Panel_dimmer");
    layer->setFill({color.r, color.g, color.b, uint8_t(opacity)});
    engine::followScreen(*layer, [layer = layer.get()](engine::Size screen) { layer->setSize(screen); });
    if (tapped) layer->onTap(std::move(tapped));
    layer->setTouchable(touchable);
    return layer;
}

}  // namespace resmng
