// What the special ring that somebody wears does in a fight. Each works the better the higher its level is.
//
//     麻痹  a blow may paralyse              九宫  blows are harder
//     防御  blows that one suffers are softer  红魔  a share of each blow heals
//     护身  MP pay a share of such a blow      火焰  a skill of its own
//     复活  a deadly one is survived, now and then
#pragma once

namespace localserver {

class Fighter;

enum class Ring { Paralysis, Defence, Revival, Guardian, Might, Memory, Leech, Flame };  // as data::ringKind counts

int levelOfWorn(const Fighter &wearer, Ring ring);  // 0: it wears none of that kind

// The steps of a blow that has hit, in their order.
int damageByRings(const Fighter &attacker, Fighter &victim, int damage);  // what it costs the victim of its HP
void reviveByRing(Fighter &fallen);                                       // it may be alive again afterwards
void afterBlow(Fighter &attacker, Fighter &victim, int damage);

}  // namespace localserver
