/*
 * Turns the rectangles of a frame into corners in pixels and gathers them into batches that share
 * a texture and a clip. A frame begins with clear; then each add either cuts an upright rectangle
 * to the clip itself or passes a turned one on whole, and both end in push. Corners are stored in
 * the order they were added, so later ones lie on top.
 */
#include "engine/graphics/Quads.h"

namespace engine {

std::array<SDL_Vertex, 4> quadOf(const Affine &toPixels, const Rect &target, const Rect &texels, SDL_Color color) {
    auto corner = [&](float x, float y, float u, float v) {
        Vec2 at = toPixels.apply({x, y});
        return SDL_Vertex{{at.x, at.y}, color, {u, v}};
    };
    // The target's y runs upwards and the texels' downwards, so the target's top goes with the
    // first texel line.
    return {corner(target.x, target.top(), texels.x, texels.y),
            corner(target.right(), target.top(), texels.right(), texels.y),
            corner(target.right(), target.y, texels.right(), texels.top()),
            corner(target.x, target.y, texels.x, texels.top())};
}

void Quads::clear(const PixelBox &stage) {
    stage_ = clip_ = stage;
    batches_.clear();
    corners_.clear();
}

void Quads::push(const std::shared_ptr<Texture> &texture, const PixelBox &clip, const std::array<SDL_Vertex, 4> &quad) {
    // Only the last batch can grow. Joining an earlier one would draw the rectangle beneath what
    // came in between.
    if (batches_.empty() || batches_.back().texture != texture || batches_.back().clip != clip) {
        batches_.push_back({texture, clip, int(corners_.size()), 0});
    }
    corners_.insert(corners_.end(), quad.begin(), quad.end());
    batches_.back().corners += 4;
}

// Cut here and not by the card, so that lists and windows with a clip of their own still share a batch.
void Quads::addUpright(const std::shared_ptr<Texture> &texture, Vec2 topLeft, Vec2 bottomRight, const Rect &texels,
                       SDL_Color color) {
    float left = topLeft.x, top = topLeft.y, right = bottomRight.x, bottom = bottomRight.y;
    float width = float(texture->width()), height = float(texture->height());
    float u0 = texels.x / width, u1 = texels.right() / width, v0 = texels.y / height, v1 = texels.top() / height;
    // A mirrored rectangle gets its edges in order, and the texels swap along with them, so it
    // still shows mirrored.
    if (left > right) std::swap(left, right), std::swap(u0, u1);
    if (top > bottom) std::swap(top, bottom), std::swap(v0, v1);
    // Shortens one axis and moves the texels in proportion. From -10 to 90 with texels 0 to 1 and
    // a low of 0, a pixel is worth 0.01, so the texels then begin at 0.1. False when nothing is
    // left.
    auto cut = [](float &from, float &to, float &texelFrom, float &texelTo, int low, int high) {
        if (from >= float(high) || to <= float(low) || from >= to) return false;
        float perPixel = (texelTo - texelFrom) / (to - from);
        if (from < float(low)) texelFrom += (float(low) - from) * perPixel, from = float(low);
        if (to > float(high)) texelTo -= (to - float(high)) * perPixel, to = float(high);
        return true;
    };
    if (!cut(left, right, u0, u1, clip_.left, clip_.right) || !cut(top, bottom, v0, v1, clip_.top, clip_.bottom))
        return;
    // Already cut, so the stage serves as the clip and the batch can go on across changes of clip.
    push(texture, stage_,
         {{{{left, top}, color, {u0, v0}},
           {{right, top}, color, {u1, v0}},
           {{right, bottom}, color, {u1, v1}},
           {{left, bottom}, color, {u0, v1}}}});
}

void Quads::add(const std::shared_ptr<Texture> &texture, const Affine &toPixels, const Rect &target, const Rect &texels,
                SDL_Color color) {
    if (clip_.empty()) return;
    if (toPixels.axisAligned()) {
        return addUpright(texture, toPixels.apply({target.x, target.top()}), toPixels.apply({target.right(), target.y}),
                          texels, color);
    }
    float u = 1 / float(texture->width()), v = 1 / float(texture->height());
    // quadOf wants shares of the texture, so the texels are divided by its size.
    auto quad = quadOf(toPixels, target, {texels.x * u, texels.y * v, texels.width * u, texels.height * v}, color);
    auto [left, right] = std::minmax({quad[0].position.x, quad[1].position.x, quad[2].position.x, quad[3].position.x});
    auto [top, bottom] = std::minmax({quad[0].position.y, quad[1].position.y, quad[2].position.y, quad[3].position.y});
    float low = float(clip_.left), high = float(clip_.right), upper = float(clip_.top), lower = float(clip_.bottom);
    if (left >= high || right <= low || top >= lower || bottom <= upper) return;
    // A turned rectangle can't be cut by moving its edges. It carries the clip only if it sticks
    // out, and so breaks a batch only then.
    bool inside = left >= low && right <= high && top >= upper && bottom <= lower;
    push(texture, inside ? stage_ : clip_, quad);
}

}  // namespace engine
