// What the chat and the team windows remember beside the lists of UserDataInfo.
#pragma once

#include <cstdint>
#include <map>
#include <string>

struct ChatState {
    std::map<std::string, int64_t> last_chat_time;  // of the last line that went out, by channel; seconds
    uint64_t lines = 0;                             // so many have come
};

struct TeamInvitations {
    std::map<std::string, int> teamOf;  // by the captain who has invited
};

// Both sides of the running trade, as the server last told them.
struct TradeInfo {
    int mTradeGameMoney = 0, mTradeVcoin = 0, mTradeSubmit = 0;
    std::string mTradeTarget;  // "": no trade runs
    int mTradeDesGameMoney = 0, mTradeDesVcoin = 0, mTradeDesSubmit = 0, mTradeDesLevel = 0;
};

// Friend::title, and what a request makes of it.
enum Relation : int { RELATION_FRIEND = 100, RELATION_ENEMY = 50, RELATION_BLACKLIST = 20, RELATION_NONE = -1 };
