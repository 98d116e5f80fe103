/*
 * Small pictures are painted on worker threads, trimmed, and put into an atlas or a texture of
 * their own. strip(), picture() and text() hand out cutouts, and prepare() queues the painting
 * once one is needed. paintNext() does the job on a worker, the engine's queue brings the pixels
 * back to take(), and store() makes them drawable. The mutex covers just the two job queues, so
 * cutouts, maps and atlas belong to the thread that draws and runs that queue. A new renderer
 * generation or a page given up makes pictures stale, and the next prepare() asks for them again.
 */
#include "native/view/FigureArt.h"

#include <thread>

#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/core/MainQueue.h"
#include "engine/paint/PaintCanvas.h"
#include "engine/scene/Animations.h"

using engine::Engine;
using engine::Image;
using engine::Pictures;
using engine::Rect;
using engine::Vec2;

namespace {

constexpr float PAGES = 5, MOST_PAGES = 12;  // at a pixel a point, and at any scale
constexpr int MOST_A_FRAME = 24;
constexpr uint64_t FRAMES_TO_REPAINT = 180;  // what is on the screen, after its page has gone
const char *NAME_FONT = "Noto Sans CJK SC";

// The pixels of a picture grow with the square of the scale, and so do the pages, within bounds: 1
// gives 5, 1.5 gives 11, and 2 would give 20 but is held at 12.
size_t pagesAt(float scale) {
    return size_t(std::clamp(PAGES * scale * scale, PAGES, MOST_PAGES));
}

// The foot is measured from the lower left corner, so the rectangle has the foot at its origin.
Rect aroundFoot(engine::Size size, Vec2 foot) {
    return {-foot.x, -foot.y, size.width, size.height};
}

Pictures::Pixels paintText(const std::string &text, engine::Color color, float size, float pixelsPerPoint) {
    engine::TextLook look;
    look.font = NAME_FONT;
    look.size = size;
    look.top = engine::lit(color, 0.15f), look.bottom = color;
    look.outline = engine::Color::rgb(0x140c0a, 235), look.outlineWidth = 2.6f;
    // This canvas of one point serves for measuring alone; the real one can be made once the width
    // is known.
    engine::Size measured = engine::PaintCanvas({1, 1}, pixelsPerPoint).measure(text, look);
    engine::Size area{std::ceil(measured.width) + 8, size * 1.5f + 4};
    engine::PaintCanvas canvas(area, pixelsPerPoint);
    canvas.text(text, {area.width / 2, area.height / 2}, look);
    return {canvas.finish(), {area, {}, {area.width / 2, 2}}};
}

// Around the foot. What was painted for this scale lies on whole pixels, so that it is copied, not filtered.
Rect areaOf(const Pictures::Pixels &pixels, float scale) {
    // Whether the picture was painted for this scale shows in its size: 26.5 points at 1.5 are
    // 39.75 pixels, so an image 40 high fits and its area becomes 40 / 1.5 points. Art painted
    // with more detail misses by a pixel or more and keeps its area as it is.
    Rect area = aroundFoot(pixels.info.size, pixels.info.foot);
    float width = float(pixels.image.width), height = float(pixels.image.height);
    if (std::abs(area.width * scale - width) >= 1 || std::abs(area.height * scale - height) >= 1) return area;
    float left = std::round(area.x * scale), top = std::round(area.top() * scale);
    return {left / scale, (top - height) / scale, width / scale, height / scale};
}

// Cuts off what is empty, and tells where the rest lies around the foot.
Rect trim(Pictures::Pixels &pixels, float scale) {
    Image &image = pixels.image;
    // `right` and `bottom` lie one past the last pixel seen. The start values are reversed, so an
    // image without any visible pixel leaves right <= left.
    int left = image.width, right = 0, top = image.height, bottom = 0;
    for (int y = 0; y < image.height; ++y) {
        const uint32_t *row = &image.pixels[size_t(y) * size_t(image.width)];
        int first = 0, last = image.width;
        while (first < last && row[first] >> 24 == 0) ++first;
        // Skipping empty rows here also keeps the search from the right from running past the
        // start of the row.
        if (first == last) continue;
        while (row[last - 1] >> 24 == 0) --last;
        left = std::min(left, first), right = std::max(right, last);
        top = std::min(top, y), bottom = y + 1;
    }
    if (right <= left) {
        // One pixel stays, because store() takes an image without pixels to mean that there is
        // nothing to paint.
        image = Image(1, 1);
        return {};
    }
    Image part(right - left, bottom - top);
    for (int y = 0; y < part.height; ++y)
        std::copy_n(&image.at(left, top + y), part.width, &part.pixels[size_t(y) * size_t(part.width)]);
    // Needs the image still uncut, since areaOf compares its full size with the area in points.
    Rect whole = areaOf(pixels, scale);
    float x = whole.width / float(image.width), y = whole.height / float(image.height);
    // Rows count downwards but points upwards, so the lower edge is the top less `bottom` rows.
    Rect area{whole.x + float(left) * x, whole.top() - float(bottom) * y, float(part.width) * x,
              float(part.height) * y};
    image = std::move(part);
    return area;
}

}  // namespace

Cutout::Cutout(const engine::Picture &picture) : picture_(picture), area_(aroundFoot(picture.size, picture.foot)) {}

std::shared_ptr<FigureArt> FigureArt::get() {
    // A weak pointer, so that this does not keep the art alive: it goes with its last holder, and
    // the next call makes a new one.
    static std::weak_ptr<FigureArt> present;
    auto art = present.lock();
    if (!art) present = art = std::shared_ptr<FigureArt>(new FigureArt());
    return art;
}

FigureArt::FigureArt()
    : renderer_(Engine::get().renderer()),
      atlas_(renderer_, pagesAt(renderer_.artScale())),
      atOnce_(renderer_.window() == nullptr),
      generation_(renderer_.generation()) {
    // Half the processor's threads, from 1 to 4: six give 3. An unknown number is reported as 0
    // and still gives one worker.
    size_t threads = std::clamp(std::thread::hardware_concurrency() / 2, 1u, 4u);
    for (size_t i = 0; i < threads; ++i) workers_.push_back(std::make_unique<engine::Worker>());
}

FigureArt::~FigureArt() {
    // Ends the workers while the mutex and the job queues they use still exist.
    workers_.clear();
}

std::shared_ptr<const Strip> FigureArt::strip(const std::string &path, int index, float detail) {
    // Detail counts in whole tenths, so 1.2 and 1.25 share one strip, painted with the detail that
    // was asked for first.
    std::string key = path + "/" + std::to_string(index) + "/" + std::to_string(int(detail * 10));
    if (auto known = strips_.find(key); known != strips_.end()) return known->second;

    Engine &engine = Engine::get();
    auto file = engine.animations().exists(path) ? engine.animations().get(path) : nullptr;
    std::shared_ptr<Strip> strip;
    if (file && index < file->count()) {
        strip = std::make_shared<Strip>();
        // The first empty name ends the strip.
        for (int frame = 0; !file->frame(frame, index).empty(); ++frame) {
            std::string name = file->frame(frame, index);
            // Names with '#' give a picture that is there already. Such a cutout has no paint
            // function, so it is neither queued nor painted anew.
            strip->frames.push_back(
                name[0] == '#' ? std::make_shared<Cutout>(engine.pictures().get(name, engine::PictureSource::Frame))
                               : std::make_shared<Cutout>([name, detail](float scale) {
                                     return Engine::get().pictures().pixels(name, scale * detail);
                                 }));
        }
        // Keeps the duration of a strip with frames above zero, whatever the file says.
        strip->seconds = std::max(0.01f, float(file->frameSeconds(index)));
    }
    // A missing strip is remembered as null too, so its file is not looked up again.
    return strips_[key] = strip;
}

std::shared_ptr<Cutout> FigureArt::picture(const std::string &name) {
    auto &known = pictures_[name];
    if (!known)
        known = std::make_shared<Cutout>([name](float scale) { return Engine::get().pictures().pixels(name, scale); });
    return known;
}

std::shared_ptr<Cutout> FigureArt::text(const std::string &text, engine::Color color, float size) {
    if (text.empty()) return nullptr;
    // Held weakly: a text lives as long as its user keeps the cutout, unlike the entries of
    // pictures_.
    auto &known = texts_[std::to_string(color.hex()) + "/" + std::to_string(int(size)) + "/" + text];
    auto cutout = known.lock();
    if (!cutout) {
        cutout = std::make_shared<Cutout>([=](float scale) { return paintText(text, color, size, scale); });
        known = cutout;
        // Expired entries are swept out once there are more than 4000. The new one survives this
        // because `cutout` holds it.
        if (texts_.size() > 4000) std::erase_if(texts_, [](const auto &entry) { return entry.second.expired(); });
    }
    return cutout;
}

// Pictures of a former scale, or on a page that was given up, serve until those on the screen are painted anew.
void FigureArt::followAtlas() {
    if (generation_ != renderer_.generation()) {
        generation_ = renderer_.generation();
        atlas_.clear();
        atlas_.setMaxPages(pagesAt(renderer_.artScale()));
        forgetAt_ = Engine::get().frame() + FRAMES_TO_REPAINT;
    }
    // A date already set is not moved, or pages given up one after another could put off the
    // forgetting without end.
    if (forgetAt_ == 0 && pagesForgotten_ != atlas_.pagesGivenUp())
        forgetAt_ = Engine::get().frame() + FRAMES_TO_REPAINT;
    if (forgetAt_ != 0 && Engine::get().frame() >= forgetAt_) forgetStale();
}

bool FigureArt::isStale(const Cutout &cutout) const {
    // Page 0 stands for a texture of its own, which can grow stale through the generation alone.
    return cutout.generation_ != generation_ || (cutout.page_ != 0 && !atlas_.texture({cutout.page_, {}}));
}

// Or one frame of one beast would keep its whole page for ever.
void FigureArt::forgetStale() {
    forgetAt_ = 0;
    pagesForgotten_ = atlas_.pagesGivenUp();
    auto forget = [this](const std::shared_ptr<Cutout> &cutout) {
        // Passes over cutouts that cannot be painted again and those whose new picture is on its
        // way.
        if (cutout && cutout->paint_ && !cutout->asked_ && isStale(*cutout)) cutout->picture_ = {};
    };
    for (const auto &[key, strip] : strips_) {
        if (strip) std::ranges::for_each(strip->frames, forget);
    }
    for (const auto &[name, picture] : pictures_) forget(picture);
    for (const auto &[key, text] : texts_) forget(text.lock());
}

bool FigureArt::prepare(Cutout &cutout, bool urgent) {
    followAtlas();
    if (!cutout.paint_) return cutout.ready();
    // A stale picture is asked for anew but still counts as ready, so the old one goes on being
    // drawn. `asked_` keeps a cutout from being queued twice.
    if ((cutout.ready() && !isStale(cutout)) || cutout.asked_) return cutout.ready();

    const float scale = renderer_.artScale();
    if (atOnce_) {
        store(cutout, cutout.paint_(scale), scale, generation_);
        return cutout.ready();
    }
    cutout.asked_ = true;
    std::lock_guard lock(mutex_);
    (urgent ? urgent_ : waiting_).push_back({cutout.weak_from_this(), cutout.paint_, scale, generation_});
    // The call carries no job of its own: it picks one when it runs, so urgent pictures overtake
    // those that have waited longer.
    work([this] { paintNext(); });
    return cutout.ready();
}

// On a worker: each call paints one picture, the most urgent.
void FigureArt::paintNext() {
    Job job;
    {
        // Held while a job is taken, not while it is painted, so that the workers paint side by
        // side.
        std::lock_guard lock(mutex_);
        std::deque<Job> &jobs = urgent_.empty() ? waiting_ : urgent_;
        if (jobs.empty()) return;
        job = std::move(jobs.front());
        jobs.pop_front();
    }
    if (job.cutout.expired()) return;
    auto pixels = std::make_shared<Pictures::Pixels>();
    // After an error the pixels stay empty. store() then drops the paint function, so the failure
    // is logged once and not tried again.
    try {
        *pixels = job.paint(job.scale);
    } catch (const std::exception &error) {
        engine::logError("figure art: %s", error.what());
    }
    Engine::get().queue().post([this, job, pixels] { take(job, pixels); }, engine::Owner(weak_from_this()));
}

// A crowd's pictures come in numbers: a frame takes only so many of them.
void FigureArt::take(const Job &job, const std::shared_ptr<Pictures::Pixels> &pixels) {
    Engine &engine = Engine::get();
    if (takenIn_ != engine.frame()) takenIn_ = engine.frame(), taken_ = 0;
    // Beyond the limit a picture goes back into the queue: 60 finished at once need at least three
    // frames, with 24, 24 and 12.
    if (++taken_ > MOST_A_FRAME)
        return engine.queue().post([this, job, pixels] { take(job, pixels); }, engine::Owner(weak_from_this()));
    auto target = job.cutout.lock();
    if (!target) return;
    target->asked_ = false;
    // The generation is that of the asking. If it has changed meanwhile, the picture is stale at
    // once and the next prepare() asks again.
    store(*target, std::move(*pixels), job.scale, job.generation);
}

void FigureArt::store(Cutout &cutout, Pictures::Pixels pixels, float scale, uint32_t generation) {
    cutout.generation_ = generation;
    if (pixels.image.empty()) {
        // prepare() returns early from now on, so nothing is queued for it any more.
        cutout.paint_ = nullptr;  // there is nothing to paint
        return;
    }
    Rect area = trim(pixels, scale);
    const Image &image = pixels.image;
    cutout.area_ = area;
    // Must be cleared for a texture of its own, or the cutout would be judged by the page it lay
    // on before.
    cutout.page_ = 0;
    if (!engine::Atlas::takes(image.width, image.height)) {
        Rect whole{0, 0, float(image.width), float(image.height)};
        cutout.picture_ = {renderer_.createTexture(image), whole, {area.width, area.height}, {}, {}};
        return;
    }
    engine::Atlas::Slot slot = atlas_.add(image);
    cutout.page_ = slot.page;
    cutout.picture_ = {atlas_.texture(slot), slot.pixels, {area.width, area.height}, {}, {}};
}

void FigureArt::draw(Cutout &cutout, engine::Renderer &renderer, const engine::DrawState &state, Vec2 foot,
                     engine::Color tint, engine::Blend blend) {
    if (!prepare(cutout)) return;
    engine::DrawState own = state;
    // The foot is moved to its place first and the sum then put on the grid. With the whole-pixel
    // area from areaOf, image pixels meet screen pixels.
    own.transform = renderer.onPixelGrid(state.transform.translated(foot.x, foot.y));
    renderer.draw(cutout.picture_, cutout.area_, own, tint, blend);
}
