// What the character has achieved.
#include "app/game/data/Achievements.h"
#include "app/game/handler/HandlerTools.h"
#include "engine/core/Log.h"

namespace GameClient {

namespace {

// Wire form: int achievement, points.
void notifyAchieveDone(Packet &in) {
    int id = in.read_int(), points = in.read_int();
    if (in.failed()) return;
    const data::Achievement *done = data::achieveData.find(id);
    if (!done) return engine::logWarning("there is no achievement %d", id);
    hud(&GameUILayer::showAchieve, done->name, points);
}

const Handlers rows{{NetProtocol::cNotifyAchieveDone, notifyAchieveDone}};

}  // namespace

}  // namespace GameClient
