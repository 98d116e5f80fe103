/*
 * Wraps the engine's store of animation files: a file is fetched by its path, then asked for whole
 * animations or single pictures. The wrapper shares ownership of its file, so the file lives at
 * least as long as the wrapper.
 */
#include "native/model/AnimationFile.h"

#include "engine/core/Engine.h"
#include "engine/graphics/Pictures.h"
#include "engine/scene/Animations.h"

using engine::Engine;

std::shared_ptr<AnimationFile> AnimationFile::createFAWithFileName(const std::string &path) {
    auto file = Engine::get().animations().get(path);
    if (!file) return nullptr;
    auto opened = std::make_shared<AnimationFile>();
    opened->file_ = std::move(file);
    return opened;
}

std::optional<engine::Action> AnimationFile::getAnimate(int index) const {
    auto animation = file_->animation(index);
    if (!animation) return std::nullopt;
    return animation->action();
}

engine::Picture AnimationFile::getSprite(int frame) const {
    // In a file of several animations the number picks the direction: 4 gives frame 0 of direction
    // 4. In a file of one it picks the frame itself.
    std::string name = file_->count() > 1 ? file_->frame(0, frame) : file_->frame(frame);
    return name.empty() ? engine::Picture() : Engine::get().pictures().get(name);
}

bool isAnimateBinExists(const std::string &name) {
    return Engine::get().animations().exists("interface/animation/" + name);
}

void SystemData::removeAnimation(const std::string &path, int) {
    Engine::get().animations().release(path);
}

void SystemData::releaseAnimations() {
    Engine::get().animations().releaseAll();
}
