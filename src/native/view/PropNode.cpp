#include "native/view/PropNode.h"

#include <cmath>

#include "native/role/GameRole.h"
#include "native/world/GameData.h"
#include "native/world/UserData.h"

using engine::Vec2;

namespace {
constexpr float FADE = 0.06f, COVERING = 0.45f;  // a frame; opacity
}

PropNode::PropNode(std::shared_ptr<FigureArt> art, const Prop &prop)
    : art_(std::move(art)), prop_(prop), picture_(art_->picture(prop.picture())) {
    setPosition(flipped(prop.foot));
    if (prop.kind->fireSize > 0) flame_ = art_->strip("interface/animation/scenery/flame", 0);
    art_->prepare(*picture_, false);
}

bool PropNode::hidesTheCharacter() const {
    auto user = GameData::userData();
    if (prop_.kind->flat || !user || !user->m_pMainRole || !picture_->ready()) return false;
    Vec2 place = user->m_pMainRole->m_pBodySprite->position() - position();
    const engine::Rect &area = picture_->area();
    bool behind = depthOf(flipped(user->m_pMainRole->m_pBodySprite->position())) < z();
    return behind && area.height > 70 && place.x > area.x + 8 && place.x < area.right() - 8 &&
           place.y + 50 < area.top() && place.y > area.y;
}

void PropNode::draw(engine::Renderer &renderer, const engine::DrawState &state) {
    float goal = hidesTheCharacter() ? COVERING : 1;
    seen_ += std::clamp(goal - seen_, -FADE, FADE);
    engine::DrawState own = state;
    own.transform = renderer.onPixelGrid(state.transform);
    own.opacity *= seen_;
    art_->draw(*picture_, renderer, own, {});

    if (!flame_ || flame_->frames.empty()) return;
    int64_t time = UserData::millisecondNow() + prop_.seed % 1000;
    size_t frame = size_t(float(time % 100000) / 1000 / flame_->seconds) % flame_->frames.size();
    float scale = prop_.kind->fireSize / 44;
    own.transform =
        own.transform.translated(prop_.kind->fire.x, prop_.kind->fire.y) * engine::Affine{scale, 0, 0, scale, 0, 0};
    art_->draw(*flame_->frames[frame], renderer, own, {});
}
