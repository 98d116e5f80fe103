// A monster: strolls about its home, fights whom it hates, dies, drops things and comes back.
#pragma once

#include <map>
#include <string>

#include "localserver/world/Fighter.h"

namespace localserver {

class Player;

class Monster : public Fighter {
public:
    // It lives within `radius` steps of `home`. With a master it is his pet: follows him and fights for him.
    Monster(const MonsterRow &row, Tile home, int radius, std::shared_ptr<Fighter> master = nullptr);

    const MonsterRow &row;

    void act() override;
    int experienceFor(int learner) const;  // of this level

    const std::weak_ptr<Fighter> master;
    bool comesBack;              // after its death
    int preysFrom = 1;           // level; weaker ones are left alone until they strike
    bool defendsItself = false;  // also in a safe area, for as long as it is struck

    void attackNext(Fighter &victim) { enemy_ = victim.self<Fighter>(); }
    // Since it was last unhurt, by the attackers' names. What a pet does counts for its master.
    const std::map<std::string, int> &damages();

protected:
    Monster(int kind, const MonsterRow &row, Tile home, int radius, std::shared_ptr<Fighter> master);

    void struckBy(Fighter &attacker) override;
    void noteBlow(Fighter &attacker);
    Fighter &winnerOver(Fighter &killer);
    void died(Fighter &killer) override;
    int recordHair() const override { return level; }
    uint32_t recordMaster() const override;

private:
    void findEnemy();
    bool isOverrun(const Fighter &beginner) const;
    void fight(Fighter &enemy);
    bool takePlace(const Fighter &enemy);
    bool goTowards(Tile target);
    bool go(const std::vector<int> &way);
    void stroll();
    void follow(const Fighter &owner);
    void recover();
    void bookLastBlow();
    bool learnsFrom(const Player &player, const std::string &fighter) const;
    double shareOf(const Player &player, bool isWinner);
    void reward(Fighter &winner);
    void dropThings(Player &owner);

    Tile home_, ownersPlace_;
    int radius_;
    std::weak_ptr<Fighter> enemy_;
    int64_t nextStep_ = 0, nextBlow_ = 0, nextLook_ = 0;
    int64_t struckAt_ = 0;
    std::map<std::string, int> damages_;
    std::string lastAttacker_;
    int hpBefore_ = 0;
};

// Makes a monster of this name; null when there is none.
std::shared_ptr<Monster> makeMonster(std::string_view name, Tile home, int radius,
                                     std::shared_ptr<Fighter> master = nullptr);

Fighter &commanderOf(Fighter &fighter);  // a pet's master; any other answers for itself

}  // namespace localserver
