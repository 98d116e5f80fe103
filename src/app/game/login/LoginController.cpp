/*
 * Keeps the account, the chosen server and the loaded server lists in one shared object, and leads
 * a login up to the connection. setChannelInfo() settles the areas, SetServerListWaiBu() fills in
 * their servers, and setServer() copies the chosen one into the fields that a login reads.
 * LoginGame() covers the screen, stores the choice, asks for a session and connects with the
 * answer. lookForServer() loads the list again and connects only if the address has changed.
 * Failed requests end in onLoginFailed(), which needs the login screen to show anything.
 */
#include "app/game/login/LoginController.h"

#include <algorithm>

#include "app/BuildConfig.h"
#include "app/game/login/CentreService.h"
#include "app/game/login/LoginBgView.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/LocalStorage.h"
#include "app/resmng/Platform.h"
#include "app/scenes/LayerManager.h"
#include "app/ui/GetJson.h"
#include "native/net/NetClient.h"

using engine::Json;

ServerEntry::ServerEntry(const Json &row)
    : server_id(int(row["server_id"].integer())),
      area_id(int(row["area"].integer())),
      serverid(int(row["serverid"].integer())),
      name(row["server_name"].text()),
      hot(row["hot"].integer() == 1),
      isNew(row["uitag"].integer() == 1),
      speedtag(int(row["speedtag"].integer())),
      rename_addr(row["rename_addr"].text()),
      gift_url(row["gift_url"].text()) {
    std::string address = row["login_url"].text();
    // "host:7000" splits into "host" and "7000". Without a colon the whole text is the ip and
    // nothing is left for the port; both min() keep the offsets within the text, as substr()
    // throws beyond its end.
    size_t colon = std::min(address.find(':'), address.size());
    ip = address.substr(0, colon);
    port = int(Json(address.substr(std::min(colon + 1, address.size()))).integer());
}

LoginController &LoginController::getInstance() {
    static LoginController controller;
    return controller;
}

// The chosen server and the loaded lists stay, so another account can go on with them.
void LoginController::forgetAccount() {
    _login_account.clear();
    _login_sign.clear();
    _youke_flag = isSignedIn = false;
    _role_list.clear();
}

// Copies the values instead of keeping a pointer, because a reloaded or cleared list destroys its
// entries.
void LoginController::setServer(const ServerEntry &server) {
    _login_server_id = server.server_id;
    _login_area = server.area_id;
    _login_speedtag = server.speedtag;
    _login_server_name = server.name;
    _login_server_ip = server.ip;
    _login_server_port = server.port;
    _rename_addr = server.rename_addr;
    _gift_url = server.gift_url;
}

// --- the channel and its servers

void LoginController::setChannelInfo(const Json &answer) {
    notice_ = answer["notice"].text();
    serlist_url_ = answer["serlist_url"].text();
    userlogin_url_ = answer["userlogin_url"].text();
    // Without a value, topping up is open.
    channel_congzi_ = int(answer["vsrsion"].integer(1));
    trial_payments_ = answer["trial_payments"].integer() == 1;

    area_tbl.clear();
    for (const Json &area : answer["areas"].items()) area_tbl.push_back(int(area.integer()));
    // unique() only drops equal neighbours and binary_search() needs the order, so sorting comes
    // first: 3, 1, 3 becomes 1, 3.
    std::sort(area_tbl.begin(), area_tbl.end());
    area_tbl.erase(std::unique(area_tbl.begin(), area_tbl.end()), area_tbl.end());
    target_area = area_tbl.empty() ? 1 : area_tbl.back();
    int last = LastServer().area;
    // The area of the last login wins if it is listed, or if it is positive and there is no list.
    // With areas 1 and 3, a last area of 1 gives 1, but 2 gives 3, the highest.
    if (area_tbl.empty() ? last > 0 : std::binary_search(area_tbl.begin(), area_tbl.end(), last)) target_area = last;
}

// Recommends the newest of the hot servers behind the first one, else the first.
const ServerEntry *LoginController::SetServerListWaiBu(const Json &list, int area) {
    // Empties only the area asked for. Rows are filed under their own area_id, which may be
    // another one.
    _server_list[area].clear();
    const ServerEntry *recommended = nullptr;
    int newest = 0;
    for (const Json &row : list.items()) {
        ServerEntry entry(row);
        // A map leaves its entries in place when others are added, so the pointer to the
        // recommended one stays good through the loop.
        auto &server = _server_list[entry.area_id].insert_or_assign(entry.server_id, entry).first->second;
        // The first row doesn't raise newest, so any hot one with a positive id behind it wins,
        // even with a lower id: 9, then 4 and 7, both hot, gives 7.
        bool better = server.hot && server.server_id > newest;
        if (recommended && better) newest = server.server_id;
        if (!recommended || better) recommended = &server;
    }
    // A server that was started anew has another address.
    if (const ServerEntry *chosen = genServerInfo(_login_area, _login_server_id)) setServer(*chosen);
    return recommended;
}

const LoginController::Servers *LoginController::GetServerList(int area) const {
    auto found = _server_list.find(area);
    return found == _server_list.end() ? nullptr : &found->second;
}

const ServerEntry *LoginController::genServerInfo(int area, int server) const {
    const Servers *servers = GetServerList(area);
    // The empty iterator of an area that is not loaded is never compared, since servers is tested
    // first.
    auto found = servers ? servers->find(server) : Servers::const_iterator();
    return servers && found != servers->end() ? &found->second : nullptr;
}

LastServer::LastServer(const char *which) {
    engine::Storage &storage = resmng::localStorage();
    // The suffix joins the key: "_b" reads server_name_b, which store() has filled from
    // server_name.
    name = storage.text(std::string("server_name") + which);
    area = int(storage.number(std::string("area_id") + which));
    id = int(storage.number(std::string("server_id") + which));
}

const ServerEntry *LastServer::find() const {
    return LoginController::getInstance().genServerInfo(area, id);
}

// --- signing in

namespace {

constexpr const char *STORED[]{"session_url", "server_name", "area_id", "server_id",
                               "server_ip",   "server_port", "account", "password"};

LoginBgView *screen() {
    return LayerManager::getInstance().shown<LoginBgView>(resmng::LOGIN_INDEX);
}

}  // namespace

// The login before this one stays known, too: the server list offers both.
void LoginController::store() const {
    engine::Storage &storage = resmng::localStorage();
    storage.set("password", "");  // never held, never kept
    // Runs before the new values are written, else both sets would hold the present login. A key
    // without a value is skipped and leaves its "_b" as it was.
    for (const char *key : STORED)
        if (auto value = storage.get(key)) storage.set(std::string(key) + "_b", *value);
    storage.set("session_url", userlogin_url_);
    storage.set("server_name", _login_server_name);
    storage.set("area_id", _login_area);
    storage.set("server_id", _login_server_id);
    storage.set("server_ip", _login_server_ip);
    storage.set("server_port", _login_server_port);
    storage.set("account", _login_account);
}

bool LoginController::LoginGame() {
    LoginBgView *view = screen();
    if (!view || resmng::showUpdateTips()) return false;
    // The cover comes before the checks, so that onLoginFailed() can write their reasons on it.
    std::shared_ptr<engine::Node> waiting = view->showLoginProcessTips();
    if (_login_account.empty() || _login_server_id == 0) {
        onLoginFailed("网络链接错误，请重新启动客户端!");
        return false;
    }
    if (_login_speedtag == SERVER_MAINTAINED) {
        onLoginFailed("服务器正在维护中!请选择其他服务器进入游戏");
        return false;
    }
    // Stored before any answer, so a login that fails later still counts as the last one.
    store();
    if (BuildConfig::get().edition.reportsUsers) centre::reportUser();

    // The answer belongs to this wait: a later login, or leaving the screen, makes it void.
    auto connect = [this, address = _login_server_ip, port = _login_server_port](const Json &answer) {
        if (answer["error_code"].integer() != 1) return onLoginFailed();
        _login_sign = answer["sign"].text();
        // Goes to the address held when the login began, even if another server has been chosen
        // since.
        NetClient::shareHandle().connect(address, port);
    };
    ui::getJson(centre::sessionUrl(), waiting, {"error_code", "sign", "user_id", "timestamp"}, connect,
                [this] { onLoginFailed(); });
    centre::reportStep(12, "startgame", std::to_string(_login_server_id));
    // Means that the request is under way, not that it succeeded; later failures go to
    // onLoginFailed().
    return true;
}

void LoginController::lookForServer() {
    LoginBgView *view = screen();
    if (!view) return;
    // Remembers the present address, because taking the list may overwrite it. The view is a plain
    // pointer, so this relies on getJson() dropping the answer once the view is gone.
    auto tryAgain = [this, view, ip = _login_server_ip, port = _login_server_port](const Json &answer) {
        SetServerListWaiBu(answer["data"], _login_area);
        const bool moved = ip != _login_server_ip || port != _login_server_port;
        // The same address would only fail again, and a player who has left the wait must not be
        // connected.
        if (!moved || !view->isLoggingIn()) return onLoginFailed();
        NetClient::shareHandle().connect(_login_server_ip, _login_server_port);
    };
    ui::getJson(centre::serverListUrl(_login_area), view->weak_from_this(), {"data"}, tryAgain,
                [this] { onLoginFailed(); });
}

void LoginController::onLoginFailed(const std::string &reason) {
    // An empty reason stands for the general text.
    if (LoginBgView *view = screen()) view->tellFailure(reason.empty() ? resmng::cMSCLoginFail : reason);
}
