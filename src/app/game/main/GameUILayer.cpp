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
