// What the server does with what a client asks. A file in answers/ adds its own rows; there is no list of them
// anywhere else:
//
//     const Answers rows{
//         {cReqFriendFresh, [](Player &player, Packet &) { player.send(Packet(cResFriendFresh)); }},
//     };
//     const ScriptAnswers scripts{
//         {scriptmsg::c2s_horseInfo, [](Player &player, int a, int b, const std::string &text) { ... }},
//     };
//
// Requests without a row are accepted, with an error in the log.
#pragma once

#include <algorithm>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "localserver/Player.h"
#include "native/net/ProtocolTypes.h"

namespace localserver {

class Game;
class Session;

// Rows of one kind, from all files.
template <class Row>
class Rows {
public:
    Rows(std::initializer_list<Row> rows) { all().insert(all().end(), rows); }

    static std::vector<Row> &all() {
        static std::vector<Row> rows;
        return rows;
    }
    template <class Fits>
    static const Row *find(Fits fits) {
        auto found = std::find_if(all().begin(), all().end(), fits);
        return found == all().end() ? nullptr : &*found;
    }
};

// A typed request of somebody in the world. The packet stands behind the id.
struct Answer {
    NetProtocol::Message request;
    void (*answer)(Player &player, Packet &in);
};
using Answers = Rows<Answer>;

// The same before a character has entered.
struct LoginAnswer {
    NetProtocol::Message request;
    void (*answer)(Session &session, Packet &in);
};
using LoginAnswers = Rows<LoginAnswer>;

// A request of the script channel.
struct ScriptAnswer {
    scriptmsg::ToServer request;
    void (*answer)(Player &player, int a, int b, const std::string &text);
};
using ScriptAnswers = Rows<ScriptAnswer>;

// A word that a talk, a button or a script sends. `partner` is whom it was said to: an NPC, an item, an activity.
// "go" also answers "go_v105", and "lq" also "lq100": what follows, without the first "_", is `rest`. Of several
// rows that fit, the one with the longest word answers.
struct WordAnswer {
    NetProtocol::Message request;  // cReqNPCTalk, cReqPlayerTalk, cReqItemTalk, cReqGiftHandle, cReqServerScript
    std::string_view word;
    void (*answer)(Player &player, uint32_t partner, const std::string &rest);
};
using WordAnswers = Rows<WordAnswer>;

bool answerWord(NetProtocol::Message request, Player &player, uint32_t partner, const std::string &word);
int numberIn(std::string_view rest, size_t i = 0, int fallback = 0);  // of "12_5", number 1 is 5

void unanswered(const std::string &what);  // logs a request that has no row

// What a feature tells a client whose character has just entered the world.
struct Greeting {
    void (*greet)(Player &player);
};
using Greetings = Rows<Greeting>;

// How an item is used: by its type id, or by its kind (data::PropItem::sub_type) when that has no row. Returns whether
// it is used up.
struct ItemUse {
    int type = 0, kind = 0;
    bool (*use)(Player &player, const Item &item);
};
using ItemUses = Rows<ItemUse>;

// A line that the developer types; see the console's "help". Returns what to print.
using Words = std::vector<std::string>;
struct Command {
    std::string_view name, arguments, help;
    std::string (*run)(Player &player, const Words &words);
};
using Commands = Rows<Command>;

// Numbers and texts of a command, with defaults for those left out.
int numberAt(const Words &words, size_t i, int fallback = 0);
std::string textAt(const Words &words, size_t i, std::string_view fallback = {});

}  // namespace localserver
