#include "app/ui/BriefPopup.h"

#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"

namespace ui {

BriefPopup::BriefPopup(std::string_view text) : Popup("interface/UI_Smelter_BriefBG", Outside::Closes) {
    view().onTap("Button_CloseBriefTips", [this] { close(); });
    auto *scroll = view().get<engine::ScrollView>("ScrollView_BriefContent");
    if (!scroll) return;
    auto label = std::make_shared<engine::Label>(text, 20, engine::Color{245, 211, 44, 255});
    float width = scroll->size().width;
    label->setArea({width, 0});
    // A short text makes a small window; a long one scrolls.
    scroll->setSize({width, std::clamp(label->size().height, 100.f, scroll->size().height)});
    scroll->setInnerSize({width, label->size().height});
    label->align({0, 1}, {0, scroll->innerSize().height});
    scroll->add(std::move(label));
}

}  // namespace ui
