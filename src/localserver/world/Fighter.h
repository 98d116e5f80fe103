// Who can fight and die: players, monsters and pets.
#pragma once

#include <map>

#include "localserver/Content.h"
#include "localserver/world/Actor.h"

namespace localserver {

struct Powers {
    int maxHp = 1, maxMp = 0;
    Range armour, magicArmour;
    Range attack, magic, spirit;  // of warriors, mages and taoists
    int accuracy = 0, dodge = 0;
    int luck = 0;            // each point makes one blow in ten its hardest; below 0, its weakest
    Range reduction;         // taken off every blow
    int criticalDamage = 0;  // added to a critical blow
    // Hundredths of a percent:
    int critical = 500;                             // the chance of such a blow
    int criticalGuard = 0;                          // taken off one that it suffers
    int armourIgnored = 0, magicArmourIgnored = 0;  // of a victim's
    int absorbed = 0;                               // of every blow that it suffers
};

struct Look {
    int cloth = 0, weapon = 0, cloak = 0;
    // Only players have the rest.
    int fashionCloth = 0, fashionWeapon = 0, lightCloak = 0;  // shown in place of those above
    int mount = 0;                                            // the row of data::propHorsesBase that it rides
    int treasure = 0;                                         // the model that floats beside it
    int rebirths = 0;
    std::string title, suffix;  // before and behind its name

    bool operator==(const Look &) const = default;
};

// What changes a fight for a while; numbers as the client lists them.
enum Status : int {
    SHIELD = 0,
    HIDDEN = 1,
    MAGIC_GUARD = 2,
    GUARD = 3,
    POISON = 4,
    WEAKNESS = 5,
    RECOVERY = 6,
    PARALYSIS = 20
};

// What a fighter puts into a blow.
struct Force {
    int percent = 100;  // of an ordinary one
    int extra = 0;      // damage beyond what the armour leaves
    bool passesArmour = false;
};

// One blow as its victim feels it.
struct Blow {
    int damage = 0;
    int delay = 300;  // until it is seen, milliseconds
    bool magic = false, critical = false;
    int extra = 0;
    bool passesArmour = false;
};

class Fighter : public Actor {
public:
    using Actor::Actor;

    int level = 1, hp = 1, mp = 0;
    Look look;
    Powers powers;

    bool alive() const { return hp > 0; }
    bool isPerson() const;  // a player, whoever plays it

    // One step or two. False, and nothing happens, where the way is blocked.
    bool step(int direction, int tiles = 1);
    bool stepTowards(Tile target);  // also around a corner
    void jumpTo(Tile tile);         // on the same map

    // Nothing happens where it may not. Dodging and armour are the victim's affair.
    void strike(Fighter &victim, Force force = {}, int delay = 300);
    void show(int skill, Tile target, uint32_t victim = 0) const;  // the move that all see
    void suffer(Fighter &attacker, Blow blow);
    void heal(int health, int mana = 0);
    void change(int health, int mana, int seconds);  // so much every second; never kills
    void tellHealth() const;

    // A new status replaces the old one of its kind.
    void setStatus(Status status, int seconds, int value = 1);
    bool has(Status status) const { return statuses_.count(status) > 0; }

protected:
    bool shuns(Tile place) const;  // doesn't go there
    virtual Range attack() const { return powers.attack; }
    virtual bool usesMagic() const { return false; }
    virtual void struckBy(Fighter &) {}
    virtual void died(Fighter &killer) = 0;
    void describe(Packet &meeting) const override;
    virtual int recordHair() const { return 0; }  // for monsters the level
    virtual int recordGender() const { return 0; }
    virtual uint32_t recordMaster() const { return 0; }

private:
    std::map<int, int64_t> statuses_;  // by kind, until when
};

}  // namespace localserver
