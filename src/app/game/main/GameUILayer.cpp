#include "app/game/main/GameUILayer.h"

#include "engine/core/Engine.h"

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

bool GameUILayer::addLayerTbl(resmng::PanelKey key, std::shared_ptr<engine::Node> panel,
                              std::function<void()> refresh) {
    if (getLayerTbl(key)) return false;
    bottom_layer_->addChild(panel);
    ui_layer_tbl_[key] = {std::move(panel), std::move(refresh)};
    return true;
}

engine::Node *GameUILayer::getLayerTbl(resmng::PanelKey key) const {
    auto found = ui_layer_tbl_.find(key);
    return found == ui_layer_tbl_.end() ? nullptr : found->second.node.get();
}

bool GameUILayer::removeLayerTbl(resmng::PanelKey key) {
    auto found = ui_layer_tbl_.find(key);
    if (found == ui_layer_tbl_.end()) return false;
    OpenPanel panel = std::move(found->second);
    ui_layer_tbl_.erase(found);
    panel.node->remove();
    return true;
}

void GameUILayer::refreshPanel(resmng::PanelKey key) {
    auto found = ui_layer_tbl_.find(key);
    if (found == ui_layer_tbl_.end() || !found->second.refresh) return;
    OpenPanel panel = found->second;  // it may close itself
    panel.refresh();
}
