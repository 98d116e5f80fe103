// The bosses that many fight together: when they are back, their health and ranking in a fight, and the prizes that
// wait afterwards.
#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/PushTable.h"
#include "app/game/handler/ScriptDispatch.h"
#include "app/game/model/BossTimes.h"
#include "app/game/panel/challenges/NewWorldBossRankPanel.h"
#include "app/game/panel/challenges/WorldBossPanel.h"
#include "app/game/panel/rewards/MilestonesPanel.h"
#include "app/resmng/Literal.h"
#include "native/net/Protocol.h"

using namespace resmng;
using namespace scriptmsg;

namespace GameClient {

namespace {

// "name,seconds,name,seconds". Who isn't named any more won't come back.
void readReturns(std::map<std::string, int> &seconds, const std::string &text) {
    Fields fields(text, ",");
    seconds.clear();
    for (int i = 0; i + 1 < fields.count(); i += 2) seconds[fields.text(i)] = fields.num(i + 1, -1);
}

void takeWorldBosses(Text text) {
    Fields parts(text, "#");
    readReturns(info().boss_relive_info, parts.text(0));
    info().new_boss = BossEvent{parts.num(1), parts.num(2), parts.text(4) == "true"};
    readReturns(info().new_boss_relive_info, parts.text(3));
    stateOf<BossTimes>().toldNow();
    if (auto *bosses = findPanel<WorldBossPanel>()) bosses->changeTag(1, true);
    if (auto *guide = findPanel<MilestonesPanel>()) guide->showPanel();
}

void onOpenWorldBossBlood(int on, int hp, Text name) {
    auto *ranking = hudPart<NewWorldBossRankPanel>();
    if (!ranking) return;
    if (on == 1) {
        ranking->showWorldBossRank(name);
        hud(&GameUILayer::addBossLeftBlood, name, hp, 0);
    } else {
        ranking->close();
        hud(&GameUILayer::closeBossBlood);
    }
}

// The text is a table: bname the boss, chp and mhp its health, rank the damage by player, pinj the own.
void onWorldBossRank(int, int, Text text) {
    LiteralValue boss = unserialize(text);
    auto *ranking = hudPart<NewWorldBossRankPanel>();
    if (!ranking || !boss.isTable()) return;
    ranking->showWorldBossRank(boss["bname"].text());
    hud(&GameUILayer::addBossLeftBlood, boss["bname"].text(), boss["chp"].integer(), boss["mhp"].integer());
    ranking->updateRankInfo(boss["rank"], boss["pinj"].number());
}

void onWorldBossUpdateBlood(int hp, int, Text) {
    hud(&GameUILayer::updateBossBlood, hp);
}

void onWorldBossPrizeMsg(int news, int, Text bossAndPlace) {
    enum { WAITS = 1, GONE = 2 };
    if (news == WAITS) info().isGetRankPrize = bossAndPlace;
    if (news == GONE) info().isGetRankPrize.clear();
}

void onZuoQiPrize(int, int, Text marker) {
    info().isGetActivityPrize = marker;
}

const ScriptHandlers rows{
    {s2c_open_worldboss_blood, onOpenWorldBossBlood},
    {s2c_world_boss_rank, onWorldBossRank},
    {s2c_world_boss_update_blood, onWorldBossUpdateBlood},
    {s2c_world_boss_prize, onWorldBossPrizeMsg, {&GameUILayer::checkYuanShenAndShenLiTips}},
    {s2c_zuoqi_huodong_prize, onZuoQiPrize, {&GameUILayer::checkYuanShenAndShenLiTips}},
};

const AlertCodes codes{{AlertDataCode::WORLD_BOSSES, takeWorldBosses}};

}  // namespace

}  // namespace GameClient
