// The login page: the account, the server that will be entered, and the button that does it. Most editions get the
// account from the publisher's platform; in the others the player types it.
#pragma once

#include <string>

#include "app/ui/LayoutView.h"
#include "engine/scene/Node.h"

class GameNoticePanel;
class LoginBgView;
class PlatformLogin;
struct ServerEntry;

class LoginView : public engine::Node {
public:
    explicit LoginView(LoginBgView &screen);
    void onEnter() override;

    void showServer();  // the one that enter() will go to
    void enter();

private:
    enum class Servers : uint8_t { Asked, Missing, Known };

    void addVersion();
    void forgetOldPack();
    void getChannelInfo();
    void getServerList();
    void setServers(Servers state);
    void askAgain(const char *text);
    void showNoticeWindow();

    bool takeAccount();
    void chooseServer();

    LoginBgView &screen_;
    ui::LayoutView view_;
    PlatformLogin *platform_ = nullptr;  // null: the player types an account
    Servers servers_ = Servers::Missing;
    std::weak_ptr<GameNoticePanel> noticeWindow;
};
