/*
 * Switches a reward row between its button and a note in the button's stead, by showing one and
 * hiding the other. offer and withhold do so at once; withholdFor starts with the note and lets a
 * countdown bring the button back. isOffered reads the outcome from the button's visibility, so no
 * separate flag has to be kept in step.
 */
#include "app/game/panel/rewards/GiftRow.h"

#include "app/resmng/NumberText.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Later.h"
#include "app/ui/RedDots.h"
#include "engine/ui/Layout.h"

namespace {
constexpr const char *BUTTON = "Button_GetReward", *NOTE = "Label_RewardSourceDesc", *ICON = "ImageView_RewardIcon";
}

GiftRow::GiftRow(std::string_view type, std::string_view text, std::string_view icon) {
    view_.setText("Label_RewardType", type);
    view_.setPicture(ICON, "#" + std::string(icon));
    setText(text);
}

void GiftRow::setText(std::string_view text) const {
    view_.setText("Label_RewardDesc", text);
}

void GiftRow::onIcon(std::function<void()> action) const {
    view_.onTap(ICON, std::move(action));
}

void GiftRow::onButton(std::function<void()> action) const {
    view_.onTap(BUTTON, std::move(action));
}

void GiftRow::offer(std::string_view caption) const {
    view_.setText("Label_53878", caption);
    view_.setVisible(BUTTON, true);
    view_.setVisible(NOTE, false);
}

void GiftRow::withhold(std::string_view note, std::string_view color) const {
    view_.setVisible(BUTTON, false);
    view_.setVisible(NOTE, true);
    view_.setText(NOTE, note);
    view_.setColor(NOTE, engine::Layout::color(color));
}

void GiftRow::withholdFor(int64_t seconds) const {
    auto *note = view_.get<engine::Label>(NOTE);
    // Nothing to wait for: the row stays as it is.
    if (!note || seconds <= 0) return;
    withhold("");
    // Holds its own view of the root and not this, since a GiftRow may be a passing local of its
    // maker while the countdown runs on.
    const auto ripen = [view = ui::LayoutView(root())] {
        view.setVisible(BUTTON, true);
        view.setVisible(NOTE, false);
        recountDot(resmng::GIFT_INFO_BTN);
    };
    ui::countdown(*note, double(seconds), ripen, resmng::hoursMinutesSeconds);
}

bool GiftRow::isOffered() const {
    const engine::Widget *button = view_.get(BUTTON);
    return button && button->visible();
}
