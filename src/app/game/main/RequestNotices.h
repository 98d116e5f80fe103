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

    engine::Widget &addUINotice(const std::string &label, std::function<void()> tapped);
    void showGroupInfo(GroupConfirmPanel::Kind kind);      // one icon for all of a kind, which one window lists
    void groupInfoAnswered(GroupConfirmPanel::Kind kind);  // none of them waits any more
    void showTradeNotice(const std::string &name);

private:
    void removeNotice(engine::Widget &icon);
    engine::Widget *groupNotice(GroupConfirmPanel::Kind kind) const;
    void askToTrade(const std::string &name);

    engine::ListView *notice_layer_ = nullptr;  // null while nothing waits
};
