#include "localserver/events/News.h"

#include <map>

#include "localserver/Deeds.h"
#include "localserver/world/World.h"

namespace localserver {

namespace {

struct SentNews {
    std::map<uint32_t, std::map<const Bulletin *, std::string>> byPlayer;
};

auto &sentNews(const Player &player) {
    return player.map->world.shared<SentNews>().byPlayer;
}

void tellChanges(Player &player) {
    tellNews(player);
}

const Greetings greetings{{tellChanges}};
const Ticks ticks{{tellChanges}};
const Farewells farewells{{[](Player &player) { sentNews(player).erase(player.id); }}};

}  // namespace

void asPacket(Player &player, const std::string &bytes) {
    Packet packet;
    packet.assign(bytes);
    player.send(packet);
}

void tellNews(Player &player, std::string_view again) {
    auto &sent = sentNews(player)[player.id];
    for (const Bulletin &bulletin : Bulletins::all()) {
        const News news = bulletin.write(player);
        const auto last = sent.find(&bulletin);
        const bool known = last != sent.end() && last->second == news && bulletin.event != again;
        if (!news || known) continue;
        sent[&bulletin] = *news;
        bulletin.send(player, *news);
    }
}

}  // namespace localserver
