// The HUD as windows and the kit know it: its layers, the buttons of its panels, and a way to its parts. What it
// consists of is GameUILayer's affair.
//
//     if (auto *tracker = hudPart<MainTaskPanel>()) tracker->updateTaskTips();
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "app/ui/Panels.h"
#include "engine/scene/Node.h"

class OpenPanels;

namespace ui {

class Hud : public engine::Node {
public:
    // Null outside of the world, and while the HUD of a new map is being built.
    static Hud *current();

    Hud();
    ~Hud() override;

    void onEnter() override;
    void onExit() override;

    // What lies above what, from back to front. A touch that none of them takes is meant for the world.
    engine::Node *bg_layer_;      // the HUD's own controls
    engine::Node *bottom_layer_;  // panels
    engine::Node *middle_layer_;
    engine::Node *top_layer_;
    engine::Node *msg_layer_;  // questions, the error log, what passes by

    void hideUILayer() { bg_layer_->setVisible(false); }  // what fills the screen hides the controls
    void showUILayer() { bg_layer_->setVisible(true); }

    float global_ui_scale_ = 1;  // of the controls: smaller on screens that are narrower than 3:2
    // The button that belongs to a key: its panel grows out of it, and its red dot stands on it.
    std::map<resmng::PanelKey, engine::Widget *> btn_list;
    engine::Widget *buttonOf(resmng::PanelKey key) const;  // null: none

    // Runs when a finger touches the screen, whoever takes the touch: guides go on by it.
    std::function<void()> guide_call_back;

    std::unique_ptr<OpenPanels> panels;

    template <class Part>
    Part *part() const {
        for (engine::Node *part : parts_)
            if (auto *wanted = dynamic_cast<Part *>(part)) return wanted;
        return nullptr;
    }

    // --- what the kit asks of it
    enum class Message : uint8_t { Toast, Stacked, Single };
    virtual void showMessage(Message kind, const std::string &text) = 0;
    virtual void updateNtips(int count, resmng::PanelKey key) = 0;  // on above 0
    virtual void updateChat(const std::string &channel) = 0;        // a new line
    virtual FeaturePanel *openPanel(resmng::PanelKey key, const PanelArgs &args = {}) = 0;
    virtual void panelOpened() = 0;

protected:
    // It stands at its own corner of the screen (0 to 1), towards which it shrinks on a narrow one.
    void addPart(std::shared_ptr<engine::Node> part, engine::Vec2 corner, int z);

private:
    engine::Node *addLayer(int z);

    std::vector<engine::Node *> parts_;
    int touchObserver_ = 0;
};

// The owner of a popup that belongs to no window, such as a handler's: the HUD, and outside of the world the scene.
engine::Node &hudOrScene();

}  // namespace ui

// Null without a HUD.
template <class Part>
Part *hudPart() {
    ui::Hud *hud = ui::Hud::current();
    return hud ? hud->part<Part>() : nullptr;
}
