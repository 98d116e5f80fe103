// Exported animations: effects, treasures and figures under "interface/animation/", several in one file, by index.
//
// A path has no suffix. Its file is a sheet, path + ".json", that also tells what to play:
//
//     {"picture": "910001.png", "frames": {"910001_0.png": [0, 0, 64, 64], ...},
//      "animations": [{"frames": ["910001_0.png", ...], "seconds": 0.1}, ...]}
//
// Without a file the painter is asked for path + "/<animation>/<frame>.png", both from 0.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/FrameAnimation.h"

namespace engine {

class AnimationFile {
public:
    int count() const { return int(strips_.size()); }
    std::optional<FrameAnimation> animation(int index) const;  // nothing when it isn't there
    std::string frame(int frame, int animation = 0) const;     // the name of its picture; "" when it isn't there
    double frameSeconds(int animation = 0) const;              // how long each is seen; 0 when it isn't there

private:
    friend class Animations;
    struct Strip {
        std::vector<std::string> frames;
        double seconds;
    };
    std::vector<Strip> strips_;
};

// Shows nothing until it is started. Then it plays and removes itself.
class Effect : public Sprite {
public:
    Effect(std::optional<FrameAnimation> animation, int times) : animation_(std::move(animation)), times_(times) {
        setStanding(true);
    }
    void start(std::function<void()> end = nullptr);  // `end` is called once it has played

private:
    std::optional<FrameAnimation> animation_;
    int times_;  // 0: for ever
};

// The files in use. What plays keeps its pictures: releasing never harms what is on the stage.
class Animations {
public:
    std::shared_ptr<const AnimationFile> get(const std::string &path);  // null when there is none
    bool exists(const std::string &path) const;                         // loads nothing
    void release(const std::string &path);                              // harmless when it isn't loaded
    void releaseAll();

    std::shared_ptr<Effect> effect(const std::string &path, int times = 1, int index = 0);

private:
    static std::vector<AnimationFile::Strip> painted(const std::string &path);

    std::map<std::string, std::shared_ptr<const AnimationFile>> files_;
};

}  // namespace engine
