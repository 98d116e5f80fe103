// The small pictures of the world: figures frame by frame, names, numbers. They are painted on threads of their own,
// trimmed to what is seen and packed close together, so that a crowd fits into few textures.
//
// Nothing is painted while a frame is drawn: what is not ready yet is not shown, or the frame before goes on. Only
// without a window is everything painted at once, so that tests and tours see the same each time.
#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/core/Worker.h"
#include "engine/graphics/Atlas.h"
#include "engine/graphics/Pictures.h"
#include "engine/graphics/Renderer.h"

// A picture that stands on a point: its foot.
class Cutout : public std::enable_shared_from_this<Cutout> {
public:
    using Paint = std::function<engine::Pictures::Pixels(float pixelsPerPoint)>;

    explicit Cutout(Paint paint) : paint_(std::move(paint)) {}
    explicit Cutout(const engine::Picture &picture);  // one that is there already

    bool ready() const { return picture_.texture != nullptr; }
    const engine::Rect &area() const { return area_; }  // around the foot, in points, y upwards

private:
    friend class FigureArt;

    Paint paint_;
    engine::Picture picture_;
    engine::Rect area_;
    uint32_t page_ = 0, generation_ = 0;
    bool asked_ = false;
};

// The frames of one part of a figure, in one action and direction.
struct Strip {
    std::vector<std::shared_ptr<Cutout>> frames;
    float seconds = 0.1f;  // a frame

    float duration() const { return seconds * float(frames.size()); }
    bool ready() const {
        for (const auto &frame : frames)
            if (!frame->ready()) return false;
        return true;
    }
};

class FigureArt : public std::enable_shared_from_this<FigureArt> {
public:
    // One exists as long as anybody holds it.
    static std::shared_ptr<FigureArt> get();
    ~FigureArt();

    // By the path of an animation file and the index in it. Null when there is none. More detail is for what is shown
    // enlarged.
    std::shared_ptr<const Strip> strip(const std::string &path, int index, float detail = 1);
    std::shared_ptr<Cutout> picture(const std::string &name);
    // A name above a head: outlined, its foot in the middle of its lower edge.
    std::shared_ptr<Cutout> text(const std::string &text, engine::Color color, float size = 15);

    // Asks for what isn't there yet. True when it can be drawn.
    bool prepare(Cutout &cutout, bool urgent = true);
    void draw(Cutout &cutout, engine::Renderer &renderer, const engine::DrawState &state, engine::Vec2 foot,
              engine::Color tint = {}, engine::Blend blend = engine::Blend::Normal);

    // For other art that takes its time. Runs on one of the threads, and ends before this object does.
    void work(std::function<void()> job) { workers_[nextWorker_++ % workers_.size()]->add(std::move(job)); }

private:
    struct Job {
        std::weak_ptr<Cutout> cutout;
        Cutout::Paint paint;
        float scale;  // of the window when it was asked for
        uint32_t generation;
    };

    FigureArt();
    void paintNext();
    void take(const Job &job, const std::shared_ptr<engine::Pictures::Pixels> &pixels);
    void store(Cutout &cutout, engine::Pictures::Pixels pixels, float scale, uint32_t generation);
    void followAtlas();
    bool isStale(const Cutout &cutout) const;
    void forgetStale();

    engine::Renderer &renderer_;
    engine::Atlas atlas_;
    bool atOnce_;            // no window
    uint32_t generation_;    // of the atlas
    uint64_t forgetAt_ = 0;  // the frame in which stale art goes; 0: there is none
    uint32_t pagesForgotten_ = 0;
    uint64_t takenIn_ = 0;
    int taken_ = 0;  // pictures, in that frame

    std::unordered_map<std::string, std::shared_ptr<const Strip>> strips_;
    std::unordered_map<std::string, std::weak_ptr<Cutout>> texts_;
    std::unordered_map<std::string, std::shared_ptr<Cutout>> pictures_;

    std::mutex mutex_;
    std::deque<Job> urgent_, waiting_;
    std::vector<std::unique_ptr<engine::Worker>> workers_;  // the last member: they end before what they use
    size_t nextWorker_ = 0;
};
