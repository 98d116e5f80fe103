/*
 * Plays against a whole local server through a plain client and checks what the client hears, what
 * the console answers and what the saved file holds. The fixture owns the ground, with its server,
 * folder and clock, and a client built on it. After a restart the client is replaced and signs in
 * again, as its line belonged to the server that is gone. Tests that damage the saved file destroy
 * the server first, because an orderly end writes that file and would cover the damage.
 */
#include "localserver/LocalServer.h"
#include "localserver/Mall.h"

#include <algorithm>
#include <fstream>
#include <set>

#include "localserver/PlainClient.h"
#include "native/net/Protocol.h"

using namespace NetProtocol;
using namespace resmng;

namespace {

class LocalServerTest : public testing::Test {
protected:
    // The role is an index into the list that the account got on signing in. A failed ASSERT
    // leaves just this helper, not the test that called it.
    void enter(size_t role = 0) {
        client.signIn("ready");
        ASSERT_GT(client.roles.size(), role);
        client.enter(client.roles[role]);
    }
    // The server is killed, and remembers what is some seconds old.
    void killAndReturn(size_t role) {
        // The order matters: the text is read while the server still runs, since its orderly end
        // would save even the newest changes. Putting that text back afterwards leaves the file as
        // a kill at that moment would have.
        ground.run(6);
        const std::string text = stored();
        ground.server.reset();
        std::ofstream(file(), std::ios::trunc) << text;
        ground.restart();
        client = PlainClient(ground);
        enter(role);
    }
    // Searches the alerts the client has gathered so far, so one that came earlier counts too. A
    // test that wants a new one has to clear the list before.
    bool hears(std::string_view text, double seconds) {
        auto names = [text](const std::string &alert) { return alert.find(text) != alert.npos; };
        return client.waitFor([&] { return std::ranges::any_of(client.alerts, names); }, seconds);
    }

    std::filesystem::path file() const { return ground.folder.path / "server" / "characters.json"; }
    // A file that is absent or can't be read gives an empty text here, so a test that depends on
    // its content must check that something was found.
    std::string stored() const { return engine::Files::readFile(file()).value_or(""); }

    // Declared before the client, which is built on it and is therefore destroyed first.
    Ground ground;
    PlainClient client{ground};
};

}  // namespace

TEST_F(LocalServerTest, ADayInTheWorld) {
    enter();
    EXPECT_EQ(client.map, "v103");
    EXPECT_GT(client.items.size(), 10u);
    EXPECT_TRUE(client.find(GHOST_TYPE_NPC, "药商"));
    EXPECT_TRUE(client.find(GHOST_TYPE_PLAYER));

    // To the portal's neighbourhood, then on foot.
    auto [portalX, portalY] = client.portals.at("v105");
    // Four tiles beside the portal, so that it is the client's own steps that lead into it and
    // change the map.
    ground.server->command("go v103 " + std::to_string(portalX - 4) + " " + std::to_string(portalY));
    ASSERT_TRUE(client.await(cNotifyForceMove));
    client.walkTo(portalX, portalY);
    ASSERT_EQ(client.map, "v105");

    // A monster dies of it, and leaves something.
    ground.server->command("monster 山贼大王");
    ASSERT_TRUE(client.waitFor([&] { return client.find(GHOST_TYPE_MONSTER, "山贼大王") != 0; }));
    uint32_t monster = client.find(GHOST_TYPE_MONSTER, "山贼大王");
    int exp = client.exp;
    // The blows are limited to 200, so a monster that doesn't die fails the test below instead of
    // holding it up. Waiting for the answer to one blow before the next keeps the client's picture
    // of its hp up to date.
    for (int i = 0; i < 200 && client.ghosts[monster].hp > 0; ++i) {
        client.send(cReqUseSkill, SKILL_TYPE_YiBanGongJi, client.ghosts[monster].x, client.ghosts[monster].y, monster);
        ASSERT_TRUE(client.await(cResUseSkill));
    }
    EXPECT_TRUE(client.await(cNotifyDie));
    EXPECT_NE(client.exp, exp);
    ASSERT_TRUE(client.waitFor([&] { return !client.ghosts.count(monster); })) << "the dead stays";

    uint32_t drop = client.find(GHOST_TYPE_MAP_ITEM);
    ASSERT_TRUE(drop);
    client.send(cReqPickUp, drop);
    EXPECT_TRUE(client.waitFor([&] { return !client.ghosts.count(drop); }));

    // Death, and home again.
    ground.server->command("die");
    ASSERT_TRUE(client.await(cNotifyDie));
    EXPECT_EQ(client.hp, 0);
    client.send(cReqRelive, TAG_RELIVE_BACK_TO_HOME);
    ASSERT_TRUE(client.await(cNotifyMapEnter));
    EXPECT_EQ(client.map, "v103");
    EXPECT_GT(client.hp, 0);
}

TEST_F(LocalServerTest, TomorrowEverythingIsAsItWas) {
    enter(3);
    client.send(cReqChangeAttackMode, TAG_ALL_STATE);
    ASSERT_TRUE(client.await(cResChangeAttackMode));
    ground.server->command("level 30");
    ground.server->command("item 幸运宝箱 7");
    ground.server->command("go v106");
    ASSERT_TRUE(client.await(cNotifyMapEnter));
    auto items = client.items;

    ground.restart();
    client = PlainClient(ground);
    enter(3);
    EXPECT_EQ(client.level, 30);
    EXPECT_EQ(client.map, "v106");
    EXPECT_EQ(client.items, items);
    // The test doesn't ask for the mode this time: what comes after entering has to carry the one
    // stored before the restart.
    ASSERT_TRUE(client.await(cResChangeAttackMode));
    EXPECT_EQ(client.last.read_int(), TAG_ALL_STATE);
}

TEST_F(LocalServerTest, NeitherAKillNorADamagedFileCostsACharacter) {
    enter(3);
    ground.server->command("level 30");
    ground.run(6);
    const std::string whole = stored();

    // The file is left whole, cut in half and empty, in this order. All five characters must come
    // back from each, but the alert about damage may be heard for the last two and not for the
    // first.
    for (const std::string &left : {whole, whole.substr(0, whole.size() / 2), std::string()}) {
        ground.server.reset();
        std::ofstream(file(), std::ios::trunc) << left;
        ground.restart();
        client = PlainClient(ground);
        client.signIn("ready");
        ASSERT_EQ(client.roles.size(), 5u) << left.size() << " bytes were left";
        EXPECT_EQ(client.roles[3].level, 30);
        enter(3);
        EXPECT_EQ(hears("存档已损坏", 1), left != whole);
    }
    // Here and below, file() returns a path by value, so appending to it names a neighbour of the
    // saved file and changes nothing else.
    EXPECT_TRUE(exists(file() += ".damaged2"));  // the second damage leaves what the first one did
}

TEST_F(LocalServerTest, WhatAStartHasMendedTheNextOneFinds) {
    enter(3);
    ground.server->command("level 30");
    ground.restart();
    const std::string whole = stored();
    for (const bool isLost : {false, true}) {
        ground.server.reset();
        // Damaged in the first round, gone altogether in the second. The cast to void is needed
        // because both branches of the choice must have one type, and resize_file returns nothing.
        isLost ? void(std::filesystem::remove(file())) : std::filesystem::resize_file(file(), whole.size() / 2);
        // Holds a port that the next server is told to use, so that start fails with an exception.
        // The restart after it must still find the five characters and level 30, whatever the
        // failed one did to the files.
        const TcpListener other;
        EXPECT_THROW(LocalServer({.files = ground.files, .clock = ground.clock, .gamePort = other.port()}),
                     std::runtime_error);
        ground.restart();
        client = PlainClient(ground);
        client.signIn("ready");
        ASSERT_EQ(client.roles.size(), 5u);
        EXPECT_EQ(client.roles[3].level, 30);
    }

    // Damaged in part, and the disk is full.
    ground.server.reset();
    const std::filesystem::path obstacle = file() += ".new";
    std::string text = stored();
    // The 8 is the length of the key with its colon. The number 7 becomes the wheel's value and
    // the old value moves to a new key, so the text still parses but one entry has the wrong kind.
    text.insert(text.find("\"wheel\":") + 8, "7,\"lost\":");
    std::ofstream(file()) << text;
    // Without this copy nothing but the partly damaged file itself is left to restore the
    // characters from.
    std::filesystem::remove(file() += ".old");
    // A directory with something in it takes the name that a new file would need, so the file
    // can't be written there until the obstacle is removed.
    create_directories(obstacle / "in its place");
    ground.restart();
    ground.server.reset();
    remove_all(obstacle);
    ground.restart();
    client = PlainClient(ground);
    client.signIn("ready");
    ASSERT_EQ(client.roles.size(), 5u);
    EXPECT_EQ(client.roles[3].level, 30);
}

// However long ago the server has started, and whoever has left meanwhile.
TEST_F(LocalServerTest, ADamagedLineCostsNothingThatAnotherOneHas) {
    const auto play = [this](size_t role, int level) {
        client = PlainClient(ground);
        enter(role);
        ground.server->command("level " + std::to_string(level));
        ground.run(120);  // long enough for the file to be written anew
    };
    // The second call replaces the client, so the first character has left by the time the other
    // one changes.
    play(0, 61);
    play(3, 30);
    // A line break shows that a change has been added behind the whole. Both levels are set in
    // each round, so there is a change to write, and the last is 31, which the checks below
    // expect.
    do {  // again where the file has just been written anew
        for (const char *change : {"level 30", "level 31"}) ground.server->command(change), ground.run(6);
    } while (stored().find('\n') == std::string::npos);
    // The search for the name starts at the last line break, so it finds the entry in the last
    // change and not an earlier one in the first line.
    const std::string name = client.roles[3].name, text = stored();
    const std::string copy = engine::Files::readFile(file() += ".old").value_or("");
    const size_t last = text.rfind('\n'), nameThere = text.find("\"name\":\"" + name, last);
    ASSERT_NE(last, text.npos);
    ASSERT_NE(nameThere, text.npos);
    // The first damage hits the beginning of the file, the second takes away what stood before the
    // last change, and the third spoils a key within that change. The replacement has as many
    // characters as the key, 6 with its quotes, so nothing else moves.
    const std::string damages[]{
        std::string(text).replace(1, 1, "?"),
        text.substr(last),  // nothing but a blank line and the last change
        std::string(text).replace(nameThere, 6, "\"nam^\""),
    };
    for (const std::string &damage : damages) {
        ground.server.reset();
        std::ofstream(file(), std::ios::trunc) << damage;
        std::ofstream(file() += ".old", std::ios::trunc) << copy;
        // The second start reads what the first has left behind, so a repair that merely held in
        // memory would show here.
        for (int start = 0; start < 2; ++start) {
            ground.restart();
            client = PlainClient(ground);
            client.signIn("ready");
            ASSERT_EQ(client.roles.size(), 5u) << damage.substr(0, 30);
            // Level 61 was reached long before the last change and 31 is the last change itself,
            // so neither the old state nor the newest line may be given up for the other.
            EXPECT_EQ(client.roles[0].level, 61);
            EXPECT_EQ(client.roles[3].level, 31);
            EXPECT_EQ(client.roles[3].name, name);
        }
    }
}

// A kill has torn the last line, and then the disk is full: there is only room for a short one.
TEST_F(LocalServerTest, ATornLineIsNoDamageLater) {
    enter(3);
    ground.restart();
    std::ofstream(file(), std::ios::app) << "\n{\"characters\":[{\"name\":";
    // Keeps the file from being replaced by a fresh one, so the torn piece at its end stays where
    // it is during the next starts.
    create_directories(file() += ".new/in its place");
    ground.restart();
    client = PlainClient(ground);
    enter(3);
    // This change has to be stored behind the torn piece in such a way that the next start can
    // read it and doesn't take the torn one for damage.
    ground.server->command("level 30");
    ground.restart();
    client = PlainClient(ground);
    enter(3);
    EXPECT_EQ(client.level, 30);
    EXPECT_FALSE(hears("存档", 1));
}

TEST_F(LocalServerTest, OnlyWhatHasChangedIsWritten) {
    enter(3);
    // The restart brings the file into its shortest form, which makes a steady base for the
    // comparison of sizes.
    ground.restart();
    client = PlainClient(ground);
    enter(3);
    ground.run(6);
    const std::string before = stored();
    ground.server->command("level 30");
    ground.run(6);
    const std::string after = stored();
    // The old text must stay as it is at the front: the change is added behind it and the file
    // isn't written anew.
    EXPECT_TRUE(after.starts_with(before));
    EXPECT_GT(after.size(), before.size());
    // A base of 10000 bytes may grow to just under 15000. Adding the whole state a second time
    // would double it and fail.
    EXPECT_LT(after.size(), before.size() * 3 / 2);

    ground.server.reset();
    EXPECT_EQ(std::ranges::count(stored(), '\n'), 0) << "it ends in its shortest form";
    std::ofstream(file()) << after << "\n{\"characters\":[{\"name\":";  // killed while it wrote
    ground.restart();
    client = PlainClient(ground);
    enter(3);
    EXPECT_EQ(client.level, 30);
    EXPECT_FALSE(hears("存档", 1));
    EXPECT_EQ(ground.server->lastAccount(), "ready");
}

// As an older version finds it, or after a fault of the disk.
TEST_F(LocalServerTest, WhatCannotBeReadIsKept) {
    enter();
    ground.server.reset();
    // Inserts before the first occurrence of a key, so the new entry becomes its neighbour in the
    // same object. That is why the texts below end with a comma.
    auto put = [](std::string &text, std::string_view before, std::string_view what) {
        const size_t at = text.find(before);
        ASSERT_NE(at, text.npos) << before;
        text.insert(at, what);
    };
    std::string text = stored();
    // Unknown entries for different depths of the file. The last goes into a text that holds JSON
    // itself, hence the backslashes before its quotes.
    const char *const news[]{R"("season":{"number":3},)", R"("pets":[1,2],)", R"("stars":5,)", R"(\"badge\":7,)"};
    put(text, R"("accounts":)", news[0]);
    put(text, R"("attackMode":)", news[1]);
    put(text, R"("accuracy":)", news[2]);
    put(text, R"(\"lastDate\":)", news[3]);
    std::ofstream(file()) << text;
    ground.restart();
    client = PlainClient(ground);
    enter();
    EXPECT_FALSE(hears("存档", 1));
    ground.server.reset();
    // The comma is cut off for the search, as an entry may be written back as the last of its
    // object, where none follows.
    for (std::string_view added : news)
        EXPECT_NE(stored().find(added.substr(0, added.size() - 1)), std::string::npos) << added;

    text = stored();
    // Puts a number where the list of items belongs. The next line then removes the old key, 8
    // characters long, so that its list becomes the value of the new key and the text still
    // parses.
    put(text, R"("items":[)", R"("items":7,"lost":)");
    text.erase(text.find(R"("items":[)"), 8);
    std::ofstream(file()) << text;
    ground.restart();
    client = PlainClient(ground);
    enter();
    EXPECT_TRUE(hears("存档有损坏", 1));
    // The damaged text must be kept byte for byte, so that nothing of what the server couldn't use
    // is lost.
    EXPECT_EQ(engine::Files::readFile(file() += ".damaged"), text);
}

// By its name a character is known when its seed is damaged, and nobody is looked up who isn't there any more.
TEST_F(LocalServerTest, ADamagedNameOrSeedMisleadsNobody) {
    enter(3);
    client.send(cReqListGuild);
    ASSERT_TRUE(client.await(cResListGuild));
    const int guilds = client.last.read_int();
    const std::string name = client.roles[3].name;
    ground.server.reset();
    std::string text = stored();
    // Looks for the text from the given place onwards, so that among many characters the one with
    // this name is changed and not the first in the file.
    const auto replaceIn = [&text](std::string_view place, std::string_view what, std::string_view with) {
        const size_t at = text.find(what, text.find(place));
        ASSERT_NE(at, text.npos) << what;
        text.replace(at, what.size(), with);
    };
    replaceIn("\"name\":\"" + name, "\"seed\"", "\"sead\"");
    // Adds somebody to the front of a guild's people whom no character matches. The number of
    // guilds must stay the same over three starts, and the name must be gone from the file at the
    // end.
    replaceIn("\"guilds\"", "\"people\":[", R"("people":[{"name":"查无此人","title":1000},)");
    std::ofstream(file()) << text;

    for (const int level : {31, 32, 33}) {
        ground.restart();
        client = PlainClient(ground);
        enter(3);
        EXPECT_EQ(client.roles.size(), 5u);
        ground.server->command("level " + std::to_string(level));
        client.send(cReqListGuild);
        ASSERT_TRUE(client.await(cResListGuild));
        EXPECT_EQ(client.last.read_int(), guilds);
    }
    // The list of roles came on signing in, before the last command, so it shows the level of the
    // second round, 32, and not 33.
    EXPECT_EQ(client.roles[3].level, 32);
    ground.server.reset();
    EXPECT_EQ(stored().find("查无此人"), std::string::npos);
}

TEST_F(LocalServerTest, ANumberThatCannotBeTrueKeepsNobodyOut) {
    enter();
    ground.server.reset();
    std::string text = stored();
    for (const auto &[number, wrong] :
         {std::pair("\"job\":10", "\"job\":90"), {"\\\"result\\\":0", "\\\"result\\\":1"}}) {
        ASSERT_NE(text.find(number), text.npos) << number;
        // Replaces each occurrence until none is left. This ends because the wrong text doesn't
        // contain the right one; a pair where it did would loop for good.
        for (size_t at; (at = text.find(number)) != text.npos;) text.replace(at, std::strlen(number), wrong);
    }
    std::ofstream(file()) << text;
    ground.restart();
    client = PlainClient(ground);
    enter();
    ground.server->command("enter 200 1");
    EXPECT_TRUE(client.await(cNotifyCharacterLoad));
}

// A copy and the trial tower keep their prizes until the player goes.
TEST_F(LocalServerTest, NorDoesAKillCostAPrize) {
    constexpr int PRIZE = 10173, PRIZES = 5;  // of this copy
    enter(3);
    ground.server->command("level 60");
    // The loop below slays until the command answers with a text. An empty answer means that it
    // was carried out, so it is tried again a little later.
    ground.server->command("stage 113");
    while (ground.server->command("slay").empty()) ground.run(0.1);
    // A condition that can't come true makes waitFor a plain pause, in which the client goes on
    // taking in messages. The tests below use it in the same way.
    client.waitFor([] { return false; }, 0.5);
    const int gold = client.gold;
    killAndReturn(3);
    // Exactly one cell must hold the five prizes. The projection leaves the position out of the
    // comparison, so it doesn't matter where they have been put.
    EXPECT_TRUE(client.waitFor([&] {
        return std::ranges::count(client.items, std::pair(PRIZE, PRIZES), [](auto &cell) { return cell.second; }) == 1;
    }));
    EXPECT_TRUE(client.waitFor([&] { return client.gold > gold; })) << "what lay there";
    client.waitFor([] { return false; }, 0.5);
    const int goldAndLoot = client.gold;

    const auto enterTower = [&] {
        client.send(cReqClient2Script, int(scriptmsg::c2s_slzt_enter), 0, 0, "");
        return client.await(cNotifyMapEnter);
    };
    ASSERT_TRUE(enterTower());
    for (int wave = 0; wave < 5; ++wave) {
        ground.run(9);
        ground.server->command("slay");
    }
    killAndReturn(3);
    // The prize of the first copy has already been paid after the first kill. A second kill and
    // return, now from the tower, must not pay it again.
    EXPECT_EQ(client.gold, goldAndLoot) << "it comes once";
    // The tower's cells run from the first constant up to, but not including, the second.
    const auto inTower = [](auto &cell) {
        return cell.first >= ITEM_SLZTDEPOT_BEGIN && cell.first < ITEM_SLZTDEPOT_END;
    };
    ASSERT_TRUE(enterTower());
    client.send(cReqClient2Script, int(scriptmsg::c2s_slzt_isgoon), 0, 0, "");
    EXPECT_TRUE(client.waitFor([&] { return std::ranges::any_of(client.items, inTower); }));
}

// A second one lengthens the first, and a clock that was wrong ends neither.
TEST_F(LocalServerTest, TheBlessingsOfCardsLast) {
    constexpr int FIELDS_BEFORE = 12;
    int attack = 0;
    const auto attackSoon = [&] {
        // Returns false in each case, so the wait runs its full 2.5 seconds and the newest value
        // counts. Setting came to 0 keeps one message from being read twice. If none arrives,
        // attack keeps the value of the call before.
        const auto read = [&] {
            if (std::exchange(client.came, 0) != cNotifyAttributeChange) return false;
            for (int i = 0; i < FIELDS_BEFORE; ++i) client.last.read_int();
            attack = client.last.read_int();
            return false;
        };
        client.waitFor(read, 2.5);
        return attack;
    };
    const auto claim = [&](const std::string &card) {
        client.send(cReqGiftHandle, "monthCardBuy" + card);
        client.send(cReqGiftHandle, "monthCardReward_buff" + card);
    };
    enter(3);
    ground.server->command("money 0 10000");
    claim("1");
    const int weaker = attackSoon();
    claim("2");
    // The second card adds 200 to what the first one gave, so both claims are at work here.
    EXPECT_EQ(attackSoon(), weaker + 200);
    // Three hours on the attack is 100 lower than with the first card alone: the blessings have
    // run out.
    ground.clock.advance(3 * 3600);
    EXPECT_EQ(attackSoon(), weaker - 100);
    // Three hours forward and two back leave the clock one hour after the claims. The blessings
    // must be there again even after a restart, so seeing them run out must not have struck them
    // off.
    ground.clock.advance(-2 * 3600);
    ground.restart();
    client = PlainClient(ground);
    enter(3);
    EXPECT_EQ(attackSoon(), weaker + 200);
}

// In whatever way one leaves a copy, what lies there comes along when the copy is won.
TEST_F(LocalServerTest, TheLootOfAWonCopyComesAlong) {
    constexpr int LOOT = 10416, PIECES = 3;
    // Adds up the pieces over all cells the client knows, so it doesn't matter where the loot ends
    // up or whether it is split.
    const auto owned = [&] {
        int count = 0;
        for (const auto &[position, stack] : client.items) count += stack.first == LOOT ? stack.second : 0;
        return count;
    };
    const auto leave = [&] { client.send(cReqClient2Script, int(scriptmsg::c2s_leave_szzc), 0, 0, ""); };
    const auto enterTower = [&](const char *word) { client.send(cReqGiftHandle, word); };
    // The ways to leave, with the copy to enter and whether its foes are slain first. Loot may
    // come along just where won is true.
    const struct {
        const char *way, *copy;
        bool won;
        std::function<void()> leave;
    } cases[]{
        {"by the button, tapped twice", "stage 113", true, [&] { leave(), leave(); }},
        {"in the middle of the fight", "stage 112", false, leave},
        {"at the time's end", "stage 111", true, [&] { ground.server->command("timeleft 1"); }},
        {"at the time's end, without a victory", "stage 114", false, [&] { ground.server->command("timeleft 1"); }},
        {"with a lost connection", "stage 115", true,
         [&] {
             client = PlainClient(ground);
             enter(3);
         }},
        {"to the next floor", "tower", true, [&] { enterTower("onGoToNextSYT"); }},
    };
    enter(3);
    ground.server->command("level 60");
    ground.server->command("item 10130 99");
    // The cases follow one another with the same character, so what is owned is counted anew
    // before each and the difference is checked.
    for (const auto &one : cases) {
        const int before = owned();
        if (std::string_view(one.copy) == "tower") {
            client.send(cReqClient2Script, int(scriptmsg::c2s_challenge), 5, 2, "1");
        } else {
            ASSERT_EQ(ground.server->command(one.copy), "") << one.way;
        }
        ASSERT_TRUE(client.await(cNotifyMapEnter)) << one.way;
        while (one.won && ground.server->command("slay").empty()) ground.run(0.1);
        ground.server->command("drop " + std::to_string(LOOT) + " " + std::to_string(PIECES));
        one.leave();
        // Where the copy isn't won, the condition mustn't come true, and the full 4 seconds pass
        // to show that nothing arrives late. The exact count below also catches loot handed out
        // twice, as by the double tap.
        client.waitFor([&] { return owned() > before; }, 4);
        EXPECT_EQ(owned() - before, one.won ? PIECES : 0) << one.way;
    }
}

TEST_F(LocalServerTest, WhatCannotBeStoredIsTold) {
    enter(3);
    std::filesystem::remove(file());
    // A directory that isn't empty stands where the file belongs, so the server can't write it
    // until the directory is removed.
    create_directories(file() / "in its place");
    ground.server->command("level 30");
    EXPECT_TRUE(hears("无法存档", 10));
    // Without clearing, the first alert would still satisfy the second check. The long run gives
    // the server time to tell it once more.
    client.alerts.clear();
    ground.run(180);
    EXPECT_TRUE(hears("无法存档", 10)) << "it still is so";
    // The end reports whether the state could be stored: false while the directory is in the way,
    // true as soon as it is gone.
    EXPECT_FALSE(ground.server->end());

    remove_all(file());
    EXPECT_TRUE(ground.server->end());

    // What is there but can't be read is neither damaged nor overwritten.
    ground.server.reset();
    std::filesystem::remove(file());
    create_directory(file());
    // Here the obstacle is met on starting. The server has to refuse with an exception rather than
    // begin with no characters and write over what it couldn't read.
    EXPECT_THROW(ground.restart(), std::runtime_error);
    EXPECT_TRUE(is_directory(file()));
}

// Each of these once held up all the others, or the end.
TEST_F(LocalServerTest, RudeVisitorsHoldUpNobody) {
    // The size of the literal counts its closing zero, so 17 characters are skipped: the 16 of the
    // address and the colon. The conversion to a number stops at whatever follows the digits.
    const int port = std::atoi(ground.server->services().substr(sizeof "http://127.0.0.1").c_str());
    std::vector<std::unique_ptr<Transport>> halfAsked;
    for (int i = 0; i < 50; ++i) halfAsked.push_back(TcpTransport::dial("127.0.0.1", port));
    for (auto &line : halfAsked) {
        while (line->state() == Transport::State::Dialling) std::this_thread::yield();
        // The blank line that ends a request's header is left out, so the server goes on waiting
        // for the rest on fifty lines at once. The complete question below must be answered all
        // the same.
        line->write("GET /login?v=1&uin=x HTTP/1.1\r\n");
    }
    EXPECT_EQ(ground.askJson(ground.server->services() + "login?v=1&uin=x")["error_code"].integer(), 1);
    // The web port is in use by the running server, so a second one can't start on it and has to
    // say so by an exception.
    EXPECT_THROW(LocalServer({.files = ground.files, .clock = ground.clock, .webPort = port}), std::runtime_error);

    // One line keeps sending a byte ten times a second while the server is taken down, so an end
    // that waited for silence wouldn't come. The thread is declared after the lines it writes to,
    // so it is stopped and joined before they go.
    std::jthread neverEnds([&line = *halfAsked.front()](const std::stop_token &stop) {
        for (; !stop.stop_requested(); std::this_thread::sleep_for(std::chrono::milliseconds(100))) line.write("x");
    });
    ground.server.reset();
}

TEST_F(LocalServerTest, WhoAsksTooMuchWaitsAndNobodyElseDoes) {
    enter();
    PlainClient other(ground);
    other.signIn("other");
    constexpr int QUESTIONS = 1000;
    for (int i = 0; i < QUESTIONS; ++i) client.send(cReqListGuild);
    other.send(cReqListCharacter, 0);
    ASSERT_TRUE(other.await(cResListCharacter));
    // Counts what has come in by the time the other client has its answer. It must be less than
    // half of the 1000, or the other one had to wait behind the flood.
    int answers = 0;
    // The comma first adds the message just received and then compares, so the wait ends with the
    // last of the 1000 answers.
    const auto hears = [&] { return answers += client.came == cResListGuild, answers == QUESTIONS; };
    client.line->pump();
    while (client.line->next(client.packet)) answers += client.packet.read_short() == cResListGuild;
    EXPECT_LT(answers, QUESTIONS / 2);
    EXPECT_TRUE(client.waitFor(hears)) << "the others are not forgotten";
}

TEST_F(LocalServerTest, WhoSignsInAnewTakesTheCharacterOver) {
    enter();
    PlainClient second(ground);
    second.signIn("ready");
    second.enter(second.roles[0]);
    // The older line is told of its end, and the ping below shows that it was not the new one that
    // was closed.
    EXPECT_TRUE(client.await(cNotifySessionClosed, 1));
    second.send(cReqPing);
    EXPECT_TRUE(second.await(cResPing, 1));
}

TEST_F(LocalServerTest, ThingsLieWhereTheyFit) {
    enter();
    struct {
        const char *what;
        int type, from, to;
        bool moves;
    } cases[]{
        {"a weapon into the hand", 20001, 30, ITEM_WEAPON_POSITION, true},
        {"a weapon onto the head", 20001, 30, ITEM_HAT_POSITION, false},
        {"a hat for the weapon", 40001, ITEM_WEAPON_POSITION, 30, false},
        {"a second ring", 50001, 30, ITEM_RING2_POSITION, true},
        {"a special ring among the others", 50301, 30, ITEM_RING1_POSITION, false},
        {"a special ring", 50301, 30, ITEM_FASHION_SPECIAL_RING_POSITION, true},
        {"into the store", 20001, 30, ITEM_DEPOT_BEGIN, true},
        {"into a cell that nobody bought", 20001, 30, ITEM_BAG_SIZE, false},
        {"among the prizes", 20001, 30, ITEM_TREASURE_DEPOT_BEGIN, false},
        {"nowhere", 20001, 30, 900, false},
    };
    for (const auto &one : cases) {
        // The thing is put into cell 30 even where the move starts elsewhere. The hat is such a
        // case: the weapon is to go to cell 30, and is refused because the exchange would bring
        // the hat into the weapon's place.
        ground.server->command("place 30 " + std::to_string(one.type));
        client.waitFor([] { return false; }, 0.2);
        auto before = client.items;
        client.send(cReqItemPositionExchange, one.from, one.to);
        client.waitFor([] { return false; }, 0.3);
        // The whole set of items is compared, so a refused move must leave both cells as they
        // were.
        EXPECT_EQ(client.items != before, one.moves) << one.what;
        if (one.moves) EXPECT_EQ(client.items[one.to].first, one.type) << one.what;
    }
}

TEST_F(LocalServerTest, AFullBagLosesNothing) {
    enter();
    ground.server->command("place 0 10045 98");  // one more fits onto this stack
    // Fills the bag with things until the command answers with a text, which means that one more
    // was refused.
    while (ground.server->command("item 生铁短刀").empty()) {
    }
    client.waitFor([] { return false; }, 0.3);
    auto items = client.items;
    int ingots = client.ingots;

    // Five pieces where one would fit: the pile must stay on the ground whole, and the stack of 98
    // must not grow.
    ground.server->command("drop 10045 5");
    ASSERT_TRUE(client.waitFor([&] { return client.find(GHOST_TYPE_MAP_ITEM) != 0; }));
    client.send(cReqPickUp, client.find(GHOST_TYPE_MAP_ITEM));
    client.send(cReqNPCBuy, localserver::MALL_ID, 0, 30, 10142, 10142, 1);
    client.waitFor([] { return false; }, 0.5);
    EXPECT_TRUE(client.find(GHOST_TYPE_MAP_ITEM));
    EXPECT_EQ(client.items, items);
    EXPECT_EQ(client.ingots, ingots);
    // Three attempts met the full bag: the item that ended the loop, the picking up and the
    // purchase.
    EXPECT_EQ(std::count(client.alerts.begin(), client.alerts.end(), "背包已满"), 3);
}

TEST_F(LocalServerTest, LootLiesApartSoThatItsNamesCanBeRead) {
    constexpr int THINGS = 8;
    enter();
    for (int i = 0; i < THINGS; ++i) ground.server->command("drop 10045");
    client.waitFor([] { return false; }, 0.5);
    std::vector<std::pair<int, int>> places;
    for (const auto &[id, ghost] : client.ghosts)
        if (ghost.kind == GHOST_TYPE_MAP_ITEM) places.emplace_back(ghost.x, ghost.y);
    ASSERT_EQ(places.size(), size_t(THINGS));
    for (auto [x, y] : places) {
        // The larger of the two distances counts, so the things lie in a square that reaches 7
        // tiles from the character to each side.
        EXPECT_LE(std::max(std::abs(x - client.x), std::abs(y - client.y)), 7);
        for (auto [otherX, otherY] : places)
            if (y == otherY && x != otherX) EXPECT_GE(std::abs(x - otherX), 3);
    }
    // The loop above passes over equal columns, so as not to compare a place with itself, and
    // would miss two things on one tile. Sorting brings equal places next to each other, where
    // they are found.
    std::ranges::sort(places);
    EXPECT_EQ(std::ranges::adjacent_find(places), places.end());
}

TEST_F(LocalServerTest, APetIsNobodysPrey) {
    enter(2);
    client.send(cReqUseSkill, SKILL_TYPE_ZhaoHuanShenShou, client.x, client.y, 0);
    EXPECT_TRUE(client.waitFor([&] { return client.find(GHOST_TYPE_SLAVE) != 0; }, 1));
}

TEST_F(LocalServerTest, APackSurroundsItsPreyAndStaysOutOfItsFront) {
    enter(3);
    ground.server->command("go v106 103 62");
    ASSERT_TRUE(client.await(cNotifyMapEnter));
    ground.server->command("level 80");
    ground.server->command("monster 猛虎 10");
    client.waitFor([] { return false; }, 8);
    // Places are kept relative to the character. Tigers farther than one tile away are passed
    // over, and a failed insert means that two share a tile.
    std::set<std::pair<int, int>> places;
    for (const auto &[id, ghost] : client.ghosts) {
        if (ghost.name != "猛虎" || std::max(std::abs(ghost.x - client.x), std::abs(ghost.y - client.y)) > 1) continue;
        EXPECT_TRUE(places.insert({ghost.x - client.x, ghost.y - client.y}).second) << "two on one tile";
    }
    // Eight tiles surround the character, and the one in front, {0, 1}, has to stay free. Ten
    // tigers are there for the other seven, so each of these must be taken.
    EXPECT_EQ(places.size(), 7u);
    EXPECT_FALSE(places.contains({0, 0}));
    EXPECT_FALSE(places.contains({0, 1}));
}

TEST_F(LocalServerTest, ARefusedStepNamesTheServersTile) {
    enter();
    int x = client.x, y = client.y;
    client.send(cReqRun, 2, x + 5, y);  // too far for a step
    ASSERT_TRUE(client.await(cResRun));
    // Reading moves on through the message, so the order is fixed: the server's x, a negative
    // number for the refusal, one that is passed over, and y.
    EXPECT_EQ(client.last.read_int(), x);
    EXPECT_LT(client.last.read_int(), 0);
    client.last.read_int();
    EXPECT_EQ(client.last.read_int(), y);
}

TEST_F(LocalServerTest, CharactersAreMadeNamedAndDeleted) {
    client.signIn("newcomer");
    EXPECT_TRUE(client.roles.empty());
    // The answer is 100 for a character that was made, 103 for a name already taken and 104 for
    // one that won't do: with a space, empty, seven characters long, or with a character that
    // can't be seen. The first two rows belong together, as the second needs the name from the
    // first.
    struct {
        const char *name;
        int result;
    } cases[]{{"小虾米", 100},         {"小虾米", 103},       {"a b", 104},         {"", 104},
              {"七个汉字就太长", 104}, {"小虾米\u200b", 104}, {"小\u0085虾米", 104}};
    for (auto [name, result] : cases) {
        client.send(cReqCreateCharacter, name, CARRER_FS, SEX_FEMALE, "");
        ASSERT_TRUE(client.await(cResCreateCharacter));
        EXPECT_EQ(client.last.read_int(), result) << name;
    }
    auto rename = [&](const char *from, const char *to) {
        return ground
            .askJson(ground.server->services() + "rename?account=newcomer&oldchr=" + from + "&newchr=" + to)["status"]
            .integer();
    };
    // The failures differ: -2 where the account has no such character, -22 for a name that is in
    // use, here its own, and -3 for one with a space.
    EXPECT_EQ(rename("nobody", "x"), -2);
    EXPECT_EQ(rename("%E5%B0%8F%E8%99%BE%E7%B1%B3", "%E5%B0%8F%E8%99%BE%E7%B1%B3"), -22);
    EXPECT_EQ(rename("%E5%B0%8F%E8%99%BE%E7%B1%B3", "a%20b"), -3);
    EXPECT_EQ(rename("%E5%B0%8F%E8%99%BE%E7%B1%B3", "Shrimp"), 1);
    // Deleting by the new name also shows that the renaming has reached the list of characters.
    client.send(cReqDeleteCharacter, "Shrimp");
    ASSERT_TRUE(client.await(cResDeleteCharacter));
    EXPECT_EQ(client.last.read_int(), 100);
}

TEST_F(LocalServerTest, TownsmenGiveTasksRewardThemAndSell) {
    client.signIn("newcomer");
    client.send(cReqCreateCharacter, "Shrimp", CARRER_ZS, SEX_MALE, "");
    ASSERT_TRUE(client.await(cResCreateCharacter));
    // The result comes first in the message and has to be read past, because the text behind it is
    // needed to enter with the new character.
    client.last.read_int();
    client.enter({1, "Shrimp", client.last.read_string()});
    EXPECT_EQ(client.task, 11);
    // Looks the townsman up anew by name and then gives the answers time to arrive, so that the
    // task can be checked right after it.
    auto talk = [&](const char *name, const char *word) {
        client.send(cReqNPCTalk, client.find(GHOST_TYPE_NPC, name), word);
        return client.waitFor([&] { return false; }, 0.3);
    };
    talk("村长", "accept");
    EXPECT_EQ(client.task, 13);  // only a way to go
    talk("老猎人", "accept");
    EXPECT_EQ(client.task, 13);  // this one rewards it, and gives the next
    // He makes room for the reward, also in a bag full of better things than one wears, each of another kind.
    for (int row : {4, 7, 10, 13, 40})
        for (int kind : {2, 3, 4, 5, 6, 7, 9, 10})
            ground.server->command("item " + std::to_string(kind * 10'000 + row));
    // Forty things have been asked for by now, 5 rows of 8 kinds; kind 2 in row 4 is 20004.
    // Finishing the task must still work, and the alert tells that gear was moved to the store to
    // make room.
    talk("老猎人", "finish");
    EXPECT_EQ(client.task, 21);
    EXPECT_TRUE(hears("件装备已存入仓库", 1));
    talk("老猎人", "accept");
    EXPECT_EQ(client.task, 22);
    ground.server->command("monster 鸡 5");
    ASSERT_TRUE(client.waitFor([&] { return client.find(GHOST_TYPE_MONSTER, "鸡") != 0; }));
    // Strikes a living hen at most two tiles away in each direction. If none is near, the target
    // stays 0, and the loop tries again until the task changes or 500 blows are through.
    for (int i = 0; i < 500 && client.task == 22; ++i) {
        uint32_t hen = 0;
        for (auto &[id, ghost] : client.ghosts)
            if (ghost.name == "鸡" && ghost.hp > 0 && std::abs(ghost.x - client.x) < 3 &&
                std::abs(ghost.y - client.y) < 3)
                hen = id;
        client.send(cReqUseSkill, SKILL_TYPE_YiBanGongJi, client.x, client.y, hen);
        ASSERT_TRUE(client.await(cResUseSkill));
    }
    EXPECT_EQ(client.task, 23);

    int gold = client.gold;
    size_t stacks = client.items.size();
    client.send(cReqNPCShop, int(client.find(GHOST_TYPE_NPC, "村医")), 0);
    ASSERT_TRUE(client.await(cResNPCShop));
    client.send(cReqNPCBuy, client.find(GHOST_TYPE_NPC, "村医"), 0, 2, 3, 10046, 1);
    ASSERT_TRUE(client.await(cResNPCBuy));
    EXPECT_EQ(client.gold, gold - 80);
    EXPECT_EQ(client.items.size(), stacks + 1);
}

TEST_F(LocalServerTest, MisbehavesOnRequest) {
    enter();
    std::string login = ground.server->services() + "login?v=1&uin=x";
    struct {
        const char *trouble, *answer;  // of the login service; null: none
    } web[]{{"websilent", ""}, {"webgarbage", "<html>502 Bad Gateway</html>"}};
    for (auto [trouble, answer] : web) {
        ground.server->command(trouble);
        EXPECT_EQ(ground.ask(login), answer) << trouble;
        ground.server->command("fine");
    }
    // Leaves out one named field of the answer, while the rest, such as the error code, must come
    // as usual.
    ground.server->command("webwithout sign");
    EXPECT_FALSE(ground.askJson(login)["sign"].exists());
    EXPECT_EQ(ground.askJson(login)["error_code"].integer(), 1);
    ground.server->command("fine");

    auto answered = [&](double seconds) {
        client.send(cReqPing);
        return client.await(cResPing, seconds);
    };
    EXPECT_TRUE(answered(1));
    // The answer is held back for 3000 ms: too late for the first wait of 2 seconds, but within
    // the second, which ends after 4.
    ground.server->command("slow 3000");
    EXPECT_FALSE(answered(2));
    EXPECT_TRUE(client.await(cResPing, 2));
    ground.server->command("fine");
    ground.server->command("deaf");
    EXPECT_FALSE(answered(2));
    ground.server->command("fine");

    ground.server->command("go jiehun");  // where nothing else happens
    client.waitFor([] { return false; }, 1);
    // Applies to the message sent next. Its five numbers of four bytes make 20 bytes, of which
    // half arrive.
    ground.server->command("cut");
    ground.server->command("send cNotifyInjury me 5 -10 300 0");
    ASSERT_TRUE(client.await(cNotifyInjury));
    EXPECT_EQ(client.last.byteAvailables(), 10u);

    ground.server->command("lose");
    EXPECT_TRUE(client.waitFor([&] { return client.lost(); }));
}

TEST_F(LocalServerTest, TheConsoleSendsAnyMessage) {
    EXPECT_EQ(ground.server->command("level 3"), "nobody is in the world");
    enter();
    client.waitFor([] { return false; }, 0.3);  // its own tasks come first
    // A number without a suffix is sent as an int, with h as a short, f as a float and b as a
    // byte; quotes hold a text with spaces together. The reads below must follow the same order
    // and types.
    EXPECT_EQ(ground.server->command("send cNotifyTaskChange 150 1 12h 0.5f \"two words\" 3b"), "");
    ASSERT_TRUE(client.await(cNotifyTaskChange));
    EXPECT_EQ(client.last.read_int(), 150);
    EXPECT_EQ(client.last.read_int(), 1);
    EXPECT_EQ(client.last.read_short(), 12);
    EXPECT_EQ(client.last.read_float(), 0.5f);
    EXPECT_EQ(client.last.read_string(), "two words");
    EXPECT_EQ(client.last.read_ubyte(), 3);
    EXPECT_NE(ground.server->command("send cNotifyNothing"), "");
    EXPECT_NE(ground.server->command("help").find("webgarbage"), std::string::npos);
}

TEST_F(LocalServerTest, OthersSeeWhatOneRidesAlsoWhenTheyComeLater) {
    enter();
    ground.server->command("mount 7");
    client.send(cReqClient2Script, int(scriptmsg::c2s_horseDriveUp), 0, 0, "");
    ASSERT_TRUE(client.await(cNotifyAvatarChange));

    PlainClient other(ground);
    other.signIn("ready2");
    other.enter(other.roles[0]);
    // Reads up to the mount, which follows the character's id and four numbers for the dress.
    // These have to be read even though they aren't checked, as each read moves on by one.
    auto awaitMount = [&] {
        EXPECT_TRUE(other.await(cNotifyAvatarChange));
        EXPECT_EQ(other.last.read_uint(), client.id);
        for (int dress = 0; dress < 4; ++dress) other.last.read_int();
        return other.last.read_int();
    };
    // The other client came after the mounting and missed its message, so it asks about the
    // character. The getting off is then told to it without asking, with 0 for no mount.
    other.send(cReqPlayerMeet, client.id);
    EXPECT_EQ(awaitMount(), 7);
    client.send(cReqClient2Script, int(scriptmsg::c2s_horseDrive), 0, 0, "");
    EXPECT_EQ(awaitMount(), 0);
}

TEST_F(LocalServerTest, ABetIsNoSpendingAndCannotBeSavedByLeavingOrKilling) {
    using namespace scriptmsg;
    enter();
    const int ingots = client.ingots;
    auto ask = [&](ToServer request, int a = 0, int b = 0) {
        client.send(cReqClient2Script, int(request), a, b, "");
        client.waitFor([] { return false; }, 0.3);
    };
    // As long as the bet can be cancelled, the full 1000 come back. The empty note checked after
    // that shows that nothing was entered as spending.
    ask(c2s_yanwu_bet, 1, 1000);
    EXPECT_EQ(client.ingots, ingots - 1000);
    ask(c2s_yanwu_betcancel);
    EXPECT_EQ(client.ingots, ingots);
    EXPECT_EQ(ground.server->command("note \"mall points\""), "");

    ask(c2s_yanwu_bet, 1, 1000);
    ask(c2s_yanwu_bystander);
    ground.run(8);
    ask(c2s_yanwu_leave);
    ask(c2s_yanwu_betcancel);
    // The outcome isn't known beforehand, so both are allowed: 1000 lost, or 950 won on top of the
    // stake. An unchanged number would mean that leaving or cancelling had saved the bet.
    const auto isSettled = [&](int before) { return client.ingots == before - 1000 || client.ingots == before + 950; };
    EXPECT_TRUE(isSettled(ingots)) << client.ingots - ingots;

    ground.server->command("money 0 1000");
    client.waitFor([] { return false; }, 0.3);
    // Counted anew, since the first bet may have gone either way and the money added has to be
    // included.
    const int ingotsNow = client.ingots;
    ask(c2s_yanwu_bet, 1, 1000);
    ask(c2s_yanwu_bystander);
    // After this return cancelling must be of no use either, so the bet has to be settled although
    // the server was killed meanwhile.
    killAndReturn(0);
    ask(c2s_yanwu_betcancel);
    EXPECT_TRUE(isSettled(ingotsNow)) << client.ingots - ingotsNow << " after a kill";
}

TEST_F(LocalServerTest, AStrollerIsNotMistakenForTheRivalOfHisName) {
    enter();
    const std::string first = "追风少年";
    ASSERT_TRUE(client.find(GHOST_TYPE_PLAYER, first));
    ground.server->command("level 50");
    ground.server->command("talk 战场使者 jrsmzc");
    ASSERT_TRUE(client.await(cNotifyMapEnter));
    // The same name is seen again on the second map. Back in the first one, the invitation names
    // it, and the trade must open with the stroller there.
    ASSERT_TRUE(client.waitFor([&] { return client.find(GHOST_TYPE_PLAYER, first) != 0; }));
    ground.server->command("go v103");
    client.send(cReqTradeInvite, first);
    EXPECT_TRUE(client.await(cNotifyTradeInfo));
}

TEST_F(LocalServerTest, AGemThatItsStoreCannotTakeIsNotLost) {
    constexpr int GEM = 10300;
    enter();
    // Fills the gems' store with another type, so that the gem finds neither a free cell nor a
    // stack of its own kind.
    for (int cell = ITEM_XUANJING_BEGIN; cell < ITEM_XUANJING_END; ++cell)
        ground.server->command("place " + std::to_string(cell) + " 10301");
    ground.server->command("place " + std::to_string(ITEM_TREASURE_DEPOT_BEGIN) + " " + std::to_string(GEM));
    client.send(cReqClient2Script, int(scriptmsg::c2s_xb_getitems), 0, 0, "");
    // The first wait makes sure that the client has seen the gem among the prizes. Without it the
    // second would be satisfied at once, before anything had been moved.
    ASSERT_TRUE(client.waitFor([&] { return client.items.count(ITEM_TREASURE_DEPOT_BEGIN) > 0; }));
    ASSERT_TRUE(client.waitFor([&] { return client.items.count(ITEM_TREASURE_DEPOT_BEGIN) == 0; }));
    EXPECT_TRUE(client.waitFor(
        [&] { return std::ranges::any_of(client.items, [](auto &cell) { return cell.second.first == GEM; }); }));
}

TEST_F(LocalServerTest, WhoeverIsBroughtSomewhereWithHisCartEarnsHalf) {
    using namespace scriptmsg;
    enter();
    ground.server->command("level 60");
    client.send(cReqClient2Script, int(c2s_yb_fresh), 0, 1, "");
    client.send(cReqClient2Script, int(c2s_yb_husong), 0, 0, "");
    // The talk carries the character off while his cart is on its way, and the alert tells him
    // that the reward is halved for it.
    client.send(cReqPlayerTalk, 0, "gotofire");
    EXPECT_TRUE(hears("传送押镖，奖励减半", 2));
}
