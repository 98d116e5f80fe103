// The local server as a program of its own, so that it can be stopped while clients play:
//     build/release/server [WEB PORT]
//     ./run.sh --server http://127.0.0.1:7080
// It takes commands from the terminal: try "help". The end of the input ends it.

#include <cstdio>
#include <cstdlib>
#include <iostream>

#include "engine/core/Clock.h"
#include "engine/core/Files.h"
#include "localserver/LocalServer.h"

int main(int count, char **words) {
    engine::Files files("userdata");
    files.addSearchPath("res");
    engine::SystemClock clock;
    LocalServer server({.files = files, .clock = clock, .webPort = count > 1 ? std::atoi(words[1]) : 7080});
    server.start();
    std::printf("listening: %s\n", server.services().c_str());
    for (std::string line; std::getline(std::cin, line);) std::cout << server.command(line) << std::endl;
}
