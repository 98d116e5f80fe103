// The small records of which UserDataInfo is made.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

struct SafeArea {
    std::string mMapID;
    int mX = 0, mY = 0, mSize = 0;
};

struct HorseInfo {
    int dftHorse = 0;    // chosen mount; 0: none
    int driveState = 0;  // 1: riding
};

struct Friend {
    std::string name;
    int title = 0;         // 100 friend, 50 enemy, 20 on the blacklist
    int online_state = 0;  // 1 online
};

// Another player who is being looked at.
struct PlayerHeader {
    int player_id = 0;
    std::string name, guild, country;
    int gender = 0, fight_point = 0;
};

struct Gift {
    int type_id = 0, num = 0;
};

// What a game of chance gave.
struct Won {
    int64_t time = 0;  // seconds
    std::string name;
    int count = 0;
};

struct LoginLottery {
    int day = 0, timeLeft = 0, item = 0, autoOpen = 0;
};

// A card that was turned up for the days of login.
struct DrawnCard {
    std::string name;  // the character's
    int card = 0;      // 1 to 10; 0: none was chosen
    int typeId = 0;
};

struct ActivityNotice {
    int id = 0;
    std::string text;
};

struct OfficialReward {
    int state = 0;  // 1: claimable
    std::vector<Gift> items;
};

struct SevenLogins {
    std::array<int, 7> claimed{};
    int days = 0;  // signed in
};

struct MonthSign {
    std::array<int, 31> signedDays{};  // by day: 0 not yet
    int signDay = 0, today = 0, makeUpDay = 0, signCount = 0, days = 0, makeUpCount = 0, month = 0;
};

// The event of the new world bosses.
struct BossEvent {
    int index = 0, timesLeft = 0;
    bool open = false;
};
