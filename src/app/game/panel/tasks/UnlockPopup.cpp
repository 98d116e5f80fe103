/*
 * Celebrates an unlocked feature with a dimmed screen, a button and a growing icon. A tap on the
 * dimmer or the button ends the guide and then reports it as read. Ending sends the icon off to
 * the portrait, and its arrival makes UnlockPreview announce the next feature.
 */
#include "app/game/panel/tasks/UnlockPopup.h"

#include "app/game/main/StageDirector.h"
#include "app/game/panel/tasks/GuideState.h"
#include "app/game/panel/tasks/UnlockPreview.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Hud.h"
#include "engine/scene/ScreenWatch.h"

using namespace engine;

namespace guide {

namespace {

constexpr int DIMMER = -2, ICON = -1;  // depths
constexpr int DIMMER_OPACITY = 200;
constexpr Vec2 BUTTON{0, -180};
constexpr float SMALL = 0.5f, LARGE = 1.5f, GONE = 0.1f;
constexpr double GROWTH = 0.2, FLIGHT = 1, REST = 0.5, SHRINKING = 0.1;

}  // namespace

// The level that brings it is celebrated first.
bool UnlockPopup::mayStart() const {
    const auto &stage = *hud_.part<StageDirector>();
    return !stage.isSpeaking() && !stage.isAwaited(Speaker::LevelUp) && !stage.isStanding(Speaker::PowerChange);
}

void UnlockPopup::start() {
    auto dismiss = [this] {
        end();
        read_();
    };
    hud_.middle_layer_->addChild(shared(), DIMMER);
    add(resmng::createAcolorlayer({0, 0, 0}, DIMMER_OPACITY, true, dismiss));
    addLight(*this);

    ui::LayoutView button("interface/UI_Guide_Unlock");
    ui::onTap(button.root(), dismiss);
    pinToScreen(*add(button.take()), {0.5, 0.5}, BUTTON);

    auto icon = std::make_shared<Sprite>("#" + std::string(lock_.system) + ".png");
    // The icon is a child of the layer, not of this guide, so it can still fly after the guide has
    // ended.
    hud_.middle_layer_->addChild(icon, ICON);
    pinToScreen(*icon, {0.5, 0.5});
    icon->setScale(SMALL);
    icon->run(scaleTo(GROWTH, LARGE));
    atEnd([this, icon] { flyToPortrait(*icon); });
}

void UnlockPopup::flyToPortrait(Node &icon) {
    Vec2 portrait = hud_.buttonOf(resmng::MAIN_BUTTON_INFO)->screenArea().center();
    auto announceNext = [preview = hud_.part<UnlockPreview>()] { preview->checkLevelSystemOpen(); };
    // Flight, rest and shrinking take 1 + 0.5 + 0.1 seconds, so the preview is renewed after 1.6.
    // The icon removes itself last, as the steps before it run on it.
    icon.run(sequence({parallel({moveTo(FLIGHT, portrait), scaleTo(FLIGHT, SMALL)}), delay(REST),
                       scaleTo(SHRINKING, GONE), call(announceNext), removeSelf()}));
}

}  // namespace guide
