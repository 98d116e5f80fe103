// Requests that only carry another one: a panel action, or a request of the script channel.

#include "localserver/PanelActions.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace NetProtocol;

// Wire form: int request, int a, int b, text.
void answerScript(Player &player, Packet &in) {
    int request = in.read_int(), a = in.read_int(), b = in.read_int();
    std::string text = in.read_string();
    const ScriptAnswer *row = ScriptAnswers::find([request](auto &row) { return row.request == request; });
    if (row) return row->answer(player, a, b, text);
    unanswered(std::string(scriptmsg::requestName(request)) + " (" + std::to_string(request) + ")");
}

// Wire form: text module, text panel, text action, int count, three texts for each line.
void answerAction(Player &player, Packet &in) {
    std::string module = in.read_string(), panel = in.read_string(), action = in.read_string();
    ActionLines lines;
    for (int count = in.read_int(); count > 0 && !in.failed(); --count)
        lines.all.push_back({in.read_string(), in.read_string(), in.read_string()});
    if (in.failed()) return;

    const PanelAction *row =
        PanelActions::find([&](auto &row) { return row.module == module && row.action == action; });
    if (row) return row->answer(player, lines);
    unanswered("the panel action " + module + "/" + panel + "/" + action);
}

const Answers rows{{cReqClient2Script, answerScript}, {cReqAs2ScriptInfo, answerAction}};

}  // namespace
}  // namespace localserver
