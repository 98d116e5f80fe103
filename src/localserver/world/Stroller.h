// A player whom the server plays: strolls about, chats, and hunts where there is something to hunt.
#pragma once

#include "localserver/Person.h"

namespace localserver {

class Stroller : public Person {
public:
    explicit Stroller(std::unique_ptr<Character> character);

    void act() override;
    void answer(Person &speaker);    // to a whisper
    void visit(const Person &host);  // stands beside the other for a while
    Character &belongings() { return *character_; }
    void hunt(Fighter &prey) { prey_ = prey.self<Fighter>(); }

protected:
    void struckBy(Fighter &attacker) override;
    void died(Fighter &killer) override;

private:
    bool gotAway(const Fighter &prey) const;
    void choosePrey();
    void chat();

    std::unique_ptr<Character> character_;
    Tile goal_{-1, -1};
    std::weak_ptr<Fighter> prey_;
    int64_t nextStep_ = 0, nextBlow_ = 0, nextChat_ = 0;
};

// The same each day, whether he is online or not.
Character characterOf(const StrollerRow &who);

// Brings one more of its own to the map, if there are any left.
void addStroller(Map &map);

}  // namespace localserver
