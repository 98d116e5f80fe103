// A player as the others see it, whether somebody plays it or not.
#pragma once

#include "localserver/Character.h"
#include "localserver/world/Fighter.h"

namespace localserver {

class Person : public Fighter {
public:
    explicit Person(const Character &character);

    const int job, gender;
    std::string guild;

    const Character &character() const { return character_; }
    Packet details() const;              // what the client asks for when it meets a player
    std::vector<Packet> finery() const;  // what a meeting doesn't show of its look: mount, fashion, treasure, title

protected:
    std::vector<Packet> changesSince(const Look &before) const;

    Range attack() const override;
    bool usesMagic() const override;
    int recordGender() const override { return gender; }

private:
    const Character &character_;
};

}  // namespace localserver
