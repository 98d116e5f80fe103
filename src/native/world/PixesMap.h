// The ground of one map: which tiles are free. A new one is made at every map entry.
//
// File: interface/map/<name>.json with "width", "height" and "rows", one text a tile row: "0" free, "1" blocked.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "native/world/MapGeometry.h"

namespace engine {
class Node;
}

class PixesMap;

// Draws the ground of one map onto a layer.
class GroundView {
public:
    virtual ~GroundView() = default;
    virtual void render(float x, float y) = 0;
    virtual void releaseFarGround(int row, int column) = 0;  // in ground pictures
    virtual void joinActors(engine::Node &layer) = 0;        // puts what stands on the map among them

    // Makes the view of a map that is attached to its layer; empty in the data version.
    using Factory = std::function<std::unique_ptr<GroundView>(const PixesMap &map, engine::Node &layer)>;
    static Factory &factory() {
        static Factory factory;
        return factory;
    }
};

class PixesMap {
public:
    // `folder` is "interface/". A map file that is missing or wrong gives 200 x 200 free tiles.
    PixesMap(const std::string &mapFile, const std::string &folder, int, int);
    PixesMap(std::string name, int width, int height);  // all free

    std::string mMapName;                   // the file's name without its suffix
    int mLogicWidth = 0, mLogicHeight = 0;  // tiles

    // The game's own notes, which last as long as the map.
    int search_idx_ = 0;
    bool in_single_tag_ = false;
    double stage_time_desc_ = 0;  // seconds, 0 none

    bool inside(Tile tile) const { return tile.x >= 0 && tile.y >= 0 && tile.x < mLogicWidth && tile.y < mLogicHeight; }
    bool isBlocked(Tile tile) const { return !inside(tile) || blocked_[size_t(tile.y) * mLogicWidth + tile.x]; }
    void setBlocked(Tile tile, bool blocked);
    const std::vector<uint8_t> &grid() const { return blocked_; }  // row by row, 1 blocked

    void attach(engine::Node &layer) {  // once: the layer to draw on
        if (GroundView::factory()) view_ = GroundView::factory()(*this, layer);
    }
    void render(float x, float y) {  // every frame: the map pixel in the screen's upper left corner
        if (view_) view_->render(x, y);
    }
    void releaseFarGround(int row, int column) {
        if (view_) view_->releaseFarGround(row, column);
    }
    void joinActors(engine::Node &layer) {  // once: the layer of the actors
        if (view_) view_->joinActors(layer);
    }

private:
    bool load(const std::string &path);

    std::vector<uint8_t> blocked_;
    std::unique_ptr<GroundView> view_;
};
