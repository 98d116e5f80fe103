// Proposals, vows, divorces, and whom the main character is married to.
#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/ScriptDispatch.h"
#include "app/game/panel/social/MarryPrompts.h"
#include "app/resmng/PanelKeys.h"
#include "native/net/Protocol.h"

using namespace NetProtocol;

namespace GameClient {

namespace {

// Wire form: int grade of the wedding; text suitor, message.
void notifyMarryInvite(Packet &in) {
    const int grade = in.read_int();
    std::string suitor = in.read_string(), message = in.read_string();
    if (in.failed()) return;
    role().mMarryType = grade;
    role().mMarryFrom = suitor;
    role().mMarryMsg = message;
    showMarryInfo(MarryInfo::Proposal);
}

// Wire form: text spouse.
void notifyDivorceinvite(Packet &in) {
    std::string spouse = in.read_string();
    if (in.failed()) return;
    role().mDivorceFrom = spouse;
    showMarryInfo(MarryInfo::Divorce);
}

// Wire form: int spouse, seconds since the wedding, weddings so far; text spouse; int ring.
void notifyMarryNameLoaded(Packet &in) {
    static constexpr int GameRole::*FIELDS[]{&GameRole::mCoupleID, &GameRole::mWeddingData, &GameRole::mMarryTimes};
    auto values = readInts<std::size(FIELDS)>(in);
    std::string spouse = in.read_string();
    const int ring = in.read_int();
    if (in.failed()) return;
    assign(role(), FIELDS, values);
    role().mCoupleName = spouse;
    role().mMarryRingID = ring;
    refreshPanel(resmng::BOTTOM_ROLE_INFO);
}

const Handlers rows{
    {cNotifyMarryInvite, notifyMarryInvite},
    {cNotifyDivorceInvite, notifyDivorceinvite},
    {cNotifyMarryNameLoaded, notifyMarryNameLoaded},
};
const ScriptHandlers scripts{{scriptmsg::s2c_marry_pledge, marryShowPledge}};

}  // namespace

}  // namespace GameClient
