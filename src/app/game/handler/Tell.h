// Who hears of a new value: an open panel, the HUD, a red dot. Nobody misses anything by not being there.
//
//     {VIP_INFO, &GameUILayer::updateVipIcon, dot(VIP_INFO)}
#pragma once

#include <functional>
#include <type_traits>
#include <utility>

#include "app/game/main/Hud.h"

namespace GameClient {

class Tell {
public:
    Tell(resmng::PanelKey panel) : call_([panel] { refreshPanel(panel); }) {}
    Tell(void (GameUILayer::*operation)()) : call_([operation] { hud(operation); }) {}
    Tell(void (*call)()) : call_(call) {}
    void operator()() const { call_(); }

private:
    friend Tell dot(resmng::PanelKey key);
    explicit Tell(std::function<void()> call) : call_(std::move(call)) {}

    std::function<void()> call_;
};

inline Tell dot(resmng::PanelKey key) {  // is counted anew
    return Tell([key] { resmng::updateNtips(key); });
}

// What only a window or a part of the HUD keeps goes to it directly, and is lost while it isn't there:
//
//     tell(&YbPanel::update, state);
template <class View, class... Parameters, class... Arguments>
void tell(void (View::*operation)(Parameters...), Arguments &&...arguments) {
    View *view = nullptr;
    if constexpr (std::is_base_of_v<FeaturePanel, View>) {
        view = findPanel<View>();
    } else {
        view = hudPart<View>();
    }
    if (view) (view->*operation)(std::forward<Arguments>(arguments)...);
}

}  // namespace GameClient
