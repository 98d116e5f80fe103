// Every "go" button of the guides, the calendar and the activity points, followed against the local server.
#include <gtest/gtest.h>

#include <sstream>

#include "app/game/data/Activities.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/rewards/EventCalendar.h"
#include "app/game/panel/rewards/MilestonesEntries.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Hud.h"
#include "app/ui/OpenPanels.h"
#include "engine/ui/ListView.h"
#include "native/role/GameRole.h"
#include "native/world/NetMap.h"
#include "tour/GameTour.h"

using std::to_string;

namespace {

using Widgets = std::vector<engine::Widget *>;

void findGoButtons(const engine::Node &node, Widgets &found) {
    constexpr std::string_view BEGINNINGS[]{"Button_Go", "Button_go", "Button_Buy_go", "Button_Enter", "Label_goto"};
    for (const auto &child : node.children()) {
        if (!child->visible()) continue;
        if (std::ranges::any_of(BEGINNINGS, [&](std::string_view one) { return child->name().starts_with(one); }))
            found.push_back(static_cast<engine::Widget *>(child.get()));
        findGoButtons(*child, found);
    }
}

// Where the character is or sets out for, and which windows are open.
std::string whereabouts() {
    std::ostringstream all;
    all << info().getNetMap().mMap_ID << ' ' << (role().m_bAutoMove || role().m_bCrossAutoMove);
    for (resmng::PanelKey key : ui::Hud::current()->panels->keys()) all << ' ' << key;
    return all.str();
}

ui::LayoutView window() {
    const OpenPanels &panels = *ui::Hud::current()->panels;
    return panels.get(panels.keys().back())->view();
}

// A character to whom all doors are open. Each way begins in the village, to which none leads.
struct Wanderer : GameTour {
    Wanderer() : GameTour({.engine = {.width = 96, .height = 64, .resources = {"res"}}}) {
        play("date 2024-03-06 16:10\nenter 90 100 200\nserver rebirths 3\nserver serverday 5");
    }
    void play(const std::string &lines) { ASSERT_EQ(playText(lines), ""); }

    // Those that led nowhere are noted as "page/number of the button".
    void followAll(const std::string &page, const std::function<void()> &turnToPage) {
        Widgets buttons;
        size_t next = 0;
        do {
            play("reenter\nserver go v02\nwait 0.5");
            turnToPage();
            buttons.clear();
            findGoButtons(*window().root(), buttons);
            ASSERT_LT(next, buttons.size()) << page;
            const std::string before = whereabouts();
            buttons[next++]->tap();
            play("server fine\nwait 0.5");
            if (whereabouts() == before) deadEnds += page + "/" + to_string(next) + " ";
        } while (next < buttons.size());
    }

    std::string deadEnds;
};

TEST(GuideWays, TheDailyGuideLeadsSomewhere) {
    Wanderer hero;
    for (int tab = milestones::EXPERIENCE; tab <= milestones::MATERIALS; ++tab) {
        int number = 0;
        for (const milestones::Entry &entry : milestones::entriesOf(tab)) {
            const std::string opening = "open MILESTONES_INFO " + to_string(tab) + " " + to_string(++number);
            if (tab == milestones::EXPERIENCE && number == milestones::OFFLINE_ENTRY) continue;
            hero.followAll(entry.label,
                           [&] { hero.play("open MILESTONES_INFO\nserver fine\n" + opening + "\nwait 1"); });
        }
    }
    // Two of these six bosses stand each day; the server refuses the others.
    EXPECT_EQ(hero.deadEnds, "50级套装/1 50级套装/2 50级套装/3 50级套装/4 ");
}

// The steps of growth are the same in both guides.
TEST(GuideWays, TheBecomeStrongerGuideLeadsSomewhere) {
    constexpr int ENTRIES[]{5, 2, 5, 1, 1, 1, 1, 1, 1};  // by group, without the offline experience
    Wanderer hero;
    for (int group = 1; group <= std::ssize(ENTRIES); ++group) {
        for (int entry = 1; entry <= ENTRIES[group - 1]; ++entry) {
            hero.followAll(to_string(group) + "." + to_string(entry), [&] {
                hero.play("open BianQiang\nserver fine");
                const std::string button = entry > 1 ? "ImageView_shengji_" + to_string(entry) : "Button_Upgrade";
                window().part("Group" + to_string(group)).get(button)->tap();
            });
        }
    }
    EXPECT_EQ(hero.deadEnds, "1.1/1 ");  // a boss of another day
}

TEST(GuideWays, EachTaskOfTheActivityPointsLeadsSomewhere) {
    Wanderer hero;
    hero.followAll("tasks", [&] { hero.play("open VITALILY\nuntil Task13"); });
    EXPECT_EQ(hero.deadEnds, "tasks/5 tasks/6 tasks/10 ");  // events of another hour
}

TEST(GuideWays, EachEventThatRunsLeadsSomewhere) {
    Wanderer hero;
    for (const data::Activity &event : data::propActivity) {
        const auto [hour, minute] = event.opentime.front();
        hero.followAll(event.name, [&, time = to_string(hour) + ":" + to_string(minute + 1)] {
            hero.play("date 2024-03-06 " + time + "\nopen MEI_RI_HUO_DONG\nwait 0.2");
            const std::vector<CalendarLine> lines = calendarLines();
            const auto line = std::ranges::find(lines, &event, &CalendarLine::activity);
            ASSERT_NE(line, lines.end());
            EXPECT_TRUE(line->running) << event.name;
            const ui::LayoutView row(window().get<engine::ListView>("ListView_191164")->row(int(line - lines.begin())));
            row.get("Button_select")->tap();
        });
    }
    EXPECT_EQ(hero.deadEnds, "");
}

}  // namespace
