// The server to play against on one machine: the publisher's web services and the game line, on loopback.
//
// Played along with a client that advances its own clock (tests, tours):
//     LocalServer server({engine.files(), engine.clock()});
//     engine.onPoll([&] { server.poll(); });
// In normal play it lives on a thread of its own:
//     server.start();
// Either way the client finds everything through one address: BuildConfig::get().setServices(server.services()).
//
// How it is extended: README.md in this folder.
#pragma once

#include <cstdint>
#include <memory>
#include <random>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Clock;
class Files;
}  // namespace engine

class LocalServer {
public:
    struct Options {
        const engine::Files &files;  // maps are read from them; characters are kept in their writable folder
        const engine::Clock &clock;
        int gamePort = 0, webPort = 0;           // 0: any free one
        uint32_t seed = std::random_device{}();  // of all chance; tests and tours fix it
    };
    explicit LocalServer(const Options &options);  // open at once; throws when a port is taken or a table lacks
    ~LocalServer();
    LocalServer(const LocalServer &) = delete;

    std::string services() const;  // "http://127.0.0.1:PORT/"
    int gamePort() const;
    std::string lastAccount() const;  // that has played; "": none

    void poll();                       // does everything that is due
    void start(bool console = false);  // polls on a thread of its own; `console`: takes commands from standard input
    bool end();                        // stores the characters; false when that failed. Also done by the destructor

    // A line of the console, such as "help". Returns what it prints: nothing when a command did what it says.
    std::string command(std::string_view line);
    std::string command(const std::vector<std::string> &words);

private:
    struct Parts;

    std::unique_ptr<Parts> parts_;
};
