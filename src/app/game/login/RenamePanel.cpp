/*
 * Sends the new name to the rename service and acts on its answer. While waits_ is set, neither a
 * second request nor the cancel button works, so the panel stays to receive the result. Success
 * updates the controller's list and the user data before loading starts; a refusal makes the panel
 * usable again.
 */
#include "app/game/login/RenamePanel.h"

#include "app/game/login/CentreService.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/scenes/LayerManager.h"
#include "app/ui/GetJson.h"
#include "app/ui/Question.h"

namespace {

constexpr int RENAMED = 1;

// What the rename service refuses, by its status.
std::string refusalOf(const engine::Json &status) {
    constexpr struct {
        int status;
        const char *text;
    } REFUSALS[]{{-11, "参数为空"}, {-2, "原角色不存在"}, {-22, "角色名己存在"}, {-3, "新角色名不符规则或角色正在线"}};
    // Status -2 gives its reason, then "-2.", then the closing sentence. An unlisted status shows
    // just its number before that sentence.
    std::string text;
    for (const auto &refusal : REFUSALS)
        if (status.integer() == refusal.status) text = refusal.text;
    if (status.exists()) text += status.text() + ".";
    return text + "改名失败!请重启再试";
}

}  // namespace

RenamePanel::RenamePanel(const RoleEntry &role)
    : Popup("interface/UI_Create_Rename"), role_(role), name_(view(), role.gender) {
    view().onTap("Button_enter", [this] { rename(); });
    view().onTap("Button_Cancel", [this] {
        if (!waits_) close();
    });
}

void RenamePanel::rename() {
    std::string name = name_.text();
    if (name.empty() || waits_) return;
    if (name_.isTooLong()) return ui::tell(*this, "名字过长");
    // An empty address is caught before waits_ is set, otherwise the panel would stay locked
    // without an answer to free it.
    std::string url = centre::renameUrl(role_.name, name);
    if (url.empty()) return ui::tell(*this, "请求改名失败");

    waits_ = true;
    auto answered = [this, name](const engine::Json &answer) {
        answer["status"].integer() == RENAMED ? renamed(name) : refused(refusalOf(answer["status"]));
    };
    ui::getJson(url, weak_from_this(), {}, answered, [this] { refused("请求改名失败"); });
}

void RenamePanel::renamed(const std::string &name) {
    // Matched by seedname, which the renaming leaves alone.
    for (RoleEntry &role : LoginController::getInstance()._role_list)
        if (role.seedname == role_.seedname) role.name = name;
    UserDataInfo &info = UserDataInfo::getInstance();
    info.character_name_ = name;
    info.seed_name_ = role_.seedname;
    LayerManager::getInstance().showLoadResView();
}

// A late answer may have renamed the character all the same: the server's list tells.
void RenamePanel::refused(const std::string &reason) {
    waits_ = false;
    NetSend::GetRoleList();
    ui::tell(*this, reason);
}
