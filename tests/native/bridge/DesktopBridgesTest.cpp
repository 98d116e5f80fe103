/*
 * Drives the desktop's platform calls the way the game does: install() fills in the functions, and
 * poll() lets their results come out later. What the game is told shows in the events of a World.
 * The storage belongs to the test, so a second DesktopBridges can be built on what the first one
 * has left there.
 */
#include "native/bridge/DesktopBridges.h"

#include <gtest/gtest.h>

#include "engine/storage/Storage.h"
#include "native/World.h"
#include "native/net/Protocol.h"

using namespace resmng;

TEST(DesktopBridges, ADownloadThatLostTheNetworkGoesOnAndItsEndIsToldOnceForEver) {
    World world;
    engine::Storage storage;
    DesktopBridges::Options options;
    options.downloadScript =
        "0\t100\t1\t0\ta.pak\t0\t\n"
        "40\t100\t0\t40\ta.pak\t17\ttimeout\n"
        "40\t100\t1\t40\ta.pak\t0\t\n"
        "100\t100\t0\t100\t\t0\t\n";
    // Both sides advance by tenths of a second, and taking the events out lets each call return
    // its own only.
    auto run = [&](DesktopBridges &desktop, double seconds) {
        for (; seconds > 0; seconds -= 0.1) desktop.poll(), world.run(0.1);
        return std::exchange(world.events, {});
    };
    Bridges offered;
    DesktopBridges desktop(options, storage);
    desktop.install(offered);
    offered.c_download_file(DOWNLOAD_START);
    EXPECT_EQ(run(desktop, 10), std::vector<int>{EventProtocol::EVENT_DOWNLOAD_RESTART});
    // The 17 stands in the second script line, the one with the timeout.
    EXPECT_EQ(offered.c_get_download_status().error, 17);

    // While the game is loading the end of the download is held back; it comes once the game runs.
    GameData::s_game_state = GAME_STATE_LODING;
    offered.c_download_file(DOWNLOAD_START);
    EXPECT_TRUE(run(desktop, 3).empty());
    GameData::s_game_state = GAME_STATE_RUNNING;
    EXPECT_EQ(run(desktop, 1),
              (std::vector<int>{EventProtocol::EVENT_DOWNLOAD_DONE, EventProtocol::EVENT_CANGET_REWARD}));
    DesktopBridges restarted({}, storage);
    EXPECT_TRUE(run(restarted, 1).empty());
}

TEST(DesktopBridges, GivesTheAccountOnTheNextFrame) {
    World world;
    engine::Storage storage;
    DesktopBridges desktop({{"anna", "bert"}, "", {}, nullptr}, storage);
    Bridges offered;
    desktop.install(offered);
    std::string accounts;
    auto login = [&](bool force) {
        offered.c_login_game(force, [&](const std::string &account) { accounts += account + " "; });
        // The dash is written right after the call, so an account behind it proves that the answer
        // came from poll(). The second poll() would show an answer given twice.
        accounts += "- ";
        desktop.poll();
        desktop.poll();
    };
    login(false), login(true), login(true);
    EXPECT_EQ(accounts, "- anna - bert - anna ");
    EXPECT_EQ(offered.c_get_account(), "anna");
}
