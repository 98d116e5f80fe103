// A player as the others see it, whether somebody plays it or not.
#pragma once

#include "localserver/world/Fighter.h"

namespace localserver {

class Person : public Fighter {
public:
    explicit Person(std::string name);

    int job = 100, gender = 200;
    std::string guild;

    Packet details() const;  // what the client asks for when it meets a player

protected:
    Range attack() const override;
    bool usesMagic() const override;
    int recordGender() const override { return gender; }
};

}  // namespace localserver
