// A spotlight: the screen is dark but for an ellipse through the corners of a rectangle, at which a sword points.
#pragma once

#include "engine/scene/Clip.h"

class HighLightArea : public engine::HoleLayer {
public:
    HighLightArea();

    void lightUp(engine::Rect area);  // of the screen
    void putOut();                    // all is dark

private:
    engine::Sprite *circle_;
    engine::Node *spot_;                   // its middle
    engine::Node *fromLeft_, *fromRight_;  // pointers
};
