// What the server has told of the games of chance. Each is a part of the client state: stateOf<TigerState>().
#pragma once

#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "app/game/model/StateRecords.h"

struct QbgInfo {
    int layer = 0;  // floor, from 0
    int pos = 0;    // cell; 0 is the start
    int free = 0;   // 1 while today's free roll is there
};
struct DiceBoardState {
    std::optional<QbgInfo> qbgInfo_;
};

struct XunbaoTimers {
    int bindCoinLeft = 0, coinLeft = 0;  // seconds to the next free draw from box 1, from box 2
    int bindFreeTime = 0;                // free draws from box 1 today
};
struct TreasureHuntState {
    std::optional<XunbaoTimers> xunbaoTimers;
    int xbl_equip_times = 0, xbl_tejie_times = 0;            // tokens used today on box 2, on box 3
    std::vector<Gift> lottery_list_, sp_ring_lottery_list_;  // the boards of the older window
    std::vector<std::pair<int, int>> carddef_list_;
    std::vector<std::pair<int, std::string>> lottery_times_list_;
};

struct TigerCell {
    int itemid = 0, itemnum = 0;  // what the tiger hid; 0 while it lives
    int brare = 0;                // above 0: a white one
};
struct TigerInfo {
    int tScore = 0;                     // ingots topped up towards the next hit
    int tTimes = 0;                     // hits left
    std::map<int, TigerCell> tPosInfo;  // by cell, from 1
};
struct TigerState {
    std::optional<TigerInfo> tigerInfo_;
};
