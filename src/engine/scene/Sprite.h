// A picture on the stage; and plain coloured areas.
#pragma once

#include "engine/graphics/NamedPicture.h"
#include "engine/scene/Node.h"

namespace engine {

// Its children count from its lower left corner; its anchor is its centre.
class Sprite : public Node {
public:
    // A file, or with a leading "#" a sheet frame. A missing picture draws nothing and has no size.
    explicit Sprite(std::string_view picture = {});
    explicit Sprite(Picture picture);

    // Takes over the picture's size unless setSize was called.
    void setPicture(std::string_view name);
    void setPicture(Picture picture);
    const Picture &picture() const { return picture_.get(); }
    void setSize(Size size) override;
    void setStanding(bool standing);  // anchored at the foot of each picture that it shows: figures and effects
    void setSliced(bool sliced) { sliced_ = sliced; }  // fixed corners, stretched edges
    void setBlend(Blend blend) { blend_ = blend; }

protected:
    void draw(Renderer &renderer, const DrawState &state) override;

private:
    void fit();

    NamedPicture picture_;
    bool sized_ = false, sliced_ = false, standing_ = false;
    Blend blend_ = Blend::Normal;
};

// A rectangle of one colour; without a size it covers the screen.
class ColorLayer : public Node {
public:
    explicit ColorLayer(Color color, Size size = {});
    void setColor(Color color) { color_ = color; }
    Color color() const { return color_; }

protected:
    void draw(Renderer &renderer, const DrawState &state) override;

private:
    Color color_;
};

}  // namespace engine
