#include "native/model/AnimationFile.h"

std::shared_ptr<AnimationFile> AnimationFile::createFAWithFileName(const std::string &) {
    return nullptr;
}

std::optional<engine::Action> AnimationFile::getAnimate(int) const {
    return std::nullopt;
}

engine::Picture AnimationFile::getSprite(int) const {
    return {};
}

bool isAnimateBinExists(const std::string &) {
    return false;
}

void SystemData::removeAnimation(const std::string &, int) {}

void SystemData::releaseAnimations() {}
