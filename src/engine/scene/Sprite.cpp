/*
 * Draws a picture, or one colour, over the node's whole rectangle. A new picture and a change of
 * standing both lead to fit, which takes size and anchor from the picture; after setSize it leaves
 * the size alone.
 */
#include "engine/scene/Sprite.h"

#include "engine/core/Engine.h"

namespace engine {

Sprite::Sprite(std::string_view picture) {
    setAnchor({0.5f, 0.5f});
    setPicture(picture);
}

Sprite::Sprite(Picture picture) {
    setAnchor({0.5f, 0.5f});
    setPicture(std::move(picture));
}

void Sprite::setPicture(std::string_view name) {
    picture_.set(name);
    fit();
}

void Sprite::setPicture(Picture picture) {
    picture_.set(std::move(picture));
    fit();
}

void Sprite::fit() {
    const Picture &picture = picture_.get();
    if (!sized_) Node::setSize(picture.size);
    if (!standing_ || picture.foot == Vec2{}) return;
    // The anchor is a share of the size: a foot at {30, 10} in a picture of 60 by 100 gives {0.5,
    // 0.1}.
    setAnchor({picture.foot.x / picture.size.width, picture.foot.y / picture.size.height});
}

void Sprite::setStanding(bool standing) {
    standing_ = standing;
    fit();
}

void Sprite::setSize(Size size) {
    sized_ = true;
    Node::setSize(size);
}

void Sprite::draw(Renderer &renderer, const DrawState &state) {
    picture_.draw(renderer, {0, 0, size().width, size().height}, state, tint(), sliced_, blend_);
}

ColorLayer::ColorLayer(Color color, Size size) : color_(color) {
    // The screen's size is read once; the layer doesn't follow later changes by itself.
    setSize(size == Size{} ? Engine::get().screen() : size);
}

void ColorLayer::draw(Renderer &renderer, const DrawState &state) {
    renderer.fill({0, 0, size().width, size().height}, color_, state);
}

}  // namespace engine
