// Reading one node of a layout file: typed values by key, with a note of every mistake and of every key that nobody
// asked for.
#pragma once

#include <array>
#include <nlohmann/json.hpp>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Types.h"
#include "engine/graphics/Text.h"

namespace engine {

class LayoutReader {
public:
    LayoutReader(const nlohmann::json &node, std::string where, std::vector<std::string> &mistakes)
        : node_(node), where_(std::move(where)), mistakes_(mistakes) {}

    bool has(const char *key) const { return node_.contains(key); }
    std::string text(const char *key, std::string_view fallback = {});
    std::string picture(const char *key);  // its name, which a file or the painter must know
    float number(const char *key, float fallback = 0);
    int integer(const char *key, int fallback = 0) { return int(std::lround(number(key, float(fallback)))); }
    bool flag(const char *key, bool fallback = false);
    Color color(const char *key, Color fallback = {});  // a name from the theme, "#rrggbb" or "#rrggbbaa"
    Vec2 pair(const char *key, Vec2 fallback = {});     // [x, y]; one number stands for both
    std::array<float, 4> sides(const char *key);        // a number, [x, y] or [left, top, right, bottom]
    // A point from 0 to 1: "top-left", "center", ... or [x, y].
    Vec2 edge(const char *key, Vec2 fallback = {});
    template <class Enum>
    Enum choice(const char *key, std::initializer_list<std::pair<std::string_view, Enum>> options, Enum fallback) {
        const nlohmann::json *value = take(key);
        if (!value) return fallback;
        for (const auto &[name, option] : options) {
            if (value->is_string() && value->get_ref<const std::string &>() == name) return option;
        }
        mistake(key, "no such choice: " + value->dump());
        return fallback;
    }
    TextStyle textStyle(float fontSize = 20);  // font, fontSize, bold, lineHeight and align

    const nlohmann::json *take(const char *key);  // null when it is missing; counts as asked for
    void mistake(std::string_view key, std::string_view what);
    void reportUnknownKeys();
    const std::string &where() const { return where_; }

private:
    const nlohmann::json &node_;
    std::string where_;
    std::vector<std::string> &mistakes_;
    std::set<std::string, std::less<>> asked_;
};

// The theme's colours and the styles, read once.
struct LayoutTheme {
    nlohmann::json colors, styles;
    std::optional<Color> color(std::string_view name) const;  // a name, "#rrggbb" or "#rrggbbaa"
    static const LayoutTheme &get();
    static void reload();
};

}  // namespace engine
