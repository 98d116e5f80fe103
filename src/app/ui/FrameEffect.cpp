/*
 * Builds sprites from the descriptions of frame animations, either looping or played once.
 */
#include "app/ui/FrameEffect.h"

#include "engine/core/Engine.h"
#include "engine/graphics/Pictures.h"

namespace ui {

engine::FrameAnimation FrameEffect::animation() const {
    engine::Pictures &pictures = engine::Engine::get().pictures();
    std::string file = "interface/animation/other/" + std::string(sheet) + ".plist";
    // The sheet has to be loaded before the animation looks up its frames by name, and is released
    // once they have been taken.
    pictures.loadSheet(file);
    engine::FrameAnimation animation(frames, first, last, seconds, pause);
    pictures.release(file);
    return animation;
}

std::shared_ptr<engine::Sprite> FrameEffect::once(std::function<void()> end) const {
    engine::FrameAnimation played = animation();
    std::shared_ptr<engine::Sprite> sprite = played.sprite();
    sprite->run(engine::sequence({played.action(), engine::callNode([end = std::move(end)](engine::Node &sprite) {
                                      // The sprite leaves before the callback runs, so the
                                      // callback finds its parent without it.
                                      sprite.remove();
                                      if (end) end();
                                  })}));
    return sprite;
}

const FrameEffect *starsOf(int level) {
    if (level < 6 || level > 12) return nullptr;
    // Whole division groups the levels by three: 6 to 8 give the first stars, 9 to 11 the second,
    // and 12 the third.
    return &STARS[(level - 6) / 3];
}

}  // namespace ui
