#include "app/ui/Popup.h"

#include <utility>

#include "app/ui/Backdrop.h"
#include "app/ui/Hud.h"
#include "engine/core/Engine.h"
#include "engine/scene/ScreenWatch.h"
#include "engine/scene/TapSense.h"

namespace ui {

namespace {

constexpr int ABOVE_OFFERS = 10, ABOVE_SCREENS = 100, TIE = 7211;

// When it leaves the stage with its parent, another node is removed.
class Tie : public engine::Node {
public:
    explicit Tie(engine::Node &other) : other_(other.shared()) { setVisible(false); }
    ~Tie() override { pull(); }  // its parent may never have been on the stage
    void onExit() override { pull(); }

private:
    void pull() {
        auto other = std::exchange(other_, {}).lock();
        if (other && engine::Engine::exists()) other->remove();
    }

    std::weak_ptr<engine::Node> other_;
};

}  // namespace

Popup::Popup(std::string_view layout, Outside outside, std::string_view closeButton)
    : FeaturePanel([this] { remove(); }, layout, closeButton) {
    engine::Widget &shade = darkenBehind(*this);
    engine::followScreen(*this, [this](engine::Size) { setScale(scaleToFit()); });
    if (outside == Outside::Closes) onTap(&shade, [this] { close(); });
}

void Popup::onEnter() {
    engine::Widget *window = view().root();
    if (!window || window->isRunning(GROWTH)) return;
    window->setScale(0.9f);
    window->run(engine::ease(engine::Easing::SineOut, engine::scaleTo(0.1, 1)), GROWTH);
}

void showPopup(engine::Node &owner, std::shared_ptr<engine::Node> popup) {
    if (!popup) return;
    // The second tie takes the first one out of the owner when the popup leaves by itself.
    engine::Node *tie = owner.add(std::make_shared<Tie>(*popup), engine::Node::OWN_Z, TIE);
    popup->add(std::make_shared<Tie>(*tie));
    if (Hud *hud = Hud::current()) return showPopupIn(*hud->msg_layer_, std::move(popup), ABOVE_OFFERS);
    showPopupIn(*engine::Engine::get().scene(), std::move(popup), ABOVE_SCREENS);
}

void showPopupIn(engine::Node &host, std::shared_ptr<engine::Node> popup, int z) {
    if (!popup) return;
    engine::TapSense::get().letSleep(*popup);
    engine::Vec2 center = engine::Engine::get().center();
    if (auto *window = dynamic_cast<FeaturePanel *>(&windowOf(host))) {  // moves with its window
        // One that still grows out of its button would carry the screen's middle far away.
        if (window->runningActions() > 0) center = window->screenPoint(window->childOrigin());
        popup->setPosition(host.ownPoint(center) - host.childOrigin());
    } else {
        engine::pinToScreen(*popup, {0.5, 0.5}, host.ownPoint(center) - host.childOrigin() - center);
    }
    host.addChild(std::move(popup), z);
}

void closePopupsOf(engine::Node &owner) {
    while (owner.removeByTag(TIE)) continue;
}

engine::Node &windowOf(engine::Node &widget) {
    for (engine::Node *node = &widget; node; node = node->parent())
        if (dynamic_cast<FeaturePanel *>(node)) return *node;
    return hudOrScene();
}

// Null when the one that is open stays, or only goes.
std::shared_ptr<engine::Node> PopupSlot::next(const Make &make) {
    if (get()) {
        if (second_ != Ignore) close();
        if (second_ != Replace) return nullptr;
    }
    std::shared_ptr<engine::Node> popup = make();
    popup_ = popup;
    return popup;
}

bool PopupSlot::open(engine::Node &owner, const Make &make) {
    std::shared_ptr<engine::Node> popup = next(make);
    showPopup(owner, popup);
    return popup != nullptr;
}

bool PopupSlot::openIn(engine::Node &host, const Make &make, int z) {
    std::shared_ptr<engine::Node> popup = next(make);
    showPopupIn(host, popup, z);
    return popup != nullptr;
}

void PopupSlot::close() {
    if (engine::Node *popup = get()) popup->remove();
}

engine::Node *PopupSlot::get() const {
    std::shared_ptr<engine::Node> popup = popup_.lock();
    return popup && popup->parent() ? popup.get() : nullptr;
}

}  // namespace ui
