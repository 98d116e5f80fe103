/*
 * Cuts an elliptical hole into a shade over the whole screen and lets one of two swords point into
 * it. Both swords and the ellipse are made once, in the constructor; lightUp and putOut only
 * place, size, show or hide them.
 */
#include "app/game/panel/tasks/HighLightArea.h"

#include <numbers>

#include "app/game/panel/tasks/GuideMarkers.h"
#include "engine/scene/ScreenWatch.h"

namespace {
constexpr engine::Color SHADE{0, 0, 0, 102};
constexpr float INTO_AREA = 12;  // how far the sword's tip reaches
}  // namespace

HighLightArea::HighLightArea()
    : HoleLayer(SHADE),
      circle_(addHole(std::make_shared<engine::Sprite>("interface/big_pucture/circle.png"))),
      spot_(add(std::make_shared<engine::Node>())),
      fromLeft_(spot_->add(guide::pointer())),
      fromRight_(spot_->add(guide::pointer(true))) {
    engine::followScreen(*this, [this](engine::Size screen) { setSize(screen); });
    spot_->setName("Node_spot");
    putOut();
}

// The sword comes from the middle of the screen, where there is room for it.
void HighLightArea::lightUp(engine::Rect area) {
    // An ellipse through the corners of its rectangle is √2 times as large each way: an area of
    // 100 by 60 gets one of about 141 by 85.
    constexpr float THROUGH_CORNERS = std::numbers::sqrt2_v<float>;
    circle_->setVisible(true);
    circle_->setSize({area.width * THROUGH_CORNERS, area.height * THROUGH_CORNERS});
    circle_->setPosition(area.center());

    spot_->setVisible(true);
    spot_->setPosition(area.center());
    bool onTheRight = area.right() > size().width / 2;
    fromLeft_->setVisible(onTheRight);
    // Counted from the area's centre: for a width of 100 the tip lies at -38, which is 12 inside
    // the left edge.
    fromLeft_->setPosition(INTO_AREA - area.width / 2, 0);
    fromRight_->setVisible(!onTheRight);
    fromRight_->setPosition(area.width / 2 - INTO_AREA, 0);
}

void HighLightArea::putOut() {
    circle_->setVisible(false);
    spot_->setVisible(false);
}
