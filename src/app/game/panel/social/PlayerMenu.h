// What can be done with another player: a small window over its host, wired from a table.
//
//     menu_.open(*this, "interface/UI_Friend_Operate", name, {
//         {"Button_viewother", withPlayer::view},
//         {"Button_group", withPlayer::invite, PlayerMenu::STAYS, withPlayer::mayInvite},
//     });
//
// The layout may show the name in "Label_username" and have a "Button_close". A button that it hides shows when it has
// a row. The host stays within reach of the finger; a second menu replaces the first.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "app/ui/LayoutView.h"

class PlayerMenu {
public:
    enum Then : uint8_t { CLOSES, STAYS };
    struct Row {
        std::string_view button;
        std::function<void(const std::string &name)> act;
        Then then = CLOSES;
        std::function<bool()> may = nullptr;  // false: nothing happens and the menu stays; it says why itself
    };

    // Centred on the host's origin.
    engine::Widget &open(engine::Node &host, std::string_view layout, const std::string &name, std::vector<Row> rows);
    void close();
    engine::Node *get() const;  // null: closed; the owner of what the menu asks
    explicit operator bool() const { return get() != nullptr; }

private:
    std::weak_ptr<engine::Node> menu_;
};

// The actions that several menus offer.
namespace withPlayer {

using Act = std::function<void(const std::string &name)>;

void view(const std::string &name);
void whisper(const std::string &name);  // nothing happens while the chat is open
void trade(const std::string &name);
void invite(const std::string &name);
void befriend(const std::string &name);
Act relate(int relation);
Act saying(const char *toast, Act act);

bool leadsTeam();
bool mayInvite();  // only a captain may

}  // namespace withPlayer
