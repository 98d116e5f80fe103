/*
 * Draws one prop and settles at each draw how transparent it is. placesToBeSeen gathers the points
 * that matter into a list shared by the props; draw tests them with hides, tests the first one
 * also with overshadows, and moves seen_ a little towards the result. The main character must
 * therefore stay first in that list, and an empty list lets the prop turn opaque again.
 */
#include "native/view/PropNode.h"

#include <algorithm>
#include <cmath>

#include "native/role/GameRole.h"
#include "native/world/GameData.h"
#include "native/world/GhostManager.h"
#include "native/world/UserData.h"

using engine::Vec2;

namespace {
// Fading from 1 to 0.32 takes twelve draws.
constexpr float FADE = 0.06f, COVERING = 0.32f;  // a frame; opacity
constexpr float DROPS_NEAR = 320;                // points
constexpr float HIDDEN = 18;                     // points above the foot: most of a drop
constexpr float LOW = 70;                        // points: what nobody stands behind
constexpr float FIGHT_RADIUS = 110;              // points around the main character
constexpr Vec2 FIGHT_MIDDLE{0, 40};

// Gusts run over the map from west to east: -1 to 1.
float wind(Vec2 place, uint32_t seed) {
    // The modulo keeps the seconds small enough for a float to resolve hundredths. `own` spreads
    // the quick swing over almost a full turn, so neighbours don't move alike, while the slow one
    // lags with x. The weights 0.7 and 0.3 keep the sum within -1 to 1.
    float time = float(double(UserData::millisecondNow() % 100000000) / 1000), own = float(seed % 628) / 100;
    return 0.7f * std::sin(time * 0.9f - place.x * 0.004f) + 0.3f * std::sin(time * 2.3f + own);
}
}  // namespace

PropNode::Places PropNode::placesToBeSeen() {
    auto user = GameData::userData();
    auto role = GameData::mainRole();
    if (!role || !user || !user->m_pGhostManager) return {};
    Vec2 own = role->m_pBodySprite->position();
    Places places{own};
    for (const auto &other : {role->aim(), role->foe()})
        if (other) places.push_back(other->m_pBodySprite->position());
    for (const auto &drop : user->m_pGhostManager->getGhostItemList()) {
        Vec2 place = drop->m_pBodySprite->position();
        if (std::hypot(place.x - own.x, place.y - own.y) < DROPS_NEAR) places.push_back(place);
    }
    return places;
}

// `prop` is kept by reference and must outlive the node. picture_ is made through the member art_,
// since the parameter has been moved from by then; this needs art_ to be declared before picture_.
PropNode::PropNode(std::shared_ptr<FigureArt> art, const Prop &prop, std::shared_ptr<const Places> watched)
    : art_(std::move(art)), prop_(prop), watched_(std::move(watched)), picture_(art_->picture(prop.picture())) {
    setPosition(flipped(prop.foot));
    if (prop.kind->fireSize > 0) flame_ = art_->strip("interface/animation/scenery/flame", 0);
    art_->prepare(*picture_, false);
}

bool PropNode::hides(Vec2 foot) const {
    if (prop_.kind->flat || !picture_->ready()) return false;
    // Relative to the prop's foot, like the picture's area. Someone counts as hidden only if he is
    // sorted behind the prop, at least 8 points inside its sides and with 18 points above his foot
    // still below its top.
    Vec2 place = foot - position();
    const engine::Rect &area = picture_->area();
    bool behind = depthOf(flipped(foot)) < z();
    return behind && area.height > LOW && place.x > area.x + 8 && place.x < area.right() - 8 &&
           place.y + HIDDEN < area.top() && place.y > area.y;
}

// Whether its crown hangs where the main character fights: who stands behind it there would not be seen.
bool PropNode::overshadows(Vec2 hero) const {
    if (prop_.kind->sway <= 0 || !picture_->ready() || picture_->area().height < LOW) return false;
    const engine::Rect &area = picture_->area();
    Vec2 tree = position(), fight = hero + FIGHT_MIDDLE;
    // The crown's point that is nearest to the fight.
    Vec2 nearest{std::clamp(fight.x, tree.x + area.x, tree.x + area.right()),
                 std::clamp(fight.y, tree.y + area.center().y, tree.y + area.top())};
    return std::hypot(nearest.x - fight.x, nearest.y - fight.y) < FIGHT_RADIUS && tree.y < fight.y;
}

void PropNode::draw(engine::Renderer &renderer, const engine::DrawState &state) {
    bool covers = std::any_of(watched_->begin(), watched_->end(), [this](Vec2 foot) { return hides(foot); }) ||
                  (!watched_->empty() && overshadows(watched_->front()));
    float goal = covers ? COVERING : 1;
    seen_ += std::clamp(goal - seen_, -FADE, FADE);
    engine::DrawState own = state;
    own.transform = renderer.onPixelGrid(state.transform);
    own.opacity *= seen_;
    engine::DrawState bent = own;
    if (prop_.kind->sway > 0 && picture_->ready()) {
        // Divided by the height, so that the top moves by `sway` points at most and the foot stays
        // in place. The minimum of 20 keeps very low pictures from bending wildly.
        float lean = prop_.kind->sway * wind(prop_.foot, prop_.seed) / std::max(picture_->area().top(), 20.f);
        bent.transform = own.transform * engine::Affine{1, 0, lean, 1, 0, 0};
    }
    art_->draw(*picture_, renderer, bent, {});

    if (!flame_ || flame_->frames.empty()) return;
    // The seed shifts the flame by up to a second, so lamps don't flicker in step.
    int64_t time = UserData::millisecondNow() + prop_.seed % 1000;
    size_t frame = size_t(float(time % 100000) / 1000 / flame_->seconds) % flame_->frames.size();
    float scale = prop_.kind->fireSize / 44;
    // Built on `own`, not on `bent`: the flame fades with the prop but doesn't lean with it.
    own.transform =
        own.transform.translated(prop_.kind->fire.x, prop_.kind->fire.y) * engine::Affine{scale, 0, 0, scale, 0, 0};
    art_->draw(*flame_->frames[frame], renderer, own, {});
}
