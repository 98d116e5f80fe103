/*
 * Builds a reel of pictures from names and plays it on a sprite by choosing the frame from the
 * time passed. The reel is shared and never changed after building, so copies of an animation and
 * all actions made from it use the same one. Each run remembers only which frame it showed last.
 */
#include "engine/scene/FrameAnimation.h"

#include "engine/core/Engine.h"
#include "engine/scene/ActionManager.h"

namespace engine {

namespace {

// A name without a folder is a sheet's frame.
PictureSource sourceOf(std::string_view name) {
    return name.find('/') == name.npos ? PictureSource::Frame : PictureSource::File;
}

// Missing numbers leave no gap in time: 1 to 4 without 3 gives three frames, and the duration
// counts three.
std::vector<std::string> existing(std::string_view pattern, int first, int last) {
    std::vector<std::string> names;
    for (int number = first; number <= last; ++number) {
        std::string name = numberedName(pattern, number);
        if (Engine::get().pictures().exists(name, sourceOf(name))) names.push_back(std::move(name));
    }
    return names;
}

}  // namespace

struct FrameAnimation::Play : Action::Spec {
    struct Run : ActionRun {
        explicit Run(const Reel &reel) : reel(reel) {}
        void seek(RunningAction &on, double time) override {
            auto *sprite = dynamic_cast<Sprite *>(on.node);
            if (!sprite || reel.frames.empty()) return;
            // At 0.1 s a frame, 0.25 s gives frame 2. The tolerance lets a time that rounding left
            // just short of a border count as having reached it.
            size_t frame = reel.seconds > 0 ? size_t((time + TIME_TOLERANCE) / reel.seconds) : 0;
            // Holds the last frame through the pause and at the very end, where the division gives
            // one too many.
            frame = std::min(frame, reel.frames.size() - 1);
            // While prefetch() returns false the old picture stays, and `shown` is left alone so
            // that the next seek tries again.
            if (frame == shown || !reel.frames[frame].prefetch()) return;
            shown = frame;
            sprite->setPicture(reel.frames[frame].get());
        }
        // Only a reference: the Play that started this run keeps the reel alive and must outlive
        // it.
        const Reel &reel;
        // Matches no frame, so the first seek sets a picture even for frame 0.
        size_t shown = size_t(-1);
    };
    explicit Play(const FrameAnimation &animation) : reel(animation.reel_), seconds(animation.duration()) {}
    double duration() const override { return seconds; }
    std::unique_ptr<ActionRun> start(Node &) const override { return std::make_unique<Run>(*reel); }
    std::shared_ptr<const Reel> reel;
    double seconds;
};

FrameAnimation::FrameAnimation(std::string_view pattern, int first, int last, double seconds, double pause)
    : FrameAnimation(existing(pattern, first, last), seconds, pause) {}

FrameAnimation::FrameAnimation(const std::vector<std::string> &names, double seconds, double pause) {
    auto reel = std::make_shared<Reel>(Reel{std::vector<NamedPicture>(names.size()), seconds, pause});
    for (size_t i = 0; i < names.size(); ++i) {
        reel->frames[i].set(names[i], sourceOf(names[i]));
        // The first frame is fetched at once, the others only ahead of time by prefetch().
        if (i == 0) reel->frames[i].get();
        reel->frames[i].prefetch();  // held from now on, should its sheet be released
    }
    reel_ = std::move(reel);
}

Action FrameAnimation::action() const {
    return Action(std::make_shared<Play>(*this));
}

std::shared_ptr<Sprite> FrameAnimation::sprite() const {
    auto sprite = std::make_shared<Sprite>();
    if (!reel_->frames.empty()) sprite->setPicture(reel_->frames.front().get());
    return sprite;
}

std::shared_ptr<Sprite> FrameAnimation::looping() const {
    auto looping = sprite();
    if (frames() > 0) looping->run(repeatForever(action()));
    return looping;
}

// In "star%02d.png" the place runs from the '%' to the next 'd', and the digits between give the
// width 2, so 7 becomes "07". With "%d" the width is 0. A number longer than the width is not cut:
// 123 stays "123".
std::string numberedName(std::string_view pattern, int number) {
    std::string name(pattern);
    size_t begin = name.find('%'), end = begin == name.npos ? name.npos : name.find('d', begin);
    if (end == name.npos) return name;
    std::string digits = std::to_string(number);
    size_t width = end > begin + 1 ? size_t(std::atoi(name.c_str() + begin + 1)) : 0;
    if (digits.size() < width) digits.insert(0, width - digits.size(), '0');
    return name.replace(begin, end + 1 - begin, digits);
}

}  // namespace engine
