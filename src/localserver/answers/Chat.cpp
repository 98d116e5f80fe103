// What players say. A line that begins with "@" is a command to the server.

#include <sstream>

#include "engine/core/Utf8.h"
#include "localserver/Console.h"
#include "localserver/Deeds.h"
#include "localserver/Talk.h"
#include "localserver/TopUp.h"
#include "localserver/social/Contacts.h"
#include "localserver/social/Guilds.h"
#include "localserver/social/Roster.h"
#include "localserver/social/Teams.h"
#include "localserver/world/Stroller.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace NetProtocol;

constexpr int HORN = 10128, NO_GM = 0;
constexpr size_t LONGEST_LINE = 100;   // characters
constexpr int64_t WORLD_GAP = 13'000;  // the client waits 15 seconds, and lines don't all travel equally fast

struct WorldChannel {
    std::map<std::string, int64_t> freeAt;  // by speaker
};

// --- who hears a line

bool onSameMap(Player &speaker, Player &listener) {
    return speaker.map == listener.map;
}
bool anywhere(Player &, Player &) {
    return true;
}
bool inSameGuild(Player &speaker, Player &listener) {
    return speaker.guild == listener.guild;
}
bool inSameTeam(Player &speaker, Player &listener) {
    return teamOf(worldOf(speaker), speaker.name) == teamOf(worldOf(speaker), listener.name);
}

// --- what speaking takes; each returns its refusal, or null

const char *nothing(Player &) {
    return nullptr;
}
const char *needGuild(Player &player) {
    return guildOf(worldOf(player), player.name) ? nullptr : "你还没有加入行会";
}
const char *needTeam(Player &player) {
    return teamOf(worldOf(player), player.name) ? nullptr : "你还没有队伍";
}
const char *takeTurn(Player &player) {
    World &world = worldOf(player);
    int64_t &freeAt = world.shared<WorldChannel>().freeAt[player.name];
    if (world.now() < freeAt) return "你说话太快了！";
    freeAt = world.now() + WORLD_GAP;
    return nullptr;
}
const char *blowHorn(Player &player) {
    if (!player.bag.find(HORN)) return "需要传音喇叭";
    Item horn = *player.bag.find(HORN);
    if (--horn.durability > 0) {
        player.bag.put(horn);
    } else {
        player.bag.take(horn.position);
    }
    did(player, "blew the horn");
    return nullptr;
}

struct Channel {
    Message echo, line;
    bool tellsWho;  // the line begins with the speaker's id
    bool (*hears)(Player &speaker, Player &listener);
    const char *(*takes)(Player &speaker);
};
constexpr Channel NEAR{cResNormalChat, cNotifyNoramlChat, false, onSameMap, nothing};
constexpr Channel MAP{cResMapChat, cNotifyMapChat, true, onSameMap, nothing};
constexpr Channel WORLD{cResWorldChat, cNotifyWorldChat, true, anywhere, takeTurn};
constexpr Channel BY_HORN{cResHornChat, cNotifyHornChat, true, anywhere, blowHorn};
constexpr Channel GUILD{cResGuildChat, cNotifyGuildChat, false, inSameGuild, needGuild};
constexpr Channel TEAM{cResGroupChat, cNotifyGroupChat, false, inSameTeam, needTeam};

bool isLine(const std::string &text) {
    return !text.empty() && engine::utf8::length(text) <= LONGEST_LINE;
}

// A table for the terminal has its first column in yellow here.
std::string withoutColumns(const std::string &line) {
    const size_t gap = line.find("  ");
    if (gap == line.npos) return line;
    return "@@{color=cc.c3b(255,255,0)}" + line.substr(0, gap) + "@@ " + line.substr(line.find_first_not_of(' ', gap));
}

// What has many lines is read in the talk window.
void tellResult(const Player &player, const std::string &text) {
    std::vector<std::string> lines;
    std::istringstream in(text);
    for (std::string line; std::getline(in, line);) lines.push_back(withoutColumns(line));
    if (lines.size() < 2) return player.alert(text);
    player.send(cNotifyPlayerTalk, int(player.id), talkPage(lines, {}));
}

template <const Channel &channel>
void say(Player &player, Packet &in) {
    std::string text = in.read_string();
    if (text.starts_with('@')) return tellResult(player, runCommand(player, wordsOf(text.substr(1))));
    if (!isLine(text)) return;
    if (const char *refusal = channel.takes(player)) return player.alert(refusal);

    Packet line(channel.line);
    if (channel.tellsWho) line.write_int(int(player.id));
    line.write_int(vipLevel(player.me)).write_int(NO_GM).write_string(player.name).write_string(text);
    player.send(channel.echo, text);
    for (Player *listener : playersOnline(worldOf(player)))
        if (listener != &player && channel.hears(player, *listener) && !ignores(*listener, player.name))
            listener->send(line);
    did(player, "chatted");
}

void whisper(Player &player, Packet &in) {
    std::string name = in.read_string(), text = in.read_string();
    if (!isLine(text)) return;
    if (name.empty() || name == player.name) return player.alert("请先选择私聊对象");
    Person *listener = worldOf(player).findPerson(name);
    if (!listener) return player.alert("玩家" + name + "不在线");
    if (ignores(*listener, player.name)) return player.alert("对方拒绝接收你的消息");
    player.send(cResPrivateChat, name, text);
    listener->hear(Packet::make(cNotifyPrivateChat, int(player.id), vipLevel(player.me), NO_GM, player.name, text));
    if (auto *stroller = dynamic_cast<Stroller *>(listener)) stroller->answer(player);
}

const Answers rows{
    {cReqNormalChat, say<NEAR>}, {cReqMapChat, say<MAP>},    {cReqWorldChat, say<WORLD>}, {cReqHornChat, say<BY_HORN>},
    {cReqGuildChat, say<GUILD>}, {cReqGroupChat, say<TEAM>}, {cReqPrivateChat, whisper},
};

}  // namespace
}  // namespace localserver
