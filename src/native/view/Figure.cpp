/*
 * Draws a figure from layered strips, one for each thing it wears or rides. The setters only note
 * what is wanted; the next draw looks up the strips and keeps showing the old ones, with their own
 * action and start time, until the new ones have their first pictures. Then all layers change
 * together, so a figure is never seen half dressed. Size and head height are taken from the strips
 * at that moment.
 */
#include "native/view/Figure.h"

#include <utility>

#include "native/shared/SharedValues.h"
#include "native/world/UserData.h"

using namespace resmng;
using engine::Blend;
using engine::Color;

namespace {

const std::string FOLDER = "interface/animation/";
constexpr int64_t APPEARS = 180, FLASH = 130;  // milliseconds
constexpr float MAN_HEIGHT = 84;               // points
constexpr float DETAIL = 1.4f;                 // of those that are enlarged
constexpr float LENGTH = 0.7f;                 // what a long body counts for, against a high one

// Relies on the order of the action constants: those up to this one loop, later ones stop on their
// last frame.
bool repeats(int action) {
    return action <= AVATAR_ACTION_PREPARE;
}

// Where a figure's layers are painted for, and how high above the ground that is, in points.
struct Seat {
    const char *clothes, *cloak, *weapon;
    float height;
};
constexpr Seat GROUND{"hum/cloth", "hum/cloak", "hum/weapon", 0},
    SADDLE{"riding/hum/cloth", "riding/hum/cloak", "riding/hum/weapon", 41},
    CAR_SEAT{"driving/hum/cloth", "driving/hum/cloak", "driving/hum/weapon", 16};

// Id 12 with action 3 gives a name ending in 1203, so actions must stay below 100 or they would
// run into the next id.
std::string pathOf(const char *layer, int id, int action) {
    return FOLDER + layer + "/" + std::to_string(id * 100 + action);
}

}  // namespace

void Figure::setLook(const FigureLook &look) {
    if (look == look_) return;
    look_ = look;
    measured_ = false;
    change();
}

void Figure::setAction(int action, int direction, int64_t began) {
    // A turn within a looping action keeps its start time, so the steps don't jump. An action that
    // doesn't loop starts afresh even when it is the same one.
    bool goesOn = action == action_ && repeats(action);
    if (goesOn && direction == direction_) return;
    action_ = action;
    direction_ = direction;
    if (!goesOn) began_ = began;
    change();
}

void Figure::change() {
    changed_ = true;
}

void Figure::setBulk(float height, std::shared_ptr<const Strip> aura) {
    // Taken over before the early return: the aura may change while the height doesn't, and it
    // needs no new parts.
    aura_ = std::move(aura);
    if (height == bulk_) return;
    bulk_ = height;
    measured_ = false;
    change();
}

// The order of the parts is the order of drawing, and the first one is what the figure is measured
// by: the mount or car if there is one, else the clothes.
Figure::Parts Figure::partsOf(int action, int direction) const {
    Parts parts;
    auto add = [&](const char *layer, int id, float height = 0) {
        if (id <= 0) return;
        const float detail = bulk_ > 0 ? DETAIL : 1;
        auto strip = art_->strip(pathOf(layer, id, action), direction, detail);
        // A layer without a strip for this action stands idle rather than vanish.
        if (!strip) strip = art_->strip(pathOf(layer, id, AVATAR_ACTION_IDLE), direction, detail);
        if (strip) parts.push_back({std::move(strip), height});
    };
    add("hum/cloth", look_.mount);
    add("hum/weapon", look_.car);
    const Seat &seat = look_.mount > 0 ? SADDLE : look_.car > 0 ? CAR_SEAT : GROUND;
    add(seat.clothes, look_.clothes, seat.height);
    add(seat.cloak, look_.cloak, seat.height);
    add(seat.weapon, look_.weapon, seat.height);
    return parts;
}

void Figure::prepareAll() {
    for (int action :
         {AVATAR_ACTION_IDLE, AVATAR_ACTION_WALK, AVATAR_ACTION_RUN, AVATAR_ACTION_ATTACK, AVATAR_ACTION_MAGIC})
        for (int direction = 0; direction < DIRECTION_COUNT; ++direction)
            for (const Part &part : partsOf(action, direction))
                for (const auto &frame : part.strip->frames) art_->prepare(*frame, false);
}

// The frame of this moment; while it is being painted, the one before.
Cutout *Figure::frameAt(FigureArt &art, const Strip &strip, int action, int64_t age) {
    if (strip.frames.empty()) return nullptr;
    // With 6 frames of 0.1 seconds, an age of 750 ms gives frame 7, which becomes 1 in a loop and
    // 5 otherwise. A start in the future counts as age 0.
    int count = int(strip.frames.size()), frame = int(float(std::max<int64_t>(age, 0)) / 1000 / strip.seconds);
    frame = repeats(action) ? frame % count : std::min(frame, count - 1);
    for (int i = frame; i >= 0; --i)
        if (art.prepare(*strip.frames[size_t(i)], i == 0)) return strip.frames[size_t(i)].get();
    return nullptr;
}

// Takes the new pictures over once each part has its first.
void Figure::takeNext() {
    if (changed_) next_ = partsOf(action_, direction_), changed_ = false;
    // Empty when nothing is pending, but also when no strip was found; the old parts then stay.
    if (next_.empty()) return;
    for (const Part &part : next_)
        if (!part.strip->frames.empty() && !frameAt(*art_, *part.strip, AVATAR_ACTION_IDLE, 0)) return;
    parts_ = std::exchange(next_, {});
    shownAction_ = action_;
    shownBegan_ = began_;
    if (!measured_) measure();
    // Other actions leave the head height as it was, so that what hangs on it doesn't jump with
    // every blow.
    if (action_ <= AVATAR_ACTION_RUN) {
        // Wings and weapons may reach higher than the head, a mount's may, too.
        auto topOf = [](const Part &part) { return part.strip->frames[0]->area().top() + part.height; };
        // Only a rider's part has a height above 0. With a saddle at 41, clothes 80 high reach 121
        // and win over a mount of 90.
        const bool sits = parts_.size() > 1 && parts_[1].height > 0;
        headHeight_ = std::max(topOf(parts_[0]), sits ? topOf(parts_[1]) : 0) * scale_;
    }
}

// Once for a look: it doesn't grow or shrink when it turns.
void Figure::measure() {
    measured_ = true;
    const engine::Rect &body = parts_[0].strip->frames[0]->area();
    // For a bulk of 168, a body 100 high and 200 wide counts as 140 and is scaled by 1.2. The 1
    // keeps the divisor above zero.
    scale_ = bulk_ > 0 ? bulk_ / std::max({body.top(), body.width * LENGTH, 1.f}) : 1;
}

void Figure::draw(engine::Renderer &renderer, const engine::DrawState &state) {
    takeNext();
    int64_t now = UserData::millisecondNow();
    engine::DrawState own = state;
    own.transform = renderer.onPixelGrid(state.transform);
    if (parts_.empty()) return;
    // The fade starts with the first draw that has parts, not with the figure's creation, so
    // waiting for pictures doesn't use it up.
    if (appeared_ < 0) appeared_ = now;
    own.opacity *= std::clamp(float(now - appeared_) / APPEARS, 0.f, 1.f);

    // Mark and shadow grow with the wanted height, not with `scale_`: a bulk of 168 doubles them.
    const float width = bulk_ > 0 ? bulk_ / MAN_HEIGHT : 1;
    engine::DrawState ground = own;
    ground.transform = own.transform * engine::Affine{width, 0, 0, width, 0, 0};
    if (mark_) art_->draw(*mark_, renderer, ground, {});
    if (shadow_) {
        if (!shadowPicture_) shadowPicture_ = art_->picture("hum/shadow.png");
        art_->draw(*shadowPicture_, renderer, ground, {});
    }
    if (aura_ && !aura_->frames.empty()) {
        // Runs on the common clock, not on the action's, so a new action doesn't restart it.
        size_t frame = size_t(now / int64_t(aura_->seconds * 1000)) % aura_->frames.size();
        art_->draw(*aura_->frames[frame], renderer, own, {});
    }
    // Comes after mark, shadow and aura, which must not be scaled by it.
    own.transform = own.transform * engine::Affine{scale_, 0, 0, scale_, 0, 0};
    drawBody(renderer, own);
}

void Figure::drawBody(engine::Renderer &renderer, const engine::DrawState &own) {
    int64_t now = UserData::millisecondNow();
    // Full at the moment of the hit and gone after 130 ms; at 65 ms it is 0.5, which gives the
    // second, additive pass an alpha of 85.
    float flash = std::clamp(1 - float(now - flashed_) / FLASH, 0.f, 1.f);
    for (const auto &[strip, height] : parts_) {
        Cutout *frame = frameAt(*art_, *strip, shownAction_, now - shownBegan_);
        if (!frame) continue;
        art_->draw(*frame, renderer, own, {0, height}, tint());
        if (flash > 0)
            art_->draw(*frame, renderer, own, {0, height}, {255, 230, 210, uint8_t(flash * 170)}, Blend::Additive);
    }
}
