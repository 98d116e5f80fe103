// Talking to townsmen, the main line, and words for the server's scripts.

#include "localserver/Talk.h"
#include "localserver/Answers.h"
#include "localserver/Deeds.h"
#include "localserver/PlainReplies.h"
#include "localserver/SideTasks.h"
#include "localserver/Townsfolk.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace NetProtocol;

// Takes what players say to townsmen and passes it to whoever has an answer. A first page goes
// through greet, where tasks come before everything else. Any other word goes through hear, which
// tries the townsman himself and then the table of words. The remaining kinds of request carry
// their word straight to that table. The console commands use the same paths, so they behave as a
// real talk or kill does.
constexpr int MOST_KILLS = 1000;  // of one console command

// False: this townsman has no answer of its own.
bool answerAsTownsman(Player &player, const Npc &npc, std::string_view word) {
    const NpcAnswer *row = NpcAnswers::find([&](auto &row) { return row.npc == npc.name && row.word == word; });
    // Side tasks come before plain replies, and the result tells the caller whether either of them
    // answered.
    if (!row) return answerForSideTask(player, npc, word) || replyPlainly(player, npc, word);
    row->answer(player, npc);
    return true;
}

void greet(Player &player, const Npc &npc) {
    if (std::string task = player.tasks.talk(npc); !task.empty()) return say(player, npc, task);
    // A townsman without a first page of his own shows small talk and his buttons, and that ends
    // the greeting. The promise below is told only on top of a page of his own.
    if (!answerAsTownsman(player, npc, FIRST_PAGE))
        return say(player, npc, talkPage(player.tasks.smallTalk(npc), npc.row.buttons));
    if (std::string promise = player.tasks.promise(npc); !promise.empty()) player.alert(promise);
}

void hear(Player &player, const Npc &npc, const std::string &word) {
    // An empty word counts as the first page, so opening a talk and going back to its start are
    // the same.
    if (word.empty() || word == FIRST_PAGE) return greet(player, npc);
    // The townsman's id goes along, because words such as "accept" look him up again by it. The
    // alert comes only when nobody knew the word.
    if (!answerAsTownsman(player, npc, word) && !answerWord(cReqNPCTalk, player, npc.id, word))
        player.alert("敬请期待");
}

void talk(Player &player, Packet &in) {
    uint32_t id = in.read_uint();
    std::string word = in.read_string();
    // The id comes from the client, so the townsman is looked for near the player; null is
    // answered as too far away.
    Npc *npc = Npc::near(player, id);
    npc ? hear(player, *npc, word) : player.alert("距离太远，请走近一些");
}

const Answers rows{
    {cReqNPCTalk, talk},
    {cReqGiftHandle, [](Player &player, Packet &in) { answerWord(cReqGiftHandle, player, 0, in.read_string()); }},
    {cReqServerScript, [](Player &player, Packet &in) { answerWord(cReqServerScript, player, 0, in.read_string()); }},
    {cReqPlayerTalk,
     [](Player &player, Packet &in) {
         // Read into a variable first: C++ doesn't fix the order in which arguments are evaluated,
         // and the number stands before the string in the packet.
         uint32_t seed = in.read_uint();
         answerWord(cReqPlayerTalk, player, seed, in.read_string());
     }},
    {cReqItemTalk,
     [](Player &player, Packet &in) {
         uint32_t item = in.read_uint();
         // Read only to step over it, since the word comes after it.
         in.read_int();
         answerWord(cReqItemTalk, player, item, in.read_string());
     }},
};

// The step is a template argument, so accepting and finishing share this one lookup. If the
// townsman is no longer near, nothing happens.
template <void (Tasks::*step)(const Npc &)>
void takeTask(Player &player, uint32_t npcId, const std::string &) {
    if (Npc *npc = Npc::near(player, npcId)) (player.tasks.*step)(*npc);
}

const WordAnswers words{
    {cReqNPCTalk, "accept", takeTask<&Tasks::accept>},
    {cReqNPCTalk, "finish", takeTask<&Tasks::finish>},
    {cReqNPCTalk, "heal",
     [](Player &player, uint32_t, const std::string &) { player.heal(INT32_MAX / 2, INT32_MAX / 2); }},
};

std::string talkTo(Player &player, const Words &words) {
    auto isMeant = [name = textAt(words, 0)](const Npc &npc) { return npc.name == name; };
    const Npc *npc = player.map->nearest<Npc>(player.tile, INT32_MAX, isMeant);
    if (!npc) return "nobody of this name is on the map";
    // Walks only when the townsman is out of reach, to a spot 2 tiles from him, because words like
    // "accept" ask for nearness again.
    if (!Npc::near(player, npc->id)) player.goTo(player.map->row.id, npc->tile + Tile{0, 2});
    hear(player, *npc, textAt(words, 1));
    return "";
}

std::string countKills(Player &player, const Words &words) {
    const MonsterRow *monster = monsters.find(textAt(words, 0));
    if (!monster) return "there is no such monster";
    // One kill unless a count is given, and 1000 at most: 5000 becomes 1000, while 0 or less does
    // nothing. Kills are counted one by one, for tasks and deeds alike.
    for (int left = std::min(numberAt(words, 1, 1), MOST_KILLS); left > 0; --left) {
        player.tasks.killed(monster->id);
        did(player, deed::KILLED, 1, monster->id);
    }
    return "";
}

const Commands commands{
    {"talk", "NAME [WORD]", "goes to a townsman of this map and talks to it", talkTo},
    {"kills", "MONSTER [COUNT]", "they count as killed, for tasks and the like", countKills},
};

}  // namespace
}  // namespace localserver
