#include "app/game/main/PowerChange.h"

#include <cstdlib>

#include "engine/core/Engine.h"
#include "engine/core/Random.h"
#include "engine/scene/Sprite.h"
#include "engine/ui/DigitLabel.h"
#include "engine/ui/Label.h"

using namespace engine;

namespace {

constexpr double FIRST_ROLL = 0.5, NEXT_ROLL = 0.2, ROLL = 0.15;
constexpr Size DIGIT{18, 21};

std::string padded(int number, size_t places) {
    std::string digits = std::to_string(number);
    return std::string(places - digits.size(), ' ') + digits;
}

}  // namespace

PowerChange::PowerChange(int before, int now) {
    size_t places = std::max(std::to_string(before).size(), std::to_string(now).size());
    std::string after = padded(now, places);
    text_ = padded(before, places);

    auto *caption = add(std::make_shared<Sprite>("#zhandouli.png"));
    digits_ = add(std::make_shared<DigitLabel>(text_, "interface/big_pucture/power.png", DIGIT));
    digits_->align({0, 0.5}, {caption->size().width / 2 + 8, 0});
    end_ = digits_->position().x + digits_->size().width * 1.3f;
    digits_->setScale(1.3f);

    // Units first.
    for (size_t i = 1; i <= places; ++i)
        if (size_t place = places - i; text_[place] != after[place])
            roll(place, after[place], FIRST_ROLL + NEXT_ROLL * double(i));
    double end = FIRST_ROLL + NEXT_ROLL * double(places) + ROLL;
    setScale(0.1f);
    run(scaleTo(0.2, 1));
    run(sequence({delay(end), call([this, change = now - before] { showDifference(change); }), delay(1), fadeOut(0.2),
                  removeSelf()}));
}

void PowerChange::roll(size_t place, char digit, double start) {
    auto spin = [this, place, digit](Node &, float share) {
        text_[place] = share < 1 ? char('0' + Engine::get().random().between(0, 9)) : digit;
        digits_->setText(text_);
    };
    run(sequence({delay(start), tween(ROLL, 0, 1, spin)}));
}

void PowerChange::showDifference(int difference) {
    bool gain = difference > 0;
    auto *label = add(std::make_shared<Label>((gain ? "+" : "") + std::to_string(difference), 24,
                                              gain ? Color{127, 227, 109, 255} : Color{255, 109, 86, 255}));
    label->setOutline(2);
    label->align({0, 0.5}, {end_, 10});
    label->run(moveBy(1, {0, 20}));
}
