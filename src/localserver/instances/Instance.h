// A fight on a map of one's own: waves of foes, a time limit, and the way back to where one was. Its place and its foes
// are a row of res/data/server/instances.json; what is told at each step and what one gets is a small class:
//
//     class Hell : public Instance {
//         using Instance::Instance;
//         void begin() override { nextWave(); }
//         void cleared() override {
//             if (!nextWave()) player.earn(GOLD, 1000);
//         }
//     };
//     const auto pay = [&] { return takeTry(player, "hell", 3); };
//     if (Instance::mayEnter(player)) Instance::enter<Hell>(player, pay, "hell");
//     if (Hell *hell = Instance::of<Hell>(player)) hell->leave();
//
// It is over as soon as its player has left the map, in whatever way; no step is called afterwards.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "localserver/Player.h"
#include "localserver/instances/Foe.h"
#include "localserver/world/Loot.h"
#include "localserver/world/Map.h"

namespace localserver {

class Stroller;

// Foes of one kind, a row of the table of monsters.
struct Pack {
    std::string monster;
    int count = 1;
    int strength = 0;  // 0: its own
    DATA_FIELDS(monster, count, strength)
};

struct InstanceRow {
    std::string id, name;
    std::string map;    // the id that the client is told; by some it knows that the dead have no choice
    std::string file;   // of res/interface/map
    Spot start, field;  // where the player arrives, and where the foes do
    int seconds = 0;    // 0: no limit
    int level = 0;      // of its foes; 0: their own
    std::vector<std::vector<Pack>> waves;
    DATA_FIELDS(id, name, map, file, start, field, seconds, level, waves)
};
inline const data::DataTable<InstanceRow> instances{"server/instances"};

class Instance {
public:
    struct Place {
        std::string map;
        Tile tile;
    };

    Instance(Player &player, std::string_view rowId);
    virtual ~Instance() = default;

    static bool mayEnter(const Player &player);  // false, with an alert: dead, or inside one already
    // `admit` lets him in, and takes the price if there is one, or refuses with an alert. It isn't asked while an older
    // entry is good (Entries.h). Null: the door is always open, and each time it is a new fight. From inside another
    // one, the way back stays that one's.
    template <class Kind, class... Arguments>
    static void enter(Player &player, const std::function<bool()> &admit, Arguments &&...arguments) {
        open(std::make_shared<Kind>(player, std::forward<Arguments>(arguments)...), admit);
    }
    template <class Kind = Instance>
    static Kind *of(const Player &player) {  // null: the player is in none of this kind
        return dynamic_cast<Kind *>(player.map->instance.get());
    }

    void leave();      // alive, also after a death; a toast goes with the map, so tell the reason afterwards
    void leaveSoon();  // when the last toast has been read
    bool isWon() const { return won_; }  // what lies there for the player then comes with him
    const Place &wayBack() const { return wayBack_; }
    const std::vector<std::shared_ptr<Foe>> &foes() const { return foes_; }  // those that live
    virtual bool admitsSkills() const { return true; }                       // false: its player only looks on
    int secondsLeft() const;
    void setTimeLimit(int seconds);                      // from now on; 0: none
    virtual bool unitesPeople() const { return false; }  // all of them stand on one side, and can't strike one another
    virtual bool raisesTheDead() const { return false; }

    // --- for the map and its player
    void act();
    void remember();  // what is left of his entry
    void quit();      // he goes elsewhere, and gives it up
    void deserted();  // he is gone, in whatever way

protected:
    // --- the steps
    virtual void begin() = 0;              // the player has arrived
    virtual void prepare(MonsterRow &) {}  // before a pack of a wave is sent
    virtual void killed(Foe &) {}
    virtual void cleared() {}     // the last foe has fallen
    virtual void playerDied() {}  // the client offers the ways back to life, unless the map forbids it
    virtual void timeIsUp();      // says so, and leaves
    virtual void leaving() {}     // the player is about to go, also with a lost connection

    bool nextWave();           // false: the row has no more
    void sendWave(int index);  // from 0; behind the row's last one they begin again
    Foe &send(MonsterRow monster, Tile tile, const std::function<void(Foe &)> &prepare = nullptr);
    void carryOneOf(MonsterRow &monster, ItemTypes types) const;  // that the player could use, where there is any
    void dismissFoes();
    void setWon(int floor = 1);             // until further foes are sent; tells whoever counts deeds
    void setDecided() { decided_ = true; }  // won or lost: there is nothing to come back to
    void linger();                          // after the last fight: time to pick up what lies there
    void beginNext();                       // a fight that is paid for as the first one was, with its whole time
    Tile field() const { return map_->ground.at(row.field); }
    Tile nearField() const;
    Stroller &addRival(const StrollerRow &who);  // a player of the same level, whom the server plays
    Foe &sendRival(const StrollerRow &who, Tile tile, int strength);  // as a monster, to be fought in any attack mode
    Foe &sendRival(const Character &who, Tile tile, int strength);
    virtual void showTimeAndExit() const;  // for those without an overlay of their own
    Map &map() const { return *map_; }
    void after(double seconds, std::function<void()> step);

    Player &player;
    const InstanceRow &row;
    // A constructor may change these.
    MapRow mapRow;
    std::string fight;  // what an entry is good for
    int foeLevel, seconds;

private:
    static void open(std::shared_ptr<Instance> instance, const std::function<bool()> &admit);
    void buryFoes();
    bool handOverLoot();  // false: there was none

    Map *map_ = nullptr;
    Place wayBack_;
    std::vector<std::shared_ptr<Foe>> foes_;
    int64_t deadline_ = 0;  // of the world's time; 0: none
    size_t waves_ = 0;      // sent so far
    bool over_ = false, won_ = false, decided_ = false, playerLives_ = true;
};

}  // namespace localserver
