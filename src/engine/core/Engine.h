// The main loop and the way to every service. One engine exists at a time; Engine::get() finds it.
//
// Order within a frame: queued answers and messages; touches; timers; actions; layout of what changed; a new scene and
// the end of removed nodes; drawing.
#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Types.h"

namespace engine {

class ActionManager;
class Animations;
class Audio;
class Clock;
class Device;
class Files;
class Http;
class MainQueue;
class Node;
class Painter;
class Pictures;
class Random;
class Renderer;
class Scene;
class Scheduler;
class Storage;
class TextEngine;
class TextInputHost;
class TouchDispatcher;

struct EngineOptions {
    std::string title;
    int width = 960, height = 640;                 // of the window, in pixels
    bool headless = false;                         // no window: tests and tours advance it by hand
    std::vector<std::filesystem::path> resources;  // resource roots, the first one wins
    std::filesystem::path writable;                // settings, caches, logs
    bool sound = true;
    bool everyFrame = true;  // false: headless, only frames that somebody looks at are drawn

    // Replaceable parts; empty ones get the real thing (headless: a clock that step() advances).
    std::shared_ptr<Clock> clock;
    std::shared_ptr<Random> random;
    std::shared_ptr<Http> http;
    std::shared_ptr<Audio> audio;
};

class Engine {
public:
    explicit Engine(EngineOptions options);
    ~Engine();
    Engine(const Engine &) = delete;
    static Engine &get();
    static bool exists();

    // --- the loop
    int run();  // until quit(); gives its exit code
    void quit(int exitCode = 0);
    void step(double seconds);     // one frame of this length
    void advance(double seconds);  // frames of 1/60 s that add up to it, drawing only the last
    uint64_t frame() const;        // number of the present frame
    static constexpr double FRAME_INTERVAL = 1.0 / 60;

    // Once a frame before everything else, for the game's own pollers (the connection).
    void onPoll(std::function<void()> poll);

    // --- the stage
    Size screen() const;  // height 640
    Vec2 center() const { return {screen().width / 2, screen().height / 2}; }
    Scene *scene() const;                             // the running one
    void replaceScene(std::shared_ptr<Scene> scene);  // at the next frame; the old one is silent from now on
    bool replacing() const;
    void bury(std::shared_ptr<Node> node);  // keeps a removed node until the frame's end
    void showStatistics(bool shown);        // frame rate and draw calls, over everything

    // --- services
    Clock &clock() const;
    Random &random() const;
    Files &files() const;
    Device &device() const;
    MainQueue &queue() const;  // from other threads to this one
    Scheduler &scheduler() const;
    ActionManager &actions() const;
    TouchDispatcher &touches() const;
    TextInputHost &textInput() const;
    Renderer &renderer() const;
    TextEngine &text() const;
    Pictures &pictures() const;
    Animations &animations() const;
    Audio &audio() const;
    Http &http() const;

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

}  // namespace engine
