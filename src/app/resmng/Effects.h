// Small pictures and effects that many windows place: frame animations, numbers, badges of the membership.
// All come without a parent; null means that there is none.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "app/ui/FrameEffect.h"
#include "engine/scene/Animations.h"
#include "engine/ui/DigitLabel.h"
#include "engine/ui/Widget.h"

namespace resmng {

// --- frame animations. The shared ones have names: ui::RING, ui::CELL_GLOW ... (app/ui/FrameEffect.h)
inline std::shared_ptr<engine::Sprite> getHeadNEffect(const char *sheet, const char *frames, int first, int last,
                                                      double seconds, double pause = 0) {
    return ui::FrameEffect{sheet, frames, first, last, seconds, pause}.looping();
}
inline engine::Action getActionEffect(const char *sheet, const char *frames, int first, int last, double seconds) {
    return engine::repeatForever(ui::FrameEffect{sheet, frames, first, last, seconds}.animation().action());
}
std::shared_ptr<engine::Sprite> getLoadingSpirit();                       // turns in the middle of the screen
std::shared_ptr<engine::Sprite> getQiangHuanEffect(int strengthenLevel);  // stars, from 6 to 12

// One animation of an exported file, to be started once it is placed: effect->start(). 0 times is for ever.
std::shared_ptr<engine::Effect> getFlashAction(const std::string &file, int times = 1, int index = 0);

// One that plays at once and then leaves: playEffect({.path = "interface/zuoqibaoji", .parent = hud, .zorder = 1000});
struct PlayedEffect {
    std::string path;
    engine::Node *parent = nullptr;
    std::optional<engine::Vec2> pos = std::nullopt;  // in the parent; else the middle of the screen
    int zorder = 0;
    std::function<void()> cb = nullptr;  // it has played
};
void playEffect(PlayedEffect effect);

// The magic treasure that floats about a player; 0 takes it away.
void createFabaoAnim(unsigned actor, int treasure);

// --- numbers in pictures; the suffix chooses the colour, "" to "3"
std::shared_ptr<engine::DigitLabel> getArtLabel(int number, const std::string &suffix = "");

// --- the membership, by level; -1 is the main character's
std::string getVipBTypeIcon(int level = -1);
std::string getVipSmallIconName(int level = -1);
std::shared_ptr<engine::Sprite> getVipIcon2(int level = -1);  // null below level 1

}  // namespace resmng
