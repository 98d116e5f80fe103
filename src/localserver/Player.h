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
    void data(int code, std::string_view text) const;                        // a feature's data, by alert code
    void hear(const Packet &packet) override { send(packet); }

    // --- where it is
    void enterWorld(World &world);
    void leaveWorld();
    void goTo(const std::string &mapId, Tile tile);  // through a portal, by a scroll
    void goTo(const std::string &mapId);             // to the place where one arrives
    void arrived();                                  // after a step: portals and safe areas
    void remember();                                 // what only the world knows, into the character

    // --- what it is
    void gainExperience(int amount);
    void setLevel(int level);
    bool pay(int kind, int amount);  // 0 gold, 1 ingots, 2 bound ingots, 3 bound gold. False: it has not enough
    void earn(int kind, int amount) { pay(kind, -amount); }
    void changeClothes();  // something that it wears is new
    void killed(const Monster &monster);
    void revive(bool atHome);
    void showSkills(const std::vector<LearntSkill> &skills) const;
    LearntSkill *skill(int id);            // null: not learnt
    std::map<int, int64_t> restingSkills;  // until when they can't be used
    std::weak_ptr<Monster> pet;

protected:
    void died(Fighter &killer) override;

private:
    void bringUp();
    void enterMap();
    void watchSafety();
    void sendAttributes() const;
    void sendExperience(int change) const;
    void sendMoney(int gold, int ingots, int boundGold, int boundIngots, int reason) const;
    void recount();

    Line line_;
    bool safe_ = false;
};

}  // namespace localserver
