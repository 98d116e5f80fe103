// Requests of other players don't interrupt: each waits as a small icon above the chat line until it is tapped.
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

    void addUINotice(const std::string &label, std::function<void()> tapped);
    void showGroupInfo(GroupConfirmPanel::Kind kind);
    void showTradeNotice(const std::string &name);

private:
    void removeNotice(engine::Widget &icon);
    void askToTrade(const std::string &name);

    engine::ListView *notice_layer_ = nullptr;  // null while nothing waits
};
