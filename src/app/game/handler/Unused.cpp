// Messages whose content nobody needs. They are read all the same: the next message of the packet stands behind them.
#include "app/game/handler/GameClient.h"
#include "native/net/Protocol.h"

using namespace NetProtocol;

namespace GameClient {

namespace {

// One letter a field: i int, s text.
void skip(Packet &in, std::string_view fields) {
    for (char field : fields) {
        if (field == 's') in.read_string();
        if (field == 'i') in.read_int();
    }
}

const Handlers rows{
    {cNotifyProsperityChange, [](Packet &in) { skip(in, "ii"); }},
    {cNotifyGuildCondition, [](Packet &in) { skip(in, "s"); }},
    {cNotifyFreeReliveLevel, [](Packet &in) { skip(in, "i"); }},
    {cNotifyURL, [](Packet &in) { skip(in, "sssssssssssss"); }},
    {cNotifyOfflineExpInfo, [](Packet &in) { skip(in, "iiiiiii"); }},
    {cNotifyGUIOpenPanel, [](Packet &in) { skip(in, "i"); }},
    {cNotifyAttack, [](Packet &in) { skip(in, "ii"); }},
    {cNotifyHighFocus, [](Packet &in) { skip(in, "isii"); }},
    {cNotifyListTalkTitle, [](Packet &in) { skip(in, "sii"); }},
    {cNotifyListTalkList, [](Packet &in) { skip(in, "si"); }},
    {cNotifyMarrySuc, [](Packet &in) { skip(in, "iissss"); }},
    {cNotifyBlackBoard, [](Packet &in) { skip(in, "iss"); }},
    {cNotifySetModel, [](Packet &in) { skip(in, "iii"); }},
};

}  // namespace

}  // namespace GameClient
