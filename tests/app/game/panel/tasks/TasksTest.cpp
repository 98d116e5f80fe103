/*
 * Checks how tasks are sorted into lists, how talk texts and their actions are read and run, how
 * the first login of a day is told, and how a guide leads to its button. Task packets go through
 * receive into the role, and the list functions then read them from there. The guide test instead
 * plays a script of taps, where an empty result means that each step worked.
 */
#include <gtest/gtest.h>

#include "app/InTheWorld.h"
#include "app/game/model/LoginState.h"
#include "app/game/model/TaskDesc.h"
#include "app/game/panel/tasks/ActionRunner.h"
#include "app/game/panel/tasks/GuideTours.h"
#include "app/game/panel/tasks/Guides.h"
#include "app/game/panel/tasks/NpcTalkText.h"
#include "app/ui/Hud.h"
#include "native/net/Protocol.h"
#include "tour/GameTour.h"

using namespace NetProtocol;

namespace {

// The text is a table literal in the form that the client parses: kind, title, target and a code.
// The first int16_t after the state is the progress that replaces ##task_param_1##, here 3. The
// casts matter because they fix the width of each field in the packet.
Packet task(int id, int state, const std::string &kind, const std::string &title, int code) {
    std::string text = "{{'" + kind + "'},{'" + title + "'},{'鸡: ##task_param_1##/5'},{" + std::to_string(code) + "}}";
    return Packet::make(cNotifyTaskChange, id, 1, int16_t(state), int16_t(3), int16_t(0), int16_t(0), 0, title, text);
}

using Ids = std::vector<int>;
Ids idsOf(const std::vector<NetTask> &tasks) {
    Ids ids;
    for (const NetTask &one : tasks) ids.push_back(one.mTaskID);
    return ids;
}

}  // namespace

TEST(TaskLists, EachTaskStandsWhereItsStateSays) {
    InTheWorld game;
    game.receive(task(1, 1, "日常", "used up(0)", 2));
    game.receive(task(2, 12, "日常", "taken(1)and(0)", 3));
    game.receive(task(3, 2, "支线", "taken", 3));
    game.receive(task(4, 3, "悬赏", "done", 4));
    game.receive(task(5, 0, "支线", "only on the board(2)", 2));
    // The finished task leads, the taken ones follow, and an entry with id 0, which no packet
    // brought, closes the list. State 12 counts as taken just like 2. Task 1 is offered but has no
    // times left, so it is in none of the lists.
    EXPECT_EQ(idsOf(trackedTasks()), (Ids{4, 3, 2, 0}));
    EXPECT_EQ(idsOf(acceptedTasks()), (Ids{3, 2, 4}));
    EXPECT_EQ(idsOf(acceptableTasks()), Ids{5});

    TaskDesc second = TaskDesc::of(*game.role().getTask(2));
    // Each number in brackets is rewritten, not just the last one; both (1) and (0) come out as
    // none left.
    EXPECT_EQ(second.titleWithTimes(), "taken(剩0次)and(剩0次)");
    EXPECT_EQ(second.target, "鸡: 3/5");

    for (int id : {6, 7, 8}) game.receive(task(id, 1, "行会", "offered", 2));
    game.receive(task(MAIN_TASK, 21, "主线", "main", 2));
    // A main task that is merely offered stands last, and once taken it moves to the front. Task 8
    // is left out both times.
    EXPECT_EQ(idsOf(trackedTasks()), (Ids{4, 3, 2, 6, 7, MAIN_TASK}));
    game.receive(task(MAIN_TASK, 22, "主线", "main", 3));
    EXPECT_EQ(idsOf(trackedTasks()), (Ids{MAIN_TASK, 4, 3, 2, 6, 7}));
}

TEST(TalkTexts, PlaceholdersTakeTheValuesInReadingOrder) {
    // The object remembers which values it has used, so the order of these calls matters. A text
    // without a place uses up nothing.
    Placeholders values({"a", "~param~"});
    EXPECT_EQ(values.fill("no place"), "no place");
    EXPECT_EQ(values.fill("<~param~>"), "<a>");
    // The second value looks like a place itself but is not filled again. The values then run out
    // within this text, and the place left over becomes a space.
    EXPECT_EQ(values.fill("~param~,~param~."), "~param~, .");
    // With no value left from the start, the text comes back unchanged.
    EXPECT_EQ(values.fill("<~param~>"), "<~param~>");
}

TEST(TalkTexts, ACostNeedsASecondAnswer) {
    // The fourth field is nil, so there is no second answer and the cost is dropped. The next text
    // has that answer, but its cost is blank.
    EXPECT_EQ(NpcTalkText::read("v1.0maintask{{},{2,{},nil,nil,nil,'50元宝'}}").cost, "");
    EXPECT_EQ(NpcTalkText::read("v1.0maintask{{},{2,{},nil,1,{},'  '}}").cost, "");
    // The raw string passes the backslash and the n on as two characters; the reader turns them
    // into the line break that gives two lines.
    NpcTalkText talk = NpcTalkText::read(R"(v1.0maintask{{'a\nb'},{2,{},nil,1,{},'50元宝'}})");
    EXPECT_EQ(talk.cost, "50元宝");
    EXPECT_EQ(talk.answers.at(0).label + talk.answers.at(1).label, "完成任务接受任务");
    EXPECT_EQ(talk.lines.size(), 2u);
}

TEST(TalkActions, EachWindowRunsThemInItsOwnWay) {
    using enum ActionRunner::Window;
    // The same action may differ by window: talk sends two requests from the dialogue, one from
    // the links and none from the task board. Actions that lack an argument must do nothing at
    // all.
    struct {
        ActionRunner::Window window;
        std::vector<std::string> action;
        int requests;
        bool closes, walks;
    } cases[]{
        {DIALOGUE, {"talk", "101"}, 2, true, false},  // and the mount
        {LINKS, {"talk", "101"}, 1, true, false},
        {TASK_BOARD, {"talk", "101"}, 0, false, false},
        {DIALOGUE, {"talk"}, 0, false, false},
        {DIALOGUE, {"task", "x"}, 0, false, false},
        {TASK_BOARD, {"task", "x"}, 1, false, false},
        {DIALOGUE, {"local", "goto", "v105", "3", "4"}, 1, false, true},
        {LINKS, {"local", "goto", "3", "4"}, 0, false, true},
        {DIALOGUE, {"local", "goto", "3"}, 0, false, false},
        {LINKS, {"local", "shop", "1"}, 1, true, false},
        {TASK_BOARD, {"local", "exit"}, 0, false, false},
    };
    InTheWorld game;
    game.receive(entrance::portal());
    for (const auto &one : cases) {
        // All cases share one game, so a walk begun by an earlier case has to be stopped before
        // m_bAutoMove can say anything about this one.
        game.role().stopAutoOperation();
        bool closed = false;
        ActionRunner{one.window, {}, [&closed] { closed = true; }}.run(TalkAction(one.action));
        SCOPED_TRACE(&one - cases);
        EXPECT_EQ(game.requests(""), one.requests);
        EXPECT_EQ(closed, one.closes);
        EXPECT_EQ(game.role().m_bAutoMove, one.walks);
    }
}

TEST(ClientFlags, TheFirstLoginOfADayIsKnownByTheWholeDate) {
    InTheWorld game;
    constexpr int OCTOBER = 31 * 86'400;  // the tests' month is the one after it
    int now = int(game.stage.engine.clock().epochSeconds());
    // 31 days back is the same day of the month in October, so comparing the day alone would take
    // it for today. A time of 0 also counts as a first login.
    for (auto [last, first] : {std::pair{0, true}, {now, false}, {now - OCTOBER, true}}) {
        game.receive(Packet::make(cResScript2Client, int(scriptmsg::s2c_lastLoginTime), last, 0, ""));
        EXPECT_EQ(stateOf<LoginState>().isFirstLogin, first) << last;
    }
}

// Nothing that the server sends starts it.
TEST(Guides, TheTourOfTheGodPowerLeadsToItsButton) {
    GameTour game({.engine = {.width = 96, .height = 64, .resources = {"res"}}});
    ASSERT_EQ(game.playText("enter 40\nwait 2"), "");
    hudPart<Guides>()->showNewGuide(guide::GOD_POWER_TOUR);
    // The explaining panel has to be gone before the guided button is tapped, while Button_skip
    // shows that the tour is still running. The tap on Button_LevelUp_0 is what ends it.
    EXPECT_EQ(game.playText(R"(wait 1.5
        tap Button_callsys
        wait 2
        tap Button_shenli
        wait 2
        tap 480 320  # the window explains itself first
        wait 1
        tap 480 320
        until gone NewUserGuidePanel
        expect Button_skip
        tap Button_LevelUp_0
        until gone Button_skip)"),
              "");
}
