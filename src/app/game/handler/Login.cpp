// From the open connection to the characters of the account, and what the server says about them.
#include "app/BuildConfig.h"
#include "app/game/handler/HandlerTools.h"
#include "app/game/loading/ResLoading.h"
#include "app/game/login/CentreService.h"
#include "app/game/login/CreateRole.h"
#include "app/game/login/LoginController.h"
#include "app/game/login/SelectRole.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Constants.h"
#include "app/resmng/ConstantsTexts.h"
#include "engine/core/Log.h"
#include "native/net/Protocol.h"

using namespace NetProtocol;
using namespace resmng;

namespace GameClient {

namespace {

LoginController &login() {
    return LoginController::getInstance();
}
template <class T>
T *shown(int index) {
    return LayerManager::getInstance().shown<T>(index);
}

// On the login screen one can try again at once. Elsewhere the way leads back there.
void showLoginFailMsg() {
    if (LayerManager::getInstance().getShowLayerByIndex(LOGIN_INDEX)) return login().onLoginFailed();
    LayerManager::getInstance().showDisconnectPanel();
}

// Wire form: short result, 0 = connected.
void ResConnectServer(Packet &in) {
    int result = in.read_short();
    login().isSignedIn = false;
    login().creations = login().deletions = {};
    if (result == 0) return NetSend::sendAuthenticate(login()._login_sign);
    if (LayerManager::getInstance().getShowLayerByIndex(LOGIN_INDEX)) return login().lookForServer();
    showLoginFailMsg();
}

void signedIn() {
    login().isSignedIn = true;
    if (auto *loading = shown<ResLoading>(RES_LOADING_INDEX)) loading->enterWorld();
}

// Wire form: int result.
void CheckLogin(Packet &in) {
    int result = in.read_int();
    if (in.failed()) return;
    if (result == cResAuthenticateResultErrorAuthTypeError) engine::logError("认证失败，认证类型错误");
    if (result != cResAuthenticateResultSucc) return showLoginFailMsg();
    signedIn();
    NetSend::GetRoleList();
}

// Wire form: int, int count; each: int level, job, gender, online, text name, seed name, text.
void ResRoleList(Packet &in) {
    in.read_int();
    std::vector<RoleEntry> roles;
    for (int left = in.readCount(22); left > 0; --left) {
        RoleEntry &role = roles.emplace_back();
        role.level = in.read_int();
        role.job = in.read_int();
        role.gender = in.read_int();
        role.online = in.read_int();
        role.name = in.read_string();
        role.seedname = in.read_string();
        in.read_string();
    }
    if (in.failed()) return;
    login()._role_list = std::move(roles);

    // After a change of character the list comes once more, while the player looks at it or is on the way already.
    if (auto *selection = shown<SelectRole>(SELECT_ROLE_INDEX)) return selection->refresh();
    if (!LayerManager::getInstance().getShowLayerByIndex(LOGIN_INDEX)) return;
    if (login()._role_list.empty()) return LayerManager::getInstance().ShowCreateRoleView();
    LayerManager::getInstance().ShowSelectRoleView();
}

// Somebody is on the way into the world, or there already.
bool hasChosen() {
    LayerManager &layers = LayerManager::getInstance();
    const bool chooses = layers.getShowLayerByIndex(SELECT_ROLE_INDEX) || layers.getShowLayerByIndex(CREATE_ROLE_INDEX);
    return !chooses || layers.getShowLayerByIndex(RES_DOWNLOAD_INDEX);
}

const char *refusalOf(int result) {
    switch (result) {
        case CREATE_ROLE_NO_MORE:
            return cMSCCharCreateFailNomore;
        case CREATE_ROLE_NAME_REPEAT:
            return cMSCCharCreateFailDul;
        case CREATE_ROLE_NAME_ERROR:
            return cMSCCharCreateFailError;
        default:
            return cMSCCharCreateFailSystem;
    }
}

// Wire form: int result, text seed name of the new character.
void createRoleResult(Packet &in) {
    int result = in.read_int();
    std::string seedName = in.read_string();
    if (in.failed()) return;
    bool ofTheLastAsked = login().creations.answerMeansTheLast();
    if (result != CREATE_ROLE_SUCCESS) {
        engine::logInfo("no new character: %d", result);
        if (auto *creation = shown<CreateRole>(CREATE_ROLE_INDEX)) creation->refuse(refusalOf(result));
        return;
    }

    if (!ofTheLastAsked || hasChosen()) {
        if (shown<CreateRole>(CREATE_ROLE_INDEX)) LayerManager::getInstance().ShowSelectRoleView(true);
        return NetSend::GetRoleList();
    }
    RoleEntry role = login().newRole;
    role.seedname = seedName;
    login()._role_list.push_back(role);
    info().character_name_ = role.name;
    info().seed_name_ = seedName;
    const Edition &edition = BuildConfig::get().edition;
    centre::reportRole(role.name, seedName, edition.codesFromPlatform ? 0 : role.level);
    if (edition.reportsUsers) centre::reportUser(role.name);
    LayerManager::getInstance().showLoadResView();
}

// Wire form: int result.
void resDeleteRole(Packet &in) {
    int result = in.read_int();
    auto *selection = shown<SelectRole>(SELECT_ROLE_INDEX);
    if (in.failed()) return;
    bool ofTheLastAsked = login().deletions.answerMeansTheLast();
    if (!selection) return NetSend::GetRoleList();
    result == 100 ? selection->deleteSuccess(ofTheLastAsked) : selection->deleteFail();
}

// A guest has no characters to choose from. Wire form: text session's id.
void notifyYouKeSessionID(Packet &in) {
    std::string session = in.read_string();
    if (in.failed()) return;
    login().forgetAccount();
    login()._login_account = session;
    login()._youke_flag = true;
    signedIn();
    LayerManager &layers = LayerManager::getInstance();
    if (!layers.getShowLayerByIndex(RES_LOADING_INDEX) && !layers.getGameView()) layers.showLoadResView();
}

const Handlers rows{
    {cResConnectServer, ResConnectServer}, {cResAuthenticate, CheckLogin},
    {cResListCharacter, ResRoleList},      {cResCreateCharacter, createRoleResult},
    {cResDeleteCharacter, resDeleteRole},  {cNotifyYouKeSessionID, notifyYouKeSessionID},
};

}  // namespace

}  // namespace GameClient
