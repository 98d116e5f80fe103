// One of the large figures of the jobs. It stands with its feet at its place, and breathes.
#pragma once

#include <string>

#include "engine/scene/Node.h"

class HeroFigure : public engine::Node {
public:
    explicit HeroFigure(const std::string &picture);

    void setLit(bool lit);  // off: in the shadow, behind another one

private:
    engine::Node *body_;
};

// What a figure stands on.
std::shared_ptr<engine::Node> circleOfSigns();
