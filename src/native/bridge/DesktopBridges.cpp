/*
 * Fills in Bridges with functions that hold `this`, so the object must stay in place while they
 * can be called. A login isn't answered inside the call: login() puts the callback aside,
 * loginByKind frees it if a choice was asked for, and the next poll() gives it the account. poll()
 * also drives the downloader.
 */
#include "native/bridge/DesktopBridges.h"

#include <cstdlib>
#include <fstream>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/Guard.h"
#include "engine/core/Random.h"
#include "engine/storage/Storage.h"
#include "native/world/GameData.h"

namespace {
constexpr char DEVICE_ID[] = "device_id";
constexpr int CLIENT_VERSION = 101;  // from here on texts are typed into edit boxes
}  // namespace

// The downloader reads options_, not the parameter, which has been moved from by then; so options_
// must stay declared before downloader_.
DesktopBridges::DesktopBridges(Options options, engine::Storage &storage)
    : options_(std::move(options)), storage_(storage), downloader_(options_.downloadScript, storage) {}

void DesktopBridges::install(Bridges &to) {
    to.c_login_game = [this](bool force, auto callback) { login(force, std::move(callback)); };
    to.registerLoginChoice = [this](auto choose) { choose_ = std::move(choose); };
    to.loginByKind = [this](int) {
        // Both kinds do the same here: the waiting login moves on to poll(). With none waiting,
        // nothing happens.
        if (waitsForChoice_) waitsForAccount_ = std::exchange(waitsForChoice_, nullptr);
    };
    to.c_get_account = [this] { return heldAccount_; };
    to.c_set_account = [this](const std::string &account) { heldAccount_ = account; };
    to.c_get_playerid = [] { return std::string(); };
    to.c_logout_game = options_.quit;
    to.c_pay_for_game = [this](int, int ingots, Bridges::Text, Bridges::Text) {
        if (options_.pay) options_.pay(ingots);
    };
    to.c_download_file = [this](int command) { downloader_.command(command); };
    to.c_get_download_status = [this] { return downloader_.status(); };
    to.c_get_driver_id = to.c_get_uuid = [this] { return deviceId(); };
    to.c_get_platform_info = [this] { return "none|none|desktop|" + deviceId(); };
    to.c_get_game_cversion = [] { return CLIENT_VERSION; };
    to.c_get_unzip_path = [] { return std::string(); };
    // Left untouched otherwise, as an empty member means "not offered".
    if (options_.crashesOnRequest) to.c_make_crash = std::abort;
    to.c_set_relogin = [this](auto callback) { relogin_ = std::move(callback); };
    to.reportScriptException = [this](const std::string &message, const std::string &trace) {
        logFailure(message, trace);
    };
}

void DesktopBridges::login(bool force, std::function<void(std::string)> callback) {
    // With three accounts, index 2 goes on to 0; a login that isn't forced keeps the index.
    if (force && !options_.accounts.empty()) account_ = (account_ + 1) % options_.accounts.size();
    if (choose_) choose_();
    (choose_ ? waitsForChoice_ : waitsForAccount_) = std::move(callback);
}

void DesktopBridges::poll() {
    downloader_.poll(GameData::clock().monotonicMs());
    // Taken out before the call, so that the callback can ask for another login, which then waits
    // for the next poll().
    auto callback = std::exchange(waitsForAccount_, nullptr);
    if (!callback) return;
    heldAccount_ = options_.accounts.empty() ? "" : options_.accounts[account_];
    engine::guard("account", [&] { callback(heldAccount_); });
}

void DesktopBridges::relogin(bool force) {
    if (relogin_) engine::guard("relogin", [&] { relogin_(force); });
}

// Made once and kept.
std::string DesktopBridges::deviceId() {
    std::string id = storage_.text(DEVICE_ID);
    if (!id.empty()) return id;
    for (int i = 0; i < 32; ++i) id += "0123456789abcdef"[GameData::random().between(0, 15)];
    storage_.set(DEVICE_ID, id);
    return id;
}

void DesktopBridges::logFailure(const std::string &message, const std::string &trace) {
    if (options_.failureLog.empty()) return;
    // The file is opened and closed for each failure, so the text has left the program even if it
    // crashes soon after.
    std::ofstream(options_.failureLog, std::ios::app) << message << "\n" << trace << "\n\n";
}
