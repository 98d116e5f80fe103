// Somebody who plays: a character in the world, and the line to its client.
//
//     player.send(cNotifyRelive, int(player.id), 0);   to its client
//     player.map->tell(cNotifyTurn, player.id, 4);     to all on its map
//     player.alert("背包已满");
//     player.bag.add(10045, 5);
//     player.me.setNumber("horse", 3);                 remembered, also tomorrow
#pragma once

#include <functional>

#include "localserver/Bag.h"
#include "localserver/Character.h"
#include "localserver/Person.h"
#include "localserver/Tasks.h"
#include "native/net/ProtocolTypes.h"

namespace localserver {

class Monster;
class World;

class Player : public Person {
public:
    using Line = std::function<void(const Packet &)>;

    Player(Character &character, Line line);

    Character &me;
    Bag bag;
    Tasks tasks;

    // --- to its client
    void send(const Packet &packet) const { line_(packet); }
    template <class... Fields>
    void send(NetProtocol::Message message, const Fields &...fields) const {
        line_(Packet::make(message, fields...));
    }
    void sendTogether(const std::vector<Packet> &packets) const;  // in as few packets as they fit in
    void sendScript(scriptmsg::FromServer message, int a = 0, int b = 0, std::string_view text = {}) const;
    void alert(std::string_view text, int type = 1, int subtype = 0) const;  // a toast unless told otherwise
    void announce(std::string_view text) const;        // rolls over the screen, and stays in the chat
    void data(int code, std::string_view text) const;  // a feature's data, by alert code

    // --- where it is
    void enterWorld(World &world);
    void leaveWorld();
    void goTo(const std::string &mapId, Tile tile);
    void goTo(const std::string &mapId);  // to the place where one arrives
    void moveTo(Map &next, Tile tile);    // a map entry, also when it is the same map
    void arrived();                       // after a step: portals and safe areas
    void remember();                      // what only the world knows, into the character

    // --- what it is
    void gainExperience(int amount);
    void setLevel(int level);
    bool pay(Money kind, int64_t amount);  // false, with an alert: it has not enough
    // False, with an alert: a purse holds no more. Ask before you take what the money is for.
    bool hasRoomFor(Money kind, int64_t amount) const;
    void earn(Money kind, int64_t amount) { pay(kind, -amount); }
    bool shift(Money kind, int64_t change);  // money that only changes hands, in a trade or a bet: no event counts it
    void changeClothes();                    // recount(), and its look is told when that is new
    void recount();                          // its powers, after whatever changes them
    LearntSkill *skill(int id);              // null: not learnt
    std::map<int, int64_t> restingSkills;    // until when they can't be used

    // --- fights
    void killed(const Monster &monster);
    void revive(bool atHome);
    void callPet(std::shared_ptr<Monster> pet);  // in place of the old one; null sends that away
    Monster *pet() const { return pet_.get(); }

    // --- what it is told of itself
    void tellAttributes() const;
    void tellExperience(int change) const;
    void tellMoney(Money kind, int change, int reason) const;
    void tellSkills(const std::vector<LearntSkill> &skills) const;

    void hear(const Packet &packet) override { send(packet); }
    void act() override;

protected:
    void died(Fighter &killer) override;

private:
    void watchSafety();

    Line line_;
    std::shared_ptr<Monster> pet_;
    bool safe_ = false;
    int64_t nextRest_ = 0;
};

}  // namespace localserver
