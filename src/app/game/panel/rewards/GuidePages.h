// What the daily guide and the become-stronger guide have in common: pages that tell of an activity and lead to it.
#pragma once

#include <memory>

#include "app/ui/GoTo.h"
#include "app/ui/LayoutView.h"

namespace data {
struct Stage;
}
namespace engine {
class ListView;
}

namespace guide {

enum class Way : uint8_t {
    None,
    TrialTower,
    PersonalBoss,
    DemonTower,
    Bonfire,
    Siege,
    GuildWar,
    Island,
    Mine,
    Flowers,
    DiceBoard,
    Vitality,
    MountHall,
};

struct Page {
    const char *layout;
    const char *button = nullptr;  // that takes the way
    Way way = Way::None;
    void (*fill)(const ui::LayoutView &page) = nullptr;
    ui::TapOptions tap = {};

    std::shared_ptr<engine::Widget> make() const;
};

constexpr ui::TapOptions SILENT{.sound = false};

// A word is said to the activity script that is known at the moment of the tap.
void leadTo(const ui::LayoutView &view, std::string_view button, ui::GoTo way, ui::TapOptions tap = {});

void showStage(const ui::LayoutView &row, const data::Stage &stage);  // all but its level and its button
void showGuildWarExperience(const ui::LayoutView &page);
std::string tokensNeededText();  // for a floor of the demon tower

void addGrowthTips(engine::ListView &list);

// A tap on the "Button_select" of one of its rows lights that one alone.
void lightOneRow(engine::ListView &list);

}  // namespace guide
