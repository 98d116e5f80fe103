// What people, items and the server's scripts say. Some answers carry no words but open a panel, or tell it something.
#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/Rewards.h"
#include "app/game/model/ActivityRecord.h"
#include "app/game/panel/character/SoulStonePanel.h"
#include "app/game/panel/character/WingPanel.h"
#include "app/game/panel/events/ActivityPanelNew.h"
#include "app/game/panel/rewards/BianQiang.h"
#include "app/game/panel/tasks/TalkWindows.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Constants.h"
#include "app/resmng/Download.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Settings.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/GoTo.h"
#include "native/net/Bounds.h"
#include "native/net/Protocol.h"

using namespace NetProtocol;
using namespace resmng;

namespace GameClient {

namespace {

constexpr int SOUL_STONES = 1000002, CAMPFIRE_WINE = 1000011, CHALLENGE = 1000012, FESTIVE_TREE = 1000013;

struct Challenge {
    int type;
    PanelKey panel;
    int level = 0;  // that it needs
};
constexpr Challenge CHALLENGES[]{{1, PERSONCOPY},          {4, HELL_PANEL},    {5, SUOYAO_PANEL},
                                 {6, PERSONALE_BOSS_INFO}, {7, KILLDEMON, 30}, {8, KILLDEMON, 40}};

void openChallenge(int type) {
    for (const Challenge &one : CHALLENGES) {
        if (one.type != type) continue;
        if (role().mLevel < one.level)
            return FadeMsgPanel::show_common_msg("您的等级不足" + std::to_string(one.level) + "级,无法接领任务");
        openPanel(one.panel, type);
    }
}

// The wines of the bonfire only ask whether to drink.
bool isShowSimpleTalkItem(int typeId) {
    return typeId == 10139 || (typeId >= 10284 && typeId <= 10286);
}

// Wire form: uint NPC, int, int, text, text: what it says.
void resNPCTalk(Packet &in) {
    int npc = int(in.read_uint());
    readInts<2>(in);
    in.read_string();
    std::string text = in.read_string();
    if (in.failed()) return;
    Fields fields(text, ",");
    switch (fields.num(0)) {
        case SOUL_STONES:
            if (auto *shop = findPanel<SoulStonePanel>()) shop->setSoulStronCount(fields.num(1));
            return;
        case CAMPFIRE_WINE:
            openPanel(GOUHUO_INFO, {npc, text});
            return;
        case CHALLENGE:
            return openChallenge(fields.num(1));
        case FESTIVE_TREE:
            openPanel(XMAS_TREE);
            return;
        default:
            addNPCTalkPanel(npc, text);
    }
}

// Wire form: int item type, NPC; text, text: what it says.
void notifyItemTalk(Packet &in) {
    int item = in.read_int(), npc = in.read_int();
    in.read_string();
    std::string text = in.read_string();
    if (in.failed()) return;
    info().talk_item_id_ = item;
    info().talk_npc_id_ = npc;
    if (isShowSimpleTalkItem(item)) return addItemTalkSimplePanel(text);
    addItemTalkPanel(npc, text);
}

// Wire form: int whom one talks to, text: what is said, or what is left to do today.
void notifyPlayerTalk(Packet &in) {
    int target = in.read_int();
    std::string text = in.read_string();
    if (in.failed()) return;
    Fields record(text, activity::SEPARATOR);
    if (record.num(0) != activity::RECORD_MARK) return addItemTalkPanel(target, text, TAG_PLAYERTALK_PANEL);
    info().new_activity_info = record;
    stateOf<activity::Script>().seed_id = target;
    if (auto *panel = findPanel<ActivityPanelNew>()) panel->updateNSData(target, record);
    if (auto *guide = findPanel<BianQiang>()) guide->refresh();
    updateNtips(ACTIVITY_ALL_BUTTON);
}

// Wire form: text map, int x, y, text NPC to talk to there, int.
void notifyFindRoadGotoNotify(Packet &in) {
    std::string map = in.read_string();
    int x = readTiles(in), y = readTiles(in);
    std::string npc = in.read_string();
    in.read_int();
    if (in.failed()) return;
    closeAllPanels();  // he leaves in sight, or is there already
    ui::setOut({map, x, y, npc});
}

// --- notices of several kinds under one message

void controlDownload(int command) {
    enum { START = 1, STOP, START_ANEW };
    if (command == START) sendDownloadRequest();
    if (command == STOP) sendStopDownloadRequest();
    if (command == START_ANEW) setDownloadStatusToUnDone();
}

// Wire form: text, int kind.
void notifyListTalkContent(Packet &in) {
    std::string text = in.read_string();
    int kind = in.read_int();
    if (in.failed()) return;
    switch (kind) {
        case ACHIEVE_NINFO_TAG:
            return updateNtips(ACHIEVE_INFO);
        case ACTIVITY_UPDATE:
            return NetSend::ServerScript("activity");
        case OM_DOWNLOAD:
            return controlDownload(toNumber(text));
        case CONTINUE_LOGIN_INFO_TAG:
            return takeLoginLottery(text);
        case WING_INFO_TAG:
            if (auto *wings = findPanel<WingPanel>()) wings->onReceiveServerData(text);
            return;
    }
}

const Handlers rows{
    {cResNPCTalk, resNPCTalk},
    {cNotifyItemTalk, notifyItemTalk},
    {cNotifyPlayerTalk, notifyPlayerTalk},
    {cNotifyFindRoadGotoNotify, notifyFindRoadGotoNotify},
    {cNotifyListTalkContent, notifyListTalkContent},
};

}  // namespace

}  // namespace GameClient
