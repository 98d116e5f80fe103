// A feature has opened: its icon stands in the middle of the screen until a tap, and then flies to the portrait, behind
// which it lives.
#pragma once

#include "app/game/panel/tasks/Guide.h"
#include "app/game/panel/tasks/SystemLocks.h"

namespace guide {

class UnlockPopup : public Guide {
public:
    UnlockPopup(ui::Hud &hud, const resmng::SystemLock &lock, std::function<void()> read)
        : Guide(hud), lock_(lock), read_(std::move(read)) {}

    bool mayStart() const override;
    void start() override;

private:
    void flyToPortrait(engine::Node &icon);

    const resmng::SystemLock &lock_;
    std::function<void()> read_;
};

}  // namespace guide
