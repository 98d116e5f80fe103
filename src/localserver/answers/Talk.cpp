// Talking to townsmen, the main line, and words for the server's scripts.

#include "localserver/Talk.h"
#include "localserver/Answers.h"
#include "localserver/Townsfolk.h"
#include "localserver/world/World.h"

namespace localserver {
namespace {

using namespace NetProtocol;

// False: no feature has this townsman answer the word.
bool answerAsTownsman(Player &player, const Npc &npc, std::string_view word) {
    const NpcAnswer *row = NpcAnswers::find([&](auto &row) { return row.npc == npc.name && row.word == word; });
    if (row) row->answer(player, npc);
    return row != nullptr;
}

void greet(Player &player, const Npc &npc) {
    if (std::string task = player.tasks.talk(npc); !task.empty()) return say(player, npc, task);
    if (!answerAsTownsman(player, npc, FIRST_PAGE)) say(player, npc, talkPage(npc.row.lines, npc.row.buttons));
}

void talk(Player &player, Packet &in) {
    uint32_t id = in.read_uint();
    std::string word = in.read_string();
    Npc *npc = Npc::near(player, id);
    if (!npc) return;
    if (word.empty() || word == FIRST_PAGE) return greet(player, *npc);
    if (!answerAsTownsman(player, *npc, word) && !answerWord(cReqNPCTalk, player, id, word)) player.alert("敬请期待");
}

const Answers rows{
    {cReqNPCTalk, talk},
    {cReqTaskDesp, [](Player &player, Packet &in) { player.send(cResTaskDesp, in.read_int(), int16_t(0), ""); }},
    {cReqGiftHandle, [](Player &player, Packet &in) { answerWord(cReqGiftHandle, player, 0, in.read_string()); }},
    {cReqServerScript, [](Player &player, Packet &in) { answerWord(cReqServerScript, player, 0, in.read_string()); }},
    {cReqPlayerTalk,
     [](Player &player, Packet &in) {
         uint32_t seed = in.read_uint();
         answerWord(cReqPlayerTalk, player, seed, in.read_string());
     }},
    {cReqItemTalk,
     [](Player &player, Packet &in) {
         uint32_t item = in.read_uint();
         in.read_int();
         answerWord(cReqItemTalk, player, item, in.read_string());
     }},
};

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

}  // namespace
}  // namespace localserver
