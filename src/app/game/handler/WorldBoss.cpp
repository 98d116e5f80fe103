// A world boss that many fight together: its health at the upper edge.
#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/ScriptDispatch.h"
#include "app/resmng/Literal.h"

namespace GameClient {

namespace {

// The text is a table: bname the boss, chp and mhp its health.
void onWorldBossRank(int, int, const std::string &text) {
    resmng::LiteralValue boss = resmng::unserialize(text);
    if (!boss.isTable()) return;
    hud(&GameUILayer::addBossLeftBlood, boss["bname"].text(), boss["chp"].integer(), boss["mhp"].integer());
}

const ScriptHandlers rows{
    {scriptmsg::s2c_open_worldboss_blood,
     [](int on, int hp, const std::string &name) {
         on == 1 ? hud(&GameUILayer::addBossLeftBlood, name, hp, 0) : hud(&GameUILayer::closeBossBlood);
     }},
    {scriptmsg::s2c_world_boss_rank, onWorldBossRank},
    {scriptmsg::s2c_world_boss_update_blood,
     [](int hp, int, const std::string &) { hud(&GameUILayer::updateBossBlood, hp); }},
};

}  // namespace

}  // namespace GameClient
