// What the daily guide lists on its left, and what each entry shows on its right.
#pragma once

#include <span>
#include <variant>

#include "app/game/panel/rewards/BossLists.h"
#include "app/game/panel/rewards/GuidePages.h"

namespace milestones {

enum Tab : int { NO_TAB, EXPERIENCE, EQUIPMENT, COMBAT_POWER, GOLD, TIPS, MATERIALS };
constexpr int OFFLINE_ENTRY = 8;  // of EXPERIENCE; entries count from 1

struct SingleStages {};

struct Entry {
    const char *label;
    std::variant<guide::Page, guide::BossList, SingleStages> content;
};
std::span<const Entry> entriesOf(int tab);  // none for COMBAT_POWER and TIPS

void createOffLineExp(const ui::LayoutView &page);  // also fills it anew
std::shared_ptr<engine::Widget> makeStageItem(const data::Stage &stage);
std::shared_ptr<engine::Widget> makeBossItem(const data::Boss &boss, const guide::BossList &list);
void showReturn(const ui::LayoutView &bossItem, const data::Boss &boss, const guide::BossList &list);

}  // namespace milestones
