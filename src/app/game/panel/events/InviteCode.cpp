/*
 * Redeems a code by an HTTP request with the player's name, shows the answer as a toast and then
 * has the gifts refreshed. A failed request or an empty answer ends with its own toast and no
 * refresh.
 */
#include "app/game/panel/events/InviteCode.h"

#include "app/game/login/LoginController.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/FadeMsgPanel.h"
#include "engine/core/Engine.h"
#include "engine/net/Http.h"
#include "native/role/GameRole.h"

namespace {

constexpr int TOAST_WIDTH = 60;  // in half characters

// One line of a toast's length.
std::string plainLine(const std::string &body) {
    std::string line = resmng::subByWidth(body, TOAST_WIDTH);
    // The character is taken as unsigned because the bytes of Chinese text lie above 127; as
    // signed ones they would be negative and be erased too.
    std::erase_if(line, [](unsigned char c) { return c < ' '; });
    return line;
}

void takeAnswer(const engine::HttpAnswer &body) {
    if (!body) return FadeMsgPanel::show_common_msg("领取邀请码HTTP访问失败");
    if (body->empty()) return FadeMsgPanel::show_common_msg("领取邀请码HTTP返回错误");
    FadeMsgPanel::show_common_msg(plainLine(*body));
    NetSend::refreshGift();
}

}  // namespace

void getInviteCodeReward(const std::string &code) {
    const std::string &address = LoginController::getInstance()._gift_url;
    if (address.empty()) return;
    // An address of another kind is reported like a failed request.
    if (!address.starts_with("http://") && !address.starts_with("https://")) return takeAnswer(std::nullopt);
    // Both are encoded, so a name such as a&b arrives as a%26b and does not split the query.
    const std::string query =
        "?chrname=" + engine::percentEncoded(role().mName) + "&code=" + engine::percentEncoded(code);
    engine::Engine::get().http().get(address + query, takeAnswer);
}
