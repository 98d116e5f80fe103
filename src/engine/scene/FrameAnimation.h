// Pictures shown one after another on a sprite: the frames of a sheet, by numbered names.
//
//     FrameAnimation star("star%02d.png", 1, 11, 0.12);
//     icon->add(star.looping());
//     sprite->run(sequence({star.action(), removeSelf()}));
//
// It keeps its pictures: their sheet may be released right after building.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Action.h"
#include "engine/scene/Sprite.h"

namespace engine {

class FrameAnimation {
public:
    // Frames `first` to `last`, put into the pattern's one place for a number ("%d", "%03d"). Numbers without a
    // picture are skipped. Each frame stands for `seconds`, the last one for `pause` longer.
    FrameAnimation(std::string_view pattern, int first, int last, double seconds, double pause = 0);
    FrameAnimation(const std::vector<std::string> &names, double seconds, double pause = 0);

    size_t frames() const { return reel_->frames.size(); }
    double duration() const { return double(frames()) * reel_->seconds + reel_->pause; }

    Action action() const;                    // plays once, on a sprite
    std::shared_ptr<Sprite> sprite() const;   // on its first frame, still
    std::shared_ptr<Sprite> looping() const;  // plays for ever

private:
    struct Reel {
        std::vector<NamedPicture> frames;
        double seconds, pause;
    };
    struct Play;

    std::shared_ptr<const Reel> reel_;
};

// "star%02d.png" and 7 give "star07.png". A pattern without a place for a number is the name itself.
std::string numberedName(std::string_view pattern, int number);

}  // namespace engine
