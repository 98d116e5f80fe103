// What all builds of beasts share: how they move, what their coats are made of, and heads.
#pragma once

#include "engine/paint/PaintClay.h"
#include "engine/paint/PaintLight.h"

namespace engine {

inline float wave(float t) {
    return std::sin(t * TURN);
}

const Clay IVORY{Color::rgb(0xfdf4dc), 0.6f, 0.4f};  // teeth and claws

// What an action does to any creature.
struct Move {
    float t = 0;
    float stride = 0;           // how far the legs swing, in degrees
    float rise = 0, lunge = 0;  // up; forward
    float rear = 0, fall = 0;   // head up, degrees; onto its side, to 90
    float bite = 0;             // 0 to 1
};

struct Coat {
    Clay fur, belly, dark, accent, eye;
};

// Both eyes: the place is that of the right one.
void addEyes(ClayModel &m, const Coat &c, Vec3 place, float size);

// A head round the joint's origin, looking forward. Options: face ("cat", "horse", "dragon"; else that of a dog, an ox
// or a deer), head (its radius), snout (length), muzzle (thickness), ears ("up", "round", "long", "none"), horns
// ("antler", "ox", "tusk", "one"), ruff.
using BeastHead = void(ClayModel &m, const PaintJob &job, const Coat &c, const Joint &joint, const Move &move);
BeastHead addBeastHead, addCatHead, addHorseHead, addDragonHead;
BeastHead addSnakeHead;  // bulk, hood, horns

constexpr float SADDLE = 31;  // how high the back of every mount is, before the art tables enlarge it

// Round the middle of a trunk that lies along the joint's z.
void addSaddle(ClayModel &m, Color color, float girth);

// Builds stand on the root joint and look forward.
using BeastBuild = void(ClayModel &m, const PaintJob &job, const Coat &c, const Joint &root, const Move &move);

// Options: body [length, leg, girth], neck [length, degrees], those of the head, tail ("hair", "flame", "long",
// "brush", "short"), legs (thickness), claws, mane, stripes, scales, socks, saddle (its colour).
BeastBuild buildQuadruped;
BeastBuild buildDragon;  // long and winding, in the air; those of the head, saddle, wings (their colour)
BeastBuild buildSpider;  // bulk, sting (a scorpion's tail)
BeastBuild buildSnake;   // bulk, hood, fins, horns
BeastBuild buildFlyer;   // bulk, height, ears "up" for a bat
BeastBuild buildBlob;    // bulk, cap (a mushroom's, its colour), veil (a ghost's hem)
BeastBuild buildFlower;  // bulk, teeth
BeastBuild buildFrog;    // bulk
BeastBuild buildGolem;   // of crystals
BeastBuild buildCart;    // coat is the cloth over its goods, flag

}  // namespace engine
