#include "app/ui/Popup.h"

#include "app/game/main/GameUILayer.h"
#include "app/scenes/LayerManager.h"
#include "engine/core/Engine.h"
#include "engine/ui/Panel.h"

namespace ui {

namespace {

constexpr engine::Color SHADE{0, 0, 0, 130};
constexpr int ABOVE_SCREENS = 100;

}  // namespace

Popup::Popup(std::string_view layout, Outside outside) : FeaturePanel([this] { remove(); }, layout) {
    // So large that it covers the screen wherever the popup stands.
    engine::Size screen = engine::Engine::get().screen();
    auto *shade = add(std::make_shared<engine::Panel>(engine::Size{screen.width * 3, screen.height * 3}), -1);
    shade->align({0.5, 0.5}, {0, 0});
    shade->setFill(SHADE);
    shade->setTouchable(true);
    if (outside == Outside::Closes) onTap(shade, [this] { close(); });
}

void Popup::onEnter() {
    engine::Widget *window = view().root();
    if (!window || window->isRunning(GROWTH)) return;
    window->setScale(0.9f);
    window->run(engine::ease(engine::Easing::SineOut, engine::scaleTo(0.1, 1)), GROWTH);
}

void showPopup(std::shared_ptr<engine::Node> popup, engine::Node *host, int z) {
    if (!popup) return;
    if (!host) {
        GameUILayer *hud = LayerManager::getInstance().getUILayer();
        host = hud ? hud->msg_layer_ : engine::Engine::get().scene();
        if (!hud) z += ABOVE_SCREENS;
    }
    popup->setPosition(host->ownPoint(engine::Engine::get().center()) - host->childOrigin());
    host->addChild(std::move(popup), z);
}

bool PopupSlot::open(const Make &make, engine::Node *host, int z) {
    if (get()) {
        if (second_ != Ignore) close();
        if (second_ != Replace) return false;
    }
    std::shared_ptr<engine::Node> popup = make();
    popup_ = popup;
    showPopup(std::move(popup), host, z);
    return get() != nullptr;
}

void PopupSlot::close() {
    if (engine::Node *popup = get()) popup->remove();
}

engine::Node *PopupSlot::get() const {
    std::shared_ptr<engine::Node> popup = popup_.lock();
    return popup && popup->parent() ? popup.get() : nullptr;
}

}  // namespace ui
