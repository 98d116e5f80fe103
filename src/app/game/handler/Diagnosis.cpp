// What testers ask of a running client through the server.
#include <stdexcept>

#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/ScriptDispatch.h"
#include "native/bridge/Bridges.h"

namespace GameClient {

namespace {

const ScriptHandlers rows{
    {scriptmsg::s2c_make_showerror, [](int, int, const std::string &) { hud(&GameUILayer::openErrorInfoPanel); }},
    {scriptmsg::s2c_make_scripterror,
     [](int, int, const std::string &) { throw std::runtime_error("the server asked for a failure"); }},
    {scriptmsg::s2c_make_crash,
     [](int, int, const std::string &) {
         if (bridges().c_make_crash) bridges().c_make_crash();
     }},
};

}  // namespace

}  // namespace GameClient
