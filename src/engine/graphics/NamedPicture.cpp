/*
 * Keeps the last fetched picture beside its name and fetches again only when the generation of
 * Pictures has moved on. An empty name means that the picture, if any, was handed in directly, and
 * then nothing is looked up.
 */
#include "engine/graphics/NamedPicture.h"

#include "engine/core/Engine.h"

namespace engine {

void NamedPicture::set(std::string_view name, PictureSource source) {
    // An empty name always goes on, to drop a picture that was set without one.
    if (name == name_ && source == source_ && !name.empty()) return;
    name_ = name;
    source_ = source;
    picture_ = {};
    generation_ = NEVER;
}

void NamedPicture::set(Picture picture) {
    name_.clear();
    picture_ = std::move(picture);
}

const Picture &NamedPicture::get() const {
    if (name_.empty()) return picture_;
    Pictures &pictures = Engine::get().pictures();
    if (generation_ != pictures.generation()) {
        generation_ = pictures.generation();
        if (!picture_ || pictures.exists(name_, source_)) picture_ = pictures.get(name_, source_);
    }
    return picture_;
}

bool NamedPicture::prefetch() const {
    if (name_.empty()) return true;
    Pictures &pictures = Engine::get().pictures();
    if (generation_ == pictures.generation()) return true;
    if (!pictures.atHand(name_, source_)) {
        // loadAsync() is not told the source, so a frame's name needs its "#": "hero" goes as
        // "#hero".
        bool frame = source_ == PictureSource::Frame && name_[0] != '#';
        pictures.loadAsync((frame ? "#" : "") + name_, nullptr);
    }
    if (!pictures.atHand(name_, source_)) return false;
    get();
    return true;
}

void NamedPicture::draw(Renderer &renderer, const Rect &target, const DrawState &state, Color tint, bool sliced,
                        Blend blend) const {
    const Picture &picture = get();
    if (!picture) return;
    if (sliced) {
        renderer.drawSliced(picture, target, state, tint);
    } else {
        renderer.draw(picture, target, {renderer.onPixelGrid(state.transform), state.opacity, state.grey}, tint, blend);
    }
}

}  // namespace engine
