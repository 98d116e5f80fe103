// What shows through a rectangle, and a cover with holes in it.
#pragma once

#include "engine/scene/Sprite.h"

namespace engine {

// Its children show, and take touches, only within its size. That may be switched off, and the size may change.
class ClipNode : public Node {
public:
    explicit ClipNode(Size size) { setSize(size); }
    void setClipping(bool clipping) { clipping_ = clipping; }
    bool clips() const override { return clipping_; }

private:
    bool clipping_ = true;
};

// A colour over the screen, or over `size`, except where its holes are: the painted parts of any pictures. It takes no
// touches by itself.
class HoleLayer : public ColorLayer {
public:
    explicit HoleLayer(Color color, Size size = {});

    // Placed from the layer's lower left corner. Holes may move, grow and hide like any sprite.
    Sprite *addHole(std::shared_ptr<Sprite> hole);

protected:
    void draw(Renderer &renderer, const DrawState &state) override;

private:
    Node *holes_;  // on the stage, but never drawn
    std::vector<Renderer::Stencil> stencils_;
};

}  // namespace engine
