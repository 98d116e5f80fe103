/*
 * Loads the game screen's pictures and then sends the chosen character into the world. Each
 * picture that arrives raises a counter; the last one triggers the sheets and tables and then
 * enterWorld. That method also needs a signed-in session, so it has to be called again when the
 * session comes later than the pictures. The background can be drawn ahead by paintNext, which
 * leaves its number for the next screen to use up.
 */
#include "app/game/loading/ResLoading.h"

#include <iterator>

#include "app/BuildConfig.h"
#include "app/game/data/SimpleItem.h"
#include "app/game/login/LoginController.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/LocalStorage.h"
#include "app/scenes/LayerManager.h"
#include "app/ui/Later.h"
#include "app/ui/SoftSprite.h"
#include "engine/core/Engine.h"
#include "engine/core/Random.h"
#include "engine/graphics/Pictures.h"
#include "engine/scene/ScreenWatch.h"
#include "native/model/CacheData.h"

using namespace engine;

namespace {

const Screen row{resmng::RES_LOADING_INDEX, [] { return std::make_shared<ResLoading>(); }};

constexpr const char *TIPS[]{
    "通关锁妖塔可快速冲级！",         "加入行会，是生存之根本！", "行会争霸活动可获得巨额经验！",
    "挑战试炼之塔，可获得大量装备！", "积分神器，助你称霸全服！", "每日副本与循环任务，可助你快速升级！",
};
constexpr int BACKGROUNDS = 4;   // login_bkg2 to login_bkg5
constexpr double PATIENCE = 20;  // seconds until the world counts as out of reach

// Sheets of the game screen, with their pictures.
constexpr const char *SHEETS[]{"skill",     "number",     "UI_Main1",  "UI_Main3", "UI_Main4",  "biaoche",
                               "UI_Common", "UI_Common1", "buff",      "biaoqing", "vipimg",    "nametitle",
                               "bianqiang", "img_vip",    "soulpower", "godpower", "vip_yueka", "qibao"};
constexpr const char *ITEM_SHEETS[]{"item", "item1"}, *FIRE_SHEET = "firebg";  // are not waited for

std::string sheet(const char *name, const char *suffix) {
    return std::string("interface/plist/") + name + suffix;
}

int nextChance = 0;  // decides the next background and tip; 0: not drawn yet

int backgroundOf(int chance) {
    // A chance of 7 gives 7 % 4 + 2 = 5, so login_bkg5.jpg; the same 7 picks the second of the six
    // tips.
    return chance % BACKGROUNDS + 2;
}
std::string pictureOf(int chance) {
    return "interface/big_pucture/login_bkg" + std::to_string(backgroundOf(chance)) + ".jpg";
}

}  // namespace

void ResLoading::paintNext() {
    // Starts at 1 because 0 means that nothing is drawn yet.
    nextChance = Engine::get().random().between(1, 100000);
    // The result is ignored: this only gets the picture under way before the constructor asks for
    // the same path.
    Engine::get().pictures().loadAsync(pictureOf(nextChance), [](bool) {});
}

ResLoading::ResLoading() : view_("interface/UI_Loading") {
    if (!nextChance) paintNext();
    // Taking the number resets it to 0, so the screen after this one draws again.
    int chance = std::exchange(nextChance, 0), background = backgroundOf(chance);
    centerOnScreen(*add(std::make_shared<ui::SoftSprite>(pictureOf(chance))));
    auto *logo = add(std::make_shared<Sprite>("interface/big_pucture/login_logo.png"));
    logo->setScale(0.6f);
    // Backgrounds 4 and 5 have the logo in the upper right corner, the others in the upper left.
    bool right = background >= 4;
    logo->setAnchor({right ? 1.f : 0.f, 1});
    pinToScreen(*logo, logo->anchor(), {right ? -16.f : 16.f, -10});
    if (auto root = view_.take()) {
        root->setAnchor({0.5, 0.5});
        pinToScreen(*add(root), {0.5, 0}, {0, 100});
    }
    view_.setText("Label_tips", TIPS[size_t(chance) % std::size(TIPS)]);
    view_.setVisible("Label_tips", BuildConfig::get().edition.loadingTips);
}

void ResLoading::onEnter() {
    // The time runs from the screen's entry, loading included; sending the request to enter
    // doesn't restart it.
    ui::later(*this, PATIENCE, [] { LayerManager::getInstance().showDisconnectPanel(); });
    for (const char *name : ITEM_SHEETS) Engine::get().pictures().loadSheet(sheet(name, ".plist"));
    LoadTbl();
}

void ResLoading::LoadTbl() {
    // Stands before the first request, since loaded divides by it and compares with it.
    total_num_ = int(std::size(SHEETS));
    for (const char *name : SHEETS)
        CacheData::getInstance().AsyncLoadData(sheet(name, ".png"), [weak = weak_from_this()] {
            // A picture may arrive when the screen is already gone; the weak pointer then yields
            // nothing and the arrival is dropped.
            if (auto self = std::static_pointer_cast<ResLoading>(weak.lock())) self->loaded();
        });
}

void ResLoading::loaded() {
    // Rounded up: the first of 18 pictures shows 6 %, the seventeenth 95 %, and 100 % appears only
    // with the last.
    int percent = (++cur_num_ * 100 + total_num_ - 1) / total_num_;
    view_.setPercent("Bar_progress", percent, 100);
    view_.setText("Label_progress", std::to_string(percent) + " %");
    if (cur_num_ == total_num_) LoadFinishCallback();
}

void ResLoading::LoadFinishCallback() {
    // The sheets follow only after every one of their pictures has reported back.
    for (const char *name : SHEETS) Engine::get().pictures().loadSheet(sheet(name, ".plist"));
    Engine::get().pictures().loadSheet(sheet(FIRE_SHEET, ".plist"));
    resmng::load_some_tbl();
    finished_ = true;
    enterWorld();
}

void ResLoading::enterWorld() {
    LoginController &login = LoginController::getInstance();
    // The order matters: entered_ is set only if the first two tests pass, so a call that comes
    // too early doesn't use up the single entry.
    if (!finished_ || !login.isSignedIn || std::exchange(entered_, true)) return;
    UserDataInfo &info = UserDataInfo::getInstance();
    if (login._youke_flag) {  // has no name yet; who played before stays known
        info.character_name_.clear(), info.seed_name_.clear();
        return NetSend::onEnterGame("", "");
    }
    NetSend::onEnterGame(info.character_name_, info.seed_name_);
    // Remembered for the next start; the branch above returns before this and leaves the stored
    // names alone.
    resmng::localStorage().set("last_role_name", info.character_name_);
    resmng::localStorage().set("last_role_seedname", info.seed_name_);
}
