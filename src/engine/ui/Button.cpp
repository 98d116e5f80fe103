#include "engine/ui/Button.h"

namespace engine {

namespace {

constexpr Color PRESSED_TINT{190, 190, 190, 255};
constexpr float DISABLED_TITLE = 0.55f;  // opacity

Color product(Color a, Color b) {
    return {uint8_t(a.r * b.r / 255), uint8_t(a.g * b.g / 255), uint8_t(a.b * b.b / 255), uint8_t(a.a * b.a / 255)};
}

}  // namespace

Button::Button(std::string_view normal, std::string_view pressed, std::string_view disabled, PictureSource source) {
    setTouchable(true);
    if (!normal.empty()) setPictures(normal, pressed, disabled, source);
}

void Button::setPictures(std::string_view normal, std::string_view pressed, std::string_view disabled,
                         PictureSource source) {
    setNormal(normal, source);
    setPressed(pressed, source);
    setDisabled(disabled, source);
}

void Button::setNormal(std::string_view picture, PictureSource source) {
    NamedPicture &normal = pictures_[NORMAL];
    normal.set(picture, source);
    if (!sized_ && normal && normal.get()) Node::setSize(normal.size());
}

void Button::setPressed(std::string_view picture, PictureSource source) {
    pictures_[PRESSED].set(picture, source);
}
void Button::setDisabled(std::string_view picture, PictureSource source) {
    pictures_[DISABLED].set(picture, source);
}

void Button::setSize(Size size) {
    sized_ = true;
    Node::setSize(size);
}

void Button::setTitleSize(float points) {
    TextStyle style = title_.style();
    style.size = points;
    title_.setStyle(style);
}

void Button::touch(const Touch &touch) {
    switch (touch.phase) {
        case TouchPhase::Began:
            pressed_ = true;
            break;
        case TouchPhase::Moved:
            pressed_ = pressed_ && hit(touch.current);
            break;
        default:
            pressed_ = false;
    }
    Widget::touch(touch);
}

Button::Look Button::look() const {
    if (!bright()) return DISABLED;
    return pressed_ || focused() ? PRESSED : NORMAL;
}

void Button::draw(Renderer &renderer, const DrawState &state) {
    Look look = this->look();
    bool own = look != NORMAL && pictures_[look];
    Color tint = look == PRESSED && !own ? product(this->tint(), PRESSED_TINT) : this->tint();
    pictures_[own ? look : NORMAL].draw(renderer, {0, 0, size().width, size().height}, state, tint, sliced_);

    if (title_.text().empty()) return;
    Size text = title_.size();
    DrawState titleState = state;
    if (look == DISABLED) titleState.opacity *= DISABLED_TITLE;
    title_.draw(Vec2{(size().width - text.width) / 2, (size().height - text.height) / 2} + titleOffset_, titleColor_,
                titleState);
}

std::shared_ptr<Widget> Button::cloneSelf() const {
    auto copy = std::make_shared<Button>();
    copy->pictures_ = pictures_;
    copy->title_ = title_;
    copy->titleColor_ = titleColor_;
    copy->titleOffset_ = titleOffset_;
    copy->sliced_ = sliced_;
    copy->sized_ = sized_;
    copy->cross_ = cross_;
    return copy;
}

}  // namespace engine
