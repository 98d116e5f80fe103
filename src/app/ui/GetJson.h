// Asks a web service for JSON.
//
//     ui::getJson(url, weak_from_this(), {"data"},
//                 [this](const engine::Json &answer) { show(answer["data"]); },
//                 [this] { ui::confirmThen(*this, "请求失败,重新请求", [this] { ask(); }); });
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Json.h"
#include "engine/core/Owner.h"

namespace ui {

// Calls one of the two, once: `good` with an answer that has all of `keys`; `bad` when none came in time, or one that
// is broken. Nothing is called once `owner` has gone.
void getJson(const std::string &url, engine::Owner owner, std::vector<std::string> keys,
             std::function<void(const engine::Json &answer)> good, std::function<void()> bad = nullptr);

}  // namespace ui
