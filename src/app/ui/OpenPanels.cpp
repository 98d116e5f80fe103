#include "app/ui/OpenPanels.h"

#include <climits>

#include "app/game/audio/GameAudio.h"
#include "app/game/main/AttackModes.h"
#include "app/game/main/GameUILayer.h"
#include "app/ui/FeaturePanel.h"
#include "app/ui/Later.h"
#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/ui/Panel.h"

using engine::Engine;
using namespace resmng;

namespace {
constexpr double GROWTH = 0.2, BEFORE_SHOW = 0.07, FADE = 0.15;
constexpr float SEED = 75;  // points: a panel begins as small as a button
constexpr int REFRESH = 7250;
}  // namespace

bool OpenPanels::mayOpen(PanelKey key) const {
    return !get(key) && !get(RELIVE_INFO);
}

FeaturePanel *OpenPanels::open(PanelKey key, const PanelArgs &args) {
    const PanelOpener &opener = openerOf(key);
    if (FeaturePanel *panel = get(key)) {
        if (opener.again) opener.again(*panel, args);
        return panel;
    }
    if (!mayOpen(key)) return nullptr;
    std::shared_ptr<FeaturePanel> panel = make(key, opener, args);
    if (!panel || !add(key, panel, opener.layer)) return nullptr;
    if (opener.opened) opener.opened(*panel, args);
    return get(key);
}

// Its close callback means this panel alone: one that still fades doesn't close its successor.
std::shared_ptr<FeaturePanel> OpenPanels::make(PanelKey key, const PanelOpener &opener, const PanelArgs &args) {
    auto self = std::make_shared<FeaturePanel *>(nullptr);
    std::shared_ptr<FeaturePanel> panel = opener.make(
        [this, key, self] {
            if (get(key) == *self) remove(key);
        },
        args);
    if (!panel) return nullptr;
    *self = panel.get();
    panel->setPosition(opener.place ? opener.place(hud_) : Engine::get().center());
    return panel;
}

bool OpenPanels::add(PanelKey key, std::shared_ptr<FeaturePanel> panel, int layer) {
    engine::Node *layers[]{nullptr, hud_.bottom_layer_, hud_.middle_layer_, hud_.top_layer_};
    if (layer < 1 || layer > 3) {
        engine::logError("GameUILayer addLayerTbl failed, target error,  target = %d ", layer);
        return false;
    }
    if (!panel || !mayOpen(key)) return false;

    std::vector<PanelKey> others;
    for (const auto &[open, there] : ui_layer_tbl_)
        if (open != MAIN_BUTTON_INFO && (key == RELIVE_INFO || isPanelMutex(open, key))) others.push_back(open);
    for (PanelKey other : others) remove(other);

    ui_layer_tbl_[key] = panel;
    layers[layer]->addChild(panel);
    if (key != BOTTOM_SMELTER_INFO) GameAudio::playSound(GameSound::sound_switch_panel);
    playDefineAction(*panel, key, [this, key, panel = panel.get()] {
        if (get(key) == panel) panel->show();
    });
    hud_.attackModes->show(false);
    return true;
}

FeaturePanel *OpenPanels::get(PanelKey key) const {
    auto found = ui_layer_tbl_.find(key);
    return found == ui_layer_tbl_.end() ? nullptr : found->second.get();
}

bool OpenPanels::remove(PanelKey key) {
    auto found = ui_layer_tbl_.find(key);
    if (found == ui_layer_tbl_.end()) return false;
    std::shared_ptr<FeaturePanel> panel = std::move(found->second);
    ui_layer_tbl_.erase(found);

    auto finish = [panel = panel.get()] {
        if (panel->exit_cb_) panel->exit_cb_();
        panel->remove();
    };
    engine::Widget *background = panel->getActionBg();
    if (!background || !background->onStage()) return finish(), true;
    // A second tap on the button that closed it does nothing, nor does it reach what lies behind.
    auto *cover = panel->add(std::make_shared<engine::Panel>(background->size()), INT_MAX);
    cover->align({0.5, 0.5}, {0, 0});
    cover->setTouchable(true);
    background->run(engine::sequence({engine::fadeOut(FADE), engine::call(finish)}));
    return true;
}

void OpenPanels::removeAll() {
    std::vector<PanelKey> keys;
    for (const auto &[key, panel] : ui_layer_tbl_)
        if (key != RELIVE_INFO && key != NPC_TALK_INFO) keys.push_back(key);
    for (PanelKey key : keys) remove(key);
}

void OpenPanels::refresh(PanelKey key) {
    auto found = ui_layer_tbl_.find(key);
    if (found == ui_layer_tbl_.end()) return;
    // Once a frame at most: a packet may change a whole bag, item by item.
    FeaturePanel *panel = found->second.get();
    ui::laterOnce(
        *panel, 0, [panel] { panel->refresh(); }, REFRESH);
}

void OpenPanels::playDefineAction(engine::Node &node, PanelKey key, std::function<void()> then) {
    engine::Size screen = Engine::get().screen();
    node.setScale(SEED / screen.width, SEED / screen.height);
    engine::Action growth = engine::scaleTo(GROWTH, hud_.global_ui_scale_);
    if (engine::Widget *button = hud_.buttonOf(key)) {
        engine::Vec2 place = node.position();
        node.setPosition(button->screenArea().center());
        growth = engine::parallel({growth, engine::moveTo(GROWTH, place)});
    }
    if (!then) return (void)node.run(growth);
    node.run(engine::sequence({growth, engine::delay(BEFORE_SHOW), engine::call(std::move(then))}));
}
