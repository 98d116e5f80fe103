/*
 * Turns picture names into images by way of JSON tables. The constructor reads the theme and feeds
 * the tables it lists to a catalogue, which later calls just consult. A lookup matches the name
 * there and yields its info; painting makes the same match, finds the painter function of the
 * entry, and hands it a canvas and a job made from the name and the options.
 */
#include "engine/paint/PaintedArt.h"

#include <limits>
#include <nlohmann/json.hpp>

#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/paint/Blanks.h"
#include "engine/paint/PaintCatalogue.h"
#include "engine/paint/Painters.h"

namespace engine {

using nlohmann::json;

namespace {

// Returns an object in any case, an empty one after a failure, because `value` throws on other
// kinds of JSON.
json readTable(const Files &files, const std::string &name) {
    auto text = files.read(name);
    if (!text) {
        logError("art: no file %s", name.c_str());
        return json::object();
    }
    // Without exceptions: broken text gives a discarded value, which fails the test for an object.
    // Comments in the tables are allowed.
    json table = json::parse(*text, nullptr, false, true);
    if (table.is_object()) return table;
    logError("art: %s is not valid JSON", name.c_str());
    return json::object();
}

// The same on every machine, unlike std::hash.
uint32_t seedOf(std::string_view name) {
    uint32_t hash = 2166136261u;
    // The cast matters: where char is signed, bytes above 127 would otherwise be sign-extended and
    // change the hash.
    for (char c : name) hash = (hash ^ uint8_t(c)) * 16777619u;
    return hash;
}

}  // namespace

struct PaintedArt::Impl {
    // `this->theme` is the member, not the JSON parameter of the same name. Members are built in
    // the order of declaration, so `theme` has to stay above `catalogue`.
    explicit Impl(const json &theme) : theme(theme), catalogue(this->theme) {}

    PaintTheme theme;
    PaintCatalogue catalogue;
};

PaintedArt::PaintedArt(const Files &files) {
    json theme = readTable(files, "theme.json");
    impl_ = std::make_unique<Impl>(theme);
    for (const json &table : theme.value("art", json::array()))
        if (table.is_string()) impl_->catalogue.add(readTable(files, table.get<std::string>()));
}

// Defined here because Impl is incomplete in the header and unique_ptr needs the whole type to
// delete it.
PaintedArt::~PaintedArt() = default;

std::optional<PictureInfo> PaintedArt::find(std::string_view name) const {
    auto match = impl_->catalogue.find(name);
    if (!match) return std::nullopt;
    return match->info;
}

Image PaintedArt::paint(std::string_view name, float pixelsPerPoint) const {
    auto match = impl_->catalogue.find(name);
    PaintFunction painter = match ? findPainter(match->entry->painter) : nullptr;
    if (!painter) return {};
    if (paintsBlanks) return blank();

    auto [from, to] = match->entry->pattern.lastRange();
    // The numbers are moved out of the match, so from here on they are read from `job`.
    PaintJob job{match->entry->options, name, std::move(match->name.numbers)};
    job.text = match->entry->options.text("text", match->name.word);
    // With a range of 1 to 5 the number 3 gives step 2 of 5, hence a share of 0.5. A range without
    // an upper end counts as one step, and its share is 0.
    job.step = job.numbers.empty() ? 0 : job.numbers.back() - from;
    job.steps = to == std::numeric_limits<int>::max() ? 1 : to - from + 1;
    job.art = this;
    // The folders are left out, so a picture has the same seed in any of them. Without a slash
    // npos + 1 is 0, which takes the whole name.
    job.seed = seedOf(name.substr(name.rfind('/') + 1));

    if (size_t place = job.text.find('#'); place != std::string::npos && !job.numbers.empty())
        job.text.replace(place, 1, std::to_string(job.numbers.back()));

    // What is shown enlarged asks for more detail.
    PaintCanvas canvas(match->info.size, pixelsPerPoint * job.options.number("detail", 1));
    painter(canvas, job);
    return canvas.finish();
}

std::vector<std::string> PaintedArt::samples() const {
    return impl_->catalogue.samples();
}

}  // namespace engine
