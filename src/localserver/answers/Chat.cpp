// What players say. A line that begins with "@" is a command to the server.

#include "localserver/Answers.h"
#include "localserver/ClientReads.h"
#include "localserver/Console.h"
#include "localserver/Game.h"
#include "localserver/world/Stroller.h"

namespace localserver {
namespace {

using namespace NetProtocol;

enum Reach { NEAR, EVERYWHERE };

struct Channel {
    Message request, echo, line;
    Reach reach;
    bool tellsWho;  // the line begins with the speaker's id
};
constexpr Channel CHANNELS[]{
    {cReqNormalChat, cResNormalChat, cNotifyNoramlChat, NEAR, false},
    {cReqMapChat, cResMapChat, cNotifyMapChat, NEAR, true},
    {cReqWorldChat, cResWorldChat, cNotifyWorldChat, EVERYWHERE, true},
    {cReqHornChat, cResHornChat, cNotifyHornChat, EVERYWHERE, true},
    {cReqGuildChat, cResGuildChat, cNotifyGuildChat, EVERYWHERE, false},
    {cReqGroupChat, cResGroupChat, cNotifyGroupChat, EVERYWHERE, false},
};

template <size_t N>
void say(Player &player, Packet &in) {
    const Channel &channel = CHANNELS[N];
    std::string text = in.read_string();
    if (text.rfind("@", 0) == 0) return player.alert(runCommand(player, wordsOf(text.substr(1))), 1);
    if (!CLIENT_READS_CHAT) return;

    Packet line(channel.line);
    if (channel.tellsWho) line.write_int(int(player.id));
    line.write_int(0).write_int(0).write_string(player.name).write_string(text);
    player.send(channel.echo, text);
    if (channel.reach == NEAR) return player.map->tell(line, &player);
    player.map->world.eachMap([&](const Map &map) { map.tell(line, &player); });
}

void whisper(Player &player, Packet &in) {
    if (!CLIENT_READS_CHAT) return;
    std::string name = in.read_string(), text = in.read_string();
    Person *listener = player.map->world.findPerson(name);
    if (!listener) return player.alert("玩家" + name + "不在线");
    player.send(cResPrivateChat, name, text);
    listener->hear(Packet::make(cNotifyPrivateChat, int(player.id), 0, 0, player.name, text));
    if (auto *stroller = dynamic_cast<Stroller *>(listener)) stroller->answer(player);
}

const Answers rows{
    {cReqNormalChat, say<0>}, {cReqMapChat, say<1>},   {cReqWorldChat, say<2>},    {cReqHornChat, say<3>},
    {cReqGuildChat, say<4>},  {cReqGroupChat, say<5>}, {cReqPrivateChat, whisper},
};

}  // namespace
}  // namespace localserver
