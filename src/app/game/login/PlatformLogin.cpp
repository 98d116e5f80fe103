/*
 * Brings together two events that come in either order: the player's press and the platform's
 * account. A press before the account is there is kept in pressed_, and finish() redeems it; a
 * press afterwards calls ready_ directly. Some editions put a token check between take() and
 * finish().
 */
#include "app/game/login/PlatformLogin.h"

#include <utility>

#include "app/BuildConfig.h"
#include "app/game/login/CentreService.h"
#include "app/game/login/LoginController.h"
#include "app/game/login/TXLoginView.h"
#include "app/ui/GetJson.h"
#include "native/bridge/Bridges.h"

namespace {
LoginController &login() {
    return LoginController::getInstance();
}
}  // namespace

void PlatformLogin::start() {
    if (BuildConfig::get().edition.choosesLoginKind && bridges().registerLoginChoice)
        bridges().registerLoginChoice([view = weak_from_this()] {
            if (!view.expired()) TXLoginView::open();
        });

    std::string held = bridges().c_get_account ? bridges().c_get_account() : "";
    // The exchange stands first so that the flag is cleared even when no account is held.
    bool goesOn = std::exchange(login().IsAlreadyLogin, false) && !held.empty();
    bool another = std::exchange(login().IsNeedReLogin, false);
    goesOn ? finish(held) : ask(another);
}

void PlatformLogin::press() {
    if (login_step_ == KNOWN) return ready_();
    pressed_ = true;
    // During CHECKING the press is only remembered, because an answer is already on its way.
    if (login_step_ == ASKED) ask(false);  // again: its window may have been closed without an answer
}

void PlatformLogin::ask(bool anotherAccount) {
    if (!bridges().c_login_game) return;
    bridges().c_login_game(anotherAccount, [view = weak_from_this()](const std::string &account) {
        // The platform may answer after the page is gone; the weak pointer then drops the answer.
        if (auto self = std::static_pointer_cast<PlatformLogin>(view.lock())) self->take(account);
    });
}

void PlatformLogin::take(const std::string &platformAccount) {
    TXLoginView::closeAll();
    if (platformAccount.empty()) {  // the player gave up: the next press asks again
        pressed_ = false;
        return;
    }
    BuildConfig::get().edition.checksToken ? checkToken(platformAccount) : finish(platformAccount);
}

void PlatformLogin::checkToken(const std::string &platformAccount) {
    centre::reportStep(10, "getSDKaccount", platformAccount);
    login_step_ = CHECKING;
    std::string token = bridges().c_get_playerid ? bridges().c_get_playerid() : "";
    auto good = [this](const engine::Json &answer) {
        std::string account = "VHT_" + answer["ppuserid"].text();
        login()._login_account = account;
        if (bridges().c_set_account) bridges().c_set_account(account);
        centre::reportUser();
        centre::reportStep(11, "getaccount", account);
        finish(account);
    };
    auto bad = [this] {
        // Back to the first step, so that the next press asks the platform anew.
        login_step_ = ASKED;
        pressed_ = false;
        login().onLoginFailed();
    };
    ui::getJson(centre::tokenUrl(token), weak_from_this(), {"ppuserid"}, good, bad);
}

void PlatformLogin::finish(const std::string &account) {
    login()._login_account = account;
    login_step_ = KNOWN;
    // Cleared before ready_ runs, so one early press enters only once.
    if (std::exchange(pressed_, false)) ready_();
}
