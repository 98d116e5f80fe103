// A tree, a house or a lamp among the actors. Its top sways, its flame burns, and it turns half transparent while it
// hides something that the player wants to see; a tree does so wherever the main character comes near.
#pragma once

#include "engine/scene/Node.h"
#include "native/view/FigureArt.h"
#include "native/view/MapLook.h"

class PropNode : public engine::Node {
public:
    using Places = std::vector<engine::Vec2>;  // on the actors' layer
    // Of the main character, which comes first, its target and what lies on the ground near them.
    static Places placesToBeSeen();

    // `watched` is kept up to date by the caller, once a frame for all props.
    PropNode(std::shared_ptr<FigureArt> art, const Prop &prop, std::shared_ptr<const Places> watched);

protected:
    void draw(engine::Renderer &renderer, const engine::DrawState &state) override;

private:
    bool hides(engine::Vec2 foot) const;
    bool overshadows(engine::Vec2 hero) const;

    std::shared_ptr<FigureArt> art_;
    const Prop &prop_;
    std::shared_ptr<const Places> watched_;
    std::shared_ptr<Cutout> picture_;
    std::shared_ptr<const Strip> flame_;
    float seen_ = 1;  // opacity
};
