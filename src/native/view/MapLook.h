// What a map looks like: the kind of ground of each tile and the props that stand on it. Read from the same file as the
// free and blocked tiles, see PixesMap.h and tools/maps.
#pragma once

#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <vector>

#include "engine/core/Types.h"
#include "native/world/MapGeometry.h"

class PixesMap;

enum class Ground : uint8_t {
    Grass,
    Meadow,
    Forest,
    Dirt,
    Sand,
    Snow,
    Ash,
    Field,
    Cobbles,
    Slabs,
    Marble,
    Carpet,
    Planks,
    Cave,
    Water,
    Lava,  // liquids; what lies behind them moves
    Cliff,
    Rock,
    Masonry,
    Palace,  // raised: they show a face to the south
    Count
};

constexpr bool isLiquid(Ground g) {
    return g == Ground::Water || g == Ground::Lava;
}
constexpr bool isRaised(Ground g) {
    return g >= Ground::Cliff && g < Ground::Count;
}

// One kind of prop, from res/scenery.json.
struct PropKind {
    std::string name;
    int columns = 0, rows = 0;  // tiles that it blocks
    int kinds = 1;              // different pictures
    engine::Size shadow;        // points; none for those that lie flat
    float sway = 0;             // points that the wind moves its top
    bool flat = false;
    engine::Color glow{0, 0, 0, 0};
    float glowRadius = 0;
    engine::Vec2 fire;  // above the foot
    float fireSize = 0;

    // All kinds, read once. Null for a name that isn't there.
    static const PropKind *find(const std::string &name);
};

struct Prop {
    const PropKind *kind;
    engine::Vec2 foot;  // map pixels, the middle of its tiles
    uint32_t seed;      // the same each time: chooses the picture

    std::string picture() const;
    int depth() const;  // its z among the actors
};

class MapLook {
public:
    // Null when there is no such file, or it tells nothing of looks.
    static std::shared_ptr<const MapLook> load(const std::string &mapName);
    // Grass, and cliffs where it is blocked: for maps that tell nothing else.
    static std::shared_ptr<const MapLook> plain(const PixesMap &map);

    int width = 0, height = 0;  // tiles
    engine::Color light;        // white in the open
    bool dark = false;          // below ground or indoors: lamps light the place
    std::vector<Prop> props;    // by row

    // Beyond the edges the map goes on as it ends.
    Ground at(int x, int y) const {
        x = std::clamp(x, 0, width - 1), y = std::clamp(y, 0, height - 1);
        return ground_[size_t(y) * size_t(width) + size_t(x)];
    }

    Ground liquid() const;  // the kind that this map has, water if none

private:
    void read(const nlohmann::json &file);

    std::vector<Ground> ground_;
};
