// Gets the account from the publisher's platform, in editions where the player types none. The platform answers when it
// likes: whoever pressed "enter" before goes on the moment the account is there.
#pragma once

#include <functional>
#include <string>

#include "engine/scene/Node.h"

class PlatformLogin : public engine::Node {
public:
    // `ready` is called when the player wants to enter and the account is known.
    explicit PlatformLogin(std::function<void()> ready) : ready_(std::move(ready)) {}

    void start();  // asks, or takes over the account that the platform still holds
    void press();  // the player wants to enter

private:
    enum Step : uint8_t { ASKED = 1, CHECKING = 2, KNOWN = 3 };  // the platform; its account; all is well

    void ask(bool anotherAccount);
    void take(const std::string &platformAccount);
    void checkToken(const std::string &platformAccount);
    void finish(const std::string &account);

    std::function<void()> ready_;
    Step login_step_ = ASKED;
    bool pressed_ = false;  // before the account was there
};
