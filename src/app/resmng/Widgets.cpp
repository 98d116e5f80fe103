/*
 * Helpers around engine widgets: loading a layout, handling taps on a button, making a notice dot
 * and replacing a text field.
 */
#include "app/resmng/Widgets.h"

#include "app/ui/LayoutView.h"
#include "engine/core/Engine.h"
#include "engine/ui/Layout.h"

namespace resmng {

std::shared_ptr<engine::Widget> readUIJson(std::string_view file) {
    std::shared_ptr<engine::Widget> root = engine::Layout::load(file);
    if (!root) return nullptr;
    root->setAnchor({0.5, 0.5});
    root->setTouchable(true);
    // Screens differ in size, so this panel is stretched to the present one; a layout without it
    // stays as loaded.
    if (engine::Node *area = root->find("Panel_Auto")) area->setSize(engine::Engine::get().screen());
    return root;
}

exBtn &exBtn::setClickGap(int milliseconds) {
    gap_ = milliseconds;
    // The gap may be set before or after clicked: that call passes on the kept value, while a
    // later change goes to the widget itself.
    if (widget_) widget_->setTapGap(gap_);
    return *this;
}

exBtn &exBtn::clicked(std::function<void()> callback) {
    ui::onTap(widget_, std::move(callback), {.gapMs = gap_});
    return *this;
}

std::shared_ptr<engine::Sprite> createNtipsIcon(int count) {
    auto dot = std::make_shared<engine::Sprite>("#tishi.png");
    dot->setPosition(45, 15);
    // Only 0 hides the dot. The number itself is not drawn.
    dot->setVisible(count != 0);
    return dot;
}

std::shared_ptr<engine::TextField> makeEdtWithTf(const engine::TextField &field, const EditBoxOptions &options) {
    std::shared_ptr<engine::TextField> own = engine::TextField::inPlaceOf(field);
    own->setColor(options.fontColor);
    own->setFontSize(options.fontSize);
    if (options.maxLen > 0) own->setMaxLength(options.maxLen);
    own->setPlaceholder(options.placeHolder);
    own->setInputMode(options.inputMode);
    own->setTouchable(true);
    return own;
}

}  // namespace resmng
