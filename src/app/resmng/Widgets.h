// Widgets by the names that older windows know. New ones use the kit: ui::LayoutView, ui::onTap, ui::TabGroup,
// ui::setBadge, and "input" in a layout.
#pragma once

#include <functional>
#include <memory>
#include <string_view>

#include "engine/scene/Sprite.h"
#include "engine/ui/TextField.h"

namespace resmng {

// A layout as a window over the whole screen: centred on its place, with "Panel_Auto" as large as the screen.
std::shared_ptr<engine::Widget> readUIJson(std::string_view file);

// exBtn(button).setClickGap(1000).clicked([this] { buy(); });
class exBtn {
public:
    explicit exBtn(engine::Widget *widget) : widget_(widget) {}
    exBtn &setClickGap(int milliseconds);  // taps closer together than that are ignored
    exBtn &clicked(std::function<void()> callback);

private:
    engine::Widget *widget_;
    int gap_ = 0;
};

// The red dot alone. Hidden for 0.
std::shared_ptr<engine::Sprite> createNtipsIcon(int count);

// A new text field in the place of another one, which the caller hides.
struct EditBoxOptions {
    engine::Color fontColor{210, 180, 72, 255};
    float fontSize = 20;
    int maxLen = 0;  // 0: the old field's
    std::string_view placeHolder;
    engine::InputMode inputMode = engine::InputMode::Decimal;
};
std::shared_ptr<engine::TextField> makeEdtWithTf(const engine::TextField &field, const EditBoxOptions &options = {});

}  // namespace resmng
