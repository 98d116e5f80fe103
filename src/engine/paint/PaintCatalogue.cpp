/*
 * Turns art tables into entries and finds the one that fits a picture name. PaintCatalogue::add
 * resolves a picture's look into one flat set of options, then files the entry under its pattern's
 * shape, narrowest range first, or in a separate list when the pattern has a "*".
 * PaintCatalogue::find takes the shape of the asked name, so that a few candidates are compared
 * instead of the whole table, and infoOf adjusts size and timing to the match. Looks are resolved
 * as pictures are added, so they must come in the same table or an earlier one.
 */
#include "engine/paint/PaintCatalogue.h"

#include <charconv>
#include <limits>
#include <nlohmann/json.hpp>

#include "engine/core/Log.h"

namespace engine {

using nlohmann::json;

namespace {

bool isDigit(char c) {
    return c >= '0' && c <= '9';
}

// A failed read leaves `value` as it was, so an empty, wordy or too large text gives the fallback.
// Reading stops at the first other character: "20001-29999" gives 20001 and "40%" gives 40, which
// NamePattern and PaintTheme count on.
int toNumber(std::string_view text, int fallback) {
    int value = fallback;
    std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
}

// "hud 背包 color=wine": a look, options, and the rest as text.
json readShortForm(std::string_view line) {
    json value = json::object();
    std::string text;
    while (!line.empty()) {
        size_t end = std::min(line.find(' '), line.size());
        std::string_view word = line.substr(0, end);
        line.remove_prefix(std::min(end + 1, line.size()));
        size_t equals = word.find('=');
        if (!value.contains("look")) {
            value["look"] = word;
        } else if (equals != word.npos && equals > 0) {
            std::string_view option = word.substr(equals + 1);
            // Parsed without exceptions: "size=[44,44]" becomes a list and "corner=5" a number,
            // while "color=wine" is no JSON and stays a string.
            json number = json::parse(option, nullptr, false);
            value[std::string(word.substr(0, equals))] =
                number.is_number() || number.is_array() ? number : json(option);
        } else {
            text += (text.empty() ? "" : " ") + std::string(word);
        }
    }
    // Set only when there are words, or an empty text would replace the look's own in
    // PaintCatalogue::look.
    if (!text.empty()) value["text"] = text;
    return value;
}

// size: one number for a square, or width and height. borders: one number, [sides, top and bottom], or all four.
// foot: [x, y] from the lower left corner; the middle of the lower edge unless stated. grow: size and foot times this.
PictureInfo readInfo(const PaintOptions &options) {
    PictureInfo info;
    std::vector<float> size = options.numbers("size"), borders = options.numbers("borders"),
                       foot = options.numbers("foot");
    if (!size.empty()) info.size = {size.front(), size.back()};
    if (borders.size() == 1) info.borders.fill(borders[0]);
    if (borders.size() == 2) info.borders = {borders[0], borders[0], borders[1], borders[1]};
    if (borders.size() == 4) std::copy(borders.begin(), borders.end(), info.borders.begin());
    info.foot = foot.size() == 2 ? Vec2{foot[0], foot[1]} : Vec2{info.size.width / 2, 0};
    float grow = options.number("grow", 1);
    // A default foot was taken from the size before growth, so it is multiplied just once. Only
    // the size is rounded: width 45 with grow 1.5 gives 68, and the foot 33.75.
    info.size = {std::round(info.size.width * grow), std::round(info.size.height * grow)}, info.foot = info.foot * grow;
    return info;
}

// Roughly: a Chinese character is as wide as it is high, a Latin one about half as wide.
float textWidth(std::string_view text) {
    float width = 0;
    // In UTF-8 the bytes 10xxxxxx continue a character and count nothing; a first byte with the
    // high bit set counts 1. "背包" is six bytes and 2 wide.
    for (char c : text) width += (c & 0xC0) == 0x80 ? 0 : (c & 0x80) ? 1 : 0.58f;
    return width;
}

// Works on a copy, as one entry can serve many names. The number 20003 picks seconds[3], or the
// last item of a shorter list.
PictureInfo infoOf(const CatalogueEntry &entry, const NameMatch &match) {
    PictureInfo info = entry.info;
    std::vector<float> seconds = entry.options.numbers("seconds");
    if (!seconds.empty() && !match.numbers.empty())
        info.seconds = seconds[std::min(size_t(match.numbers[0] % 100), seconds.size() - 1)];
    float letter = entry.options.number("fontSize");
    if (info.size.width > 0 || letter <= 0) return info;
    // Reached only with a fontSize and no stated width. At fontSize 20, "背包" gives 20 * 2.3 = 46
    // by 26.
    info.size = {std::ceil(letter * (textWidth(entry.options.text("text", match.word)) + 0.3f)),
                 std::ceil(letter * 1.3f)};
    info.foot = {info.size.width / 2, 0};
    return info;
}

}  // namespace

PaintTheme::PaintTheme(const json &theme) {
    const json colors = theme.value("colors", json::object());
    for (auto &[name, value] : colors.items())
        if (auto parsed = color(value.get<std::string>())) colors_[name] = *parsed;
    fonts_ = theme.value("fonts", std::unordered_map<std::string, std::string>{});
}

std::optional<Color> PaintTheme::color(std::string_view name) const {
    size_t blank = name.find(' ');
    if (blank != name.npos) {
        auto color = this->color(name.substr(0, blank));
        // An opaque "gold 40%" gets 255 * 40 / 100 = 102. The share multiplies the alpha that the
        // colour already has, and a text without a number leaves it as it is.
        if (color) color->a = uint8_t(color->a * std::clamp(toNumber(name.substr(blank + 1), 100), 0, 100) / 100);
        return color;
    }
    if ((name.size() == 7 || name.size() == 9) && name[0] == '#') {
        uint32_t hex = 0;
        std::from_chars(name.data() + 1, name.data() + name.size(), hex, 16);
        return name.size() == 7 ? Color::rgb(hex) : Color::rgb(hex >> 8, uint8_t(hex));
    }
    auto found = colors_.find(std::string(name));
    if (found == colors_.end()) return std::nullopt;
    return found->second;
}

const std::string &PaintTheme::font(const std::string &role) const {
    static const std::string NONE;
    auto found = fonts_.find(role);
    return found == fonts_.end() ? NONE : found->second;
}

bool PaintOptions::has(const char *key) const {
    return values_->contains(key);
}

float PaintOptions::number(const char *key, float fallback) const {
    auto found = values_->find(key);
    return found != values_->end() && found->is_number() ? found->get<float>() : fallback;
}

std::string PaintOptions::text(const char *key, std::string_view fallback) const {
    auto found = values_->find(key);
    if (found == values_->end()) return std::string(fallback);
    if (found->is_number()) return found->dump();  // "corner=5"
    return found->is_string() ? found->get<std::string>() : std::string(fallback);
}

// An empty name gives full transparency without a word; an unknown one gives the same, but is
// logged.
Color PaintOptions::color(const char *key, std::string_view fallback) const {
    std::string name = text(key, fallback);
    if (auto color = theme_->color(name)) return *color;
    if (!name.empty()) logWarning("art tables: unknown colour \"%s\"", name.c_str());
    return {0, 0, 0, 0};
}

std::vector<float> PaintOptions::numbers(const char *key) const {
    auto found = values_->find(key);
    if (found == values_->end()) return {};
    if (found->is_number()) return {found->get<float>()};
    return found->is_array() ? found->get<std::vector<float>>() : std::vector<float>{};
}

// Each entry is copied into a shared value of its own, so the results outlive these options,
// though not the theme.
std::vector<PaintOptions> PaintOptions::list(const char *key) const {
    std::vector<PaintOptions> list;
    auto found = values_->find(key);
    if (found != values_->end() && found->is_array())
        for (const json &entry : *found) list.emplace_back(std::make_shared<const json>(entry), *theme_);
    return list;
}

NamePattern::NamePattern(std::string_view text) {
    wholePath_ = text.find('/') != text.npos;
    // `flat` has a single 0 for each range, so its shape equals that of the names that fit, even
    // where a range touches a digit: "a1{1-2}" becomes "a10" with the shape "a#", the same as
    // "a12".
    std::string literal, flat;
    auto endLiteral = [&] {
        if (!literal.empty()) pieces_.push_back({Piece::Literal, literal});
        literal.clear();
    };
    for (size_t i = 0; i < text.size(); ++i) {
        size_t end = text.find('}', i);
        if (text[i] == '*') {
            endLiteral();
            pieces_.push_back({Piece::Any, {}});
            open_ = true;
        } else if (text[i] == '{' && end != text.npos) {
            endLiteral();
            std::string_view range = text.substr(i + 1, end - i - 1);
            size_t dash = range.find('-');
            int from = toNumber(range, 0);
            // "{}" runs from 0 to the largest int, "{7}" is 7 alone, and "{20001-29999}" takes its
            // end from behind the dash.
            int to = range.empty()        ? std::numeric_limits<int>::max()
                     : dash == range.npos ? from
                                          : toNumber(range.substr(dash + 1), from);
            pieces_.push_back({Piece::Number, {}, from, to});
            flat += '0';
            i = end;
        } else {
            literal += text[i];
            flat += text[i];
        }
    }
    endLiteral();
    shape_ = shape(flat);
}

std::string NamePattern::shape(std::string_view name) {
    std::string shape;
    shape.reserve(name.size());
    for (size_t i = 0; i < name.size(); ++i)
        if (!isDigit(name[i]))
            shape += name[i];
        else if (i == 0 || !isDigit(name[i - 1]))
            shape += '#';
    return shape;
}

std::optional<NameMatch> NamePattern::match(std::string_view name) const {
    NameMatch found;
    if (!match(name, 0, found)) return std::nullopt;
    return found;
}

// Compares the pieces from `index` on with what is left of the name; both must end together. A
// failure further on sends an earlier "*" on to a longer word.
bool NamePattern::match(std::string_view name, size_t index, NameMatch &found) const {
    if (index == pieces_.size()) return name.empty();
    const Piece &piece = pieces_[index];
    if (piece.kind == Piece::Literal)
        return name.starts_with(piece.text) && match(name.substr(piece.text.size()), index + 1, found);

    if (piece.kind == Piece::Any) {
        for (size_t length = 0; length <= name.size(); ++length) {
            found.word = name.substr(0, length);
            if (match(name.substr(length), index + 1, found)) return true;
        }
        return false;
    }
    size_t digits = 0;
    while (digits < name.size() && isDigit(name[digits])) ++digits;
    // The whole run of digits is one number, so 007 fits a range with 7. A run too long for an int
    // gives -1, below a range that starts at 0 or more.
    int value = toNumber(name.substr(0, digits), -1);
    if (digits == 0 || value < piece.from || value > piece.to) return false;
    found.numbers.push_back(value);
    if (match(name.substr(digits), index + 1, found)) return true;
    // Takes the number back, so that the next try of an earlier "*" does not find a stale one.
    found.numbers.pop_back();
    return false;
}

// The product of the range lengths: 1 for plain text, 2 for "{1-2}", 9999 for "{20001-29999}". The
// cap of 2^31 is the length of "{}" and keeps the next product within 64 bits.
int64_t NamePattern::breadth() const {
    int64_t breadth = 1;
    for (const Piece &piece : pieces_)
        if (piece.kind == Piece::Number)
            breadth = std::min(breadth * (int64_t(piece.to) - piece.from + 1), int64_t(1) << 31);
    return breadth;
}

std::pair<int, int> NamePattern::lastRange() const {
    for (size_t i = pieces_.size(); i-- > 0;)
        if (pieces_[i].kind == Piece::Number) return {pieces_[i].from, pieces_[i].to};
    return {0, 0};
}

std::string NamePattern::sample() const {
    std::string name;
    for (const Piece &piece : pieces_)
        name += piece.kind == Piece::Literal ? piece.text
                : piece.kind == Piece::Any   ? "any"
                                             : std::to_string(piece.from);
    return name;
}

// The options of a look with those that it builds on. `depth` ends a look that builds on itself.
json PaintCatalogue::look(const json &value, int depth) const {
    std::string name = value.value("look", value.value("like", ""));
    if (name.empty()) return value;
    auto found = looks_.find(name);
    if (found == looks_.end() || depth > 8) {
        logWarning("art tables: unknown look \"%s\"", name.c_str());
        return value;
    }
    // The base is resolved first and the nearer options are laid over it, key by key: "close
    // color=wine" keeps the size of "close" and replaces its colour. A list is replaced as a
    // whole.
    json result = look(*found->second, depth + 1);
    result.update(value);
    return result;
}

void PaintCatalogue::add(const json &table) {
    const json looks = table.value("looks", json::object()), pictures = table.value("pictures", json::object());
    for (auto &[name, value] : looks.items()) looks_[name] = std::make_shared<const json>(value);

    for (auto &[name, value] : pictures.items()) {
        auto values =
            std::make_shared<const json>(look(value.is_string() ? readShortForm(value.get<std::string>()) : value));
        PaintOptions options(values, theme_);
        auto entry = std::make_unique<CatalogueEntry>(
            CatalogueEntry{NamePattern(name), options.text("painter"), options, readInfo(options)});
        Entries &entries = entry->pattern.open() ? open_ : byShape_[entry->pattern.shape()];
        // upper_bound puts a new entry behind those of equal breadth, so among equals the one
        // added first wins. Patterns with "*" simply keep the order in which they were added.
        auto place = entry->pattern.open()
                         ? entries.end()
                         : std::upper_bound(entries.begin(), entries.end(), entry, [](const auto &a, const auto &b) {
                               return a->pattern.breadth() < b->pattern.breadth();
                           });
        entries.insert(place, std::move(entry));
    }
}

// The whole path is tried first, then ever less of it.
std::optional<CatalogueMatch> PaintCatalogue::find(std::string_view name) const {
    if (name.starts_with('#')) name.remove_prefix(1);
    // "ui/bag/20001.png" is tried as it stands, then as "bag/20001.png" and "20001.png", so a
    // longer path wins over a narrower range. Within one shape the entries run from narrow to
    // broad, and the first that fits is taken.
    for (std::string_view form = name;; form.remove_prefix(form.find('/') + 1)) {
        auto found = byShape_.find(NamePattern::shape(form));
        if (found != byShape_.end())
            for (const auto &entry : found->second)
                if (auto match = entry->pattern.match(form))
                    return CatalogueMatch{entry.get(), *match, infoOf(*entry, *match)};
        if (form.find('/') == form.npos) break;
    }
    std::string_view file = name.substr(name.rfind('/') + 1);
    for (const auto &entry : open_)
        if (auto match = entry->pattern.match(entry->pattern.wholePath() ? name : file))
            return CatalogueMatch{entry.get(), *match, infoOf(*entry, *match)};
    return std::nullopt;
}

std::vector<std::string> PaintCatalogue::samples() const {
    std::vector<std::string> names;
    for (const auto &[shape, entries] : byShape_)
        for (const auto &entry : entries) names.push_back(entry->pattern.sample());
    for (const auto &entry : open_) names.push_back(entry->pattern.sample());
    std::sort(names.begin(), names.end());
    return names;
}

}  // namespace engine
