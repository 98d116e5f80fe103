#include "app/ui/FeaturePanel.h"

#include "engine/core/Engine.h"
#include "engine/graphics/Pictures.h"

FeaturePanel::FeaturePanel(CloseCallback close, std::string_view layout) : close_(std::move(close)) {
    if (layout.empty()) return;
    view_ = addLayout(layout);
    view_.onTap("Button_close", [this] { this->close(); });
}

FeaturePanel::~FeaturePanel() {
    if (!engine::Engine::exists()) return;
    for (const std::string &path : ownPictures_) engine::Engine::get().pictures().release(path);
}

void FeaturePanel::close() {
    if (CloseCallback callback = std::exchange(close_, nullptr)) callback();
}

ui::LayoutView FeaturePanel::addLayout(std::string_view file, int z) {
    ui::LayoutView view(file);
    if (!view) return view;
    engine::Widget *root = view.root();
    root->align({0.5, 0.5}, {0, 0});
    root->setTouchable(true);  // what the panel covers gets no touches
    add(view.take(), z);
    return view;
}
