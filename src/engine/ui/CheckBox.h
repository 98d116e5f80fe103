// A box that a tap selects or clears. Groups of which one is selected are made by the game.
#pragma once

#include "engine/graphics/NamedPicture.h"
#include "engine/ui/Widget.h"

namespace engine {

class CheckBox : public Widget {
public:
    explicit CheckBox(std::string_view box = {}, std::string_view mark = {},
                      PictureSource source = PictureSource::File);

    void setSelected(bool selected) { selected_ = selected; }  // no event
    bool selected() const { return selected_; }
    // By a tap only; after the touch handler heard of it.
    void onChange(std::function<void(bool selected)> changed) { changed_ = std::move(changed); }

    void setPictures(std::string_view box, std::string_view mark, PictureSource source = PictureSource::File);
    void setSize(Size size) override;  // else the box's own

    void touch(const Touch &touch) override;

protected:
    std::shared_ptr<Widget> cloneSelf() const override;
    void draw(Renderer &renderer, const DrawState &state) override;

private:
    void announce();

    NamedPicture box_, mark_;
    std::function<void(bool)> changed_;
    bool selected_ = false, sized_ = false;
};

}  // namespace engine
