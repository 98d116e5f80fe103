/*
 * Sends a townsman's words under his id, and writes the text that names a numbered page with its
 * values.
 */
#include "localserver/Townsfolk.h"

#include "localserver/Talk.h"
#include "native/net/Protocol.h"

namespace localserver {

void say(const Player &player, const Npc &npc, const std::string &text) {
    player.send(NetProtocol::cResNPCTalk, npc.id, 0, 0, "", text);
}

std::string numberedPage(int id, const std::vector<std::string> &values) {
    return "v1.0{id=" + std::to_string(id) + ",param=" + listOf(values) + "}";
}

}  // namespace localserver
