/*
 * Plays a strip of frames at the node's place, then removes the node. Entering the scene starts
 * the clock from which each draw picks its frame; a flight ends on arrival instead and loops the
 * strip meanwhile. Position and delay must be set before the flight is ordered, and that before
 * entering, or the removal by playing time is scheduled too.
 */
#include "native/view/EffectNode.h"

#include <cmath>

#include "native/world/UserData.h"

using engine::Vec2;

EffectNode::EffectNode(std::shared_ptr<FigureArt> art, const std::string &path, int times)
    : art_(std::move(art)), strip_(art_->strip(path, 0)), times_(times) {}

void EffectNode::onEnter() {
    // Entering again neither restarts the clock nor schedules a second removal.
    if (began_ >= 0) return;
    began_ = UserData::millisecondNow() + delay_;
    if (strip_)
        for (const auto &frame : strip_->frames) art_->prepare(*frame);
    if (flies_) return;
    double seconds = strip_ ? double(strip_->duration()) * times_ : 0;
    run(engine::sequence({engine::delay(double(delay_) / 1000 + seconds), engine::removeSelf()}));
}

void EffectNode::flyTo(Vec2 target, float pointsPerSecond, std::function<void()> arrived) {
    Vec2 way = target - position();
    flies_ = true;
    heading_ = std::atan2(way.y, way.x);
    double seconds = std::max(0.05, double(way.length() / pointsPerSecond));
    run(engine::sequence({engine::delay(double(delay_) / 1000), engine::moveTo(seconds, target),
                          engine::call(std::move(arrived)), engine::removeSelf()}));
}

int64_t EffectNode::age() const {
    return UserData::millisecondNow() - began_;
}

void EffectNode::draw(engine::Renderer &renderer, const engine::DrawState &state) {
    if (!strip_ || strip_->frames.empty() || age() < 0) return;
    size_t frame = size_t(float(age()) / 1000 / strip_->seconds);
    // With 8 frames and 2 rounds, nothing is drawn from frame 16 on.
    if (frame >= strip_->frames.size() && !flies_ && frame >= strip_->frames.size() * size_t(times_)) return;
    engine::DrawState own = state;
    // Lifted before it is turned, so that the height stays upright whatever the heading.
    own.transform = state.transform.translated(0, height_);
    if (flies_) {
        float c = std::cos(heading_), s = std::sin(heading_);
        own.transform = own.transform * engine::Affine{c, s, -s, c, 0, 0};
    }
    art_->draw(*strip_->frames[frame % strip_->frames.size()], renderer, own, {});
}
