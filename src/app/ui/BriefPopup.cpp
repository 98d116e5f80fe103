#include "app/ui/BriefPopup.h"

#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"

namespace ui {

namespace {

constexpr float BAR_ROOM = 12;  // beside the text, for the scroll bar

// Cuts a first line that ends in a colon off the text; "" when it has none.
std::string_view takeTitle(std::string_view &text) {
    constexpr std::string_view COLON = "：";
    size_t end = text.find('\n');
    if (end == text.npos || !text.substr(0, end).ends_with(COLON)) return {};
    std::string_view title = text.substr(0, end - COLON.size());
    text.remove_prefix(std::min(text.find_first_not_of('\n', end), text.size()));
    return title;
}

}  // namespace

BriefPopup::BriefPopup(std::string_view text, Outside outside) : Popup("interface/UI_Smelter_BriefBG", outside) {
    view().onTap("Button_CloseBriefTips", [this] { close(); });
    if (std::string_view title = takeTitle(text); !title.empty()) view().setText("Label_title", title);

    auto *scroll = view().get<engine::ScrollView>("ScrollView_BriefContent");
    if (!scroll) return;
    std::string lines(text);
    std::ranges::replace(lines, '\t', ' ');  // whole tabs would leave little room
    auto label = std::make_shared<engine::Label>(lines, 20, engine::Color{245, 211, 44, 255});
    label->setStyle({.size = 20, .lineHeight = 30});
    float width = scroll->size().width;
    label->setArea({width - BAR_ROOM, 0});
    // A short text makes a small window; a long one scrolls.
    scroll->setSize({width, std::clamp(label->size().height, 100.f, scroll->size().height)});
    scroll->setInnerSize({width, label->size().height});
    label->align({0, 1}, {0, scroll->innerSize().height});
    scroll->add(std::move(label));
}

void BriefPopup::offer(std::string_view caption, std::function<void()> action) {
    view().setVisible("Panel_offer", true);
    view().setText("Button_offer", caption);
    view().onTap("Button_offer", [this, action = std::move(action)] {
        close();
        action();
    });
}

}  // namespace ui
