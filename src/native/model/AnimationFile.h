// A file of frame animations: a figure's part in one action has eight, one a direction; a single effect has one.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/graphics/Texture.h"
#include "engine/scene/Action.h"

namespace engine {
class AnimationFile;
}

class AnimationFile {
public:
    // By its path below the resource roots, without a suffix. Null when there is none.
    static std::shared_ptr<AnimationFile> createFAWithFileName(const std::string &path);

    std::optional<engine::Action> getAnimate(int index) const;  // for a Sprite, as often as one likes
    // A frame of an effect; of a figure, how it begins in that direction: 4 is the front view. Empty when there is
    // none.
    engine::Picture getSprite(int frame) const;

private:
    std::shared_ptr<const engine::AnimationFile> file_;
};

// Whether a figure's part has pictures: "hum/cloth/401", the part's id x 100 + the action.
bool isAnimateBinExists(const std::string &name);

// The store of all loaded files. Releasing what is in use, or unknown, is harmless.
struct SystemData {
    static void removeAnimation(const std::string &path, int look);
    static void releaseAnimations();  // at a map change
};
