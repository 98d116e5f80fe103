// What is said: by others on a channel, and the echoes of the main character's own lines.
#include "app/game/handler/HandlerTools.h"
#include "app/game/panel/social/SentLines.h"
#include "app/resmng/ConstantsTexts.h"
#include "native/net/Protocol.h"

using namespace NetProtocol;
using namespace resmng;

namespace GameClient {

namespace {

// Wire form: int VIP level, GM level; text name, message.
void takeLine(Packet &in, const char *channel, unsigned sender = 0) {
    NetChat line;
    line.m_strType = channel;
    line.m_uSrcId = sender;
    line.m_vip = in.read_int();
    line.m_gmlevel = in.read_int();
    line.m_strName = in.read_string();
    line.m_strMsg = in.read_string();
    if (!in.failed()) info().addMsgHistory(std::move(line));
}

// Wire form: int sender, then as above.
void takeSignedLine(Packet &in, const char *channel) {
    const unsigned sender = in.read_uint();
    takeLine(in, channel, sender);
}

// Wire form: text message.
void takeEcho(Packet &in, const char *channel, std::string name = cChatYouSay) {
    NetChat line;
    line.m_strType = channel;
    line.m_strName = std::move(name);
    line.m_strMsg = in.read_string();
    if (in.failed()) return;
    lineEchoed(line.m_strMsg);
    info().addMsgHistory(std::move(line));
}

const Handlers rows{
    {cNotifyMapChat, [](Packet &in) { takeSignedLine(in, cChatMap); }},
    {cNotifyHornChat, [](Packet &in) { takeSignedLine(in, cChatHorn); }},
    {cNotifyWorldChat, [](Packet &in) { takeSignedLine(in, cChatWorld); }},
    {cNotifyPrivateChat, [](Packet &in) { takeSignedLine(in, cChatPrivate1); }},
    {cNotifyGuildChat, [](Packet &in) { takeLine(in, cChatGuild); }},
    {cNotifyGroupChat, [](Packet &in) { takeLine(in, cChatGroup); }},
    {cNotifyNoramlChat, [](Packet &in) { takeLine(in, cChatNormal); }},
    {cResNormalChat, [](Packet &in) { takeEcho(in, cChatNormal); }},
    {cResMapChat, [](Packet &in) { takeEcho(in, cChatMap); }},
    {cResGroupChat, [](Packet &in) { takeEcho(in, cChatGroup); }},
    {cResGuildChat, [](Packet &in) { takeEcho(in, cChatGuild); }},
    {cResWorldChat, [](Packet &in) { takeEcho(in, cChatWorld); }},
    {cResHornChat, [](Packet &in) { takeEcho(in, cChatHorn); }},
    // The addressee's name comes first.
    {cResPrivateChat, [](Packet &in) { takeEcho(in, cChatPrivate1, in.read_string()); }},
};

}  // namespace

}  // namespace GameClient
