// The script channel: features without typed messages of their own. Each of its messages is an id, two numbers and a
// text, whose meaning is the feature's. Rows are added where the handlers stand, as in GameClient.h; whom a message
// concerns beside its handler may follow:
//
//     void onHorseInfo(int a, int b, const std::string &s) { ... }
//
//     const ScriptHandlers rows{
//         {scriptmsg::s2c_horseInfo, onHorseInfo},
//         {scriptmsg::s2c_faobao_info, [](int level, int stage, Text) { info().fa_bao_info = {level, stage}; },
//          {FA_BAO_INFO, dot(FA_BAO_INFO)}},
//     };
#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "app/game/handler/Tell.h"
#include "native/net/Protocol.h"

namespace GameClient {

struct ScriptHandler {
    scriptmsg::FromServer message;
    void (*handle)(int a, int b, const std::string &s);
    std::vector<Tell> tell = {};
};
struct ScriptHandlers {
    ScriptHandlers(std::initializer_list<ScriptHandler> rows);
};

// A long text comes in numbered parts, one message each, in order. Part 1 starts the text again.
struct TextPart {
    int index, total;  // index counts from 1

    // Both in one number, as the discount event sends them: 3002 is the second part of three.
    static TextPart packed(int number) { return {number % 1000, number / 1000}; }
    bool isLast() const { return index == total; }
};
// Puts a part in its place; true when the text is whole.
bool joinPart(std::string &text, std::string_view part, TextPart number);

}  // namespace GameClient
