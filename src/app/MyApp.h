// The application: what all screens share, brought up in order, and the game's first screen.
//
//     engine::Engine engine(options);
//     MyApp app(engine);
//     app.run();
//     return engine.run();
#pragma once

#include <memory>

#include "native/net/NetClient.h"

class DesktopBridges;
namespace engine {
class Engine;
}

class MyApp {
public:
    // BuildConfig is filled before. The engine goes after the application and runs no frame without it.
    explicit MyApp(engine::Engine &engine, Dial dial = TcpTransport::dial);
    ~MyApp();
    MyApp(const MyApp &) = delete;

    void run();  // shows the login; the engine's loop does the rest

private:
    void setUpPlatform();

    engine::Engine &engine_;
    NetClient net_;
    std::unique_ptr<DesktopBridges> platform_;
};
