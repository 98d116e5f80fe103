/*
 * Runs the main loop and owns every service that the game reaches through Engine. Each turn of
 * run() measures the time since the last one, evens it out and passes it to update(), which moves
 * clock, polls, queue, input, timers and actions in turn; step() draws as well. All state lives in
 * Impl, and the public methods mostly forward to it. A new scene or a removed node is only noted
 * in nextScene or buried while game code runs, and dealt with at the end of update().
 */
#include "engine/core/Engine.h"

#include <SDL.h>

#include <chrono>
#include <stdexcept>
#include <thread>
#include <utility>

#include "engine/audio/MixerAudio.h"
#include "engine/core/Clock.h"
#include "engine/core/Device.h"
#include "engine/core/Files.h"
#include "engine/core/Guard.h"
#include "engine/core/MainQueue.h"
#include "engine/core/Random.h"
#include "engine/graphics/Pictures.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/Text.h"
#include "engine/net/CurlHttp.h"
#include "engine/paint/PaintedArt.h"
#include "engine/scene/ActionManager.h"
#include "engine/scene/Animations.h"
#include "engine/scene/Node.h"
#include "engine/scene/Scheduler.h"
#include "engine/scene/Touch.h"
#include "engine/ui/FrameStatistics.h"
#include "engine/ui/TextInputHost.h"

namespace engine {

namespace {

constexpr double LONGEST_FRAME = 0.25;  // for actions: a stall never fires a burst of them
constexpr int MOUSE = 0;
// Of a window that nobody sees, one frame in so many is drawn, since drawing also lays out and lets old things go.
constexpr uint64_t HIDDEN_FRAMES = 120;

Engine *theEngine = nullptr;

Files filesOf(const EngineOptions &options) {
    Files files(options.writable);
    // Files asks its roots in the order they were added, so the first resource root wins here as
    // well.
    for (const auto &root : options.resources) files.addSearchPath(root);
    return files;
}

void setIcon(SDL_Window &window, Image icon) {
    constexpr int BYTES = sizeof(uint32_t);
    // The surface points into the icon's pixels without copying them, so it has to be freed before
    // `icon` ends. A row of a 64 pixel wide icon takes 64 * 4 = 256 bytes.
    SDL_Surface *surface = SDL_CreateRGBSurfaceWithFormatFrom(icon.pixels.data(), icon.width, icon.height, 8 * BYTES,
                                                              icon.width * BYTES, SDL_PIXELFORMAT_RGBA32);
    if (surface && !icon.empty()) SDL_SetWindowIcon(&window, surface);
    SDL_FreeSurface(surface);
}

}  // namespace

// Members are built in the order in which they stand here and end in reverse. Files, queue and
// renderer therefore come before the text, art and pictures that are built from them; moving one
// down would hand out a member that doesn't exist yet.
struct Engine::Impl {
    explicit Impl(EngineOptions options);

    void update(double seconds);
    double steadied(double measured);
    bool hidden() const;
    void handle(const SDL_Event &event);
    void switchScene();
    void freeBuried();
    void leave(const std::shared_ptr<Scene> &old);

    bool headless;
    std::shared_ptr<Clock> clock;
    ManualClock *manualClock;  // the same, when it is one: frames advance it
    std::shared_ptr<Random> random;
    Device device;
    Files files;
    MainQueue queue;
    std::shared_ptr<Http> http;
    std::shared_ptr<Audio> audio;
    Renderer renderer;
    TextEngine text;
    std::shared_ptr<PaintedArt> art;
    Pictures pictures;
    Animations animations;
    TextInputHost textInput;
    Scheduler scheduler;
    ActionManager actions;
    TouchDispatcher touches;

    // A nextScene that is set means that a replacement waits for switchScene(); until then the old
    // scene stays in place, but actions no longer advance.
    std::shared_ptr<Scene> scene, nextScene;
    std::vector<std::shared_ptr<Node>> buried;
    std::unique_ptr<FrameStatistics> statistics;
    std::vector<std::function<void()>> polls;
    uint64_t frame = 0;
    double behind = 0;  // time that has passed but was not yet counted
    int exitCode = 0;
    bool quitting = false;
};

// Services that the options leave empty stay null in this list. The body fills them in, when the
// queue and the files that the defaults need are there.
Engine::Impl::Impl(EngineOptions options)
    : headless(options.headless),
      clock(std::move(options.clock)),
      random(std::move(options.random)),
      files(filesOf(options)),
      http(std::move(options.http)),
      audio(std::move(options.audio)),
      renderer({options.width, options.height, options.headless, options.title, options.everyFrame}),
      text(renderer),
      art(std::make_shared<PaintedArt>(files)),
      pictures(renderer, files, art, queue) {
    if (SDL_Window *window = renderer.window()) setIcon(*window, art->paint("window_icon.png", 1));
    if (!clock && headless) clock = std::make_shared<ManualClock>();
    if (!clock) clock = std::make_shared<SystemClock>();
    // Null for any other kind of clock, which update() then leaves to run by itself.
    manualClock = dynamic_cast<ManualClock *>(clock.get());
    if (!random) random = std::make_shared<Random>();
    if (!http) http = std::make_shared<CurlHttp>(queue);
    if (!audio && options.sound && !headless) audio = std::make_shared<MixerAudio>(files);
    // Without sound there is still an Audio object, so callers of audio() need no check.
    if (!audio) audio = std::make_shared<Audio>();
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // a finger is no mouse as well
}

Engine::Engine(EngineOptions options) {
    if (theEngine) throw std::logic_error("one engine at a time");
    impl_ = std::make_unique<Impl>(std::move(options));
    // Set last: when building Impl throws, the destructor never runs, and nothing would take the
    // pointer back.
    theEngine = this;
}

Engine::~Engine() {
    // The scene leaves first, while the services still work and get() still finds the engine,
    // since the ends of nodes may use both.
    if (impl_->scene) impl_->leave(impl_->scene);
    impl_->scene = impl_->nextScene = nullptr;
    impl_->polls.clear();
    impl_->freeBuried();
    // These threads end before the rest: nothing answers into an engine that is being taken apart.
    impl_->http = nullptr;
    impl_->audio = nullptr;
    impl_->queue.clear();
    theEngine = nullptr;
}

Engine &Engine::get() {
    if (!theEngine) throw std::logic_error("no engine runs");
    return *theEngine;
}

bool Engine::exists() {
    return theEngine;
}

// --- the loop

// Displays show frames at an even pace, while the measured time between two frames jitters. So each frame counts its
// nominal length as long as that keeps up with the clock.
double Engine::Impl::steadied(double measured) {
    // With an interval of 16.7 ms, a measured 18 ms counts as 16.7 and leaves 1.3 behind; if 15 ms
    // follow, 16.3 are due, 16.7 are counted and -0.4 is left. Beyond half an interval either way,
    // so below about 8.3 ms or above 25, the whole sum is counted and nothing stays behind. The
    // total thus keeps up with the clock.
    behind += measured;
    double frame = std::abs(behind - FRAME_INTERVAL) < FRAME_INTERVAL / 2 ? FRAME_INTERVAL : behind;
    behind -= frame;
    return frame;
}

bool Engine::Impl::hidden() const {
    return renderer.window() && SDL_GetWindowFlags(renderer.window()) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN);
}

int Engine::run() {
    using Time = std::chrono::steady_clock;
    const auto interval = std::chrono::duration_cast<Time::duration>(std::chrono::duration<double>(FRAME_INTERVAL));
    auto last = Time::now(), due = last;
    while (!impl_->quitting) {
        auto now = Time::now();
        double seconds = impl_->steadied(std::chrono::duration<double>(now - last).count());
        // update() counts the frame in both branches, so a hidden window still gets its timers and
        // messages at each turn and is drawn at every 120th.
        if (impl_->hidden() && impl_->frame % HIDDEN_FRAMES != 0) {
            impl_->update(seconds);
        } else {
            step(seconds);
        }
        last = now;
        // Showing a frame waits for the display. What is left over, without one or with a faster one, is slept.
        // A frame that came a little late is made up for by the next.
        due = std::max(due + interval, Time::now() - interval / 2);
        // Less than a quarter of an interval, about 4 ms, isn't worth a sleep. It isn't lost, as
        // the next due time counts on from this one.
        if (due - Time::now() > interval / 4) std::this_thread::sleep_until(due);
    }
    return impl_->exitCode;
}

void Engine::quit(int exitCode) {
    // Only noted here: the loop looks at it before its next turn, so the present frame is finished
    // first.
    impl_->quitting = true;
    impl_->exitCode = exitCode;
}

void Engine::step(double seconds) {
    impl_->update(seconds);
    if (impl_->statistics) impl_->statistics->count(seconds, impl_->renderer.drawCalls());
    impl_->renderer.begin();
    // A failure while drawing stays inside the guard, so that begin() is still followed by end().
    guard("drawing", [this] {
        if (impl_->scene) impl_->scene->visit(impl_->renderer, {});
        if (impl_->statistics) impl_->statistics->visit(impl_->renderer, {});
    });
    impl_->renderer.end();
}

void Engine::showStatistics(bool shown) {
    impl_->statistics = shown ? std::make_unique<FrameStatistics>() : nullptr;
}

void Engine::advance(double seconds) {
    // Subtracting leaves rounding errors, and the 0.1 % of slack keeps them from becoming a tiny
    // extra frame. For 0.05 s, two updates run here and the remaining 1/60 s goes to step().
    for (; seconds > FRAME_INTERVAL * 1.001; seconds -= FRAME_INTERVAL) impl_->update(FRAME_INTERVAL);
    step(seconds);
}

void Engine::Impl::update(double seconds) {
    ++frame;
    if (manualClock) manualClock->advance(seconds);
    // Each poll has a guard of its own, so one that fails doesn't keep the later ones from
    // running.
    for (size_t i = 0; i < polls.size(); ++i) guard("poll", polls[i]);
    queue.drain();
    if (!headless) {
        for (SDL_Event event; SDL_PollEvent(&event);) handle(event);
    }
    scheduler.advance(seconds);
    // After a stall of 2 s the timers get all of it, but actions only 0.25 s. They stand still
    // while a new scene waits, since the old one is about to leave.
    if (!nextScene) actions.advance(std::min(seconds, LONGEST_FRAME));
    switchScene();
    // Comes after the switch, so that a new scene is fitted to the screen before it is first
    // drawn.
    if (scene && scene->size() != renderer.size()) scene->setSize(renderer.size());
    // Last, so that a scene that has just left ends within the same frame, unless somebody else
    // still holds it.
    freeBuried();
}

void Engine::Impl::handle(const SDL_Event &event) {
    // Gives 1 to 65536, which leaves 0 to the mouse: the two can never be taken for the same
    // touch.
    auto finger = [&] { return int(event.tfinger.fingerId & 0xffff) + 1; };
    auto touched = [&] {
        // SDL gives fingers as fractions of the window, so 0.5 in a window 960 wide becomes 480,
        // the same measure as the mouse has.
        int width = 0, height = 0;
        SDL_GetWindowSize(renderer.window(), &width, &height);
        return renderer.toPoint({event.tfinger.x * float(width), event.tfinger.y * float(height)});
    };
    auto mouse = [&](int x, int y) { return renderer.toPoint({float(x), float(y)}); };

    // Text input is asked first, and what it takes never becomes a touch.
    if (textInput.handle(event)) return;
    switch (event.type) {
        case SDL_QUIT:
            quitting = true;
            break;
        case SDL_WINDOWEVENT:
            // A release over another window is never reported.
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) touches.cancelAll();
            break;
        case SDL_FINGERDOWN:
            touches.began(finger(), touched());
            break;
        case SDL_FINGERMOTION:
            touches.moved(finger(), touched());
            break;
        case SDL_FINGERUP:
            touches.ended(finger(), touched());
            break;
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT) touches.began(MOUSE, mouse(event.button.x, event.button.y));
            break;
        case SDL_MOUSEMOTION:
            touches.moved(MOUSE, mouse(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEWHEEL:
            touches.wheel(mouse(event.wheel.mouseX, event.wheel.mouseY), {event.wheel.preciseX, -event.wheel.preciseY});
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) touches.ended(MOUSE, mouse(event.button.x, event.button.y));
            break;
        default:
            break;
    }
}

void Engine::onPoll(std::function<void()> poll) {
    impl_->polls.push_back(std::move(poll));
}
uint64_t Engine::frame() const {
    return impl_->frame;
}

// --- the stage

Size Engine::screen() const {
    return impl_->renderer.size();
}

Scene *Engine::scene() const {
    return impl_->scene.get();
}

void Engine::replaceScene(std::shared_ptr<Scene> scene) {
    // A second call before the switch drops the scene that was waiting, which then never enters
    // the stage.
    impl_->nextScene = std::move(scene);
    if (!impl_->scene) return;
    impl_->scene->endActionsBelow();
    impl_->touches.forgetAll();
}

bool Engine::replacing() const {
    return impl_->nextScene != nullptr;
}

void Engine::Impl::switchScene() {
    if (!nextScene) return;
    // Both pointers are emptied before foreign code runs. While the old scene exits, scene() gives
    // null, and a replaceScene() from within enterStage() isn't overwritten but waits for the next
    // frame.
    std::shared_ptr<Scene> old = std::exchange(scene, nullptr);
    if (old) leave(old);
    scene = std::exchange(nextScene, nullptr);
    scene->enterStage();
}

void Engine::Impl::leave(const std::shared_ptr<Scene> &old) {
    old->exitStage();
    // After exitStage(), so that actions started during the exit end too.
    old->endActionsBelow();
    buried.push_back(old);
}

void Engine::bury(std::shared_ptr<Node> node) {
    impl_->buried.push_back(std::move(node));
}

void Engine::Impl::freeBuried() {
    while (!buried.empty()) {
        // The list is taken out before its nodes end, so a bury() from a destructor adds to a
        // fresh list and not to the one being destroyed. The loop goes on until no new ones come.
        auto nodes = std::exchange(buried, {});  // their ends may bury others
    }
}

// --- services

Clock &Engine::clock() const {
    // The constructor leaves none of clock, random, http and audio null, which is why these are
    // followed without a check.
    return *impl_->clock;
}
Random &Engine::random() const {
    return *impl_->random;
}
Files &Engine::files() const {
    return impl_->files;
}
Device &Engine::device() const {
    return impl_->device;
}
MainQueue &Engine::queue() const {
    return impl_->queue;
}
Scheduler &Engine::scheduler() const {
    return impl_->scheduler;
}
ActionManager &Engine::actions() const {
    return impl_->actions;
}
TouchDispatcher &Engine::touches() const {
    return impl_->touches;
}
TextInputHost &Engine::textInput() const {
    return impl_->textInput;
}
Renderer &Engine::renderer() const {
    return impl_->renderer;
}
TextEngine &Engine::text() const {
    return impl_->text;
}
Pictures &Engine::pictures() const {
    return impl_->pictures;
}
Animations &Engine::animations() const {
    return impl_->animations;
}
Audio &Engine::audio() const {
    return *impl_->audio;
}
Http &Engine::http() const {
    return *impl_->http;
}

}  // namespace engine
