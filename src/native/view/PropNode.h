// A tree, a house or a lamp among the actors. Its top sways, its flame burns, and it turns half transparent while the
// main character stands behind it.
#pragma once

#include "engine/scene/Node.h"
#include "native/view/FigureArt.h"
#include "native/view/MapLook.h"

class PropNode : public engine::Node {
public:
    PropNode(std::shared_ptr<FigureArt> art, const Prop &prop);

protected:
    void draw(engine::Renderer &renderer, const engine::DrawState &state) override;

private:
    bool hidesTheCharacter() const;

    std::shared_ptr<FigureArt> art_;
    const Prop &prop_;
    std::shared_ptr<Cutout> picture_;
    std::shared_ptr<const Strip> flame_;
    float seen_ = 1;  // opacity
};
