// A picture by its name, as sprites and widgets hold it: fetched when first needed, and again when pictures were
// painted anew for another output scale. One that has gone from the cache meanwhile stays as it is.
#pragma once

#include <string>
#include <string_view>

#include "engine/graphics/Pictures.h"
#include "engine/graphics/Renderer.h"

namespace engine {

class NamedPicture {
public:
    // With a leading "#", or from PictureSource::Frame, a sheet frame; else a file. "" is no picture.
    void set(std::string_view name, PictureSource source = PictureSource::File);
    void set(Picture picture);  // one without a name: a cut-out part, say

    const std::string &name() const { return name_; }
    PictureSource source() const { return source_; }
    const Picture &get() const;
    // Whether get() would be quick. If not, the picture is made in the background; ask again in a later frame.
    bool prefetch() const;
    Size size() const { return get().size; }  // natural
    explicit operator bool() const { return !name_.empty() || picture_; }

    void draw(Renderer &renderer, const Rect &target, const DrawState &state, Color tint, bool sliced,
              Blend blend = Blend::Normal) const;

private:
    std::string name_;
    PictureSource source_ = PictureSource::File;
    mutable Picture picture_;
    mutable uint32_t generation_ = NEVER;
    static constexpr uint32_t NEVER = ~0u;
};

}  // namespace engine
