// Tiles, directions, and which tiles of a map are free. The files are the client's own.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace engine {
class Files;
}

namespace localserver {

struct Spot;

struct Tile {
    int x = 0, y = 0;
    bool operator==(const Tile &) const = default;
    Tile operator+(Tile other) const { return {x + other.x, y + other.y}; }
};

int distance(Tile a, Tile b);                       // in steps
Tile stepTo(int direction);                         // 0 up, then clockwise
int directionTo(Tile from, Tile to, int fallback);  // `fallback` on the same tile

class Ground {
public:
    // Reads interface/map/<name>.json. Without a usable file all of 200 x 200 tiles are free, as at the client.
    Ground(const engine::Files &files, const std::string &name);

    int width() const { return width_; }
    int height() const { return height_; }
    bool isFree(Tile tile) const;
    // The client's rule: nobody slips between two blocked tiles.
    bool mayStep(Tile from, int direction) const;
    Tile nearestFree(Tile wanted) const;
    // The directions of the shortest way past those who stand on `taken`. It leaves `from` by no more than `radius`
    // steps. Empty: none, or none needed.
    std::vector<int> way(Tile from, Tile to, int radius, const std::vector<Tile> &taken = {}) const;
    // A named place; the map's middle when the file has none of this name.
    Tile place(const std::string &name) const;
    Tile at(const Spot &spot) const;

private:
    bool read(const std::string &text);

    int width_ = 200, height_ = 200;
    std::vector<uint8_t> blocked_;  // empty: nothing is
    std::map<std::string, Tile> places_;
};

}  // namespace localserver
