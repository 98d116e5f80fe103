#include "engine/scene/Sprite.h"

#include "engine/core/Engine.h"
#include "engine/graphics/Pictures.h"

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
    pictureName_ = name;
    refresh();
}

void Sprite::setPicture(Picture picture) {
    pictureName_.clear();
    show(std::move(picture));
}

void Sprite::refresh() {
    Pictures &pictures = Engine::get().pictures();
    generation_ = pictures.generation();
    show(pictureName_.empty() ? Picture{} : pictures.get(pictureName_));
}

void Sprite::show(Picture picture) {
    picture_ = std::move(picture);
    if (!sized_) Node::setSize(picture_.size);
}

void Sprite::setSize(Size size) {
    sized_ = true;
    Node::setSize(size);
}

void Sprite::draw(Renderer &renderer, const DrawState &state) {
    if (!pictureName_.empty() && generation_ != Engine::get().pictures().generation()) refresh();
    if (!picture_) return;
    Rect area{0, 0, size().width, size().height};
    if (sliced_) {
        renderer.drawSliced(picture_, area, state, tint());
    } else {
        renderer.draw(picture_, area, state, tint(), blend_);
    }
}

ColorLayer::ColorLayer(Color color, Size size) : color_(color) {
    setSize(size == Size{} ? Engine::get().screen() : size);
}

void ColorLayer::draw(Renderer &renderer, const DrawState &state) {
    renderer.fill({0, 0, size().width, size().height}, color_, state);
}

}  // namespace engine
