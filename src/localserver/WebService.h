// Web requests on this machine, answered with JSON or a plain text. They arrive on threads of their own and take turns
// with the game.
#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <thread>

#include "engine/core/Json.h"
#include "localserver/Answers.h"

namespace httplib {
class Server;
}

namespace localserver {

class Game;

// What stands behind the "?" of an address. "port" is the service's own.
class Query {
public:
    explicit Query(std::map<std::string, std::string> values) : values_(std::move(values)) {}

    std::string text(const std::string &key) const;
    int number(const std::string &key) const;

private:
    std::map<std::string, std::string> values_;
};

struct WebAnswer {
    std::string_view path;
    engine::Json (*answer)(Game &game, const Query &query);
};
using WebAnswers = Rows<WebAnswer>;

class WebService {
public:
    // `turn` is held while the game is looked at. Port 0: any free one. Throws when the port is taken.
    WebService(Game &game, std::mutex &turn, int port);
    ~WebService();

    int port() const { return port_; }

private:
    struct Visits;
    class Threads;

    std::string answer(const std::string &path, std::map<std::string, std::string> values);
    void wait(int milliseconds);

    Game &game_;
    std::mutex &turn_;
    std::shared_ptr<Visits> visits_;
    std::shared_ptr<httplib::Server> server_;
    int port_;
    std::thread thread_;
};

}  // namespace localserver
