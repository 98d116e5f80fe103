// Field types for rows that name something elsewhere. They read and behave like the number or text they hold;
// the tests check that what they name exists (0 or "" names nothing and is always right).
// A new kind is a struct with `bool exists() const`.
#pragma once

#include <string>

namespace data {

struct NumberReference {
    int value = 0;
    operator int() const { return value; }
};

// An item by its type id.
struct ItemId : NumberReference {
    bool exists() const;
};

// An item, or a quantity that rewards name like one, by its display name.
struct ItemName : std::string {
    using std::string::string;
    bool exists() const;
};

// An icon number that some item uses.
struct IconId : NumberReference {
    bool exists() const;
};

}  // namespace data
