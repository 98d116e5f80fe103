/*
 * Shows a boss's health as stacked bars that each hold an equal share of the maximum; update
 * stores that maximum and redraws, update_info redraws new health against the stored one.
 */
#include "app/game/main/BossBlood.h"

#include <cmath>

#include "app/game/data/Bosses.h"

namespace {

// The lowest first.
constexpr const char *LAYERS[] = {"red", "orange", "yellow", "green", "cyan", "verdure", "blue", "purple", "pink"};

}  // namespace

BossBlood::BossBlood(const std::string &name, int hp, int maxHp)
    : boss_name_(name), view_("interface/UI_World_Boss_1") {
    add(view_.take())->align({0.5, 1}, {0, 0});
    view_.setText("Label_name", name);
    update(hp, maxHp);
}

void BossBlood::update(int hp, int maxHp) {
    maxHp_ = maxHp > 0 ? maxHp : std::max(maxHp_, hp);
    update_info(hp);
}

void BossBlood::update_info(int hp) {
    int most = std::clamp(data::bloodTypeOf(boss_name_), 1, int(std::size(LAYERS)));
    // With a maximum of 900 in 9 layers and 250 health, a layer holds 100 and three show: red and
    // orange full, yellow at half.
    double single = std::max(double(maxHp_) / most, 1.0);
    int shown = std::clamp(int(std::ceil(hp / single)), 0, most);
    for (int i = 0; i < int(std::size(LAYERS)); ++i) {
        std::string bar = std::string("LoadingBar_") + LAYERS[i];
        view_.setVisible(bar, i < shown);
        view_.setPercent(bar, i + 1 < shown ? 1 : (hp - i * single) / single, 1);
    }
    view_.setText("Label_count", "X " + std::to_string(shown));
}
