// A figure in a window: a player as he is dressed, a monster, a mount.
//
//     hero_ = view().get("Panel_model")->add(std::make_shared<ui::HeroView>(role.getDress()));
//     hero_->setDress(withWings);
#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "native/model/HeroModel.h"

namespace ui {

class HeroView : public engine::Node {
public:
    // Clothes, weapon, cloak, an unused number, action; -1 and 0 are nothing. Its feet stand at the node's place.
    explicit HeroView(const std::vector<int> &dress = {});
    void setDress(const std::vector<int> &dress);
    void turnRight();
    void turnHalfRight();  // the face and the flank are seen

private:
    HeroModel model_;
};

}  // namespace ui

namespace resmng {
// Brings the parts of a dressed body into the order for windows. HeroView does it by itself.
void updateHeroModelZorder(engine::Node *body);
}  // namespace resmng
