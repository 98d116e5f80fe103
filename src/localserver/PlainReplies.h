// What townsmen answer without a feature behind them: a page, a trade, a gift, a journey, a refusal. All of it is the
// table res/data/server/talks.json.
//
//     {"id": "仓库管理员", "replies": [
//       {"word": "100", "page": 11},
//       {"word": "jz1", "take": [["金条", 5]], "give": [["金砖", 1]]}]}
#pragma once

#include <string>
#include <string_view>

#include "localserver/Answers.h"
#include "localserver/Content.h"

namespace localserver {

class Npc;

// A value of the character that has to be reached.
struct Need {
    std::string value;
    int least = 0;
    std::string refusal;
    DATA_FIELDS(value, least, refusal)
};

struct Journey {
    std::string map;
    Spot at;  // the map's start unless given
    DATA_FIELDS(map, at)
};

struct Reply {
    std::string word;
    int after = 0;  // holds only after this page

    // All conditions are tested before anything is taken.
    int level = 0;
    int activity = 0;  // of data::propActivity, which says when and from which level on
    Need needs;
    std::string limit;  // "day", "week" or "ever": `times` times in it
    int times = 1;
    int gold = 0, ingots = 0;  // one of them
    std::vector<data::NamedPrize> take;

    struct Gift {
        std::string name;  // of an item or a quantity
        int count = 1;
        DATA_FIELDS(name, count)
    };
    std::vector<Gift> give;
    Journey go;
    std::string toast;
    int page = 0;
    std::vector<std::string> values;  // of the page; "$name rest" is a TalkValue
    DATA_FIELDS(word, after, level, activity, needs, limit, times, gold, ingots, take, give, go, toast, page, values)
};

struct TalkRow {
    std::string id;  // the townsman
    std::vector<Reply> replies;
    DATA_FIELDS(id, replies)
};
inline const data::DataTable<TalkRow> talks{"server/talks"};

// What a page or a need may ask for by name.
struct TalkValue {
    std::string_view name;
    std::string (*of)(const Player &player, const std::string &rest);
};
using TalkValues = Rows<TalkValue>;
std::string talkValue(const Player &player, const std::string &name);  // "time", "own 恶魔果"

bool replyPlainly(Player &player, const Npc &npc, std::string_view word);  // false: the table has no such reply

}  // namespace localserver
