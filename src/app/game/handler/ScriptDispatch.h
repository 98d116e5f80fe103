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
#include <vector>

#include "app/game/handler/Tell.h"
#include "native/net/ProtocolTypes.h"

namespace GameClient {

struct ScriptHandler {
    scriptmsg::FromServer message;
    void (*handle)(int a, int b, const std::string &s);
    std::vector<Tell> tell = {};
};
struct ScriptHandlers {
    ScriptHandlers(std::initializer_list<ScriptHandler> rows);
};

// The handler of a message that carries nothing of use: it only tells those of its row, or nobody.
inline void nothingMore(int, int, const std::string &) {}

}  // namespace GameClient
