// Stands in for the publisher's services where there are none: on a developer's desktop and in tests.
//
//     DesktopBridges desktop(options, storage);
//     desktop.install(bridges());
//     engine.onPoll([&] { desktop.poll(); });
#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include "native/bridge/Bridges.h"
#include "native/bridge/Downloader.h"

class DesktopBridges {
public:
    struct Options {
        std::vector<std::string> accounts;  // a forced login takes the next one
        std::string downloadScript;         // see Downloader; empty: the pack is complete
        std::filesystem::path failureLog;   // of the game's own failures; empty: none
        std::function<void()> quit;
        std::function<void(int ingots)> pay;  // asks the player
        bool crashesOnRequest = false;        // to try the crash reporter
    };
    DesktopBridges(Options options, engine::Storage &storage);

    void install(Bridges &bridges);
    void poll();  // once a frame

    // What the platform does when the player signs in anew outside of the game.
    void relogin(bool force);

private:
    void login(bool force, std::function<void(std::string)> callback);
    std::string deviceId();
    void logFailure(const std::string &message, const std::string &trace);

    Options options_;
    engine::Storage &storage_;
    Downloader downloader_;
    size_t account_ = 0;
    std::string heldAccount_;       // the one that signed in, until the game names its own
    std::function<void()> choose_;  // asks by which service to sign in
    std::function<void(std::string)> waitsForChoice_, waitsForAccount_;
    std::function<void(bool)> relogin_;
};
