/*
 * Turns the JSON of a map into a grid of ground kinds and a list of props, and the scenery list
 * into the kinds that those props point to. MapLook::load hands the parsed file to read, which
 * looks up each prop name through PropKind::find; the scenery list is parsed at the first such
 * lookup and then kept. Broken JSON is logged and goes no further: a map then gives null, the
 * scenery list the kinds that were read before the error.
 */
#include "native/view/MapLook.h"

#include <map>

#include <nlohmann/json.hpp>

#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "native/world/GameData.h"
#include "native/world/PixesMap.h"

using nlohmann::json;

namespace {

// The index of a letter is the value in Ground, as 'w' at 14 is Water, so a new kind needs its
// letter at the same position here.
constexpr std::string_view LETTERS = "gmfdsnacpbtrokwlCRWH";  // in the order of Ground
static_assert(LETTERS.size() == size_t(Ground::Count));

engine::Color colorOf(const std::string &text) {
    return text.size() == 7 ? engine::Color::rgb(uint32_t(std::strtoul(text.c_str() + 1, nullptr, 16)))
                            : engine::Color{};
}

PropKind readKind(const std::string &name, const json &row) {
    PropKind kind;
    kind.name = name;
    auto numbers = [&](const char *key) {
        std::array<float, 3> values{};
        if (auto found = row.find(key); found != row.end())
            for (size_t i = 0; i < found->size() && i < 3; ++i) values[i] = (*found)[i].get<float>();
        return values;
    };
    auto tiles = numbers("tiles"), shadow = numbers("shadow"), fire = numbers("fire");
    kind.columns = int(tiles[0]), kind.rows = int(tiles[1]);
    // At least 1, since Prop::picture takes the seed modulo this number.
    kind.kinds = std::max(1, row.value("kinds", 1));
    kind.shadow = {shadow[0], shadow[1]};
    kind.sway = row.value("sway", 0.f);
    kind.flat = row.value("flat", false);
    kind.fire = {fire[0], fire[1]}, kind.fireSize = fire[2];
    if (auto glow = row.find("glow"); glow != row.end()) kind.glow = colorOf((*glow)[0]), kind.glowRadius = (*glow)[1];
    return kind;
}

std::map<std::string, PropKind> readKinds() {
    std::map<std::string, PropKind> kinds;
    try {
        // A missing file counts as empty text, which fails to parse and ends in the catch below.
        // The last argument lets the file hold comments.
        json file = json::parse(GameData::files().read("scenery.json").value_or(""), nullptr, true, true);
        for (const auto &[name, row] : file["props"].items()) kinds[name] = readKind(name, row);
    } catch (const json::exception &error) {
        engine::logError("scenery.json: %s", error.what());
    }
    return kinds;
}

uint32_t seedOf(engine::Vec2 place) {
    uint32_t h = uint32_t(place.x) * 2654435761u ^ uint32_t(place.y) * 2246822519u;
    h = (h ^ h >> 15) * 2246822519u;
    return h ^ h >> 13;
}

}  // namespace

const PropKind *PropKind::find(const std::string &name) {
    static const std::map<std::string, PropKind> kinds = readKinds();
    auto found = kinds.find(name);
    return found == kinds.end() ? nullptr : &found->second;
}

std::string Prop::picture() const {
    return "scenery/" + kind->name + "/" + std::to_string(seed % uint32_t(kind->kinds)) + ".png";
}

int Prop::depth() const {
    // The foot is the middle of the blocked tiles, so the lowest row lies further down by half of
    // the other rows: one tile height with 3 rows, nothing with 1 or none.
    float lowestRow = float(std::max(0, kind->rows - 1) * resmng::TILE_HEIGHT) / 2;
    return depthOf({foot.x, foot.y + lowestRow}) + (kind->flat ? BELOW_EVERYBODY : 0);
}

std::shared_ptr<const MapLook> MapLook::plain(const PixesMap &map) {
    auto look = std::make_shared<MapLook>();
    look->width = map.mLogicWidth;
    look->height = map.mLogicHeight;
    for (uint8_t blocked : map.grid()) look->ground_.push_back(blocked ? Ground::Cliff : Ground::Grass);
    return look;
}

std::shared_ptr<const MapLook> MapLook::load(const std::string &mapName) {
    auto text = GameData::files().read("interface/map/" + mapName + ".json");
    if (!text) return nullptr;
    auto look = std::make_shared<MapLook>();
    try {
        look->read(json::parse(*text));
    } catch (const json::exception &error) {
        engine::logError("map %s: %s", mapName.c_str(), error.what());
        return nullptr;
    }
    return look->ground_.empty() ? nullptr : look;
}

void MapLook::read(const json &file) {
    const json &rows = file.at("ground");
    width = file.at("width"), height = int(rows.size());
    if (width < 1) return;
    ground_.reserve(size_t(width) * size_t(height));
    for (const json &row : rows) {
        std::string letters = row;
        // Short rows are filled up with grass and long ones cut, so that ground_ holds exactly
        // width times height entries, as at() needs.
        letters.resize(size_t(width), LETTERS[0]);
        for (char letter : letters) {
            size_t place = LETTERS.find(letter);
            ground_.push_back(place == LETTERS.npos ? Ground::Grass : Ground(place));
        }
    }
    if (file.contains("light")) light = colorOf(file["light"]), dark = true;

    json standing = file.value("props", json::object());
    for (const auto &[name, places] : standing.items()) {
        const PropKind *kind = PropKind::find(name);
        if (!kind) engine::logWarning("unknown prop: %s", name.c_str());
        // The places are one flat list of x and y in turn. A single number left at its end is
        // ignored, and an unknown kind skips the loop.
        for (size_t i = 0; kind && i + 1 < places.size(); i += 2) {
            engine::Vec2 foot{places[i], places[i + 1]};
            props.push_back({kind, foot, seedOf(foot)});
        }
    }
    // Upper props come first, so that in paintMap, which draws in this order, the lower ones cover
    // them.
    std::stable_sort(props.begin(), props.end(), [](const Prop &a, const Prop &b) { return a.foot.y < b.foot.y; });
}

Ground MapLook::liquid() const {
    return std::find(ground_.begin(), ground_.end(), Ground::Lava) == ground_.end() ? Ground::Water : Ground::Lava;
}
