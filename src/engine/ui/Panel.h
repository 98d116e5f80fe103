// An area that holds other widgets: a window, a tab's page, a row, a shield over the screen.
//
// Children count from its lower left corner, which is its anchor too. It draws its fill, then its background picture,
// then the children.
#pragma once

#include "engine/graphics/NamedPicture.h"
#include "engine/ui/Widget.h"

namespace engine {

class Panel : public Widget {
public:
    explicit Panel(Size size = {});

    // The fill's own alpha doesn't touch the children. Without alpha (the default) nothing is filled.
    void setFill(Color color) { fill_ = color; }
    Color fill() const { return fill_; }
    // Stretched over the panel with fixed corners; "" for none.
    void setBackground(std::string_view picture, PictureSource source = PictureSource::File);
    const std::string &background() const { return background_.name(); }

    // Children are drawn and touched only within the panel. Off by default.
    void setClipping(bool clipping) { clipping_ = clipping; }
    bool clips() const override { return clipping_; }

protected:
    std::shared_ptr<Widget> cloneSelf() const override;
    void copyPanel(const Panel &from);
    void draw(Renderer &renderer, const DrawState &state) override;

private:
    Color fill_{0, 0, 0, 0};
    NamedPicture background_;
    bool clipping_ = false;
};

}  // namespace engine
