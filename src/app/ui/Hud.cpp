/*
 * Keeps the HUD's layers, scales its parts to the screen and makes the HUD on stage known to
 * everyone through one pointer. Entering the stage sets that pointer and brings the panels back;
 * from then on changes in a layer and new screen sizes are passed to the panels.
 */
#include "app/ui/Hud.h"

#include "app/ui/Later.h"
#include "app/ui/OpenPanels.h"
#include "engine/core/Engine.h"
#include "engine/scene/ScreenWatch.h"
#include "engine/scene/Touch.h"

using engine::Engine;
using engine::Node;
using engine::Size;

namespace ui {

namespace {

constexpr float NARROW = 1.5;  // width to height

Hud *shown = nullptr;

class Layer : public Node {
public:
    explicit Layer(const Hud &hud) : hud_(hud) {}

protected:
    void childrenChanged() override {
        // While the HUD is still being built, changes aren't reported; onEnter() sees to the
        // panels afterwards.
        if (onStage()) hud_.panels->changed();
    }

private:
    const Hud &hud_;
};

float scaleOn(Size screen) {
    // 1024 x 768 gives 1.33 / 1.5 = 0.89; 1920 x 1080 would give 1.19 and stays at 1.
    return std::min(1.f, screen.width / screen.height / NARROW);
}

}  // namespace

Hud *Hud::current() {
    return shown;
}

Hud::Hud()
    : bg_layer_(addLayer(0)),
      bottom_layer_(addLayer(1)),
      middle_layer_(addLayer(10)),
      top_layer_(addLayer(20)),
      msg_layer_(addLayer(50)),
      panels(std::make_unique<OpenPanels>(*this)) {
    engine::followScreen(*this, [this](Size screen) {
        setSize(screen);
        for (Node *layer : {bg_layer_, bottom_layer_, middle_layer_, top_layer_, msg_layer_}) layer->setSize(screen);
        global_ui_scale_ = scaleOn(screen);
        for (Node *part : parts_) part->setScale(global_ui_scale_);
        // Panels may stand under buttons, which have to be in their new places first.
        if (onStage()) later(*this, 0, [this] { panels->place(); });
    });
}

Hud::~Hud() = default;

void Hud::onEnter() {
    shown = this;
    panels->bringBack();
    touchObserver_ = Engine::get().touches().observe([this](const engine::Touch &) {
        if (auto step = guide_call_back) step();  // it may replace itself
    });
}

void Hud::onExit() {
    // The next HUD may have entered already, and its pointer must survive the exit of this one.
    if (shown == this) shown = nullptr;
    Engine::get().touches().stopObserving(touchObserver_);
}

engine::Widget *Hud::buttonOf(resmng::PanelKey key) const {
    auto found = btn_list.find(key);
    return found == btn_list.end() ? nullptr : found->second;
}

engine::Node *Hud::addLayer(int z) {
    return add(std::make_shared<Layer>(*this), z);
}

// The layer owns the part, while parts_ keeps a bare pointer that is never dropped: a part has to
// stay in the layer as long as the HUD is used.
void Hud::addPart(std::shared_ptr<engine::Node> part, engine::Vec2 corner, int z) {
    engine::pinToScreen(*part, corner);
    part->setScale(global_ui_scale_);
    parts_.push_back(bg_layer_->add(std::move(part), z));
}

engine::Node &hudOrScene() {
    if (shown) return *shown;
    return *Engine::get().scene();
}

}  // namespace ui
