// Little models of soft shapes, shown from above at an angle: figures, beasts, trees, houses. Everything is made of
// sheets, and so of triangles, which are drawn with a depth buffer, lit in soft steps and outlined.
//
// Model space: x to the viewer's right, y up, z towards the viewer; one unit is one point. The model stands on (0, 0,
// 0).
#pragma once

#include <functional>
#include <vector>

#include "engine/core/Types.h"
#include "engine/graphics/Image.h"

namespace engine {

struct Vec3 {
    float x = 0, y = 0, z = 0;

    Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vec3 operator*(float s) const { return {x * s, y * s, z * s}; }
    float dot(Vec3 o) const { return x * o.x + y * o.y + z * o.z; }
    Vec3 cross(Vec3 o) const { return {y * o.z - z * o.y, z * o.x - x * o.z, x * o.y - y * o.x}; }
    float length() const { return std::sqrt(dot(*this)); }
    Vec3 unit() const {
        float l = length();
        return l > 1e-6f ? *this * (1 / l) : Vec3{0, 1, 0};
    }
};

// Where a part stands and how it is turned.
struct Joint {
    Vec3 x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1}, at;

    Vec3 apply(Vec3 p) const { return at + turn(p); }
    Vec3 turn(Vec3 p) const { return x * p.x + y * p.y + z * p.z; }
    Joint moved(Vec3 by) const { return {x, y, z, apply(by)}; }
    // Degrees about the part's own axes.
    Joint pitched(float degrees) const;  // about x: the top comes towards the viewer
    Joint yawed(float degrees) const;    // about y: the front turns to the viewer's right
    Joint rolled(float degrees) const;   // about z: the top goes to the viewer's left
};

struct Clay {
    Color color;
    float shine = 0;  // 1: polished metal
    float glow = 0;   // 1: as bright in the shadow

    bool operator==(const Clay &) const = default;
};

class ClayModel {
public:
    struct Ring {
        Vec3 center;
        float rx, rz;  // across and along the line of sight of an upright part
    };

    Joint joint;          // shapes are added in its terms
    bool hidden = false;  // shapes are not seen, but hide what lies behind them

    void ball(Vec3 center, Vec3 radii, const Clay &clay);
    void limb(Vec3 from, Vec3 to, float radiusFrom, float radiusTo, const Clay &clay);  // with round ends
    // A flat thing that is widest in its middle: a feather, a leaf, an ear. `face` is the way that its flat side looks.
    void leaf(Vec3 from, Vec3 to, float width, Vec3 face, const Clay &clay);
    // Open at both ends; `solid` means that thin rings close them.
    void loft(const std::vector<Ring> &rings, const Clay &clay, int sides = 14, bool solid = false);
    void plate(const std::vector<Vec3> &outline, const Clay &clay);  // flat, seen from both sides
    void box(Vec3 center, Vec3 size, const Clay &clay);
    // A surface through points in rows; `closed` joins the last column to the first, `solid` is never seen from behind.
    void sheet(const std::vector<Vec3> &points, int columns, bool closed, const Clay &clay, bool solid = false);

    // `foot` is the place of the model's origin in the picture, in points from its upper left corner.
    struct View {
        Size size;
        Vec2 foot;
        float pixelsPerPoint = 1;
        float scale = 1;
        float pitch = 27;   // degrees that the viewer looks down
        float outline = 1;  // opacity
    };
    Image draw(const View &view) const;

private:
    struct Corner {
        Vec3 at, normal;
        uint16_t clay;
    };
    struct Face {
        uint32_t a, b, c;
        uint16_t clay;
        bool hidden, solid;
    };
    uint16_t use(const Clay &clay);
    uint32_t add(Vec3 at, Vec3 normal, uint16_t clay);

    std::vector<Corner> corners_;
    std::vector<Face> faces_;
    std::vector<Clay> clays_;
};

}  // namespace engine
