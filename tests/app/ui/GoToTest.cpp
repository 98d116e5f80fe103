// All doors that lead the character away, in all states that he may be in.
#include "app/ui/GoTo.h"

#include <gtest/gtest.h>

#include "app/game/model/UserDataInfo.h"
#include "native/role/GameRole.h"
#include "native/world/NetMap.h"
#include "native/world/UserData.h"
#include "tour/GameTour.h"

namespace {

// The order matters, because a state names the least way that it concerns and lesser ones are
// skipped: WITHIN_THE_MAP leaves out the doors on foot, FLIGHT also those within the map.
enum Way { ON_FOOT, WITHIN_THE_MAP, FLIGHT };
struct Door {
    std::string name, taps;
    Way way = FLIGHT;
};
const Door DOORS[]{
    {"the task window", "open MIDDLE_TASK_LIST_INFO\nwait 0.5\ntap Button_TaskOpera", ON_FOOT},
    {"the task window's flight", "open MIDDLE_TASK_LIST_INFO\nwait 1\ntap Button_entermap[-1]"},
    {"the large map's list", "open MINI_MAP_INFO\nwait 1\ntap Button_NPClist[-3]", ON_FOOT},
    {"the large map's flight", "open MINI_MAP_INFO\nwait 1\ntap Button_Directfly[-3]", WITHIN_THE_MAP},
    {"the large map", "open MINI_MAP_INFO\nwait 1\ntap -402 264", ON_FOOT},
    {"an event's notice", "server announce 1\nuntil Button_GoNow\nwait 0.6\ntap Button_GoNow", ON_FOOT},
    {"the calendar", "open MEI_RI_HUO_DONG\nwait 1\ntap Button_go_to"},
    {"the activity points", "open VITALILY\nwait 1\npress Task7/Label_goto"},
    {"the chest dial", "open DIAL_PANEL\nwait 0.5\ntap Button_baoxiang_goto\ntap ImageView_bigsys/Button_accept"},
    {"the members' map", "open VIP_INFO\nwait 0.5\ntap Button_map"},
    {"the members' bosses", "open VIP_INFO\nwait 0.5\ntap Button_boss"},
};

struct Journeys : testing::Test {
    // A failed ASSERT leaves only this function, so the calling test goes on after it.
    void play(const std::string &lines) { ASSERT_EQ(game->playText(lines), ""); }
    // A member of level 60 in the capital, while an event runs, with a task elsewhere.
    void begin(const std::string &state) {
        // Destroys the game of the previous round before it makes a new one, so no door inherits
        // the place or the windows of another.
        game.emplace(GameTour::Options{});
        play("date 2024-03-05 10:05\nenter 60 100\nserver topup 3500\nwait 1\n" + state);
    }
    static std::string map() { return info().getNetMap().mMap_ID; }

    std::optional<GameTour> game;
};

// Waits until the fighting panel is there before it uses the door; otherwise the flag could be 0
// because combat had never begun.
TEST_F(Journeys, EndAutoCombat) {
    for (const Door &door : DOORS) {
        SCOPED_TRACE(door.name);
        begin("tap Button_276878\nuntil Panel_fighting");
        play(door.taps + "\nwait 3");
        EXPECT_EQ(info().getUserData().m_isStartAutoFight, 0);
    }
}

// Each door is tried in a new game: the question must appear, the character must stay until it is
// accepted, and only then may he leave.
TEST_F(Journeys, AskBeforeACartOrACopyIsLeft) {
    const struct {
        std::string begin, question;
        Way least;  // that it concerns
    } STATES[]{
        {"server script s2c_yb_show\nwait 0.4\ntap Button_HuSong\nuntil text:开始护送\ntap Button_HuSong\n"
         "until Button_ChuanSong",
         "传送押镖，奖励减半，确定传送吗？", WITHIN_THE_MAP},
        {"open HELL_PANEL\ntap Button_go_to\nuntil Button_leave", "确定要退出？", FLIGHT},
    };
    for (const auto &state : STATES) {
        for (const Door &door : DOORS) {
            if (door.way < state.least) continue;
            SCOPED_TRACE(door.name + ": " + state.question);
            begin(state.begin);
            // Map and tile are copied before the tap, to be compared twice: both must be unchanged
            // while the question waits, and at least one must differ afterwards. A flight within
            // the map changes the tile alone.
            const std::string before = map();
            const Tile place = role().tile();
            play(door.taps + "\nuntil text:" + state.question + "\nwait 1");
            EXPECT_TRUE(map() == before && role().tile() == place);
            play("tap Button_accept\nwait 3");
            EXPECT_FALSE(map() == before && role().tile() == place);
        }
    }
}

// The walk is under way for two seconds before an item, a death or a flight interrupts it. Had it
// survived, the flag or the target would still be set, or he would have walked out of town three
// seconds later.
TEST_F(Journeys, EndTheWalkBeforeThem) {
    for (const std::string arrival : {"server place 20 10002\nserver use 20", "server die\nwait 1\ntap Button_cancel",
                                      "open MINI_MAP_INFO\nwait 1\npress Button_Directfly[0]"}) {
        SCOPED_TRACE(arrival);
        begin("");
        const std::string town = map();
        EXPECT_TRUE(ui::setOut({"v105", 50, 72, "李员外"}));
        play("wait 2\n" + arrival + "\nwait 3");
        EXPECT_FALSE(role().m_bAutoMove);
        EXPECT_EQ(role().m_strTargetNPC, "");
        EXPECT_EQ(map(), town);
    }
}

// The second tap comes 3.1 seconds after the first, on a slowed line. The count must still drop by
// just one, say from 10 to 9.
TEST_F(Journeys, CostOneFlightHoweverSlowTheLine) {
    begin("open MINI_MAP_INFO\nwait 1\nserver slow 4000");
    const int before = info().direct_go_times;
    play("tap Button_Directfly[-3]\nwait 3.1\ntap Button_Directfly[-3]\nuntil Button_CloseNpcDialog\nwait 3");
    EXPECT_EQ(info().direct_go_times, before - 1);
}

}  // namespace
