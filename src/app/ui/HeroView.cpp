/*
 * Puts a HeroModel into a window and reorders its parts after each change of dress or direction.
 */
#include "app/ui/HeroView.h"

namespace ui {

HeroView::HeroView(const std::vector<int> &dress) {
    model_.attach(*this);
    setDress(dress);
}

void HeroView::setDress(const std::vector<int> &dress) {
    model_.update(dress);
    resmng::updateHeroModelZorder(&model_.body());
}

void HeroView::turnRight() {
    model_.turnRight();
    resmng::updateHeroModelZorder(&model_.body());
}

void HeroView::turnHalfRight() {
    model_.turnHalfRight();
    resmng::updateHeroModelZorder(&model_.body());
}

}  // namespace ui

void resmng::updateHeroModelZorder(engine::Node *body) {
    if (!body) return;
    for (const auto &part : std::vector(body->children())) {  // they change their order
        // Mirrors the order: 1, 2, 3, 4 become 3, 2, 1, 0. A second run would swap 1 and 3 back,
        // so it needs freshly set values.
        if (part->z() >= 1 && part->z() <= 4) part->setZ(4 - part->z());
    }
}
