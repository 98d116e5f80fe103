#include "app/game/handler/ScriptDispatch.h"

#include "app/game/handler/GameClient.h"
#include "app/game/handler/HandlerTable.h"
#include "engine/core/Log.h"

namespace GameClient {

namespace {

// More than any feature sends; a text that grows beyond it starts again.
constexpr size_t MAX_TEXT = 4 << 20;

constinit HandlerTable<decltype(ScriptHandler::handle), 10000, 14000> scriptTable;

// Wire form: int id, int a, int b, text s.
void ResScript2Client(Packet &in) {
    int id = in.read_int(), a = in.read_int(), b = in.read_int();
    std::string s = in.read_string();
    if (in.failed()) return;

    auto *handle = scriptTable.find(id);
    if (!handle) return engine::logError("script message %d, %s: no handler", id, scriptmsg::messageName(id));
    engine::logInfo("script message %d, %s", id, scriptmsg::messageName(id));
    handle(a, b, s);
}

const Handlers rows{{NetProtocol::cResScript2Client, ResScript2Client}};

}  // namespace

ScriptHandlers::ScriptHandlers(std::initializer_list<ScriptHandler> rows) {
    for (const ScriptHandler &row : rows) scriptTable.add(row.message, row.handle);
}

bool joinPart(std::string &text, std::string_view part, TextPart number) {
    if (number.index == 1 || text.size() + part.size() > MAX_TEXT) text.clear();
    text += part;
    return number.isLast();
}

}  // namespace GameClient
