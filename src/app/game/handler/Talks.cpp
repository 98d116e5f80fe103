// What the server's scripts say in answer to talks.
#include "app/game/handler/HandlerTools.h"
#include "app/resmng/Constants.h"

using namespace NetProtocol;
using namespace resmng;

namespace GameClient {

namespace {

constexpr int ACTIVITY_RECORD = 1000001;
constexpr PanelKey ACTIVITY_PANELS[]{MILESTONES_INFO, WORLD_BOSS_INFO, MEI_RI_HUO_DONG, XINQU_INFO};

// Wire form: int whom one talks to, text. Some talks carry no words, but what is left to do today.
void notifyPlayerTalk(Packet &in) {
    int target = in.read_int();
    std::string text = in.read_string();
    if (in.failed()) return;
    Fields record(text, "*#@");
    if (record.num(0) != ACTIVITY_RECORD) {
        return openPanel(NPC_TALK_INFO, {TAG_PLAYERTALK_PANEL, target, text});
    }
    info().new_activity_info = std::move(record);
    for (PanelKey panel : ACTIVITY_PANELS) refreshPanel(panel);
    updateNtips(ACTIVITY_ALL_BUTTON);
}

const Handlers rows{{cNotifyPlayerTalk, notifyPlayerTalk}};

}  // namespace

}  // namespace GameClient
