/*
 * Builds the main character's figure from a pedestal, a model and power digits, and remembers the
 * looks it wears. The constructor takes dress and power from role(); after that tryOn() changes
 * one entry and setDress() the whole list. Both hand the model the full list, and only if
 * something differs.
 */
#include "app/ui/TryOnFigure.h"

#include "app/game/model/UserDataInfo.h"
#include "app/ui/HeroView.h"
#include "app/ui/PowerDigits.h"
#include "engine/scene/Sprite.h"
#include "native/role/GameRole.h"

namespace ui {

namespace {

constexpr float FIGURE_SCALE = 2.1f;
constexpr float FEET = 72;    // above the place's lower edge
constexpr float POWER = -52;  // below the feet
constexpr engine::Size PEDESTAL{210, 70};

}  // namespace

TryOnFigure::TryOnFigure() {
    auto *pedestal = add(std::make_shared<engine::Sprite>("interface/big_pucture/juesediban.png"), -2);
    // Each axis has its own factor, so the picture comes out at 210 by 70 whatever its size.
    pedestal->setScale(PEDESTAL.width / pedestal->size().width, PEDESTAL.height / pedestal->size().height);
    model_ = add(std::make_shared<HeroView>());
    model_->setScale(FIGURE_SCALE);
    power_ = add(std::make_shared<PowerDigits>());
    power_->align({0.5, 0.5}, {0, POWER});
    // Needs model_ to be there already, since a dress that differs from the empty dress_ goes
    // straight to it.
    dressAsIs();
    setPower(role().mGS);
}

void TryOnFigure::tryOn(int part, int look) {
    // The length of the last dress set decides which parts exist; others are ignored.
    if (part < 0 || part >= int(dress_.size()) || dress_[size_t(part)] == look) return;
    dress_[size_t(part)] = look;
    model_->setDress(dress_);
}

void TryOnFigure::dressAsIs() {
    setDress(role().getDress());
}

void TryOnFigure::setDress(std::vector<int> dress) {
    if (dress == dress_) return;
    dress_ = std::move(dress);
    model_->setDress(dress_);
}

void TryOnFigure::setPower(int power) {
    power_->setPower(power);
}

void TryOnFigure::showPower(bool shown) {
    power_->setVisible(shown);
}

void TryOnFigure::turnRight() {
    model_->turnRight();
}

TryOnFigure *figureIn(engine::Widget &place) {
    auto *figure = place.add(std::make_shared<TryOnFigure>());
    // The node's own place is where the feet stand: in a place 220 wide that is 110 across and 72
    // up, before childOrigin() is taken off.
    figure->setPosition(engine::Vec2{place.size().width / 2, FEET} - place.childOrigin());
    return figure;
}

}  // namespace ui

std::shared_ptr<ui::TryOnFigure> getHeroModel() {
    // A gender of 0 gives no figure.
    return role().mGender ? std::make_shared<ui::TryOnFigure>() : nullptr;
}
