// Which picture names the painter knows, and how each is painted: the tables in res/art.
//
// A table names looks, and gives each picture one of them:
//
//   "looks":    {"close": {"painter": "button", "size": [44, 44], "color": "red"}},
//   "pictures": {"btn_close.png": "close",
//                "btn_close_sel.png": "close state=pressed",     more options behind the look
//                "sys2btn_bag{1-2}.png": "hud 背包",             other words are the look's text
//                "{20001-29999}.png": "sword",                   a number within a range; {} is any number
//                "bg_*.jpg": {"look": "backdrop", "size": [960, 640]}}
//
// A look may build on another by "like". The narrowest range wins, and "*" is tried last. A pattern without "/" is
// compared with the file name alone, whatever folder is asked for. What "*" stands for is the look's text, when it has
// none of its own: "word/*.png" paints any word. A look with "fontSize" and no "size" is as wide as its text. "seconds"
// is how long a frame of an animation stands; a list has one for each action, the first number's last two digits.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include <nlohmann/json_fwd.hpp>

#include "engine/core/Types.h"
#include "engine/graphics/Painter.h"

namespace engine {

// The colours and fonts of the theme, by name.
class PaintTheme {
public:
    explicit PaintTheme(const nlohmann::json &theme);

    // "gold", "#d9b45b", either with an opacity behind it: "gold 40%". Nothing for an unknown name.
    std::optional<Color> color(std::string_view name) const;
    const std::string &font(const std::string &role) const;

private:
    std::unordered_map<std::string, Color> colors_;
    std::unordered_map<std::string, std::string> fonts_;
};

// The options of one look. A missing one gives the default.
class PaintOptions {
public:
    PaintOptions(std::shared_ptr<const nlohmann::json> values, const PaintTheme &theme)
        : values_(std::move(values)), theme_(&theme) {}

    bool has(const char *key) const;
    float number(const char *key, float fallback = 0) const;
    std::string text(const char *key, std::string_view fallback = {}) const;
    Color color(const char *key, std::string_view fallback) const;  // by name or "#rrggbb"
    std::vector<float> numbers(const char *key) const;
    std::vector<PaintOptions> list(const char *key) const;  // options within options
    const PaintTheme &theme() const { return *theme_; }

private:
    std::shared_ptr<const nlohmann::json> values_;
    const PaintTheme *theme_;
};

// What stood in a name where its pattern is open.
struct NameMatch {
    std::vector<int> numbers;
    std::string_view word;  // for the "*": part of the name that was asked for
};

// A picture name with numbers left open.
class NamePattern {
public:
    explicit NamePattern(std::string_view text);

    std::optional<NameMatch> match(std::string_view name) const;  // nothing when the name does not fit

    bool open() const { return open_; }  // has a "*"
    bool wholePath() const { return wholePath_; }
    int64_t breadth() const;  // how many names fit, by the ranges
    std::pair<int, int> lastRange() const;
    std::string sample() const;  // a name that fits
    // The name with every run of digits made "#": names that can fit have the same shape.
    static std::string shape(std::string_view name);
    const std::string &shape() const { return shape_; }

private:
    struct Piece {
        enum Kind { Literal, Number, Any } kind;
        std::string text;
        int from = 0, to = 0;
    };
    bool match(std::string_view name, size_t piece, NameMatch &match) const;

    std::vector<Piece> pieces_;
    std::string shape_;
    bool open_ = false, wholePath_ = false;
};

struct CatalogueEntry {
    NamePattern pattern;
    std::string painter;
    PaintOptions options;
    PictureInfo info;
};

struct CatalogueMatch {
    const CatalogueEntry *entry;
    NameMatch name;
    PictureInfo info;
};

class PaintCatalogue {
public:
    explicit PaintCatalogue(const PaintTheme &theme) : theme_(theme) {}

    void add(const nlohmann::json &table);
    std::optional<CatalogueMatch> find(std::string_view name) const;
    // One name for every entry, for checks and contact sheets.
    std::vector<std::string> samples() const;

private:
    using Entries = std::vector<std::unique_ptr<CatalogueEntry>>;

    nlohmann::json look(const nlohmann::json &value, int depth = 0) const;

    const PaintTheme &theme_;
    std::unordered_map<std::string, std::shared_ptr<const nlohmann::json>> looks_;
    std::unordered_map<std::string, Entries> byShape_;
    Entries open_;
};

}  // namespace engine
