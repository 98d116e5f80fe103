/*
 * Turns a path into strips of picture names with a time per frame, either from a JSON sheet or
 * from painted pictures found by counting up, and keeps the result by path. An effect copies one
 * strip into a FrameAnimation, so it no longer needs the kept file. Once started, it runs an
 * action that plays the strip and then takes the effect off its parent.
 */
#include "engine/scene/Animations.h"

#include "engine/core/Engine.h"
#include "engine/core/Files.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"

namespace engine {

namespace {

constexpr double FRAME_SECONDS = 0.1;
constexpr int MOST_ANIMATIONS = 16, MOST_FRAMES = 32;  // of a painted one

std::string fileOf(const std::string &path) {
    return path + ".json";
}

std::string paintedName(const std::string &path, int animation, int frame) {
    return path + "/" + std::to_string(animation) + "/" + std::to_string(frame) + ".png";
}

}  // namespace

std::optional<FrameAnimation> AnimationFile::animation(int index) const {
    if (index < 0 || index >= count()) return std::nullopt;
    const Strip &strip = strips_[size_t(index)];
    return FrameAnimation(strip.frames, strip.seconds);
}

std::string AnimationFile::frame(int frame, int animation) const {
    if (animation < 0 || animation >= count()) return {};
    const std::vector<std::string> &frames = strips_[size_t(animation)].frames;
    return frame >= 0 && size_t(frame) < frames.size() ? frames[size_t(frame)] : std::string();
}

double AnimationFile::frameSeconds(int animation) const {
    return animation >= 0 && animation < count() ? strips_[size_t(animation)].seconds : 0;
}

// With times_ at 0 the action never ends, so `end` is not called and the effect stays until
// someone removes it.
void Effect::start(std::function<void()> end) {
    if (animation_ && times_ == 0) {
        run(repeatForever(animation_->action()));
        return;
    }
    // Without an animation a delay of 0 takes its place, so the effect still removes itself and
    // `end` is still called.
    run(sequence(
        {animation_ ? repeat(animation_->action(), times_) : delay(0), callNode([end = std::move(end)](Node &effect) {
             // Removed first, so `end` finds the effect already gone from its parent.
             effect.remove();
             if (end) end();
         })}));
}

bool Animations::exists(const std::string &path) const {
    if (files_.contains(path)) return true;
    Engine &engine = Engine::get();
    return engine.files().exists(fileOf(path)) || engine.pictures().exists(paintedName(path, 0, 0));
}

std::shared_ptr<const AnimationFile> Animations::get(const std::string &path) {
    if (auto known = files_.find(path); known != files_.end()) return known->second;
    // A miss is not kept: the next call looks again, and warns again.
    if (!exists(path)) {
        logWarning("no such animation: %s", path.c_str());
        return nullptr;
    }
    auto file = std::make_shared<AnimationFile>();
    if (auto text = Engine::get().files().read(fileOf(path))) {
        Engine::get().pictures().loadSheet(fileOf(path));
        for (const Json &entry : Json::parse(*text)["animations"].items()) {
            AnimationFile::Strip strip{{}, entry["seconds"].number(FRAME_SECONDS)};
            // "#910001_0.png" has no slash, which is how FrameAnimation tells a sheet's frame from
            // a file.
            for (const Json &frame : entry["frames"].items()) strip.frames.push_back("#" + frame.text());
            file->strips_.push_back(std::move(strip));
        }
    } else {
        file->strips_ = painted(path);
    }
    return files_[path] = file;
}

// Counts up until a picture is missing. Frames 0, 1 and 3 give a strip of two, and an animation
// without a frame 0 ends the search, so later ones are not found.
std::vector<AnimationFile::Strip> Animations::painted(const std::string &path) {
    const Pictures &pictures = Engine::get().pictures();
    std::vector<AnimationFile::Strip> strips;
    for (int animation = 0; animation < MOST_ANIMATIONS; ++animation) {
        AnimationFile::Strip strip{{}, pictures.frameSeconds(paintedName(path, animation, 0))};
        for (int frame = 0; frame < MOST_FRAMES; ++frame) {
            std::string name = paintedName(path, animation, frame);
            if (!pictures.exists(name)) break;
            strip.frames.push_back(std::move(name));
        }
        if (strip.frames.empty()) break;
        strips.push_back(std::move(strip));
    }
    return strips;
}

void Animations::release(const std::string &path) {
    if (files_.erase(path) > 0) Engine::get().pictures().release(fileOf(path));
}

// The key is copied because release() still uses its argument after erasing the entry that holds
// the key.
void Animations::releaseAll() {
    while (!files_.empty()) release(std::string(files_.begin()->first));
}

// The result is never null: an unknown path or index gives an effect with nothing to play.
std::shared_ptr<Effect> Animations::effect(const std::string &path, int times, int index) {
    auto file = get(path);
    return std::make_shared<Effect>(file ? file->animation(index) : std::nullopt, times);
}

}  // namespace engine
