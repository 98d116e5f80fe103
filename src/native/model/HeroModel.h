// A figure in a window: a player in his clothes, a monster, a mount. It leaves its layer when it is destroyed.
#pragma once

#include <memory>
#include <vector>

#include "engine/core/Types.h"

namespace engine {
class Node;
}

class HeroModel {
public:
    HeroModel();
    ~HeroModel();
    HeroModel(const HeroModel &) = delete;
    static std::unique_ptr<HeroModel> create() { return std::make_unique<HeroModel>(); }

    void setPosition(float x, float y);  // of the feet
    void turnRight();                    // from the front view
    void turnHalfRight();                // the face and the flank are seen

    // Adds the body as one child to the layer, before or after the figure is dressed.
    void attach(engine::Node &layer);
    engine::Node &body() { return *body_; }

    // Clothes, weapon, cloak, an ignored entry, action; 3 to 5 numbers. 0 or -1 is nothing, a missing action is idle.
    // The body's parts stand at z 1 weapon, 2 clothes, 4 cloak afterwards.
    void update(const std::vector<int> &dress);

private:
    void show();

    std::shared_ptr<engine::Node> body_;
    std::vector<int> dress_;
    int direction_;
};
