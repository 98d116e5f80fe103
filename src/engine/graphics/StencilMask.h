// A white texture as large as the output, with holes where stencils have any alpha. Composed anew when they change.
#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/graphics/Renderer.h"

namespace engine {

class Output;

class StencilMask {
public:
    const std::shared_ptr<Texture> &get(std::span<const Renderer::Stencil> holes, const Affine &toPixels,
                                        Output &output);

private:
    std::vector<Renderer::Stencil> holes_;
    Affine toPixels_;
    std::shared_ptr<Texture> texture_;
};

}  // namespace engine
