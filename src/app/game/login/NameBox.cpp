/*
 * Fills the name field with a random name and remembers whether the player has changed it, so that
 * another gender replaces only a drawn name.
 */
#include "app/game/login/NameBox.h"

#include "app/resmng/RoleNames.h"
#include "app/resmng/Texts.h"
#include "app/ui/FrameEffect.h"
#include "engine/ui/TextField.h"

using namespace engine;

namespace {
constexpr ui::FrameEffect FIRE{"firerandomname", "huoqiu%02d.png", 0, 13, 0.1};
}

NameBox::NameBox(const ui::LayoutView &view, int gender)
    : field_(view.get<TextField>("TextField_nameinput")), gender_(gender) {
    if (Widget *button = view.get("Button_randname")) button->add(FIRE.looping(), -1);
    view.onTap("Button_randname", [this] { draw(); });
    if (field_) field_->onChange([this](const std::string &) { is_random_name = false; });
    draw();
}

std::string NameBox::text() const {
    return field_ ? resmng::trimmed(field_->text()) : "";
}

bool NameBox::isTooLong() const {
    return resmng::width(text()) > resmng::LONGEST_NAME;
}

void NameBox::setGender(int gender) {
    gender_ = gender;
    if (is_random_name) draw();
}

void NameBox::draw() {
    // The flag is set after suggest(): should that call the change handler, its false is
    // overwritten and the name still counts as drawn.
    if (field_) field_->suggest(resmng::get_random_name(gender_));
    is_random_name = true;
}
