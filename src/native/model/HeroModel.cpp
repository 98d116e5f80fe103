#include "native/model/HeroModel.h"

#include "engine/scene/Node.h"

HeroModel::HeroModel() : body_(std::make_shared<engine::Node>()) {}
HeroModel::~HeroModel() {
    body_->remove();
}

void HeroModel::setPosition(float x, float y) {
    body_->setPosition(x, y);
}
void HeroModel::turnRight() {}
void HeroModel::attach(engine::Node &layer) {
    layer.add(body_);
}
void HeroModel::update(const std::vector<int> &) {}
