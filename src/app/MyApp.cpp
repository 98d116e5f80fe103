/*
 * Connects the engine, the network, the platform and the game's shared state, and takes them apart
 * again. The constructor sets up failure reports and storage before the platform and the settings
 * that follow. From then on the engine's polls drive both the network and the platform, and
 * messages go to GameClient. run() only puts up the first scene.
 */
#include "app/MyApp.h"

#include "app/BuildConfig.h"
#include "app/game/audio/GameAudio.h"
#include "app/game/handler/GameClient.h"
#include "app/game/login/LoginController.h"
#include "app/game/login/WaysOut.h"
#include "app/game/main/Hud.h"
#include "app/game/model/DataForOnlyUser.h"
#include "app/game/model/ItemDefinitions.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/shops/TrialPayment.h"
#include "app/resmng/LocalStorage.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Settings.h"
#include "app/scenes/MainScene.h"
#include "app/ui/Hud.h"
#include "app/ui/OpenPanels.h"
#include "engine/core/Engine.h"
#include "engine/core/Files.h"
#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/graphics/Pictures.h"
#include "native/bridge/Bridges.h"
#include "native/bridge/DesktopBridges.h"
#include "native/world/GameData.h"

namespace {

// The guard has logged the error itself.
void onFailure(const std::string &error, const std::string &trace) {
    const std::string line(40, '-');
    engine::logError("%s\n%s%s", line.c_str(), trace.c_str(), line.c_str());
    if (bridges().reportScriptException) bridges().reportScriptException(error, trace);
    // Shows the report on the screen as well, framed by lines as in the log.
    for (const std::string &entry : {line, error, trace, line}) hud(&GameUILayer::addErrorInfo, entry);
}

// One talk gives way to the next.
bool isAtWindow() {
    // Without a HUD nobody is busy, and an open talk does not count as a window.
    ui::Hud *hud = ui::Hud::current();
    return hud && hud->panels->window() && !findPanel(resmng::NPC_TALK_INFO);
}

// The platform's account changed outside of the game.
void c_relogin(bool isLoggedIn) {
    // Set first, so that the new login already finds the state that the platform told.
    LoginController::getInstance().IsAlreadyLogin = isLoggedIn;
    resmng::reLogin();
}

}  // namespace

MyApp::MyApp(engine::Engine &engine, Dial dial) : engine_(engine), net_(engine.clock(), std::move(dial)) {
    // Comes first, so that failures in the steps below are reported too.
    engine::setFailureHook(onFailure);
    std::filesystem::path writable = engine.files().writable();
    // Without a writable folder the path stays empty; appending the name would make it a file in
    // the current directory.
    resmng::openLocalStorage(writable.empty() ? writable : writable / "user.dat");
    // Needs the storage opened above, which it hands to the platform.
    setUpPlatform();

    resmng::init_setting();
    GameAudio::init();
    GameData::s_game_state = resmng::GAME_STATE_LOGIN;
    // The world's code calls back into the application through these pointers.
    GameData::makeItemDefByID = makeItemDefByID;
    GameData::isPlayerBusy = isAtWindow;
    for (const char *sheet : {"UI_Common", "UI_Login", "UI_Common1"})
        engine.pictures().loadSheet("interface/plist/" + std::string(sheet) + ".plist");

    net_.listen({GameClient::handleFunc, GameClient::onClientRecvEvent,
                 [] { return GameData::s_game_state == resmng::GAME_STATE_RUNNING; }});
    engine.onPoll([this] { net_.poll(); });
    if (bridges().c_start_game) bridges().c_start_game();
    if (bridges().c_set_relogin) bridges().c_set_relogin(c_relogin);
}

// Layers go before the data they may show. The hook and the bridges are emptied while platform_
// still exists, since it is destroyed only after this body.
MyApp::~MyApp() {
    LayerManager::getInstance().CleanLayer();
    DataForOnlyUser::destory();
    UserDataInfo::releaseData();
    engine::setFailureHook(nullptr);
    bridges() = {};
    resmng::closeLocalStorage();
}

void MyApp::setUpPlatform() {
    DesktopBridges::Options options;
    // With no folder to write to, no failure log is named.
    if (!engine_.files().writable().empty()) options.failureLog = engine_.files().writable() / "failures.log";
    options.accounts = {"traveller", "wanderer"};
    options.downloadScript = BuildConfig::get().downloadScript;
    options.quit = [this] { engine_.quit(); };
    options.pay = askForTrialPayment;
    options.crashesOnRequest = BuildConfig::get().GAME_TAG == "Debug";
    platform_ = std::make_unique<DesktopBridges>(std::move(options), resmng::localStorage());
    // Fills the bridges, so it has to come before the lines below that call them.
    platform_->install(bridges());
    engine_.onPoll([this] { platform_->poll(); });

    if (std::string folder = bridges().c_get_unzip_path(); !folder.empty()) engine_.files().addSearchPath(folder);
    Edition &edition = BuildConfig::get().edition;
    if (!edition.codesFromPlatform || !bridges().c_get_gamesdk) return;
    auto [sdk, sdkb, channel] = bridges().c_get_gamesdk();
    // Only the three codes are replaced; the edition's other properties stay those of its row.
    edition.GAME_SDK = sdk;
    edition.GAME_SDKB = sdkb;
    edition.GAME_CHANNEL = channel;
}

void MyApp::run() {
    engine_.showStatistics(BuildConfig::get().DEBUG_FPS);
    // Returns at once: frames come from the engine's own loop.
    engine_.replaceScene(std::make_shared<MainScene>());
}
