// Blocks of the kit by the names that older windows know. New ones use ui::LayoutView, ui::onTap and ui::setBadge.
#pragma once

#include "app/ui/Badge.h"
#include "app/ui/LayoutView.h"
#include "engine/ui/TextField.h"

namespace resmng {

inline std::shared_ptr<engine::Widget> readUIJson(std::string_view file) {
    return ui::LayoutView(file).take();
}

// exBtn(button).setClickGap(1000).clicked([this] { buy(); });
class exBtn {
public:
    explicit exBtn(engine::Widget *widget, int gapMs = 0) : widget_(widget), gapMs_(gapMs) {}
    exBtn setClickGap(int milliseconds) const { return exBtn(widget_, milliseconds); }
    void clicked(std::function<void()> callback) const { ui::onTap(widget_, std::move(callback), {.gapMs = gapMs_}); }

private:
    engine::Widget *widget_;
    int gapMs_;
};

inline void createNtipsIcon(engine::Widget *button, int count) {
    ui::setBadge(button, count);
}

// A new text field in the place of another one, which the caller hides.
inline std::shared_ptr<engine::TextField> makeEdtWithTf(const engine::TextField &field) {
    return engine::TextField::inPlaceOf(field);
}

}  // namespace resmng
