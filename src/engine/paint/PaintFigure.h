// What people, demons and skeletons are made of. A look names its cut, its face and its horns. Each stands in a file of
// its name, and the tables in PaintFigure.cpp find it.
#pragma once

#include <string>

#include "engine/paint/Clay.h"

namespace engine {

struct FigureLook {
    std::string cut;  // "plate", "robe", "vestment", "gown", "rags", "bare", "harness"
    bool female = false;
    Color cloth, second, trim, metal, skin, hair;
    bool bald = false, ears = true;  // ears are seen without hair only
    std::string face;                // "fiend", "skull", "rough", "tyrant"; else a kind one
    std::string horns;               // "ox", "demon", "ram", "crown" of thorns, "tiara"
    Color eyes{0, 0, 0, 0};
};

// Heads stand on the joint's origin and look forward.
using FigureHead = void(ClayModel &m, const Joint &head, const FigureLook &look);
FigureHead addPerson, addRuffian, addTyrant, addFiend, addSkull;
FigureHead addBareHead;  // what the first three have in common
FigureHead addHorns;     // and crowns

constexpr float ARM = 8.5f;  // from the shoulder to the elbow, and from there to the hand
struct FigureArm {
    Joint shoulder, elbow, hand;
    float side;  // -1 is the right one
};
void addBoneArm(ClayModel &m, const FigureLook &look, const FigureArm &arm);
void addClaws(ClayModel &m, const Joint &hand);
void addSpikedShoulder(ClayModel &m, const FigureLook &look, const FigureArm &arm);

// The outline of a trunk at a height above the hip.
struct Girth {
    float y, rx, rz;
};
using Trunk = std::array<Girth, 6>;  // from the neck down

// How far a step opens a skirt, and how far it moves it forward.
struct Stride {
    float wide, forward;
};

// What a cut puts on a body, each part round its joint.
struct FigureDress {
    void (*skirt)(ClayModel &m, const FigureLook &look, const Stride &stride);
    void (*top)(ClayModel &m, const FigureLook &look, const Trunk &trunk);
    void (*sleeve)(ClayModel &m, const FigureLook &look, const FigureArm &arm);
    void (*headdress)(ClayModel &m, const FigureLook &look);  // over hair
    bool covers = false;                                      // the legs
};
extern const FigureDress PLATE, ROBE, VESTMENT, GOWN, RAGS, BARE, HARNESS;

}  // namespace engine
