// Covers the screen while a login runs, and tells when it has failed. It never locks the client: without any answer it
// says so by itself.
#pragma once

#include <functional>
#include <string_view>

#include "engine/scene/Node.h"

namespace engine {
class Panel;
}

class LoginProcessPanel : public engine::Node {
public:
    static constexpr double PATIENCE = 20;  // seconds

    LoginProcessPanel();

    bool isWaiting() const { return loadingBar; }
    void UpdateText(std::string_view text = {});  // the reason; its button takes the layer away
    std::function<void()> onFailure;              // the login is over, whoever noticed it

private:
    engine::Panel *shade_;
    engine::Node *loadingBar = nullptr;
};
