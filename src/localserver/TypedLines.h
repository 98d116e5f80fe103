// What is typed into the terminal, line by line. It never waits, and leaves alone what is typed for another program, so
// that the server goes on in the background.
#pragma once

#include <string>
#include <vector>

namespace localserver {

class TypedLines {
public:
    TypedLines();  // on the thread that takes them
    ~TypedLines();
    TypedLines(const TypedLines &) = delete;

    std::vector<std::string> take();  // those since the last call

private:
    int input_;  // -1: nobody can type
    std::string rest_;
};

}  // namespace localserver
