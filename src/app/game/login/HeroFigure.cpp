/*
 * Draws a figure that breathes by stretching upwards, and the pulsing circle for its feet.
 */
#include "app/game/login/HeroFigure.h"

#include "app/ui/SoftSprite.h"

using namespace engine;

namespace {

constexpr Vec2 FEET{0.5, 0.1};  // in the pictures of the figures

Action breath(double seconds, float height) {
    // Half the time goes up, half back to 1, so the loop has no jump: 3.4 s gives 1.7 s each way.
    auto half = [=](float to) { return ease(Easing::SineInOut, scaleTo(seconds / 2, 1, to)); };
    return repeatForever(sequence({half(height), half(1)}));
}

}  // namespace

HeroFigure::HeroFigure(const std::string &picture) : body_(add(std::make_shared<ui::SoftSprite>(picture))) {
    // Scaling leaves the anchor in place, so the feet stand still.
    body_->setAnchor(FEET);
    body_->run(breath(3.4, 1.014f));
}

void HeroFigure::setLit(bool lit) {
    body_->setTint(lit ? Color{} : Color{120, 120, 120, 255});
}

std::shared_ptr<Node> circleOfSigns() {
    auto circle = std::make_shared<Sprite>("juesediban.png");
    circle->run(repeatForever(sequence({fadeTo(1.7, 150), fadeTo(1.7, 235)})));
    return circle;
}
