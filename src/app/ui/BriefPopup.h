// The rules of a feature, in a text that scrolls when it is long. A first line that ends in a colon is its
// title. A tap on the cross or beside it closes it.
//
//     ui::PopupSlot rules_{ui::PopupSlot::Toggle};
//     rules_.open(*this, [] { return std::make_shared<ui::BriefPopup>(RULES); });
#pragma once

#include <string_view>

#include "app/ui/Popup.h"

namespace ui {

class BriefPopup : public Popup {
public:
    explicit BriefPopup(std::string_view text, Outside outside = Outside::Closes);

    // A button below the text. It closes the popup, too.
    void offer(std::string_view caption, std::function<void()> action);
};

}  // namespace ui
