/*
 * Gives a HUD window its layout, its way to close and the release of its own pictures. Closing
 * doesn't destroy anything here; it hands control to the callback given at construction.
 */
#include "app/ui/FeaturePanel.h"

#include <utility>

#include "engine/core/Engine.h"
#include "engine/graphics/Pictures.h"

FeaturePanel::FeaturePanel(CloseCallback close, std::string_view layout, std::string_view closeButton)
    : close_(std::move(close)) {
    if (layout.empty()) return;
    view_ = addLayout(layout);
    ui::onTap(closeButton.empty() ? view_.find("Button_close") : view_.get(closeButton), [this] { this->close(); });
}

FeaturePanel::~FeaturePanel() {
    // At shutdown the engine can be gone before the last panel, and its pictures with it.
    if (!engine::Engine::exists()) return;
    for (const std::string &path : ownPictures_) engine::Engine::get().pictures().release(path);
}

void FeaturePanel::close() {
    // The callback is taken out before it runs, so a second close, even from within it, does
    // nothing.
    if (CloseCallback callback = std::exchange(close_, nullptr)) callback();
}

float FeaturePanel::scaleToFit() const {
    constexpr float OVERHANG = 40;  // of buttons on its corners
    float screen = engine::Engine::get().screen().width, width = view_ ? view_.root()->size().width : 0;
    // A window exactly as wide as the screen keeps its size. One of 1000 on a screen of 960 gets
    // 960 / 1040, about 0.92.
    return width == screen ? 1 : std::min(1.f, screen / (width + OVERHANG));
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
