// A character's friends, enemies and blacklist.
#pragma once

#include <string>
#include <vector>

#include "app/game/data/Fields.h"

namespace localserver {

class Person;

struct Contact {
    std::string name;
    int relation = 0;
    DATA_FIELDS(name, relation)
};

struct Contacts {
    static constexpr const char *KEY = "contacts";
    std::vector<Contact> all;
    DATA_FIELDS(all)
};

// Who is on the blacklist is not heard, and can invite to nothing.
bool ignores(Person &listener, const std::string &name);

}  // namespace localserver
