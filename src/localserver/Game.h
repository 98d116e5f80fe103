// Everything that the server is: the world, the characters, the lines to the clients, and the web services.
#pragma once

#include <list>
#include <map>
#include <string>

#include "engine/core/Json.h"
#include "localserver/Calendar.h"
#include "localserver/Characters.h"
#include "localserver/Session.h"
#include "localserver/world/World.h"
#include "native/net/Tcp.h"

namespace localserver {

// What goes wrong on purpose. Web troubles hold until they are taken back.
struct Trouble {
    // the game line
    int delay = 0;           // of every answer, milliseconds
    bool deaf = false;       // requests are not answered
    bool cut = false;        // the next packet arrives by half
    int refusedEntries = 0;  // so many times a character can't enter

    // the web services
    int webDelay = 0;
    bool webSilent = false, webGarbage = false;
    std::string webMissing;  // a key that all answers lack
};

// A client that has lost its own memory suggests this account.
struct LastPlayer {
    static constexpr const char *KEPT_AS = "last player";
    std::string account;
    DATA_FIELDS(account)
};

class Game {
public:
    Game(const engine::Files &files, const engine::Clock &clock, int port, uint32_t seed);

    Characters characters;
    Calendar calendar;
    World world;
    Trouble trouble;
    std::weak_ptr<Player> latest;  // whom the console speaks of

    int port() const { return listener_.port(); }
    void poll();
    bool end();  // everybody leaves; false when the characters could not be stored
    void loseLines();

    // A session that was opened by the web service. The key is never logged.
    std::string openSession(const std::string &account);
    std::string accountOf(const std::string &key) const;  // "": unknown

    Session *newestLine() { return sessions_.empty() ? nullptr : sessions_.back().get(); }
    template <class Visit>
    void eachPlayer(Visit visit) {
        for (auto &session : sessions_)
            if (session->player && session->player->map) visit(*session->player);
    }

private:
    void tick();
    void store();

    const engine::Clock &clock_;
    TcpListener listener_;
    std::list<std::unique_ptr<Session>> sessions_;
    std::map<std::string, std::string> keys_;  // to accounts
    int64_t nextSave_ = 0, nextTick_ = 0, nextWarning_ = 0;
};

}  // namespace localserver
