#include "app/game/login/LoginController.h"

LoginController &LoginController::getInstance() {
    static LoginController controller;
    return controller;
}

void LoginController::forgetAccount() {
    _login_account.clear();
    _login_sign.clear();
    _role_list.clear();
}
