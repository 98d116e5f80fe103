// What testers ask of a running client through the server.
#include <stdexcept>

#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/ScriptDispatch.h"
#include "native/bridge/Bridges.h"
#include "native/net/Protocol.h"

namespace GameClient {

namespace {

void onShowError(int, int, const std::string &) {
    hud(&GameUILayer::openErrorInfoPanel);
}

void onMakeScriptError(int, int, const std::string &) {
    // Nothing here catches this: the exception leaves the handler and passes to whoever called it.
    throw std::runtime_error("the server asked for a failure");
}

void onMakeCrash(int, int, const std::string &) {
    // The bridge function may be unset, and calling an empty one would be a failure of another
    // kind, so the message then does nothing.
    if (bridges().c_make_crash) bridges().c_make_crash();
}

const ScriptHandlers rows{
    {scriptmsg::s2c_make_showerror, onShowError},
    {scriptmsg::s2c_make_scripterror, onMakeScriptError},
    {scriptmsg::s2c_make_crash, onMakeCrash},
};

}  // namespace

}  // namespace GameClient
