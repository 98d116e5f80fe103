/*
 * Puts together the addresses of the web services from the login state, the build's settings and
 * the device, and passes on reports about players. The address functions only return text and send
 * nothing. Reports on characters and steps go through bridge functions, and are dropped where the
 * bridge lacks them. The report on the user is a web request whose answer nobody reads.
 */
#include "app/game/login/CentreService.h"

#include <utility>
#include <vector>

#include "app/BuildConfig.h"
#include "app/game/login/LoginController.h"
#include "app/resmng/Constants.h"
#include "app/resmng/Platform.h"
#include "app/resmng/Texts.h"
#include "engine/core/Device.h"
#include "engine/core/Engine.h"
#include "engine/net/Http.h"
#include "native/bridge/Bridges.h"

namespace centre {

namespace {

using Values = std::vector<std::pair<const char *, std::string>>;

// Every pair begins with "&", so area 3 becomes "&area=3". The result can therefore only continue
// a query that has already begun. Values are percent-encoded, keys are taken as they are.
std::string query(const Values &values) {
    std::string text;
    for (const auto &[key, value] : values) text += "&" + std::string(key) + "=" + engine::percentEncoded(value);
    return text;
}

LoginController &login() {
    return LoginController::getInstance();
}
const Edition &edition() {
    return BuildConfig::get().edition;
}
std::string platformName() {
    return engine::platformName(engine::Engine::get().device().platform);
}

}  // namespace

std::string serverListUrl(int area) {
    int channel = BuildConfig::get().CHANNEL_ID(engine::Engine::get().device().platform);
    return login().serlist_url_ + query({{"channel_id", std::to_string(channel)},
                                         {"game_channel", edition().GAME_CHANNEL},
                                         {"gamesdkb", edition().GAME_SDKB},
                                         {"area", std::to_string(area)},
                                         {"app_version", resmng::APP_VERSION}});
}

std::string sessionUrl() {
    const std::string &account = login()._login_account;
    Values values{{"uin", account},
                  {"sign", account},
                  {"token", account},
                  {"server_id", std::to_string(login()._login_server_id)}};
    if (edition().codesFromPlatform && bridges().c_get_platform_info) {
        // "7|2|android|abc" is sent as channel 7, subchannel 2, system android and device abc.
        resmng::Fields platform(bridges().c_get_platform_info(), "|");  // channel, subchannel, platform, device
        values.insert(values.end(), {{"device", platform.text(3)},
                                     {"channel", platform.text(0)},
                                     {"subchannel", platform.text(1)},
                                     {"system", platform.text(2)}});
    } else {
        // Without platform codes the device's own id is sent, or a fixed word if the bridge can't
        // supply one.
        std::string device = bridges().c_get_driver_id ? bridges().c_get_driver_id() : "unknow";
        values.insert(values.end(),
                      {{"device", device}, {"platform", resmng::getSDKType()}, {"system", platformName()}});
    }
    return login().userlogin_url_ + query(values);
}

std::string tokenUrl(std::string_view token) {
    // The token opens the query with "?", which is why the pairs after it may begin with "&".
    return BuildConfig::get().VARNHOLT_CHECKTOKEN + "?token=" + engine::percentEncoded(token) +
           query({{"udid", resmng::getUUID()}, {"tag", BuildConfig::get().GAME_ENV}});
}

std::string renameUrl(const std::string &oldName, const std::string &newName) {
    // Callers have to check for the empty text before they use the address.
    if (login()._rename_addr.empty()) return "";
    return login()._rename_addr + "?account=" + engine::percentEncoded(login()._login_account) +
           query({{"oldchr", oldName}, {"newchr", newName}});
}

void reportUser(const std::string &newRole) {
    Values values{{"deviceID", resmng::getUUID()}, {"devicePlatform", platformName()}, {"sdk", resmng::getSDKType()}};
    // Without a new character neither the name nor the tag is sent, and the report covers just the
    // account and its device.
    if (!newRole.empty()) values.insert(values.end(), {{"rolename", newRole}, {"tag", "createRole"}});
    values.emplace_back("sdkChild", edition().GAME_CHANNEL);
    // No separator is added before "account=", so the configured address has to end with its own.
    engine::Engine::get().http().get(BuildConfig::get().VARNHOLT_SET_USER_DATA +
                                         "account=" + engine::percentEncoded(login()._login_account) + query(values),
                                     [](const engine::HttpAnswer &) {});
}

// The 1st and the 5th byte of the character's key, added up, then the key's last 14 bytes.
std::string platformRoleId(const std::string &seedName) {
    // The fifth byte is read below, so shorter keys have no id.
    if (seedName.size() < 5) return "";
    // Read as unsigned, so that bytes from 128 up don't count as negative.
    auto byte = [&](size_t at) { return int(uint8_t(seedName[at])); };
    // "A1b2C3d4e5f6g7h8" gives 65 + 67 = 132 and then "b2C3d4e5f6g7h8". A key of 14 bytes or fewer
    // is appended whole.
    return std::to_string(byte(0) + byte(4)) + seedName.substr(seedName.size() - std::min<size_t>(seedName.size(), 14));
}

void reportRole(const std::string &name, const std::string &seedName, int level) {
    std::string id = platformRoleId(seedName);
    // A character without an id isn't reported at all.
    if (id.empty() || !bridges().c_set_roleinfo) return;
    bridges().c_set_roleinfo(id, name, std::to_string(level), std::to_string(login()._login_server_id),
                             login()._login_server_name);
}

void reportStep(int step, const char *tag, const std::string &value) {
    if (bridges().c_send_tongji) bridges().c_send_tongji(step, tag, value);
}

}  // namespace centre
