// A small window over everything else: a question, a choice, an explanation. It darkens what lies behind it, takes all
// touches, and leaves by itself.
//
//     class CountDialog : public ui::Popup { CountDialog() : Popup("interface/UI_Count") { ... } };
//     ui::showPopup(*this, std::make_shared<CountDialog>());
//
// A popup has an owner, and goes when its owner leaves the screen: so its answers may call the owner.
#pragma once

#include <functional>
#include <memory>

#include "app/ui/FeaturePanel.h"

namespace ui {

class Popup : public FeaturePanel {
public:
    enum class Outside : uint8_t { Nothing, Closes };  // what a tap beside the window does

    explicit Popup(std::string_view layout, Outside outside = Outside::Nothing, std::string_view closeButton = {});

    void onEnter() override;  // grows into its place

private:
    static constexpr int GROWTH = 7210;
};

// In the middle of the screen, above all windows: on the HUD's message layer, outside of the game on the scene. A
// handler names ui::hudOrScene() as the owner.
void showPopup(engine::Node &owner, std::shared_ptr<engine::Node> popup);
// The same as a child of its owner, in front of the others of this z.
void showPopupIn(engine::Node &host, std::shared_ptr<engine::Node> popup, int z = 0);
void closePopupsOf(engine::Node &owner);

// The owner for a widget that a refresh may replace: the window that it stands in, or else the HUD or the scene.
engine::Node &windowOf(engine::Node &widget);

// At most one popup of a kind, and what happens when a second one is asked for.
//
//     ui::PopupSlot rules_{ui::PopupSlot::Toggle};
//     rules_.open(*this, [] { return std::make_shared<ui::BriefPopup>(RULES); });
//
// A popup may leave by itself: the slot is free as soon as it has.
class PopupSlot {
public:
    enum Second : uint8_t { Ignore, Replace, Toggle };  // keep the first; close it for the second; only close it
    explicit PopupSlot(Second second = Ignore) : second_(second) {}

    using Make = std::function<std::shared_ptr<engine::Node>()>;
    bool open(engine::Node &owner, const Make &make);  // false: nothing new has come
    bool openIn(engine::Node &host, const Make &make, int z = 0);
    void close();
    engine::Node *get() const;  // null: none
    explicit operator bool() const { return get() != nullptr; }

private:
    std::shared_ptr<engine::Node> next(const Make &make);

    std::weak_ptr<engine::Node> popup_;
    Second second_;
};

}  // namespace ui
