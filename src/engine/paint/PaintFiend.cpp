#include "engine/paint/PaintFiend.h"

#include "engine/paint/PaintLight.h"

namespace engine {

namespace {

const Clay BONE{Color::rgb(0xe8dcc0), 0.4f}, IVORY{Color::rgb(0xfdf4dc), 0.6f, 0.4f}, THROAT{Color::rgb(0x5a1420)},
    INK{Color::rgb(0x1c1216)};

void addCrown(ClayModel &m, const FigureLook &look) {
    const Clay gold{look.trim, 0.9f};
    m.loft({{{0, 23, -0.6f}, 12, 12}, {{0, 17.6f, -0.4f}, 14.6f, 14.4f}}, gold, 20);
    for (int i = -2; i <= 2; ++i) {  // the middle one is the tallest
        float x = 5 * float(i), z = 13.8f - 0.055f * x * x;
        m.leaf({x, 17.5f, z}, {x * 1.25f, 33 - 2.4f * std::abs(float(i)), z - 1.5f}, 6, {x * 0.06f, 0, 1}, gold);
    }
    m.ball({0, 20.6f, 14.8f}, {2.2f, 2.8f, 1.3f}, {look.eyes, 1, 0.7f});
}

}  // namespace

void addHorns(ClayModel &m, const Joint &head, const FigureLook &look) {
    m.joint = head;
    if (look.horns == "tiara") return addCrown(m, look);
    auto horn = [&](std::initializer_list<Vec3> way, float thick) {
        const std::vector<Vec3> points(way);
        for (size_t i = 0; i + 1 < points.size(); ++i) {
            auto at = [&](size_t k) { return thick * (1 - 0.9f * float(k) / float(points.size() - 1)); };
            m.limb(points[i], points[i + 1], at(i), at(i + 1), BONE);
        }
    };
    for (float side : {-1.f, 1.f}) {
        if (look.horns == "ox")
            horn({{side * 7.5f, 20, 1}, {side * 16, 23, 2}, {side * 21, 29, 4}, {side * 20, 37, 6}}, 3.4f);
        if (look.horns == "demon")
            horn({{side * 6.5f, 20, 2}, {side * 12, 27, 1}, {side * 13, 34, -2}, {side * 9, 41, -3}}, 3.2f);
        if (look.horns == "ram")
            horn({{side * 7, 20, 1},
                  {side * 15, 24, -4},
                  {side * 20, 18, -5},
                  {side * 19, 10, 0},
                  {side * 16, 7, 6},
                  {side * 18, 11, 10}},
                 3.8f);
        if (look.horns == "crown")
            for (float x : {3.5f, 8.f, 11.5f})
                horn({{side * x, 21 - x * 0.3f, 4 - x * 0.5f}, {side * x * 1.45f, 34 - x * 0.7f, 1 - x * 0.5f}}, 2.2f);
    }
}

void addFiendHead(ClayModel &m, const Joint &head, const FigureLook &look) {
    const Clay skin{look.skin, 0.15f}, shade{lit(look.skin, -0.35f)}, light{lit(look.skin, 0.12f), 0.15f},
        mane{look.hair, 0.2f}, eye{look.eyes, 0.5f, 1};
    m.joint = head;
    m.limb({0, -3, -1}, {0, 4, 0}, 6, 6, shade);
    m.ball({0, 13, -1}, {11, 10.5f, 11}, skin);
    m.ball({0, 2.6f, 5.6f}, {8.6f, 4.6f, 7}, light);  // the jaw, before the brow
    m.ball({0, 5.4f, 8.4f}, {6.4f, 2.4f, 5.2f}, THROAT);
    m.ball({0, 9, 8.6f}, {6.6f, 3.2f, 4.4f}, skin);
    m.ball({0, 10.8f, 12.6f}, {2.6f, 1.9f, 1.9f}, light);  // a flat nose
    m.ball({0, 14, -4}, {11.4f, 10.6f, 10.2f}, mane);
    for (int i = 0; i < 9; ++i) {  // it flares from the nape
        float a = TURN * (-0.05f + 0.6f * float(i) / 8), wide = i % 2 ? 19.f : 15.f;
        m.leaf({std::cos(a) * 6, 13 + std::sin(a) * 6, -5}, {std::cos(a) * wide, 13 + std::sin(a) * wide, -13}, 9,
               {0, 0.2f, 1}, mane);
    }
    for (float side : {-1.f, 1.f}) {
        m.ball({side * 5, 13, 8}, {3.2f, 2.6f, 2.4f}, shade);
        m.limb({side * 3.2f, 12.4f, 10}, {side * 7, 14.2f, 8.4f}, 1.5f, 1, eye);
        m.limb({side * 1.2f, 14, 11}, {side * 9, 18.6f, 6.6f}, 2.3f, 1.8f, shade);
        m.leaf({side * 10, 12, -1}, {side * 20, 17, -4}, 6.5f, {0, 0, 1}, skin);
        m.limb({side * 5.4f, 4, 11}, {side * 6.4f, 10.6f, 12.6f}, 1.5f, 0.2f, IVORY);  // tusks, then teeth
        m.limb({side * 2.4f, 7, 12.4f}, {side * 2.4f, 3.6f, 12.8f}, 1, 0.2f, IVORY);
    }
}

void addRoughFace(ClayModel &m, const Joint &head, const FigureLook &look) {
    const Clay hair{look.hair, 0.2f}, shade{lit(look.skin, -0.3f)}, scarf{look.cloth, 0.1f};
    m.joint = head;
    m.ball({0, 9, -3.4f}, {13.6f, 9.6f, 11.4f}, hair);
    m.ball({0, 5, 9.6f}, {2.8f, 1, 3}, THROAT);
    m.ball({0, 8.2f, 12.8f}, {2, 1.6f, 1.6f}, shade);
    for (float side : {-1.f, 1.f}) {
        m.ball({side * 13.4f, 9.5f, 0.6f}, {2, 3.6f, 2.6f}, shade);
        m.ball({side * 5, 11, 11.6f}, {1.8f, 1.7f, 1.3f}, INK);
        m.limb({side * 1.6f, 12.2f, 13}, {side * 9, 15.4f, 10}, 1.7f, 1, hair);
        m.limb({0.5f * side, 6.8f, 13.2f}, {side * 7.5f, 3.4f, 12}, 1.5f, 0.4f, hair);
        for (int i = 0; i < 4; ++i) {  // a beard from ear to ear
            float x = 1.6f + 3.4f * float(i);
            m.leaf({side * x, 4.4f + 0.5f * float(i), 11 - 1.5f * float(i)},
                   {side * x * 1.05f, -6 + 2.6f * float(i), 11.4f - 1.8f * float(i)}, 5.4f, {side * x * 0.1f, 0, 1},
                   hair);
        }
    }
    m.loft({{{0, 24.6f, -1}, 4, 4}, {{0, 21.5f, -0.6f}, 10.5f, 10.6f}, {{0, 16.6f, -0.4f}, 14.2f, 14.2f}}, scarf, 20);
    m.loft({{{0, 18.2f, -0.4f}, 14, 14}, {{0, 15.8f, -0.4f}, 14.6f, 14.6f}}, {look.trim, 0.3f}, 20);
    m.ball({0, 24, -1}, {5, 1.6f, 5}, scarf);
    for (float side : {-1.f, 1.f}) m.leaf({side * 2, 17, -13}, {side * 6, 5, -19}, 5, {0, 0.3f, 1}, scarf);
}

void addTyrantFace(ClayModel &m, const Joint &head, const FigureLook &look) {
    const Clay hair{look.hair, 0.25f}, shade{lit(look.skin, -0.3f)};
    m.joint = head;
    m.ball({0, 13, -3}, {14, 13, 12.4f}, hair);
    for (float x : {-9.f, -3.f, 3.f, 9.f})
        m.leaf({x * 0.9f, 16, -10}, {x * 1.5f, -9 + std::abs(x) * 0.4f, -15}, 9, {x * 0.04f, 0, -1}, hair);
    m.ball({0, 8, 12.8f}, {1.6f, 1.9f, 1.5f}, shade);
    m.limb({-2.4f, 4.4f, 12.2f}, {2.4f, 4.4f, 12.2f}, 0.7f, 0.7f, shade);
    m.leaf({0, 2.6f, 11.4f}, {0, -10, 13}, 6, {0, 0, 1}, hair);
    for (float side : {-1.f, 1.f}) {
        m.limb({side * 2.8f, 10.6f, 11.6f}, {side * 8, 12.4f, 9.6f}, 2, 1.5f, INK);
        m.limb({side * 3.4f, 10.4f, 13}, {side * 7, 11.7f, 11.4f}, 0.9f, 0.6f, {look.eyes, 0.5f, 1});
        m.limb({side * 1.6f, 12.2f, 13.1f}, {side * 9.5f, 16.4f, 9.8f}, 1.4f, 0.9f, hair);
        m.limb({side * 0.8f, 6, 13}, {side * 5.6f, 0, 12.4f}, 1.2f, 0.3f, hair);
        m.limb({side * 12.6f, 14, 3}, {side * 13.4f, 0, 4}, 2.8f, 1, hair);
    }
    addCrown(m, look);
}

void addSkull(ClayModel &m, const Joint &head, const FigureLook &look) {
    const Clay bone{look.skin, 0.2f}, shade{lit(look.skin, -0.2f)}, eye{look.eyes, 0.5f, 1};
    m.joint = head;
    m.limb({0, -3, -1}, {0, 4, -1}, 2.6f, 2.6f, shade);
    m.ball({0, 14, -1}, {12, 11, 12}, bone);
    m.ball({0, 6.6f, 6}, {7, 4, 5.6f}, bone);
    m.ball({0, 3.4f, 5.8f}, {6, 2.6f, 5}, INK);
    m.ball({0, 0.6f, 5}, {6.6f, 2.6f, 5.6f}, shade);
    m.leaf({0, 7.4f, 11.4f}, {0, 11.4f, 11}, 3.4f, {0, 0, 1}, INK);
    for (float side : {-1.f, 1.f}) {
        m.ball({side * 4.9f, 13, 8.2f}, {3.9f, 3.7f, 3.4f}, INK);
        m.ball({side * 4.6f, 12.8f, 11}, {1.4f, 1.4f, 1}, eye);
        m.limb({side * 1.8f, 16, 10.8f}, {side * 9, 18, 7}, 1.5f, 1.2f, bone);
        m.ball({side * 8.8f, 8.6f, 5.4f}, {2.6f, 1.8f, 3.4f}, bone);
    }
    for (float x : {-4.2f, -1.4f, 1.4f, 4.2f}) {
        float z = 11.2f - x * x * 0.1f;
        m.limb({x, 4.8f, z}, {x, 3, z}, 1.15f, 0.9f, IVORY),
            m.limb({x, 1.2f, z - 0.6f}, {x, 2.2f, z - 0.4f}, 1, 0.8f, IVORY);
    }
}

void addBoneArm(ClayModel &m, const Joint &shoulder, const Joint &elbow, const Joint &hand, const FigureLook &look) {
    const Clay bone{look.skin, 0.2f};
    for (const Joint *part : {&shoulder, &elbow, &hand}) {
        m.joint = *part;
        m.ball({0, 0, 0}, {2.8f, 2.6f, 2.8f}, bone);
        if (part != &hand) m.limb({0, 0, 0}, {0, -8.5f, 0}, 1.5f, 1.4f, bone);
    }
    for (float z : {-1.6f, 0.f, 1.6f}) m.limb({0, -1, z}, {0, -5, z * 1.3f + 1}, 0.9f, 0.6f, bone);
}

void addChestHarness(ClayModel &m, const Joint &trunk, const FigureLook &look) {
    const Clay metal{look.metal, 0.8f}, trim{look.trim, 0.7f}, cloth{look.cloth},
        leather{lit(look.cloth, -0.45f), 0.2f};
    m.joint = trunk;
    for (float side : {-1.f, 1.f}) {
        m.limb({side * 8.4f, 19.4f, 4.2f}, {side * 2, 13, 9.4f}, 1.5f, 1.5f, leather);
        m.limb({side * 2, 13, 9.4f}, {side * 8.6f, 4.6f, 5.4f}, 1.5f, 1.5f, leather);
        m.limb({side * 8.4f, 19.4f, -4.2f}, {-side * 7, 5, -7}, 1.4f, 1.4f, leather);
        m.ball({side * 9, -2, 1}, {4.6f, 7, 7}, metal);  // plates over the hips
        m.ball({side * 9.6f, -6.6f, 1}, {4.4f, 2, 6.6f}, trim);
    }
    m.ball({0, 13, 8.2f}, {4.8f, 4.8f, 2.4f}, trim);  // the mirror on the chest
    m.ball({0, 13, 9.4f}, {3.5f, 3.5f, 2}, metal);
    m.ball({0, 13, 11}, {1.5f, 1.5f, 0.9f}, {look.eyes, 1, 0.7f});
    for (float way : {-1.f, 1.f}) {  // the loincloth before and behind
        m.leaf({0, 3, way * 7.5f}, {0, -14, way * 10}, 11, {0, 0.1f, way}, cloth);
        m.leaf({0, 3, way * 8.2f}, {0, -10, way * 10.8f}, 4.5f, {0, 0.1f, way}, trim);
    }
}

void addSpikedShoulder(ClayModel &m, const Joint &shoulder, const FigureLook &look, float side) {
    const Clay metal{look.metal, 0.8f}, trim{look.trim, 0.7f};
    m.joint = shoulder;
    m.ball({side * 1.4f, -1, 0}, {7, 3.4f, 7.4f}, trim);
    m.ball({side * 1.4f, 1.2f, 0}, {6.6f, 5, 6.8f}, metal);
    for (float z : {-3.6f, 0.4f, 4.4f})
        m.limb({side * 4, 3.6f, z}, {side * 9.5f, 10.5f - std::abs(z - 0.4f) * 0.7f, z * 1.5f}, 1.9f, 0.2f, BONE);
}

void addClaws(ClayModel &m, const Joint &hand) {
    m.joint = hand;
    for (float z : {-2.f, 0.f, 2.f}) m.limb({0, -3.6f, z}, {0, -7.6f, z * 1.2f + 1.6f}, 1, 0.15f, IVORY);
}

}  // namespace engine
