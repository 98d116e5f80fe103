// The country behind the first screens, painted in layers. They sway by their distance, as if the viewer shifted his
// weight; clouds drift over the mountains, and blossoms or lights fill the air.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Action.h"
#include "engine/scene/Node.h"

class Landscape : public engine::Node {
public:
    enum class Hour : uint8_t { Dawn, Dusk, Night };
    explicit Landscape(Hour hour);

    // Turns the view to one side, from -1 to 1: pages that slide take the country with them.
    void look(float side, double seconds);

private:
    struct Layer {
        engine::Node *node;
        float nearness;  // 0 the sky, 1 the bank where the viewer stands
    };

    engine::Node *addLayer(float nearness);
    void addPicture(const std::string &name, float nearness);
    void addClouds();
    void place();
    engine::Action shift(float &offset, double seconds, float from, float to);  // sway_ or side_

    std::string folder_;
    std::vector<Layer> layers_;
    float sway_ = 0, side_ = 0;
};

// What moves freely before a landscape.
std::shared_ptr<engine::Node> fallingPetals();
std::shared_ptr<engine::Node> risingLanterns();
