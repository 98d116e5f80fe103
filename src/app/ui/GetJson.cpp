/*
 * Fetches JSON and reports to one of two callbacks. The answer and a timer race for a shared
 * request, and whichever comes first ends it. Both lambdas share ownership of the request, so it
 * lives until the later one is let go.
 */
#include "app/ui/GetJson.h"

#include <algorithm>

#include "engine/core/Engine.h"
#include "engine/net/Http.h"
#include "engine/scene/Scheduler.h"

namespace ui {

namespace {

constexpr double PATIENCE = 10;  // seconds

struct Request {
    engine::Owner owner;
    std::vector<std::string> keys;
    std::function<void(const engine::Json &)> good;
    std::function<void()> bad;
    bool over = false;

    void end(const engine::Json &answer) {
        // The first call marks the request as over, so a late answer after the timeout is ignored.
        // When the owner has gone, neither callback runs.
        if (std::exchange(over, true) || owner.gone()) return;
        auto held = owner.hold();
        // The answer must be an object with all the keys; with an empty list, being an object is
        // enough.
        bool complete = answer.isObject() && std::all_of(keys.begin(), keys.end(),
                                                         [&](const std::string &key) { return answer[key].exists(); });
        if (complete) return good(answer);
        if (bad) bad();
    }
};

}  // namespace

void getJson(const std::string &url, engine::Owner owner, std::vector<std::string> keys,
             std::function<void(const engine::Json &)> good, std::function<void()> bad) {
    auto request = std::make_shared<Request>();
    request->owner = std::move(owner);
    request->keys = std::move(keys);
    request->good = std::move(good);
    request->bad = std::move(bad);

    engine::Engine &engine = engine::Engine::get();
    engine::TimerHandle patience = engine.scheduler().once(PATIENCE, [request] { request->end({}); });
    engine.http().get(url, [request, patience](const engine::HttpAnswer &answer) {
        engine::Engine::get().scheduler().cancel(patience);
        // A failed request is parsed as empty text, so it takes the same path through end as a
        // malformed answer.
        request->end(engine::Json::parse(answer.value_or("")));
    });
}

}  // namespace ui
