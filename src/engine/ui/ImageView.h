// A picture that can be touched and hold other widgets; they count from its centre.
#pragma once

#include "engine/graphics/NamedPicture.h"
#include "engine/ui/Widget.h"

namespace engine {

class ImageView : public Widget {
public:
    // With a leading "#", or from PictureSource::Frame, a sheet frame; else a file. A missing one draws nothing.
    explicit ImageView(std::string_view picture = {}, PictureSource source = PictureSource::File);

    void setPicture(std::string_view name, PictureSource source = PictureSource::File);
    void setPicture(Picture picture);
    const std::string &pictureName() const { return picture_.name(); }
    const Picture &picture() const { return picture_.get(); }
    void setSliced(bool sliced) { sliced_ = sliced; }  // fixed corners, stretched edges
    bool sliced() const { return sliced_; }
    void setSize(Size size) override;  // else each picture's own

protected:
    std::shared_ptr<Widget> cloneSelf() const override;
    void draw(Renderer &renderer, const DrawState &state) override;

private:
    void fitPicture();

    NamedPicture picture_;
    bool sliced_ = false, sized_ = false;
};

}  // namespace engine
