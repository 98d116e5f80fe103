// Who signs in, on which server and with which characters. It outlives every screen and character; only
// forgetAccount() ends a login.
#pragma once

#include <string>
#include <vector>

#include "native/shared/SharedValues.h"

// A character of the account.
struct RoleEntry {
    int level = 1;
    int job = resmng::CARRER_ZS, gender = resmng::SEX_MALE;
    int online = 0;
    std::string name, seedname;  // the server's key of the character
};

class LoginController {
public:
    static LoginController &getInstance();

    std::string _login_account;  // "": none yet
    int _login_server_id = 0;    // 0: none chosen
    std::string _login_server_name;
    std::string _login_sign;     // of the session; never logged
    bool _relogin_flag = false;  // the next login reconnects instead of connecting afresh
    std::vector<RoleEntry> _role_list;

    // What the publisher's platform is told at the next login screen, which reads and clears both.
    bool IsAlreadyLogin = false;  // its account is still signed in
    bool IsNeedReLogin = false;   // the player wants another account

    void forgetAccount();
};
