// Requests of other players don't interrupt: each waits as a small icon above the chat line until it is tapped. Those
// for a team wait until they are answered: their icon is back when the window that lists them was only closed, and on
// the next map.
#pragma once

#include <functional>
#include <string>

#include "app/game/main/HudPart.h"
#include "app/game/panel/social/GroupConfirmPanel.h"

namespace engine {
class ListView;
}

class RequestNotices : public HudPart {
public:
    using HudPart::HudPart;
    void onEnter() override;

    engine::Widget &addUINotice(const std::string &label, std::function<void()> tapped);
    void showGroupInfo();  // a new one, or fewer
    void showTradeNotice(const std::string &name);

private:
    void removeNotice(engine::Widget &icon);
    void updateGroupNotice(GroupConfirmPanel::Kind kind);
    void askToTrade(const std::string &name);

    engine::ListView *notice_layer_ = nullptr;  // null while nothing waits
};
