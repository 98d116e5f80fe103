// A stream of bytes to the other side. An encrypted one can take the plain one's place. No call waits.
#pragma once

#include <cstddef>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

class Transport {
public:
    enum class State { Dialling, Open, Lost };

    virtual ~Transport() = default;  // closes at once

    virtual State state() = 0;                           // also carries the dialling on
    virtual size_t write(std::string_view bytes) = 0;    // how many of them were taken
    virtual size_t read(char *buffer, size_t size) = 0;  // 0: nothing there now, or lost
    virtual void endWriting() = 0;                       // the other side reads on to the end, then closes
};

// Begins to dial. A refused or impossible one is Lost later, never null.
using Dial = std::function<std::unique_ptr<Transport>(const std::string &address, int port)>;
