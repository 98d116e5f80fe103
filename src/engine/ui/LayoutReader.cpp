/*
 * Turns the values of one JSON object into typed ones and collects what is wrong with them. The
 * typed getters go through take, which notes the key as asked for; a missing or null value quietly
 * gives the fallback, one of the wrong kind gives it too and adds a line to the caller's list.
 * reportUnknownKeys compares the node with the noted keys, so it belongs after the last getter.
 * Colour names come from a theme that is loaded on first use and kept until reload.
 */
#include "engine/ui/LayoutReader.h"

#include <charconv>

#include "engine/core/Engine.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/graphics/Pictures.h"

namespace engine {

using nlohmann::json;

namespace {

std::optional<LayoutTheme> theme;

json readFile(const char *name) {
    std::optional<std::string> text = Engine::get().files().read(name);
    // Parsing throws nothing here and skips comments; broken text gives a discarded value, which
    // is no object, so it ends as an empty object like a missing file.
    json parsed = text ? json::parse(*text, nullptr, false, true) : json();
    if (!parsed.is_object()) logError("%s is missing or no JSON", name);
    return parsed.is_object() ? parsed : json::object();
}

std::optional<Color> parseHex(std::string_view text) {
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return std::nullopt;
    uint32_t value = 0;
    auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), value, 16);
    // from_chars stops quietly at the first character that is no hex digit, so "#12345g" is
    // refused only by comparing the end.
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    // With nine characters the last two digits are the opacity: "#ff800040" splits into 0xff8000
    // and 0x40, which is 64.
    return text.size() == 7 ? Color::rgb(value) : Color::rgb(value >> 8, uint8_t(value));
}

}  // namespace

std::optional<Color> LayoutTheme::color(std::string_view name) const {
    auto named = colors.find(name);
    // A theme name goes before a hex reading, and its value must itself be hex: one name can't
    // refer to another.
    return parseHex(named == colors.end() ? name : named->get_ref<const std::string &>());
}

const LayoutTheme &LayoutTheme::get() {
    if (!theme) theme = LayoutTheme{readFile("theme.json").value("colors", json::object()), readFile("styles.json")};
    return *theme;
}

void LayoutTheme::reload() {
    // Ends the references that get() gave out; the next get() reads both files again.
    theme.reset();
}

const json *LayoutReader::take(const char *key) {
    // Noted before the search, so a key that is null or missing still counts as asked for. The
    // result points into the node.
    asked_.emplace(key);
    auto found = node_.find(key);
    return found == node_.end() || found->is_null() ? nullptr : &*found;
}

void LayoutReader::mistake(std::string_view key, std::string_view what) {
    mistakes_.push_back(where_ + ": \"" + std::string(key) + "\": " + std::string(what));
}

void LayoutReader::reportUnknownKeys() {
    for (const auto &[key, value] : node_.items()) {
        if (!asked_.contains(key)) mistake(key, "this kind of widget has no such key");
    }
}

std::string LayoutReader::text(const char *key, std::string_view fallback) {
    const json *value = take(key);
    if (!value) return std::string(fallback);
    if (value->is_string()) return value->get<std::string>();
    mistake(key, "not a text: " + value->dump());
    return std::string(fallback);
}

std::string LayoutReader::picture(const char *key) {
    std::string name = text(key);
    if (!name.empty() && !Engine::get().pictures().exists(name)) mistake(key, "no such picture: " + name);
    return name;
}

float LayoutReader::number(const char *key, float fallback) {
    const json *value = take(key);
    if (!value) return fallback;
    if (value->is_number()) return value->get<float>();
    mistake(key, "not a number: " + value->dump());
    return fallback;
}

bool LayoutReader::flag(const char *key, bool fallback) {
    const json *value = take(key);
    if (!value) return fallback;
    if (value->is_boolean()) return value->get<bool>();
    mistake(key, "neither true nor false: " + value->dump());
    return fallback;
}

Color LayoutReader::color(const char *key, Color fallback) {
    const json *value = take(key);
    if (!value) return fallback;
    if (value->is_string()) {
        if (auto color = LayoutTheme::get().color(value->get_ref<const std::string &>())) return *color;
    }
    mistake(key, "no colour: " + value->dump());
    return fallback;
}

Vec2 LayoutReader::pair(const char *key, Vec2 fallback) {
    const json *value = take(key);
    if (!value) return fallback;
    if (value->is_number()) return {value->get<float>(), value->get<float>()};
    if (value->is_array() && value->size() == 2) {
        // A side that is no number counts as 0 without a mistake: [null, 40] gives {0, 40}.
        auto side = [&](size_t i) { return (*value)[i].is_number() ? (*value)[i].get<float>() : 0; };
        return {side(0), side(1)};
    }
    mistake(key, "not two numbers: " + value->dump());
    return fallback;
}

std::array<float, 4> LayoutReader::sides(const char *key) {
    const json *value = take(key);
    if (!value) return {0, 0, 0, 0};
    auto side = [&](size_t i) { return (*value)[i].is_number() ? (*value)[i].get<float>() : 0; };
    if (value->is_number()) return {value->get<float>(), value->get<float>(), value->get<float>(), value->get<float>()};
    // [24, 16] becomes {24, 16, 24, 16}: left, top, right, bottom.
    if (value->is_array() && value->size() == 2) return {side(0), side(1), side(0), side(1)};
    if (value->is_array() && value->size() == 4) return {side(0), side(1), side(2), side(3)};
    mistake(key, "not one, two or four numbers: " + value->dump());
    return {0, 0, 0, 0};
}

Vec2 LayoutReader::edge(const char *key, Vec2 fallback) {
    const json *value = take(key);
    if (!value) return fallback;
    // Only an array goes on to pair, so a lone number is a mistake here, though pair would take
    // it.
    if (value->is_array()) return pair(key, fallback);
    static const std::pair<std::string_view, Vec2> EDGES[] = {
        {"center", {0.5, 0.5}}, {"top", {0.5, 1}},       {"bottom", {0.5, 0}},
        {"left", {0, 0.5}},     {"right", {1, 0.5}},     {"top-left", {0, 1}},
        {"top-right", {1, 1}},  {"bottom-left", {0, 0}}, {"bottom-right", {1, 0}}};
    for (const auto &[name, point] : EDGES) {
        if (*value == name) return point;
    }
    mistake(key, "no such place: " + value->dump());
    return fallback;
}

TextStyle LayoutReader::textStyle(float fontSize) {
    TextStyle style;
    style.font = text("font");
    style.size = number("fontSize", fontSize);
    style.bold = flag("bold");
    style.lineHeight = number("lineHeight");
    style.align = choice<HAlign>(
        "align", {{"left", HAlign::Left}, {"center", HAlign::Center}, {"right", HAlign::Right}}, HAlign::Left);
    return style;
}

}  // namespace engine
