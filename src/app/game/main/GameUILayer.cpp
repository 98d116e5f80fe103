#include "app/game/main/GameUILayer.h"

#include "app/game/panel/system/ErrorInfoPanel.h"
#include "app/ui/FeaturePanel.h"
#include "engine/core/Engine.h"
#include "native/items/NetItem.h"
#include "native/role/NetTask.h"

GameUILayer::GameUILayer() {
    setSize(engine::Engine::get().screen());
    auto layer = [this](int z) {
        auto *layer = add(std::make_shared<engine::Node>(), z);
        layer->setSize(size());
        return layer;
    };
    bg_layer_ = layer(0);
    bottom_layer_ = layer(1);
    middle_layer_ = layer(10);
    top_layer_ = layer(20);
    msg_layer_ = layer(50);
}

// --- open panels

bool GameUILayer::addLayerTbl(resmng::PanelKey key, std::shared_ptr<FeaturePanel> panel) {
    if (getLayerTbl(key)) return false;
    bottom_layer_->addChild(panel);
    ui_layer_tbl_[key] = std::move(panel);
    return true;
}

FeaturePanel *GameUILayer::getLayerTbl(resmng::PanelKey key) const {
    auto found = ui_layer_tbl_.find(key);
    return found == ui_layer_tbl_.end() ? nullptr : found->second.get();
}

bool GameUILayer::removeLayerTbl(resmng::PanelKey key) {
    auto found = ui_layer_tbl_.find(key);
    if (found == ui_layer_tbl_.end()) return false;
    std::shared_ptr<FeaturePanel> panel = std::move(found->second);
    ui_layer_tbl_.erase(found);
    panel->remove();
    return true;
}

void GameUILayer::refreshPanel(resmng::PanelKey key) {
    auto found = ui_layer_tbl_.find(key);
    if (found == ui_layer_tbl_.end()) return;
    std::shared_ptr<FeaturePanel> panel = found->second;  // it may close itself
    panel->refresh();
}

// --- the list of failures

void GameUILayer::openErrorInfoPanel() {
    if (!errorLog_) errorLog_ = msg_layer_->add(std::make_shared<ErrorInfoPanel>());
}
void GameUILayer::addErrorInfo(const std::string &text) {
    if (errorLog_) errorLog_->addInfo(text);
}

// --- what has no place on the screen yet

void GameUILayer::onGetItem(const NetItem &item) {
    note("onGetItem", item.mTypeID);
}
void GameUILayer::updateQuickTask(const NetTask &task) {
    note("updateQuickTask", task.mTaskID);
}
void GameUILayer::updateQuickSingle(const NetTask &task) {
    note("updateQuickSingle", task.mTaskID);
}
void GameUILayer::freshYbBtn(const NetTask &task) {
    note("freshYbBtn", task.mState);
}
void GameUILayer::addRewardList(const std::vector<std::pair<std::string, int>> &rewards) {
    for (const auto &[name, amount] : rewards) note("addRewardList", name, amount);
}
