/*
 * Finds widgets by name in a layout, or in a part of one, and hands them taps, texts, pictures and
 * states. The methods only resolve the name; the free functions of the same names do the wiring
 * and also serve widgets got elsewhere. A failed look-up ends in `complain`, which logs the path
 * to the layout, and the call then does nothing.
 */
#include "app/ui/LayoutView.h"

#include "app/game/audio/GameAudio.h"
#include "engine/core/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/DigitLabel.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ProgressBar.h"

namespace ui {

void playClick() {
    GameAudio::playSound(resmng::GameSound::sound_click_btn);
}

void onTap(engine::Widget *widget, std::function<void()> action, TapOptions options) {
    if (!widget) return;
    widget->setTouchable(true);
    widget->setTapGap(options.gapMs);
    // The click comes before the action, and an empty action still clicks.
    widget->onTap([action = std::move(action), sound = options.sound] {
        if (sound) playClick();
        if (action) action();
    });
}

void onQuietTap(engine::Widget *widget, std::function<void()> action) {
    onTap(widget, std::move(action), {.sound = false});
}

// After 0.4 s the action runs 12 times, 0.12 s apart, then every 0.04 s; the fast pace thus begins
// 1.84 s after the touch.
void onHold(engine::Widget *widget, std::function<void()> action) {
    if (!widget) return;
    constexpr int HELD = 7230;
    // Shared by the touch handler and the running action, so that the release knows whether the
    // hold has acted.
    auto repeated = std::make_shared<bool>(false);
    widget->onTouch([widget, repeated, action = std::move(action)](const engine::Touch &touch) {
        if (touch.phase == engine::TouchPhase::Moved) return;
        // Each phase but Moved stops the repetition, so a new touch can't run beside an old one.
        widget->stopByTag(HELD);
        if (touch.phase == engine::TouchPhase::Began) {
            *repeated = false;
            auto act = engine::call([repeated, action] {
                *repeated = true;
                action();
            });
            widget->run(
                engine::sequence({engine::delay(0.4), engine::repeat(engine::sequence({act, engine::delay(0.12)}), 12),
                                  engine::repeatForever(engine::sequence({act, engine::delay(0.04)}))}),
                HELD);
        } else if (touch.phase == engine::TouchPhase::Ended && !*repeated) {
            // A touch shorter than 0.4 s acts here, once. After a hold the release adds nothing.
            playClick();
            action();
        }
    });
}

LayoutView::LayoutView(std::string_view file) : loaded_(engine::Layout::load(file)), root_(loaded_.get()) {
    // "interface/UI_Bag" gives "UI_Bag". Without a slash, npos + 1 wraps to 0 and the whole name
    // is taken.
    if (root_ && root_->name().empty()) root_->setName(std::string(file.substr(file.rfind('/') + 1)));
}

// A root without a name of its own bears that of its file, so the way down from it tells the layout.
void LayoutView::complain(std::string_view name) const {
    // An empty view stays silent, so a missing part is logged once and not again for each name
    // below it.
    if (!root_) return;
    std::string way;
    for (const engine::Node *node = root_; node; node = node->parent())
        if (!node->name().empty()) way.insert(0, node->name() + "/");
    // `has` looks for a widget of whatever kind, so a hit here means that only the wanted type
    // didn't match.
    engine::logError("layout: %s%s %s", way.c_str(), std::string(name).c_str(),
                     has(name) ? "is of another kind" : "is missing");
}

void LayoutView::onTap(std::string_view name, std::function<void()> action, TapOptions options) const {
    ui::onTap(get(name), std::move(action), options);
}

void LayoutView::onQuietTap(std::string_view name, std::function<void()> action) const {
    ui::onQuietTap(get(name), std::move(action));
}

void LayoutView::setText(std::string_view name, std::string_view text) const {
    // `find` rather than `get`: nothing is logged until all three kinds have been tried. A null
    // widget fails each cast and ends in `complain`.
    engine::Widget *widget = find(name);
    if (auto *label = dynamic_cast<engine::Label *>(widget)) return label->setText(text);
    if (auto *button = dynamic_cast<engine::Button *>(widget)) return button->setTitle(text);
    if (auto *digits = dynamic_cast<engine::DigitLabel *>(widget)) return digits->setText(text);
    complain(name);
}

void LayoutView::setColor(std::string_view name, engine::Color color) const {
    if (auto *label = get<engine::Label>(name)) label->setColor(color);
}

void LayoutView::setPicture(std::string_view name, std::string_view picture) const {
    engine::Widget *widget = find(name);
    if (auto *image = dynamic_cast<engine::ImageView *>(widget)) return image->setPicture(picture);
    if (auto *button = dynamic_cast<engine::Button *>(widget)) return button->setNormal(picture);
    complain(name);
}

void LayoutView::setPercent(std::string_view name, double value, double maximum) const {
    // 30 of 40 gives 75.
    if (auto *bar = get<engine::ProgressBar>(name)) bar->setPercent(maximum > 0 ? value / maximum * 100 : 0);
}

void LayoutView::setVisible(std::string_view name, bool visible) const {
    if (engine::Widget *widget = get(name)) widget->setVisible(visible);
}

void LayoutView::setActive(std::string_view name, bool active) const {
    if (engine::Widget *widget = get(name)) widget->setActive(active);
}

void LayoutView::setBright(std::string_view name, bool bright) const {
    if (engine::Widget *widget = get(name)) widget->setBright(bright);
}

}  // namespace ui
