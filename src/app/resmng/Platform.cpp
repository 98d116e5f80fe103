/*
 * Tells the server, the update check and the store link which edition and device the client runs
 * on. The answers come from the build configuration, the engine's device and the native bridges.
 * The device ID and the installed version live in local storage, so its file should be open before
 * they are asked for.
 */
#include "app/resmng/Platform.h"

#include "app/BuildConfig.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Constants.h"
#include "app/resmng/LocalStorage.h"
#include "app/ui/Hud.h"
#include "app/ui/Question.h"
#include "engine/core/Device.h"
#include "engine/core/Engine.h"
#include "engine/net/Http.h"
#include "native/bridge/Bridges.h"
#include "native/net/Protocol.h"

namespace resmng {

namespace {
const Edition &edition() {
    return BuildConfig::get().edition;
}
engine::Platform platform() {
    return engine::Engine::get().device().platform;
}
}  // namespace

std::string getSDKType() {
    return edition().GAME_SDK;
}
std::string getSDKChannel() {
    return edition().GAME_CHANNEL;
}
bool isSupportSdk() {
    return edition().GAME_SDK != "Test";
}

std::string getUUID() {
    if (!edition().codesFromPlatform && !edition().reportsUsers) return "";
    std::string id = localStorage().text("UUID");
    // The stored ID wins, so the bridge is asked only while none is kept; without a bridge
    // function the result is empty.
    if (!id.empty() || !bridges().c_get_uuid) return id;
    id = bridges().c_get_uuid();
    localStorage().set("UUID", id);
    return id;
}

void sendPlatformInfo() {
    // Three fields joined by "##"; the first stays empty when getUUID gives nothing.
    std::string info = getUUID() + "##" + engine::platformName(platform()) + "##" + getSDKType();
    NetSend::to_server(scriptmsg::c2s_driver_platform_sdk, 0, 0, info);
}

std::string getChannelUrl() {
    const BuildConfig &config = BuildConfig::get();
    std::string root = config.GAME_TAG == "Debug" ? config.CENTER_INSIDE_URL : config.CENTER_URL;
    // Tags other than "Debug" and "Release" have no channel address.
    if (config.GAME_TAG != "Debug" && config.GAME_TAG != "Release") return "";
    return root + "phone/?s=common/channel_info&channel_id=" + std::to_string(config.CHANNEL_ID(platform())) +
           "&game_channel=" + engine::percentEncoded(edition().GAME_CHANNEL) +
           "&gamesdkb=" + engine::percentEncoded(edition().GAME_SDKB) +
           "&platform=" + engine::percentEncoded(getSDKType()) + "&app_version=" + engine::percentEncoded(APP_VERSION);
}

bool showUpdateTips() {
    constexpr int OLDEST_VERSION = 25000;
    int64_t version = localStorage().number("local-version");  // 0: not installed from a store
    // Versions 1 to 24999 get the message; 25000 passes.
    if (version == 0 || version >= OLDEST_VERSION) return false;
    ui::tell(ui::hudOrScene(),
             platform() == engine::Platform::Ios ? "检测到版本更新，请前往AppStore进行更新！"
                                                 : "检测到版本更新，请下载最新版本后再进入游戏！",
             [] {
                 // Without a bridge function or a store page the callback does nothing.
                 if (bridges().openStorePage && !edition().storePage.empty())
                     bridges().openStorePage(edition().storePage);
             });
    return true;
}

std::string getAppUrlToAppStore() {
    return platform() == engine::Platform::Ios ? edition().storePage : "";
}

}  // namespace resmng
