// What the server's scripts tell the client as a whole.
#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/ScriptDispatch.h"
#include "app/game/model/LoginState.h"
#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "native/net/Protocol.h"

namespace GameClient {

namespace {

// "group:map;map;map": these are copies of one map.
void onInstanceMap(int, int, const std::string &text) {
    resmng::Fields parts(text, ":");
    if (parts.count() >= 2) info().instance_map[parts.text(0)] = resmng::split(parts.text(1), ";");
}

void lastLoginStamp(int seconds, int, const std::string &) {
    engine::LocalTime then = engine::Clock::localTime(seconds), now = engine::Engine::get().clock().local();
    bool sameDay = then.year == now.year && then.month == now.month && then.day == now.day;
    stateOf<LoginState>() = {.LastLoginStamp = seconds, .isFirstLogin = seconds == 0 || !sameDay};
}

const ScriptHandlers rows{
    {scriptmsg::s2c_instance_map, onInstanceMap},
    {scriptmsg::s2c_lastLoginTime, lastLoginStamp},
};

}  // namespace

}  // namespace GameClient
