// A picture with a title that looks pressed under the finger. Captions, badges and icons may be its children; they
// count from its centre.
#pragma once

#include <array>

#include "engine/graphics/NamedPicture.h"
#include "engine/ui/CachedText.h"
#include "engine/ui/Widget.h"

namespace engine {

class Button : public Widget {
public:
    explicit Button(std::string_view normal = {}, std::string_view pressed = {}, std::string_view disabled = {},
                    PictureSource source = PictureSource::File);

    // Without a pressed picture the normal one is drawn darker; without a disabled one it is drawn grey.
    void setPictures(std::string_view normal, std::string_view pressed = {}, std::string_view disabled = {},
                     PictureSource source = PictureSource::File);
    void setNormal(std::string_view picture, PictureSource source = PictureSource::File);
    void setPressed(std::string_view picture, PictureSource source = PictureSource::File);
    void setDisabled(std::string_view picture, PictureSource source = PictureSource::File);
    const std::string &normal() const { return pictures_[NORMAL].name(); }
    void setSliced(bool sliced) { sliced_ = sliced; }  // fixed corners, stretched edges
    void setCross(bool cross) { cross_ = cross; }      // it only closes what it stands on
    bool isCross() const { return cross_; }
    void setSize(Size size) override;  // else the normal picture's own

    void setTitle(std::string_view text) { title_.setText(text); }
    const std::string &title() const { return title_.text(); }
    void setTitleColor(Color color) { titleColor_ = color; }
    Color titleColor() const { return titleColor_; }
    void setTitleSize(float points);
    Size titleSize() const { return title_.size(); }
    void setTitleStyle(const TextStyle &style) { title_.setStyle(style); }
    void setTitleOffset(Vec2 offset) { titleOffset_ = offset; }  // from the centre

    bool pressed() const { return pressed_; }  // under a finger now

    void touch(const Touch &touch) override;
    void panned() override { pressed_ = false; }
    void onExit() override { pressed_ = false; }

protected:
    std::shared_ptr<Widget> cloneSelf() const override;
    void draw(Renderer &renderer, const DrawState &state) override;

private:
    enum Look { NORMAL, PRESSED, DISABLED };
    Look look() const;

    std::array<NamedPicture, 3> pictures_;
    CachedText title_;
    Color titleColor_;
    Vec2 titleOffset_;
    bool sliced_ = false, sized_ = false, cross_ = false, pressed_ = false;
};

}  // namespace engine
