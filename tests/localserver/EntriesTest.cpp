// An entry buys one fight: all places that have a price or hours, against all ways out of them.
#include <fstream>

#include "app/game/data/Tasks.h"
#include "localserver/PlainClient.h"
#include "localserver/instances/Instance.h"

using namespace NetProtocol;
using namespace scriptmsg;

namespace {

constexpr int MINUTE = 60, DAY = 86'400, WEEK = 7 * DAY;
// Midnight in zone 0, which the tests set: 19676 whole days after the epoch, a Thursday, and 19676
// leaves 6 when divided by 7.
constexpr int A_WEDNESDAY = 1'700'006'400;  // its first second
constexpr int LATE_EVENING = 22 * 60, BEFORE_MIDNIGHT = 24 * 60 - 1, FIGHTS_AT_MOST = 5;

// A new character. He does without the web services, so that he is back at once.
class Visitor : public PlainClient {
public:
    explicit Visitor(Ground &ground) : PlainClient(ground) { join({"enter", "85"}); }

    // The server runs on for a moment, so that it notices the broken line before the clock moves
    // or he returns.
    void loseLine() {
        line.reset();
        ground->run(0.2);
    }
    // The clock jumps while he is away, so time passes for the server without being waited for. He
    // is revived at home in case he died before.
    void comeBackAfter(double seconds) {
        loseLine();
        ground->clock.advance(seconds);
        join({"return", name});
        command({"revive", "home"});
    }
    void ask(ToServer request, int a = 0, int b = 0, const std::string &text = "") {
        send(cReqClient2Script, int(request), a, b, text);
    }
    void talk(const std::string &townsman, const std::string &word) { command({"talk", townsman, word}); }
    std::string command(const std::vector<std::string> &words) { return ground->server->command(words); }

    std::string name;

private:
    // The new line needs a moment to be accepted before the command can refer to it. The name is
    // read from the load message at once, before the next await, and serves the later "return".
    void join(const std::vector<std::string> &way) {
        line = std::make_unique<PacketStream>(TcpTransport::dial("127.0.0.1", ground->server->gamePort()));
        waitFor([] { return false; }, 0.2);
        command(way);
        ASSERT_TRUE(await(cNotifyCharacterLoad));
        name = last.read_string();
        ASSERT_TRUE(await(cNotifyChangeCombatGS));
    }
};

struct Place {
    const char *row;                 // of the table of instances
    int shuts;                       // minute of the day; 0: never
    int triesLeft, triesOfTomorrow;  // behind the first
    std::function<void(Visitor &)> enter;
    std::function<void(Visitor &)> prepare = nullptr;

    const std::string &map() const { return localserver::instances.find(row)->map; }
    // Rows named by a number take their time from the stage of that number. For a name such as
    // "hell" atoi gives 0, and without such a stage the table of instances decides.
    int seconds() const {
        const data::StageTask *stage = data::TASK_LIST_PARAM.find(std::atoi(row));
        return stage ? stage->seconds : localserver::instances.find(row)->seconds;
    }
};

Place stage(const char *task) {
    return {task, 0, 1, 2, [task](Visitor &he) { he.command({"stage", task}); }};
}

// Tries are counted behind the first entry: 2 for hell means three fights a day. The trial tower
// has 4, so that with the one that comes back after a victory it just reaches FIGHTS_AT_MOST.
const Place PLACES[]{
    stage("111"),
    stage("213"),
    {"hell", 0, 2, 3, [](Visitor &he) { he.ask(c2s_challenge, 4); }},
    {"demon tower", 0, 1, 1, [](Visitor &he) { he.ask(c2s_challenge, 5, 2, "1"); },
     [](Visitor &he) {
         he.command({"item", "斩妖令", "34"});
     }},
    {"trial tower", 0, 1, FIGHTS_AT_MOST - 1, [](Visitor &he) { he.ask(c2s_slzt_enter); },
     [](Visitor &he) {
         he.command({"note", "trial tower", "{\"tokens\":2}"});
     }},
    {"personal boss", 0, 2, 3,
     [](Visitor &he) {
         for (const char *boss : {"1", "2"}) he.send(cReqGiftHandle, std::string("onEnterPersonalBoss_") + boss);
     }},
    {"battlefield", 0, 0, 1, [](Visitor &he) { he.talk("战场使者", "jrsmzc"); }},
    {"mount hall", 16 * 60 + 30, 0, 0, [](Visitor &he) { he.talk("麒麟殿使者", "goqlsd"); }},
    {"tournament", 13 * 60 + 10, 0, 0, [](Visitor &he) { he.talk("武林长老", "gos"); }},
    {"guild war", 21 * 60, 0, 0, [](Visitor &he) { he.talk("行会使者", "gos"); },
     [](Visitor &he) {
         he.command({"money", "10000000", "10000"});
         he.send(cReqCreateGuild, he.name, 0);
     }},
    {"world boss", 22 * 60, 0, 0, [](Visitor &he) { he.send(cReqGiftHandle, "WorldBoss_1"); }},
    {"holy battlefield", 15 * 60, 0, 0, [](Visitor &he) { he.ask(c2s_enter_szzc, 1); }},
    {"island", 12 * 60, 0, 0, [](Visitor &he) { he.talk("冰火岛使者", "jrbhd"); }},
    {"city war", 21 * 60, 0, 0,
     [](Visitor &he) {
         he.command({"go", "vkinghome"});
         he.talk("王城管理员", "attack");
     },
     [](Visitor &he) {
         // The note holds today's number, counted in days since the epoch, so it fits only because
         // the clock was set before prepare runs.
         he.command({"note", "city war", std::to_string(he.ground->clock.epochSeconds() / DAY)});
     }},
};

// Somebody who has entered a place a minute before its door shuts, or a day ends.
class Visit {
public:
    // The members are built in the order of their declaration: ground moves the clock through
    // waitFor() before he joins, so he is new on the very day of the visit. What prepare gives him
    // must be there before he first enters.
    Visit(Ground &ground, const Place &place, int minute) : place(place), ground(waitFor(ground, minute)), he(ground) {
        he.command({"serverday", "3"});
        if (place.prepare) place.prepare(he);
        he.waitFor([] { return false; }, 0.2);
        EXPECT_TRUE(enters()) << place.row;
    }

    // No refusal is looked for: if the map hasn't changed to that of the place after 0.5, he
    // wasn't let in.
    bool enters() {
        place.enter(he);
        return he.waitFor([&] { return he.map == place.map(); }, 0.5);
    }
    void leave() {
        he.ask(c2s_leave_szzc);
        EXPECT_TRUE(he.waitFor([&] { return he.map != place.map(); }, 1));
    }
    // An orderly end may still store things, which a killed server couldn't. So the file is read
    // before and written back after, and the restart finds what was stored up to the kill.
    void seeTheServerKilled() {
        const auto file = ground.folder.path / "server" / "characters.json";
        const std::string stored = engine::Files::readFile(file).value_or("");
        ground.server.reset();
        std::ofstream(file, std::ios::trunc) << stored;
        ground.restart();
    }
    // Three absences of 0.4 each make 1.2 of the whole time. After 0.4 and 0.8 the fight must
    // still be open to him; after the third it is over, though no single absence was long enough
    // for that.
    void comeBackAgainAndAgain() {
        for (int i = 0; i < 2; ++i) {
            he.comeBackAfter(0.4 * place.seconds());
            EXPECT_TRUE(enters()) << place.row;
        }
        he.comeBackAfter(0.4 * place.seconds());
    }
    void die() {
        he.command({"die"});
        ground.run(0.2);
    }
    // Where the waves have no end, the time decides.
    void win() {
        // Each success of "slay" is a wave and starts the pause anew. Ten seconds without one mean
        // that the fight is won; a tenth wave means that there is no end to them, and the clock
        // has to close it.
        constexpr int MOST_WAVES = 9, LONGEST_PAUSE = 10;  // seconds, between two waves
        int waves = 0;
        for (int pause = 0; waves <= MOST_WAVES && pause < LONGEST_PAUSE; ++pause) {
            if (he.command({"slay"}).empty()) {
                ++waves;
                pause = 0;
            }
            he.command({"did", "gathered"});
            ground.run(1);
        }
        if (waves > MOST_WAVES) endItsTime();
    }
    void endItsTime() {
        he.command({"timeleft", "1"});
        ground.run(4);
    }
    // How often he is let in a minute later, if he leaves each time.
    int fightsLeft() {
        // 61 seconds lead from the last minute past the closing of the door, and from 23:59 to one
        // second after midnight. The count stops at FIGHTS_AT_MOST, so no expected number may be
        // higher.
        he.comeBackAfter(MINUTE + 1);
        int fights = 0;
        for (; fights < FIGHTS_AT_MOST && enters(); ++fights) leave();
        return fights;
    }

    const Place &place;
    Ground &ground;
    Visitor he;

private:
    // Next Wednesday.
    static Ground &waitFor(Ground &ground, int minute) {
        // Always a later Wednesday, never the present moment: from the very minute it is a whole
        // week, from a day after it six days. So no two visits share a day, and the tries used up
        // in one don't weigh on the next.
        const int64_t now = ground.clock.epochSeconds(), first = A_WEDNESDAY + minute * MINUTE;
        ground.clock.advance(double(first + (now - first + WEEK) / WEEK * WEEK - now));
        return ground;
    }
};

constexpr std::string_view DEATH = "death", RAISING_THE_DEAD[]{"battlefield", "mount hall"};
constexpr std::string_view VICTORY = "a victory", SETTLING = "trial tower";  // the settlement awaits its answer
const struct {
    std::string_view name;
    bool comesBack;  // for nothing
    std::function<void(Visit &)> go;
} WAYS_OUT[]{
    {"a killed server", true,
     [](Visit &visit) {
         // Six seconds go by before the kill, while death followed by a kill gets only the 0.2 of
         // die(): a death has to be on record by then, or he would come back for nothing.
         visit.ground.run(6);
         visit.seeTheServerKilled();
     }},
    {"broken lines for as long as it could last", false, [](Visit &visit) { visit.comeBackAgainAndAgain(); }},
    {DEATH, false, [](Visit &visit) { visit.die(); }},
    {"death, and at once a killed server", false,
     [](Visit &visit) {
         visit.die();
         visit.seeTheServerKilled();
     }},
    {"the exit", false, [](Visit &visit) { visit.leave(); }},
    {VICTORY, false, [](Visit &visit) { visit.win(); }},
    {"the end of its time", false, [](Visit &visit) { visit.endItsTime(); }},
};

}  // namespace

TEST(Entries, EachBuysOneFight) {
    engine::Clock::setZone(0);
    Ground ground;
    for (const Place &place : PLACES) {
        // A minute before the door shuts: 16:29 for the mount hall. Places without hours are
        // entered at 21:59, far enough from midnight for the tries to be those of the same day.
        const int lastMinute = (place.shuts ? place.shuts : LATE_EVENING) - 1;
        const bool raisesTheDead = std::ranges::count(RAISING_THE_DEAD, std::string_view(place.row)) > 0;
        for (const auto &way : WAYS_OUT) {
            Visit visit(ground, place, lastMinute);
            way.go(visit);
            // What ended without his fault, or still waits for its settlement, lets him in once
            // more. Hell thus gives 2 after the exit and 3 after a killed server. Both ways that
            // begin with "death" count for places that raise the dead.
            const bool comesBack = way.comesBack || (way.name.starts_with(DEATH) && raisesTheDead) ||
                                   (way.name == VICTORY && place.row == SETTLING);
            EXPECT_EQ(visit.fightsLeft(), place.triesLeft + comesBack) << place.row << ", after " << way.name;
        }
        if (place.shuts) continue;
        Visit late(ground, place, BEFORE_MIDNIGHT);
        // The fight begun at 23:59 is still open to him and comes on top of the new day's tries: 3
        // + 1 = 4 for hell.
        EXPECT_EQ(late.fightsLeft(), place.triesOfTomorrow + 1) << place.row << ", after midnight";
    }
}

TEST(Entries, AClockThatWasWrongNeitherEndsNorLengthensThem) {
    constexpr int HOUR = 3600;
    engine::Clock::setZone(0);
    Ground ground;
    const Place &hell = *std::ranges::find(PLACES, std::string_view("hell"), &Place::row);
    Visit visit(ground, hell, LATE_EVENING);
    // An hour forward while the server runs, then two back with a restart: in the end the clock is
    // an hour behind the beginning.
    for (const int change : {HOUR, -2 * HOUR}) {
        visit.he.loseLine();
        ground.clock.advance(change);
        if (change < 0) ground.restart();
    }
    visit.he.comeBackAfter(0);
    EXPECT_TRUE(visit.enters());
    // Away for the full length of the fight, he must find it over in spite of the hour gone back,
    // and only the tries behind it are left.
    visit.he.comeBackAfter(hell.seconds());
    EXPECT_EQ(visit.fightsLeft(), hell.triesLeft);
}
