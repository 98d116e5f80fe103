// Pictures without their colours, made once each.
#pragma once

#include <memory>
#include <unordered_map>

#include "engine/graphics/Texture.h"

namespace engine {

class Output;
class Renderer;

class GreyCopies {
public:
    Picture get(const Picture &colored, Renderer &renderer, Output &output);
    void clear() { copies_.clear(); }

private:
    struct Copy {
        std::weak_ptr<Texture> colored;
        Rect pixels;
        Picture grey;
    };

    std::unordered_multimap<const Texture *, Copy> copies_;  // by the coloured texture
};

}  // namespace engine
