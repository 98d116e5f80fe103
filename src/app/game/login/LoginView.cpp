/*
 * Runs the login page from opening to entering a server. onEnter() asks for the channel's data,
 * its answer starts the request for the server list, and that answer picks a server and lights the
 * enter button. The progress is kept in servers_, which decides what a tap on the enter or server
 * button does. enter() then needs a server and an account: a typed one goes straight to
 * LoginGame(), otherwise PlatformLogin makes that call once it knows the account. Both requests
 * end in askAgain() when they fail.
 */
#include "app/game/login/LoginView.h"

#include <algorithm>

#include "app/BuildConfig.h"
#include "app/game/audio/GameAudio.h"
#include "app/game/login/CentreService.h"
#include "app/game/login/LoginBgView.h"
#include "app/game/login/LoginController.h"
#include "app/game/login/PlatformLogin.h"
#include "app/game/panel/system/GameNoticePanel.h"
#include "app/resmng/Constants.h"
#include "app/resmng/LocalStorage.h"
#include "app/resmng/Platform.h"
#include "app/resmng/RoleNames.h"
#include "app/resmng/Settings.h"
#include "app/ui/GetJson.h"
#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/scene/ScreenWatch.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextField.h"
#include "native/bridge/Bridges.h"

using namespace engine;

namespace {

constexpr int LOGIN_MUSIC = 7001;
constexpr int TAP_GAP = 1000;  // milliseconds

LoginController &login() {
    return LoginController::getInstance();
}

// Passes ASCII only: one byte of 0x80 or more is enough to fail, and each Chinese character in
// UTF-8 has such bytes. The cast is needed because char may be signed; such a byte would then be
// negative and pass the comparison. An empty text passes too, so takeAccount() tests for that
// first.
bool isPlainText(const std::string &text) {
    return std::all_of(text.begin(), text.end(), [](char c) { return uint8_t(c) < 0x80; });
}

}  // namespace

LoginView::LoginView(LoginBgView &screen) : screen_(screen) {
    bool typed = BuildConfig::get().edition.accountBox;
    view_ = ui::LayoutView(typed ? "interface/UI_LogIn" : "interface/UI_LogIn_Mob");
    if (auto page = view_.take()) centerOnScreen(*add(page));
    if (!typed) platform_ = add(std::make_shared<PlatformLogin>([] { login().LoginGame(); }));

    view_.onTap("Button_EnterGame", [this] { enter(); }, {.gapMs = TAP_GAP});
    for (const char *button : {"Button_SeverChoice", "Button_severlist"})
        ui::onTap(view_.find(button), [this] { chooseServer(); });
    view_.onTap("Button_notice", [this] { showNoticeWindow(); });
    view_.onTap("Button_exit", [] {
        if (resmng::isSupportSdk() && bridges().c_logout_game) bridges().c_logout_game();
    });
    if (auto *field = view_.find<TextField>("TextField_AccountInput")) {
        // The account of the last typed login is offered again. Without one a made-up name such as
        // "test537" stands in the field.
        std::string account = resmng::localStorage().text("account");
        field->suggest(account.empty() ? "test" + std::to_string(Engine::get().random().between(10, 2000)) : account);
        field->onEnterKey([this] { enter(); });
    }
    addVersion();
}

void LoginView::onEnter() {
    GameAudio::playMusic(LOGIN_MUSIC);
    // Must come before platform_->start(), which may set an account at once from what the platform
    // holds; forgetting afterwards could undo that.
    if (login()._youke_flag) login().forgetAccount();
    forgetOldPack();
    resmng::showUpdateTips();
    centre::reportStep(9, "enterlogin");
    getChannelInfo();
    if (platform_) platform_->start();
}

void LoginView::addVersion() {
    std::string version = resmng::getSDKType() + ":" + resmng::APP_VERSION + "." +
                          std::to_string(resmng::localStorage().number("local-version"));
    auto *label = add(std::make_shared<Label>(version, 16, Color{255, 255, 255, 150}));
    label->align({0, 0}, {10, 6});
}

// Packs of old versions don't fit any more. Only once: what is loaded afterwards is kept.
void LoginView::forgetOldPack() {
    // The limit itself counts as old: 22966 goes on to the next test, 22967 returns. A stored
    // "DownLoadNotice" also ends the method, but without setting "isfix", so the test is made
    // again at the next visit.
    constexpr int LAST_OLD_VERSION = 22966;
    engine::Storage &storage = resmng::localStorage();
    if (storage.number("local-version") > LAST_OLD_VERSION || storage.number("isfix")) return;
    if (!storage.text("DownLoadNotice").empty()) return;
    resmng::setDownloadStatusToUnDone();
    storage.set("isfix", 1);
}

// --- the servers

void LoginView::getChannelInfo() {
    std::string url = resmng::getChannelUrl();
    // Nothing has been asked yet, so servers_ keeps its state. If that is Missing, the next tap on
    // the enter or server button comes back here.
    if (url.empty()) return logError("getChannelInfo getUrl error");
    setServers(Servers::Asked);
    auto again = [this] { askAgain("请求渠道信息失败,重新请求"); };
    auto good = [this, again](const Json &answer) {
        if (answer["errorcode"].integer() != 1) return again();
        // A missing field falls back to the present setting, and a value other than 0 or 1 is
        // ignored: an answer of 2 leaves IS_DOWNLOAD as it was.
        int64_t download = answer["openDownLoad"].integer(resmng::IS_DOWNLOAD);
        if (download == 0 || download == 1) resmng::IS_DOWNLOAD = download;
        // Comes before the next two calls because both read the controller: target_area for the
        // list's address, notice_ for the board.
        login().setChannelInfo(answer);
        getServerList();
        showNoticeWindow();
    };
    ui::getJson(url, weak_from_this(), {"errorcode", "serlist_url", "userlogin_url"}, good, again);
}

void LoginView::getServerList() {
    setServers(Servers::Asked);
    // Held for the answer, so that the list is filed under the area it was asked for even if
    // target_area changes meanwhile.
    int area = login().target_area;
    auto good = [this, area](const Json &answer) {
        // The list has to be stored before LastServer looks for its entry in it. The server played
        // last wins over the recommended one; with neither, the controller's choice stays
        // untouched.
        const ServerEntry *recommended = login().SetServerListWaiBu(answer["data"], area);
        const ServerEntry *last = LastServer().find();
        if (const ServerEntry *server = last ? last : recommended) login().setServer(*server);
        setServers(Servers::Known);
    };
    // The channel has said where the list is: it is asked as well, since that may have been wrong.
    ui::getJson(centre::serverListUrl(area), weak_from_this(), {"data"}, good,
                [this] { askAgain("请求服务器列表失败,重新请求"); });
}

// The state changes before the question opens, so if the player closes it, a tap on either button
// still asks again. A failed server list also starts over from the channel.
void LoginView::askAgain(const char *text) {
    logError("%s", text);
    setServers(Servers::Missing);
    screen_.ask(text, [this] { getChannelInfo(); });
}

// Changes of state go through here to keep the button and the label in step with servers_. Set the
// controller's server first, since showServer() reads its name.
void LoginView::setServers(Servers state) {
    servers_ = state;
    view_.setBright("Button_EnterGame", state == Servers::Known);
    showServer();
}

void LoginView::showServer() {
    const std::string &name = login()._login_server_name;
    const char *text = servers_ == Servers::Asked     ? "正在获取服务器…"
                       : servers_ == Servers::Missing ? "点击重新获取服务器"
                       : name.empty()                 ? "请选择服务器"
                                                      : name.c_str();
    for (const char *label : {"Label_100", "Label_severname"})
        if (view_.has(label)) view_.setText(label, text);
}

// While the answer is awaited a tap does nothing. The account is taken before the list opens,
// because the game can be entered from there as well.
void LoginView::chooseServer() {
    if (servers_ == Servers::Missing) return getChannelInfo();
    if (servers_ == Servers::Known && takeAccount()) screen_.showServerList();
}

// --- entering

// True when there is something that can be an account.
bool LoginView::takeAccount() {
    auto *field = view_.find<TextField>("TextField_AccountInput");
    // A layout without the field belongs to a login where PlatformLogin supplies the account, so
    // there is nothing to test.
    if (!field) return true;
    const std::string account = resmng::trimmed(field->text());
    const char *wrong = account.empty() ? "请输入用户名" : !isPlainText(account) ? "帐号只支持英文和数字" : nullptr;
    if (wrong) {
        screen_.tell(wrong);
        return false;
    }
    login()._login_account = account;
    return true;
}

void LoginView::enter() {
    if (servers_ == Servers::Missing) return getChannelInfo();
    if (servers_ == Servers::Asked || !takeAccount()) return;
    // An id of 0 means that no server is chosen. This can happen with a loaded list when it gave
    // neither a last nor a recommended server.
    if (login()._login_server_id == 0) return screen_.tell("请选择服务器");
    // Returns before the account is saved: only a typed account is offered again by the
    // constructor.
    if (platform_) return platform_->press();
    resmng::localStorage().set("account", login()._login_account);
    login().LoginGame();
}

// --- the notice board

// It hangs above the screen: the page slides down to show it.
void LoginView::showNoticeWindow() {
    // A retry of the channel request calls this again, so a board that still hangs is left alone.
    // One without a parent counts as closed, even if something still holds it.
    if (auto open = noticeWindow.lock(); (open && open->parent()) || login().notice_.empty()) return;
    auto board = std::make_shared<GameNoticePanel>();
    addChild(board);
    noticeWindow = board;
    board->showContent(login().notice_);
    board->come();
}
