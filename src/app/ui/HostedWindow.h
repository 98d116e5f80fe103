// A window inside another one, at most one at a time: it stands in the middle of the screen, darkens its host and
// goes with it. The HUD doesn't know it, so its host hands refreshes on.
//
//     ui::HostedWindow<TreasureCangKU> store_;
//     store_.open(*this, [this] { update(); });
//     if (TreasureCangKU *store = store_.get()) store->refresh();
#pragma once

#include <functional>
#include <memory>

#include "app/ui/Popup.h"

namespace ui {

template <class Window>
class HostedWindow {
public:
    // `closed` runs when the window has closed itself.
    void open(engine::Node &host, std::function<void()> closed = nullptr) {
        slot_.openIn(
            host,
            [&] {
                auto shade = std::make_shared<Popup>("");
                window_ = shade->add(std::make_shared<Window>([shade = shade.get(), closed] {
                    shade->close();
                    if (closed) closed();
                }));
                return shade;
            },
            ABOVE_HOST);
    }
    Window *get() const { return slot_ ? window_ : nullptr; }  // null: not open

private:
    static constexpr int ABOVE_HOST = 200;

    PopupSlot slot_;
    Window *window_ = nullptr;
};

}  // namespace ui
