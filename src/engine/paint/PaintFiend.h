// What makes a demon or a skeleton out of a figure: a head with fangs, a harness and claws.
#pragma once

#include <string>

#include "engine/paint/Clay.h"

namespace engine {

struct FigureLook {
    std::string cut;  // "plate", "robe", "gown", "rags", "bare", "harness"
    bool female = false;
    Color cloth, second, trim, metal, skin, hair;
    bool bald = false, ears = true;  // ears are seen without hair only
    std::string face;                // "fiend", "skull", "rough", "tyrant"; else a kind one
    std::string horns;               // "ox", "demon", "ram", "crown" of thorns, "tiara"
    Color eyes{0, 0, 0, 0};

    bool brute() const { return cut == "harness"; }
};

void addHorns(ClayModel &m, const Joint &head, const FigureLook &look);
void addFiendHead(ClayModel &m, const Joint &head, const FigureLook &look);
void addRoughFace(ClayModel &m, const Joint &head, const FigureLook &look);   // a bandit's, on a man's head
void addTyrantFace(ClayModel &m, const Joint &head, const FigureLook &look);  // with crown, beard and long hair
void addSkull(ClayModel &m, const Joint &head, const FigureLook &look);
void addBoneArm(ClayModel &m, const Joint &shoulder, const Joint &elbow, const Joint &hand, const FigureLook &look);

// The harness in parts, each round its joint; `side` is -1 for the right.
void addChestHarness(ClayModel &m, const Joint &trunk, const FigureLook &look);
void addSpikedShoulder(ClayModel &m, const Joint &shoulder, const FigureLook &look, float side);
void addClaws(ClayModel &m, const Joint &hand);

}  // namespace engine
