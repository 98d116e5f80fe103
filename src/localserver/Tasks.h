// The main line: one task at a time, given, done and rewarded by townsmen.
#pragma once

#include <string>
#include <vector>

#include "localserver/Content.h"

namespace localserver {

class Npc;
class Player;

class Tasks {
public:
    explicit Tasks(Player &player) : player_(player) {}

    void tell() const;       // the present step, to the client
    void tellMarks() const;  // the signs above the townsmen of its map
    void killed(const std::string &monster);

    // What this townsman has to say about it; "" when nothing.
    std::string talk(const Npc &npc) const;
    std::string promise(const Npc &npc) const;  // of the step that it will give at a higher level
    std::vector<std::string> smallTalk(const Npc &npc) const;
    void accept(const Npc &npc);
    void finish(const Npc &npc);

private:
    enum State { OFFERED = 1, ACCEPTED = 2, DONE = 3 };

    const QuestRow *step() const;
    State state() const;
    std::string target() const;  // where the client walks for it, as an action
    void change(int quest, State state);

    Player &player_;
};

}  // namespace localserver
