#include "app/ui/Paying.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "engine/net/Http.h"
#include "engine/scene/TapSense.h"
#include "native/net/Traffic.h"

namespace ui {

namespace {

// Milliseconds. What has come is seen within the first; nobody waits longer than the second for what doesn't come.
constexpr int64_t GLANCE = 200, PATIENCE = 3000;

struct LastPayment {
    int64_t at = -PATIENCE, answeredAt = -PATIENCE;
    bool asked = false;  // otherwise it only opened a box, or refused
};

int64_t now() {
    return engine::Engine::get().clock().monotonicMs();
}

bool isWebBusy() {
    return engine::Engine::get().http().isBusy();
}

// The server answers in order: with the answer to a ping all has come that was asked before.
bool awaitsAnswer() {
    return traffic().awaitedPings > 0 || isWebBusy();
}

}  // namespace

bool isPaying() {
    const LastPayment &last = stateOf<LastPayment>();
    if (engine::TapSense::get().touchedAt() - last.at < engine::TapSense::DOUBLE_TAP) return true;  // by mistake
    if (!last.asked) return false;
    const int64_t passed = now() - last.at;
    return awaitsAnswer() ? passed < PATIENCE : now() - last.answeredAt < GLANCE;
}

void pay(const std::function<void()> &action) {
    stateOf<LastPayment>() = {.at = now()};
    const int before = traffic().sent;
    action();
    const bool asksServer = traffic().sent != before;
    if (asksServer) NetSend::send_ping();
    stateOf<LastPayment>().asked = asksServer || isWebBusy();
}

bool payOnce(const std::function<void()> &action) {
    if (isPaying()) return false;
    pay(action);
    return true;
}

void pingAnswered() {
    LastPayment &last = stateOf<LastPayment>();
    if (last.answeredAt < last.at && !awaitsAnswer()) last.answeredAt = now();
}

void onPay(engine::Widget *widget, std::function<void()> action, bool sound) {
    onQuietTap(widget, [action = std::move(action), sound] {
        payOnce([&] {
            if (sound) playClick();
            if (action) action();
        });
    });
}

void onPay(const LayoutView &view, std::string_view name, std::function<void()> action, bool sound) {
    onPay(view.get(name), std::move(action), sound);
}

void onQuietPay(engine::Widget *widget, std::function<void()> action) {
    onPay(widget, std::move(action), false);
}

void onQuietPay(const LayoutView &view, std::string_view name, std::function<void()> action) {
    onQuietPay(view.get(name), std::move(action));
}

}  // namespace ui
