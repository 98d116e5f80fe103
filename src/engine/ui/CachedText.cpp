/*
 * Holds a text and its style together with the block laid out from them. A setter that changes
 * something drops the block, and nothing is laid out until draw() or drawShadow() asks block() for
 * it. Until then size() lets the text engine measure, so widgets can be arranged before they are
 * first drawn.
 */
#include "engine/ui/CachedText.h"

#include "engine/core/Census.h"
#include "engine/core/Engine.h"

namespace engine {

bool CachedText::setText(std::string_view text) {
    ++census.textsSet;
    if (text == text_) return false;
    text_ = text;
    block_ = nullptr;
    return true;
}

bool CachedText::setStyle(const TextStyle &style) {
    if (style == style_) return false;
    style_ = style;
    block_ = nullptr;
    return true;
}

Size CachedText::size() const {
    if (text_.empty()) return {};
    return block_ ? block_->size : Engine::get().text().measure(text_, style_);
}

const TextBlock &CachedText::block(const Affine &transform) const {
    TextEngine &engine = Engine::get().text();
    float detail = TextEngine::detailFor(transform);
    // One block is kept, for one detail and one generation of the text engine. A text drawn by
    // turns under transforms of different detail is therefore laid out again at each change.
    if (block_ && block_->generation == engine.generation() && block_->detail == detail) return *block_;
    TextStyle style = style_;
    style.detail = detail;
    block_ = engine.layout(text_, style);
    return *block_;
}

void CachedText::draw(Vec2 corner, Color color, const DrawState &state) const {
    if (text_.empty()) return;
    Engine::get().text().draw(block(state.transform), color,
                              {state.transform.translated(corner.x, corner.y), state.opacity, state.grey});
}

void CachedText::drawShadow(Vec2 corner, Color color, const DrawState &state) const {
    if (text_.empty()) return;
    Engine::get().text().drawShadow(block(state.transform), color,
                                    {state.transform.translated(corner.x, corner.y), state.opacity, state.grey});
}

}  // namespace engine
