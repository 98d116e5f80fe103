/*
 * Shows the old number on a plate, rolls its changed digits one after another from the units up,
 * then reveals the difference, fades out and calls back. The whole course is fixed in the
 * constructor as delayed actions; text_ is the state they share, and each roll writes only its own
 * place in it.
 */
#include "app/game/main/PowerChange.h"

#include "engine/core/Engine.h"
#include "engine/core/Random.h"
#include "engine/scene/Sprite.h"
#include "engine/ui/DigitLabel.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"

using namespace engine;

namespace {

constexpr double FIRST_ROLL = 0.5, NEXT_ROLL = 0.2, ROLL = 0.15, STAY = 1;
constexpr Size DIGIT{18, 21};
constexpr float DIGIT_SCALE = 1.3f, GAP = 8, PLATE_PAD = 20, PLATE_HEIGHT = 46;

// Fills up with blanks on the left: 95 in 3 places becomes " 95". The number must fit, because the
// unsigned subtraction would wrap around otherwise.
std::string padded(int number, size_t places) {
    std::string digits = std::to_string(number);
    return std::string(places - digits.size(), ' ') + digits;
}

// The difference comes in 64 bits, since that of two ints may not fit an int. Only the plus has to
// be added, as a minus comes with the number.
std::shared_ptr<Label> differenceLabel(int64_t difference) {
    const bool gain = difference > 0;
    return std::make_shared<Label>((gain ? "+" : "") + std::to_string(difference), 24,
                                   Layout::color(gain ? "good" : "bad"));
}

// In one line, on a plate that is as large as the host.
void addOnPlate(Node &host, std::initializer_list<std::shared_ptr<Node>> pieces) {
    auto widthOf = [](const Node &piece) { return piece.size().width * piece.scaleX(); };
    // Starting at -GAP cancels the gap counted after the last piece: widths 60, 100 and 40 give
    // 216.
    float width = -GAP;
    for (const auto &piece : pieces) width += widthOf(*piece) + GAP;

    auto *plate = host.add(std::make_shared<ImageView>("tip.png"));
    plate->setSliced(true);
    plate->setSize({width + 2 * PLATE_PAD, PLATE_HEIGHT});
    host.setSize(plate->size());
    plate->align({0, 0}, {0, 0});
    float x = -width / 2;
    for (const auto &piece : pieces) {
        plate->add(piece)->align({0, 0.5}, {x, 0});
        x += widthOf(*piece) + GAP;
    }
}

}  // namespace

PowerChange::PowerChange(int before, int now, std::function<void()> faded) {
    // Both numbers get the places of the longer one, so that their digits can be compared place by
    // place.
    size_t places = std::max(std::to_string(before).size(), std::to_string(now).size());
    std::string after = padded(now, places);
    text_ = padded(before, places);

    auto caption = std::make_shared<Sprite>("#zhandouli.png");
    auto digits = std::make_shared<DigitLabel>(text_, "interface/big_pucture/power.png", DIGIT);
    std::shared_ptr<Label> difference = differenceLabel(int64_t(now) - before);
    digits_ = digits.get();
    digits->setScale(DIGIT_SCALE);
    // Though hidden, it already counts in the plate's width, so the plate doesn't grow when it
    // appears.
    difference->setVisible(false);
    addOnPlate(*this, {caption, digits, difference});

    // Units first.
    for (size_t i = 1; i <= places; ++i)
        if (size_t place = places - i; text_[place] != after[place])
            roll(place, after[place], FIRST_ROLL + NEXT_ROLL * double(i));
    // From 1999 to 2050 the rolls start at 0.7, 0.9, 1.1 and 1.3 seconds, and the end is 1.45.
    // Unchanged digits skip their roll but keep their time.
    double end = FIRST_ROLL + NEXT_ROLL * double(places) + ROLL;
    setAnchor({0.5, 0.5});
    setScale(0.1f);
    run(scaleTo(0.2, 1));
    difference->run(sequence({delay(end), show()}));
    run(sequence({delay(end + STAY), fadeOut(0.2), call(std::move(faded))}));
}

void PowerChange::roll(size_t place, char digit, double start) {
    auto spin = [this, place, digit](Node &, float share) {
        // Random digits run until the share reaches 1, which sets the final one. A blank rolls
        // too, as in 95 to 102.
        text_[place] = share < 1 ? char('0' + Engine::get().random().between(0, 9)) : digit;
        digits_->setText(text_);
    };
    run(sequence({delay(start), tween(ROLL, 0, 1, spin)}));
}
