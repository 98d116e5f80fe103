// What the character has achieved.
#include "app/game/data/Achievements.h"
#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/ScriptDispatch.h"
#include "app/game/model/ChunkedPayload.h"
#include "app/game/panel/rewards/AchievePanel.h"
#include "app/resmng/PanelKeys.h"
#include "engine/core/Log.h"
#include "native/net/Protocol.h"

namespace GameClient {

namespace {

// Wire form: int achievement, points.
void notifyAchieveDone(Packet &in) {
    // Declarators are evaluated in order, so the id is read before the points; as arguments of one
    // call their order would be open.
    int id = in.read_int(), points = in.read_int();
    if (in.failed()) return;
    const data::Achievement *done = data::achieveData.find(id);
    if (!done) return engine::logWarning("there is no achievement %d", id);
    hud(&GameUILayer::showAchieve, done->name, points);
}

// Lives on between messages, because the text comes in parts.
struct AchievementParts {
    ChunkedPayload achieve_temp_data;
};

// The whole text: achievement, progress, target, claimed, and so on. Those that it doesn't name stay as they are.
void onAchieveInfo(int parts, int index, const std::string &part) {
    constexpr int GROUP = 4;
    const auto text = stateOf<AchievementParts>().achieve_temp_data.add({index, parts}, part);
    // Until add gives a text, the stored achievements stay untouched.
    if (!text) return;
    const resmng::Fields fields(*text, ",");
    // "7,3,10,0" sets entry 7 to {3, 10, 0}. An incomplete group at the end is skipped: with 6
    // fields only the first 4 are used.
    for (int i = 0; i + GROUP <= fields.count(); i += GROUP)
        info().achieve_data[fields.num(i)] = {fields.num(i + 1), fields.num(i + 2), fields.num(i + 3)};
    // The entries are stored before this, since the panel, if there is one, and the tips are to
    // show the new state.
    if (auto *board = findPanel<AchievePanel>()) board->updateAchieveInfo();
    resmng::updateNtips(resmng::ACHIEVE_INFO);
}

// Takes the same arguments as onAchieveInfo, as both stand in one table; only the first counts
// here.
void onAchievePoint(int points, int, const std::string &) {
    info().achieve_point = points;
}

const Handlers rows{{NetProtocol::cNotifyAchieveDone, notifyAchieveDone}};
const ScriptHandlers scripts{
    {scriptmsg::s2c_achieve_info, onAchieveInfo},
    {scriptmsg::s2c_achieve_point, onAchievePoint},
};

}  // namespace

}  // namespace GameClient
