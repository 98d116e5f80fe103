/*
 * Fills a rectangle with a colour, leaving out the painted parts of its hole sprites. The holes
 * sit below an invisible child, so they have transforms like other nodes but serve only as
 * stencils.
 */
#include "engine/scene/Clip.h"

namespace engine {

HoleLayer::HoleLayer(Color color, Size size) : ColorLayer(color, size), holes_(add(std::make_shared<Node>())) {
    holes_->setVisible(false);
}

Sprite *HoleLayer::addHole(std::shared_ptr<Sprite> hole) {
    return holes_->add(std::move(hole));
}

void HoleLayer::draw(Renderer &renderer, const DrawState &state) {
    stencils_.clear();
    for (const auto &child : holes_->children()) {
        // The cast holds because addHole() takes only sprites.
        const auto &hole = static_cast<const Sprite &>(*child);
        Rect area{0, 0, hole.size().width, hole.size().height};
        if (hole.visible()) stencils_.push_back({hole.picture(), area, hole.toScreen()});
    }
    renderer.fillAround(stencils_, {0, 0, size().width, size().height}, color(), state);
}

}  // namespace engine
