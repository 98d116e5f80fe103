// What the publisher's services and the platform offer: signing in, paying, statistics, downloads. The program fills it
// at start. An empty member means "not offered": test it before the call. No call waits, and nobody logs accounts,
// tokens or device ids.
#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <string>

struct DownloadStatus {
    int64_t done = 0, total = 0;  // bytes
    bool downloading = false;
    int percent = 0;
    std::string file;  // the present one
    int error = 0;     // above 15 while not downloading: failed. 16 to 19 the network, 20 and more the disk
    std::string info;
};

enum DownloadCommand : int {
    DOWNLOAD_START = 1,  // or go on
    DOWNLOAD_STOP = 2,
    DOWNLOAD_REPORT_ERRORS = 3,
    DOWNLOAD_HIDE_ERRORS = 4,
    DOWNLOAD_SKIP_FILE = 5,  // the one that failed; then start
};

struct Bridges {
    using Text = const std::string &;

    // --- accounts
    std::function<void(bool force, std::function<void(std::string account)> callback)> c_login_game;
    std::function<std::string()> c_get_account;
    std::function<void(Text account)> c_set_account;
    std::function<std::string()> c_get_playerid;  // the platform's token
    std::function<void()> c_logout_game;
    std::function<void(std::function<void()> choose)> registerLoginChoice;  // asks the player for one of two kinds
    std::function<void(int kind)> loginByKind;                              // 1 or 2
    std::function<void()> c_personal_center;

    // --- reports
    std::function<void(Text roleId, Text name, Text level, Text serverId, Text serverName)> c_set_roleinfo;
    std::function<void(Text roleId, Text name, Text level)> c_on_levelup;
    std::function<void(int step, Text tag, Text value)> c_send_tongji;  // steps 9 to 14 of signing in
    std::function<void(Text message, Text trace)> reportScriptException;
    std::function<void()> c_make_crash;

    // --- paying and the store
    std::function<void(int serverId, int ingots, Text, Text)> c_pay_for_game;  // nobody is told what came of it
    std::function<void(Text address)> openStorePage;

    // --- the resource pack
    std::function<void(int command)> c_download_file;  // DownloadCommand
    std::function<DownloadStatus()> c_get_download_status;

    // --- the build and the machine
    std::function<std::string()> c_get_driver_id, c_get_uuid;
    std::function<std::string()> c_get_platform_info;           // channel|subchannel|platform|device id
    std::function<std::array<std::string, 3>()> c_get_gamesdk;  // GAME_SDK, GAME_SDKB, GAME_CHANNEL
    std::function<int()> c_get_game_cversion;
    std::function<std::string()> c_get_unzip_path;
    std::function<void()> c_start_game;  // everything is loaded
    std::function<void(std::function<void(bool)> relogin)> c_set_relogin;
};

// The program's own.
Bridges &bridges();
