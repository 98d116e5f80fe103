/*
 * Holds the blocked tiles of one map as a flat list, row by row, read from a JSON file or made all
 * free. The constructor for files tries load and falls back to an empty default map, so the object
 * has a usable size either way.
 */
#include "native/world/PixesMap.h"

#include <filesystem>

#include "engine/core/Files.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "native/world/GameData.h"

namespace {
constexpr int64_t DEFAULT_SIZE = 200, LARGEST_SIZE = 2000;
}

PixesMap::PixesMap(const std::string &mapFile, const std::string &folder, int, int) {
    mMapName = std::filesystem::path(mapFile).stem().string();
    std::string path = folder + "map/" + mMapName + ".json";
    // The name is tested as it was given, before its folder and suffix were cut off; if it fails,
    // no file is read.
    if (engine::Files::isPlainName(mapFile) && load(path)) return;

    engine::logError("no usable map file for %s", mMapName.c_str());
    mLogicWidth = mLogicHeight = DEFAULT_SIZE;
    blocked_.assign(size_t(mLogicWidth) * mLogicHeight, 0);
}

PixesMap::PixesMap(std::string name, int width, int height)
    : mMapName(std::move(name)), mLogicWidth(width), mLogicHeight(height), blocked_(size_t(width) * height, 0) {}

bool PixesMap::load(const std::string &path) {
    auto text = GameData::files().read(path);
    if (!text) return false;

    auto file = engine::Json::parse(*text);
    int64_t width = file["width"].integer(), height = file["height"].integer();
    auto rows = file["rows"].items();
    // The limits are checked on 64-bit values, before they are multiplied or narrowed to int.
    if (width < 1 || width > LARGEST_SIZE || height < 1 || height > LARGEST_SIZE) return false;
    if (rows.size() != size_t(height)) return false;

    // Filled apart from the members, so a row of wrong length leaves the map as it was.
    std::vector<uint8_t> blocked;
    blocked.reserve(size_t(width * height));
    for (const auto &row : rows) {
        std::string tiles = row.text();
        if (tiles.size() != size_t(width)) return false;
        // Whatever is not '0' blocks: "010" gives 0, 1, 0.
        for (char tile : tiles) blocked.push_back(tile != '0');
    }
    mLogicWidth = int(width);
    mLogicHeight = int(height);
    blocked_ = std::move(blocked);
    return true;
}

// Tiles outside are ignored. A PathFinder made earlier keeps its own grids and does not notice the
// change.
void PixesMap::setBlocked(Tile tile, bool blocked) {
    if (inside(tile)) blocked_[size_t(tile.y) * mLogicWidth + tile.x] = blocked;
}
