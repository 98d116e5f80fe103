/*
 * Collects the rows that feature files declare as globals into one table keyed by message id, then
 * serves the script channel from it. A packet's id picks the row, whose handler runs before its
 * tells. An id without a row is logged and dropped.
 */
#include "app/game/handler/ScriptDispatch.h"

#include <map>
#include <stdexcept>

#include "app/game/handler/GameClient.h"
#include "engine/core/Log.h"
#include "native/net/Protocol.h"

namespace GameClient {

namespace {

std::map<int, ScriptHandler> &scriptTable() {
    // Built on first use, so rows can register in whatever order the globals of the source files
    // are initialised.
    static std::map<int, ScriptHandler> table;
    return table;
}

// Wire form: int id, int a, int b, text s.
void ResScript2Client(Packet &in) {
    int id = in.read_int(), a = in.read_int(), b = in.read_int();
    std::string s = in.read_string();
    if (in.failed()) return;

    auto row = scriptTable().find(id);
    if (row == scriptTable().end())
        return engine::logError("script message %d, %s: no handler", id, scriptmsg::messageName(id));
    engine::logInfo("script message %d, %s", id, scriptmsg::messageName(id));
    row->second.handle(a, b, s);
    for (const Tell &tell : row->second.tell) tell();
}

const Handlers rows{{NetProtocol::cResScript2Client, ResScript2Client}};

}  // namespace

ScriptHandlers::ScriptHandlers(std::initializer_list<ScriptHandler> rows) {
    // emplace refuses a second row for the same id; thrown while globals are initialised, the
    // error ends the program at start.
    for (const ScriptHandler &row : rows)
        if (!scriptTable().emplace(row.message, row).second)
            throw std::logic_error(std::string("two handlers of ") + scriptmsg::messageName(row.message));
}

}  // namespace GameClient
