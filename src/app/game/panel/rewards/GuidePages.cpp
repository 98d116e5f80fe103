/*
 * Turns a page description into a widget: Page::make loads the layout, wires the button to its
 * way, writes the opening hours of the way's event and lets fill add the rest. eventOf and goToOf
 * translate a Way into its activity and its destination. leadTo is the shared wiring for such
 * buttons, and lightOneRow wires a list in which one row at a time is lit. The show functions
 * write current figures into labels of a view that the caller supplies.
 */
#include "app/game/panel/rewards/GuidePages.h"

#include "app/game/data/Titles.h"
#include "app/game/model/ActivityRecord.h"
#include "app/game/panel/events/ActivityWays.h"
#include "app/resmng/PanelKeys.h"
#include "engine/ui/ListView.h"
#include "native/role/GameRole.h"

namespace guide {

namespace {

using ui::GoTo;
using enum data::Activity::Id;

constexpr int LAST_STAGE = 8;
constexpr int LEVELS_A_TOKEN = 5;

// Null: there at any time.
const data::Activity *eventOf(Way way) {
    switch (way) {
        case Way::Siege:
            return data::propActivity.find(SIEGE);
        case Way::GuildWar:
            return data::propActivity.find(GUILD_WAR);
        case Way::Island:
            return data::propActivity.find(ISLAND);
        case Way::MountHall:
            return data::propActivity.find(MOUNT_HALL);
        case Way::Bonfire:
            return data::propActivity.find(BONFIRE);
        case Way::Flowers:
            return data::propActivity.find(FLOWERS);
        default:
            return nullptr;
    }
}

GoTo goToOf(Way way) {
    const data::Activity *event = eventOf(way);
    switch (way) {
        case Way::TrialTower:
            return GoTo::talk("goslzt");
        case Way::PersonalBoss:
            return GoTo::talk("bosstz");
        case Way::DemonTower:
            return GoTo::talk("gothrouthmonster");
        case Way::Siege:
        case Way::GuildWar:
            // An activity that the table lacks yields an empty way.
            return event ? activity::walkTo(*event) : GoTo();
        case Way::Island:
        case Way::MountHall:
        case Way::Bonfire:
        case Way::Flowers:
            return event ? activity::wayTo(*event) : GoTo();
        case Way::Mine:
            return GoTo::flight(GoTo::command("caikuang"));
        case Way::DiceBoard:
            return GoTo::panel(resmng::QIBAO);
        case Way::Vitality:
            return GoTo::panel(resmng::VITALILY);
        case Way::None:
            break;
    }
    return {};
}

int entriesLeft(const data::Stage &stage) {
    // Stands for a count that isn't known: a stage out of range, or a field that the record lacks.
    constexpr int UNTOLD = 1;
    if (stage.id < 1 || stage.id > LAST_STAGE) return UNTOLD;
    // Stages 1 to 7 lie in a row, so stage 3 is STAGE_1 + 2; the last has a field of its own.
    const int field = stage.id == LAST_STAGE ? activity::STAGE_8 : activity::STAGE_1 + stage.id - 1;
    return info().new_activity_info.num(field, UNTOLD);
}

}  // namespace

std::shared_ptr<engine::Widget> Page::make() const {
    ui::LayoutView page(layout);
    if (button) leadTo(page, button, goToOf(way), tap);
    if (const data::Activity *event = eventOf(way))
        page.setText("Label_hours", event->timetext + "，需要" + std::to_string(event->need_level) + "级");
    // Runs after the common labels, so a page may overwrite them.
    if (fill) fill(page);
    return page.take();
}

void leadTo(const ui::LayoutView &view, std::string_view button, GoTo way, ui::TapOptions tap) {
    view.onTap(
        button, [way = std::move(way)] { way.go(activity::seed()); }, tap);
}

void showStage(const ui::LayoutView &row, const data::Stage &stage) {
    row.setText("Label_StageName", stage.name);
    row.setText("Label_LeftTimes", std::to_string(entriesLeft(stage)) + "次");
    row.setText("Label_Drops", stage.drop);
    row.setText("Label_PassRewards", stage.annex);
}

void showGuildWarExperience(const ui::LayoutView &page) {
    const data::GuildWarExperience experience(role().mLevel);
    page.setText("Label_expall", experience.inAll);
    page.setText("Label_exppers", experience.aMinute);
}

std::string tokensNeededText() {
    // Rounded up: level 40 needs (40 + 4) / 5 = 8 tokens and level 41 needs 9. The level is
    // widened first so that the sum can't overflow an int.
    return "需要：斩妖令×" + std::to_string((int64_t(role().mLevel) + LEVELS_A_TOKEN - 1) / LEVELS_A_TOKEN);
}

void addGrowthTips(engine::ListView &list) {
    for (const data::GrowthTip &tip : data::cheng_chang) {
        ui::LayoutView row("interface/UI_BianQiang_MiJi");
        row.setText("Label_Class", tip.title);
        row.setText("Label_1", tip.desc);
        list.append(row.take());
    }
}

void lightOneRow(engine::ListView &list) {
    auto buttonOf = [](const std::shared_ptr<engine::Widget> &row) {
        return ui::LayoutView(row.get()).get("Button_select");
    };
    for (const auto &row : list.rows()) {
        engine::Widget *chosen = buttonOf(row);
        // The action keeps a reference to the list and the chosen button, and asks for the rows at
        // the tap. Rows added after this call get no action, so the list is filled first; and
        // every row needs a "Button_select", as it is used without a check.
        chosen->onTap([&list, buttonOf, chosen] {
            for (const auto &other : list.rows()) buttonOf(other)->setFocused(buttonOf(other) == chosen);
        });
    }
}

}  // namespace guide
