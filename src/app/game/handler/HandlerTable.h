// Handlers by id, found in one step. The files that hold the handlers fill it before main() begins.
#pragma once

#include <array>
#include <stdexcept>
#include <string>

template <class Handler, int FIRST, int END>
class HandlerTable {
public:
    void add(int id, Handler handler) {
        if (id < FIRST || id >= END || rows_[size_t(id - FIRST)])
            throw std::logic_error("no place for a handler of " + std::to_string(id));
        rows_[size_t(id - FIRST)] = handler;
    }
    Handler find(int id) const { return id < FIRST || id >= END ? nullptr : rows_[size_t(id - FIRST)]; }

private:
    std::array<Handler, size_t(END - FIRST)> rows_{};
};
