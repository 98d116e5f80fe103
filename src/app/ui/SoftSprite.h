// A picture that comes in softly as soon as it is there. Large paintings take a moment; no screen waits for them.
#pragma once

#include <string>

#include "engine/scene/Sprite.h"

namespace ui {

class SoftSprite : public engine::Sprite {
public:
    explicit SoftSprite(std::string picture, double seconds = 0.25) : name_(std::move(picture)), seconds_(seconds) {}
    void onEnter() override;

private:
    std::string name_;
    double seconds_;
};

}  // namespace ui
