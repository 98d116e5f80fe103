// What the character has of the atlas of boss souls, data::tujianTB.
#pragma once

#include <map>

struct SoulAtlasState {
    struct Entry {
        bool active = false;
        int getPower = 0;  // its charge
    };
    std::map<int, Entry> entries;  // by id; one that the server hasn't told of has nothing
    int readyLianhunId = 0;        // the attached entry; 0: none
};
