/*
 * Sets the picture when the node enters: at once if it is at hand, otherwise after a load, with a
 * fade from nothing.
 */
#include "app/ui/SoftSprite.h"

#include <utility>

#include "engine/core/Engine.h"
#include "engine/graphics/Pictures.h"

namespace ui {

void SoftSprite::onEnter() {
    if (name_.empty()) return;
    // Emptying the name makes a later onEnter() leave the picture alone.
    std::string name = std::exchange(name_, "");
    engine::Pictures &pictures = engine::Engine::get().pictures();
    if (pictures.atHand(name)) return setPicture(name);
    // Kept so that the fade ends at the sprite's own opacity, which need not be full.
    int opacity = this->opacity();
    setOpacity(0);
    pictures.loadAsync(
        name,
        [this, name, opacity](bool) {
            setPicture(name);
            run(engine::fadeTo(seconds_, opacity));
        },
        weak_from_this());
}

}  // namespace ui
