/*
 * Finds pictures by name, keeps them in a cache and hands out copies that share their textures. A
 * name goes through make, which reads or paints its pixels, then store, which puts them on the
 * atlas or into a texture of their own, then picture, which adds the current texture and notes the
 * use. Frames of a sheet have no pixels themselves: cutFrame narrows the picture of their sheet.
 * In the background only make runs on the worker; its result comes back through the main queue, so
 * the cache and the renderer need no lock. Large pictures go again when they exceed a budget and
 * nobody else holds them.
 */
#include "engine/graphics/Pictures.h"

#include "engine/core/Files.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/core/MainQueue.h"
#include "engine/core/Worker.h"
#include "engine/graphics/Atlas.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Renderer.h"

namespace engine {

namespace {

// At 4 bytes a pixel a picture of 4096 x 4096 takes 64 MiB, so four of them fill it.
constexpr size_t TEXTURE_BUDGET = 256 << 20;  // bytes; beyond it, large pictures that nobody uses go

// A picture on its way to a texture. Made on any thread.
struct Raw {
    // Empty when neither a file nor the painter had the name, or when making it threw; store tells
    // a miss by that.
    Image image;
    PictureInfo info;
    bool painted = false;
};

// Has its own texture, or a place on the atlas, or neither. The last is a remembered miss, which
// saves looking for the name again and logging it again.
struct Entry {
    Picture picture;   // without a texture while it lies on the atlas
    Atlas::Slot slot;  // its place there
    // The renderer's at the time of storing. It matters for painted pictures alone, as current
    // shows.
    uint32_t generation = 0;
    bool painted = false;
    uint64_t lastUse = 0;

    bool onAtlas() const { return slot.page != 0; }
    bool missing() const { return !picture && !onAtlas(); }
    // Zero on the atlas, whose pages don't count towards the budget.
    size_t ownBytes() const {
        return picture ? size_t(picture.texture->width()) * size_t(picture.texture->height()) * 4 : 0;
    }
};

struct Frame {
    // The sheet's path, by which release finds its frames, and the key of the sheet's picture in
    // the entries.
    std::string sheet, picture;
    // Measured from the corner of the sheet's picture, not of the atlas page it may lie on.
    Rect pixels;
};

// Reads a string map by string_view.
struct HashName {
    using is_transparent = void;
    size_t operator()(std::string_view name) const { return std::hash<std::string_view>()(name); }
};
template <class Value>
using ByName = std::unordered_map<std::string, Value, HashName, std::equal_to<>>;

// A sheet names its picture relative to itself: "ui/a.json" and "a.png" give "ui/a.png". Without a
// slash in the path the name stays as it is.
std::string pathBeside(const std::string &path, const std::string &name) {
    size_t slash = path.rfind('/');
    return slash == path.npos ? name : path.substr(0, slash + 1) + name;
}

}  // namespace

struct Pictures::Impl {
    Impl(Renderer &renderer, const Files &files, std::shared_ptr<const Painter> painter, MainQueue &queue)
        : renderer(renderer), files(files), painter(std::move(painter)), queue(queue) {}

    Renderer &renderer;
    const Files &files;
    std::shared_ptr<const Painter> painter;
    MainQueue &queue;

    ByName<Entry> entries;
    ByName<Frame> frames;  // of loaded sheets, by "#name"
    // A clock that ticks at each store and each handing out; the lower an entry's lastUse, the
    // longer ago it was wanted.
    uint64_t uses = 0;
    uint32_t generation = 0;  // of the latest entry

    struct Waiting {
        std::function<void(bool)> done;
        Owner owner;
    };
    // Those who wait for a name that is being made. A name stays here until its answer is sent,
    // and that keeps a second job for it from starting.
    std::unordered_map<std::string, std::vector<Waiting>> loading;
    bool background = false;
    std::shared_ptr<bool> alive = std::make_shared<bool>(true);
    Worker worker;  // the last member: it ends before what its jobs use

    Raw make(const std::string &name, float scale) const;
    Entry &store(const std::string &name, Raw raw);
    Entry &load(const std::string &name);
    bool current(const Entry &entry) const;
    Picture picture(Entry &entry);
    Picture cutFrame(const std::string &name, const Frame &frame);
    void loadBehind(const std::string &name);
    void arrived(const std::string &name, Raw raw, uint32_t asked);
    void answer(const Waiting &waiting, bool ok);
    void keepToBudget(size_t budget);
};

Pictures::Pictures(Renderer &renderer, const Files &files, std::shared_ptr<const Painter> painter, MainQueue &queue)
    : impl_(std::make_unique<Impl>(renderer, files, std::move(painter), queue)) {
    impl_->background = renderer.window() != nullptr;
}

Pictures::~Pictures() = default;

uint32_t Pictures::generation() const {
    return impl_->renderer.generation();
}

// --- finding

// Runs on the worker too: touches only what doesn't change.
Raw Pictures::Impl::make(const std::string &name, float scale) const {
    // Asked even when a file will do, since the painter's size and borders hold for the file too.
    std::optional<PictureInfo> known = painter ? painter->find(name) : std::nullopt;
    if (name[0] != '#') {
        if (auto file = files.find(name)) {
            // A file that can't be decoded falls through to the painting, as if it weren't there.
            if (auto image = Image::load(*file)) {
                // A file may be finer than the painting it replaces; layouts go on with the size they know.
                PictureInfo info = known.value_or(PictureInfo{{float(image->width), float(image->height)}});
                return {std::move(*image), info, false};
            }
        }
    }
    if (!known) return {};
    return {painter->paint(name, scale), *known, true};
}

Pictures::Pixels Pictures::pixels(const std::string &name, float pixelsPerPoint) const {
    // Must come before make, which looks at the first character.
    if (name.empty()) return {};
    Raw raw = impl_->make(name, pixelsPerPoint);
    return {std::move(raw.image), raw.info};
}

Entry &Pictures::Impl::store(const std::string &name, Raw raw) {
    // The first store after a change of generation sweeps out what is out of date. It has to
    // happen before the reference to the new entry is taken, as erasing could leave that dangling.
    if (std::exchange(generation, renderer.generation()) != renderer.generation())
        std::erase_if(entries, [this](const auto &named) { return !current(named.second); });
    Entry &entry = entries[name];
    // Clears what an earlier load left. An old place on the atlas would otherwise make a picture
    // with its own texture pass for one on the atlas.
    entry = {};
    entry.generation = renderer.generation();
    entry.painted = raw.painted;
    entry.lastUse = ++uses;
    const Image &image = raw.image;
    if (image.empty()) {
        logWarning("no such picture: %s", name.c_str());
        return entry;
    }
    // Pixels count in the image, size in layout units: a file of 200 x 100 pixels for a painting
    // of 100 x 50 keeps the size 100 x 50.
    entry.picture = {
        nullptr, {0, 0, float(image.width), float(image.height)}, raw.info.size, raw.info.borders, raw.info.foot};
    if (Atlas::takes(image.width, image.height)) {
        entry.slot = renderer.atlas().add(image);
        entry.picture.pixels = entry.slot.pixels;
    } else {
        // Makes room before the new texture exists, so the total may pass the budget by this one
        // picture. The entry itself can't be dropped here, as it has no texture yet.
        keepToBudget(TEXTURE_BUDGET);
        entry.picture.texture = renderer.createTexture(image);
    }
    return entry;
}

Entry &Pictures::Impl::load(const std::string &name) {
    return store(name, make(name, renderer.artScale()));
}

// Whether an entry can be handed out as it is. A miss stays a miss. A painting of an older
// generation was made for another scale, while pixels from a file are the same at each. A place on
// the atlas counts only while the atlas still gives a texture for it.
bool Pictures::Impl::current(const Entry &entry) const {
    if (entry.missing()) return true;
    if (entry.painted && entry.generation != renderer.generation()) return false;
    return !entry.onAtlas() || renderer.atlas().texture(entry.slot);
}

// Returns a copy, whose share in the texture is what keepToBudget sees as use. The texture of an
// atlas page is fetched each time and not kept in the entry.
Picture Pictures::Impl::picture(Entry &entry) {
    entry.lastUse = ++uses;
    Picture picture = entry.picture;
    if (entry.onAtlas()) picture.texture = renderer.atlas().texture(entry.slot);
    return picture;
}

Picture Pictures::Impl::cutFrame(const std::string &name, const Frame &frame) {
    auto known = entries.find(frame.picture);
    // Loads the sheet's picture on the spot if it was dropped or is out of date, so a frame needs
    // no entry of its own.
    Entry &sheet = known != entries.end() && current(known->second) ? known->second : load(frame.picture);
    Picture picture = this->picture(sheet);
    if (!picture) return {};
    std::optional<PictureInfo> info = painter ? painter->find(name) : std::nullopt;
    picture.size = info ? info->size : Size{frame.pixels.width, frame.pixels.height};
    picture.borders = info ? info->borders : std::array<float, 4>{};
    picture.foot = info ? info->foot : Vec2{};
    // A sheet at (512, 256) on its page and a frame at (32, 0) give (544, 256).
    picture.pixels = {picture.pixels.x + frame.pixels.x, picture.pixels.y + frame.pixels.y, frame.pixels.width,
                      frame.pixels.height};
    return picture;
}

// An empty optional means "not loaded", a null picture inside it means "known to be missing"; get
// and loadAsync rely on the difference. Frames of sheets come before entries, so a loaded sheet
// wins over a painting of the same name.
std::optional<Picture> Pictures::atHand(std::string_view name, PictureSource source) const {
    if (name.empty()) return Picture();
    if (source == PictureSource::Frame && name[0] != '#') return atHand("#" + std::string(name));
    auto frame = name[0] == '#' ? impl_->frames.find(name) : impl_->frames.end();
    if (frame != impl_->frames.end()) return impl_->cutFrame(frame->first, frame->second);
    auto known = impl_->entries.find(name);
    if (known == impl_->entries.end() || !impl_->current(known->second)) return std::nullopt;
    return impl_->picture(known->second);
}

Picture Pictures::get(std::string_view name, PictureSource source) {
    if (auto picture = atHand(name, source)) return *picture;
    bool frame = source == PictureSource::Frame && name[0] != '#';
    // Reached only when atHand had nothing, so the name isn't empty here and a remembered miss
    // isn't tried again.
    return impl_->picture(impl_->load((frame ? "#" : "") + std::string(name)));
}

bool Pictures::exists(std::string_view name, PictureSource source) const {
    if (name.empty()) return false;
    if (source == PictureSource::Frame && name[0] != '#') return exists("#" + std::string(name));
    if (name[0] == '#' && impl_->frames.contains(name)) return true;
    if (impl_->painter && impl_->painter->find(name)) return true;  // quicker than to ask the disk
    return name[0] != '#' && impl_->files.exists(name);
}

float Pictures::frameSeconds(std::string_view name) const {
    std::optional<PictureInfo> info = impl_->painter ? impl_->painter->find(name) : std::nullopt;
    return info.value_or(PictureInfo{}).seconds;
}

// --- sheets

bool Pictures::loadSheet(const std::string &path) {
    std::optional<std::string> text = impl_->files.read(path);
    // No sheet is no failure: its frames then come from the painter.
    if (!text) return true;
    Json sheet = Json::parse(*text);
    std::string picture = sheet["picture"].text();
    if (picture.empty()) {
        logWarning("sheet without a picture: %s", path.c_str());
        return false;
    }
    for (const auto &[name, area] : sheet["frames"].entries()) {
        std::vector<Json> numbers = area.items();
        // A frame without exactly four numbers is left out, and the others still load.
        if (numbers.size() != 4) continue;
        auto number = [&](size_t i) { return float(numbers[i].number()); };
        std::string key = "#" + name;
        impl_->entries.erase(key);  // painted before its sheet came
        impl_->frames[key] = {path, pathBeside(path, picture), {number(0), number(1), number(2), number(3)}};
    }
    return true;
}

// --- in the background

void Pictures::loadInBackground(bool background) {
    impl_->background = background;
}

// Answers go through the queue even when the picture was at hand, so callers meet one order of
// events in both cases.
void Pictures::Impl::answer(const Waiting &waiting, bool ok) {
    if (waiting.done) queue.post([done = waiting.done, ok] { done(ok); }, waiting.owner);
}

void Pictures::loadAsync(const std::string &path, std::function<void(bool)> done, Owner owner) {
    Impl::Waiting waiting{std::move(done), std::move(owner)};
    if (atHand(path) || !impl_->background) {
        impl_->answer(waiting, bool(get(path)));
        return;
    }
    std::vector<Impl::Waiting> &all = impl_->loading[path];
    all.push_back(std::move(waiting));
    // Someone asked before and the job is under way; its answer goes to all who wait.
    if (all.size() > 1) return;
    impl_->loadBehind(path);
}

void Pictures::Impl::loadBehind(const std::string &name) {
    // Scale and generation are read here, on the calling thread, because the job must not touch
    // the renderer.
    worker.add([this, name, scale = renderer.artScale(), asked = renderer.generation(), owner = Owner(alive)] {
        auto raw = std::make_shared<Raw>();
        // A failure leaves the picture empty and still goes on to arrived. Without that the name
        // would stay in the waiting list, and later requests for it would join the list without
        // starting a job.
        try {
            *raw = make(name, scale);
        } catch (const std::exception &error) {
            logError("picture %s: %s", name.c_str(), error.what());
        }
        queue.post([this, name, raw, asked] { arrived(name, std::move(*raw), asked); }, owner);
    });
}

void Pictures::Impl::arrived(const std::string &name, Raw raw, uint32_t asked) {
    // Nobody is answered yet: the waiting stay listed until a painting of the right generation
    // comes.
    if (raw.painted && asked != renderer.generation()) return loadBehind(name);  // the window has another size by now
    bool ok = !store(name, std::move(raw)).missing();
    auto waiting = loading.extract(name);
    for (const Waiting &each : waiting.mapped()) answer(each, ok);
}

// --- letting go

void Pictures::release(const std::string &path) {
    // A place on the atlas is never given back: who came again would only take a second one.
    if (auto known = impl_->entries.find(path); known != impl_->entries.end() && !known->second.onAtlas())
        impl_->entries.erase(known);
    // A frame belongs to the sheet that set it last, so one that a later sheet has taken over
    // stays.
    std::erase_if(impl_->frames, [&](const auto &entry) {
        if (entry.second.sheet != path) return false;
        impl_->entries.erase(entry.second.picture);
        return true;
    });
}

void Pictures::releaseUnused() {
    // With a budget of zero all unused pictures go, whatever those in use add up to.
    impl_->keepToBudget(0);
}

// Lets go of large pictures that only this cache holds, those first that were asked for longest ago.
void Pictures::Impl::keepToBudget(size_t budget) {
    size_t bytes = 0;
    std::vector<std::pair<uint64_t, const std::string *>> unused;
    for (const auto &[name, entry] : entries) {
        bytes += entry.ownBytes();
        // A count of one is the entry's own reference. Pictures in use add to the bytes but are
        // never dropped, so the total may stay above the budget.
        if (entry.picture && entry.picture.texture.use_count() == 1) unused.push_back({entry.lastUse, &name});
    }
    if (bytes <= budget) return;
    // Each use has a number of its own, so the order never falls back on comparing the pointers.
    std::sort(unused.begin(), unused.end());
    for (const auto &[lastUse, name] : unused) {
        if (bytes <= budget) return;
        auto entry = entries.find(*name);
        bytes -= entry->second.ownBytes();
        entries.erase(entry);
    }
}

}  // namespace engine
