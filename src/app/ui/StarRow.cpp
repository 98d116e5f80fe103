/*
 * Adds dark stars to a row, lights the first so many by changing their pictures, and can play an
 * effect on the last lit one.
 */
#include "app/ui/StarRow.h"

#include "app/ui/FrameEffect.h"

namespace ui {

namespace {
constexpr const char *LIT = "#soul.png", *DARK = "#soul_bg.png";
constexpr float STAR_SIZE = 28;
}  // namespace

StarRow::StarRow(engine::Widget *row, int count, std::string_view name) {
    // Names count from 1, while stars_ counts from 0. Without a row there are no stars.
    for (int i = 1; row && i <= count; ++i) {
        auto star = std::make_shared<engine::ImageView>(DARK);
        star->setName(std::string(name) + std::to_string(i));
        star->setSize({STAR_SIZE, STAR_SIZE});
        stars_.push_back(row->add(std::move(star)));
    }
}

void StarRow::light(int count) {
    // Of 5 stars, 8 lights 5 and -1 lights none, so that lit_ - 1 is a valid index in celebrate()
    // whenever lit_ is above 0.
    lit_ = std::clamp(count, 0, int(stars_.size()));
    for (int i = 0; i < int(stars_.size()); ++i) stars_[size_t(i)]->setPicture(i < lit_ ? LIT : DARK);
}

void StarRow::celebrate() {
    if (lit_ > 0) stars_[size_t(lit_ - 1)]->add(SOUL_UP.once());
}

}  // namespace ui
