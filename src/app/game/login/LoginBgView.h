// The first screen: a landscape with the heroes of the three jobs, before which two pages slide, the login and the list
// of servers. A login that runs covers both.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "app/ui/Popup.h"
#include "engine/scene/Node.h"

class Landscape;
class LoginProcessPanel;
class LoginView;
class ServerListView;

class LoginBgView : public engine::Node {
public:
    LoginBgView();

    void showServerList();
    void closeServerList();
    void enterGame();  // what the big button of both pages does

    // Boxes over both pages: they stay where the player sees them while pages slide.
    void ask(const char *question, std::function<void()> yes);
    void tell(const std::string &text);

    // Covers the screen, in place of an earlier login, which ends. What belongs to this one is owned by the cover.
    std::shared_ptr<engine::Node> showLoginProcessTips();
    bool isLoggingIn() const;
    void tellFailure(const std::string &reason);

private:
    void slide(engine::Node &page, float x, double seconds);

    Landscape *landscape_;
    LoginView *login_view;
    ServerListView *server_list_view = nullptr;  // made at its first opening
    std::weak_ptr<LoginProcessPanel> LoginProcessWindow;
    ui::PopupSlot box_{ui::PopupSlot::Replace};
    bool showsServers_ = false;
};
