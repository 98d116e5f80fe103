// A small window over everything else: a question, a choice, an explanation. It darkens what lies behind it, takes all
// touches, and leaves by itself.
//
//     class CountDialog : public ui::Popup { CountDialog() : Popup("interface/UI_Count") { ... } };
//     ui::showPopup(std::make_shared<CountDialog>());
#pragma once

#include <functional>
#include <memory>

#include "app/ui/FeaturePanel.h"

namespace ui {

class Popup : public FeaturePanel {
public:
    enum class Outside : uint8_t { Nothing, Closes };  // what a tap beside the window does

    explicit Popup(std::string_view layout, Outside outside = Outside::Nothing);

    void onEnter() override;  // grows into its place

private:
    static constexpr int GROWTH = 7210;
};

// In the middle of the screen, in front of the host's other children. Without a host it stands above all windows: on
// the HUD's message layer, outside of the game on the scene.
void showPopup(std::shared_ptr<engine::Node> popup, engine::Node *host = nullptr, int z = 0);

// At most one popup of a kind, and what happens when a second one is asked for.
//
//     ui::PopupSlot rules_{ui::PopupSlot::Toggle};
//     view().onTap("Button_rules", [this] { rules_.open([] { return std::make_shared<ui::BriefPopup>(RULES); }); });
//
// A popup may leave by itself: the slot is free as soon as it has.
class PopupSlot {
public:
    enum Second : uint8_t { Ignore, Replace, Toggle };  // keep the first; close it for the second; only close it
    explicit PopupSlot(Second second = Ignore) : second_(second) {}

    using Make = std::function<std::shared_ptr<engine::Node>()>;
    bool open(const Make &make, engine::Node *host = nullptr, int z = 0);  // false: nothing new has come
    void close();
    engine::Node *get() const;  // null: none
    explicit operator bool() const { return get() != nullptr; }

private:
    std::weak_ptr<engine::Node> popup_;
    Second second_;
};

}  // namespace ui
