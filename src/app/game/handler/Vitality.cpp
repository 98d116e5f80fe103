// The day's activity points.
#include "app/game/handler/ScriptDispatch.h"
#include "app/game/panel/Vitality/VitalityLogic.h"
#include "native/net/Protocol.h"

using namespace scriptmsg;

namespace GameClient {

namespace {

// Only the first number counts here; the second and the text are there because the table's
// handlers share one signature.
void onGetVitReward(int stage, int, const std::string &) {
    VitalityLogic::getReward4server(stage);
}

// As above, one number carries everything, here the states.
void onGetVitST(int states, int, const std::string &) {
    VitalityLogic::onGetState(states);
}

// The first two functions go in directly, without an adapter.
const ScriptHandlers rows{
    {s2c_getVitalityInfo, VitalityLogic::initData},
    {s2c_addVitality, VitalityLogic::addVit},
    {s2c_getVitReward, onGetVitReward},
    {s2c_getVitST, onGetVitST},
};

}  // namespace

}  // namespace GameClient
