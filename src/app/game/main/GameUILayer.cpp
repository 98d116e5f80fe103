/*
 * Builds the HUD's parts and hands each operation on to the part that does the work. The
 * constructor makes the parts in a fixed order and keeps plain pointers to those that outside
 * callers need; afterwards these are used without a null check, so no operation may be called
 * before it has finished. Panels go to the panel keeper that panels points to, and passing
 * messages go to the prompt layer, which belongs to the game view and must outlive this layer.
 * Some operations reach several parts, because one change in the client state shows in more than
 * one place.
 */
#include "app/game/main/GameUILayer.h"

#include "app/game/main/AttackModes.h"
#include "app/game/main/AutoSigns.h"
#include "app/game/main/Badges.h"
#include "app/game/main/BottomSkillLayer.h"
#include "app/game/main/ChatLine.h"
#include "app/game/main/ControlPanel.h"
#include "app/game/main/ExpBar.h"
#include "app/game/main/GamePromptLayer.h"
#include "app/game/main/HudEffects.h"
#include "app/game/main/MapFrame.h"
#include "app/game/main/NearButton.h"
#include "app/game/main/PlayerHead.h"
#include "app/game/main/RewardTip.h"
#include "app/game/main/SafeAreaOutline.h"
#include "app/game/main/SceneTouch.h"
#include "app/game/main/TargetHeads.h"
#include "app/game/main/TopBar.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/system/ErrorInfoPanel.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/OpenPanels.h"
#include "app/ui/RedDots.h"
#include "engine/scene/TapSense.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"
#include "native/world/NetMap.h"

using namespace corner;
using namespace resmng;

namespace {

// From some maps the dead have to leave.
bool checkIsCanReliveInMap(const std::string &map) {
    // These match the whole id, the names in the next list any part of it. So "v04" is refused
    // while a longer id such as "v041" is not, but "slzt" also shuts out "slzt2" or "a_slzt".
    for (const char *id : {"v0111", "v04", "vkinghome", "ymjt"})
        if (map == id) return false;
    for (const char *part : {"slzt", "zzmtd", "jzsd"})
        if (map.find(part) != std::string::npos) return false;
    return true;
}

}  // namespace

// The part receives this HUD while the HUD is still being built. The returned pointer owns
// nothing: once the local shared pointer is gone, the part lives by the share that the scene
// keeps.
template <class Part>
Part *GameUILayer::build(engine::Vec2 corner, int z) {
    auto part = std::make_shared<Part>(*this);
    addPart(part, corner, z);
    return part.get();
}

// The order counts. The part pointers have no value before their line here has run, so a part's
// constructor must not reach for one that is built further down; it may keep the HUD and ask
// later, as HudEffects does.
GameUILayer::GameUILayer(GamePromptLayer &promptLayer) : promptLayer_(promptLayer) {
    // At -1, so the controls, which stand at 0, come in front. GameView moves the outline each
    // frame together with the actors, which is why the pointer is public.
    safe_area_ = add(std::make_shared<SafeAreaOutline>(), -1);
    add(std::make_shared<SceneTouch>(*this), -1);

    badges = build<Badges>(BOTTOM_LEFT);
    stick = build<ControlPanel>(BOTTOM_LEFT, -1);
    chat = build<ChatLine>(BOTTOM);
    topBar = build<TopBar>(TOP_RIGHT);
    head = build<PlayerHead>(TOP_LEFT);
    attackModes = build<AttackModes>(TOP_LEFT);
    mapFrame = build<MapFrame>(TOP_RIGHT);
    rewardTip = build<RewardTip>(TOP_RIGHT);
    wheel = build<BottomSkillLayer>(BOTTOM_RIGHT);
    expBar = build<ExpBar>(BOTTOM_LEFT);
    autoSigns = build<AutoSigns>(CENTER);
    targets = build<TargetHeads>(TOP);
    effects = build<HudEffects>(BOTTOM_LEFT);
    // Held only in a local variable, as no operation here is handed on to it.
    Node *near = build<NearButton>(BOTTOM_LEFT);
    // These stay while the system menu hides the other controls.
    for (Node *part : std::initializer_list<Node *>{expBar, autoSigns, targets, near}) addChild(part->shared());
    // Parts that entered themselves, GiftClock for one, come after the fixed ones, so their
    // constructors find all the pointers above already set.
    for (const HudPartRow &row : HudPartRow::all()) addPart(row.make(*this), row.corner, row.z);

    // Worked out once, since a HUD serves a single map. The client state must therefore name the
    // new map before this layer is made; showRelivePanel reads the result later.
    is_auto_relive = checkIsCanReliveInMap(info().getNetMap().mMap_ID);
    // Comes after the rows, so that the parts which entered themselves are in place when the red
    // dots are counted.
    badges->ReloadAllNtips();
    askServer();
}

GameUILayer::~GameUILayer() = default;

// What it tells only when it is asked, after each map entry.
void GameUILayer::askServer() {
    NetSend::to_server(scriptmsg::c2s_getVitST);
    NetSend::ServerScript("activity");
}

// Messages that gathered in fade_out_msg while no HUD was there start here. One call is enough, as
// each message calls for the next when it ends.
void GameUILayer::onEnter() {
    Hud::onEnter();
    role().toBeSelected(true);
    effects->showFadeMsg();
}

// --- open panels

FeaturePanel *GameUILayer::openPanel(PanelKey key, const PanelArgs &args) {
    return panels->open(key, args);
}
bool GameUILayer::addLayerTbl(PanelKey key, std::shared_ptr<FeaturePanel> panel, int layer) {
    return panels->add(key, std::move(panel), layer);
}
FeaturePanel *GameUILayer::getLayerTbl(PanelKey key) const {
    return panels->get(key);
}
bool GameUILayer::removeLayerTbl(PanelKey key) {
    return panels->remove(key);
}
// GameView calls this on every second frame for the small map's panel, whether that is open or
// not, so a key without an open panel has to be harmless and cheap.
void GameUILayer::refreshPanel(PanelKey key) {
    panels->refresh(key);
}
void GameUILayer::reMoveAllPanel() {
    panels->removeAll();
}
// Folds the list of attack modes, so it doesn't stay unfolded once a panel opens.
void GameUILayer::panelOpened() {
    attackModes->show_attmodelist(false);
}

// The kinds differ in what happens when messages come fast: toasts wait their turn, stacked ones
// stand together, a single one takes the place of the last. A kind not named here shows nothing.
void GameUILayer::showMessage(Message kind, const std::string &text) {
    if (kind == Message::Toast) promptLayer_.addToast(text);
    if (kind == Message::Stacked) promptLayer_.addStacked(text);
    if (kind == Message::Single) promptLayer_.showSingle(text);
}

// --- what the parts do

// clang-format off
void GameUILayer::updateHPMPInfo() { head->updateHPMPInfo(); }
// A new level changes more than the number beside the head: red dots, the reward tip and the gift
// button depend on it too. Callers need only this one call, made after the client state holds the
// new level.
void GameUILayer::updateLevelInfo() {
    head->updateLevelInfo();
    badges->updateHeadNtips();  // many dots begin at a level
    rewardTip->checkYuanShenAndShenLiTips();
    resmng::updateNtips(GIFT_INFO_BTN);
}
void GameUILayer::updateVipIcon() { head->updateVipIcon(); }
void GameUILayer::updateNetWorkdPing(int lamp) { head->updateNetWorkdPing(lamp); }
void GameUILayer::updateMode() { attackModes->updateMode(); }
void GameUILayer::updateExpInfo() { expBar->updateExpInfo(); }

void GameUILayer::showExpAction(int amount) { effects->showExpAction(amount); }
void GameUILayer::playLevelUpEffect(int level) { effects->playLevelUpEffect(level); }
void GameUILayer::challengeOpenLevel(int level) { effects->challengeOpenLevel(level); }
// Takes the old value; the new one is read from the character, which must be updated first. The
// number at the head is refreshed even when the effect finds nothing to roll.
void GameUILayer::changeRoleGS(int before) {
    effects->changeRoleGS(before);
    head->updateUIGS();
}
void GameUILayer::showAchieve(const std::string &name, int points) { effects->showAchieve(name, points); }
void GameUILayer::playFadeMsgRight(const std::string &text) { effects->playFadeMsgRight(text); }
void GameUILayer::onGetItem(const NetItem &item) { effects->onGetItem(item); }
void GameUILayer::showTaskState(int kind, const std::string &title) { effects->showTaskState(kind, title); }
void GameUILayer::playMissEffect(unsigned actor) { effects->playMissEffect(actor); }
void GameUILayer::playYanHua(int effect) { effects->playYanHua(effect); }
void GameUILayer::showFadeMsg() { effects->showFadeMsg(); }

void GameUILayer::openAutoFight() { wheel->openAutoFight(); }
void GameUILayer::updateItemIcon() { wheel->updateItemIcon(); }
void GameUILayer::updateSpSkill() { wheel->updateSpSkill(); }
void GameUILayer::onSkillChange(int skill, int tag) { wheel->onSkillChange(skill, tag); }
void GameUILayer::setUpdateSkill(int skill) { wheel->setUpdateSkill(skill); }

void GameUILayer::showTaskArrow() { autoSigns->showTaskArrow(); }

void GameUILayer::update_mini_npc() { mapFrame->update_mini_npc(); }
void GameUILayer::showAimHP(unsigned actor, int oldHp, int hp, int maxHp) {
    targets->showAimHP(actor, oldHp, hp, maxHp);
}
void GameUILayer::addBossLeftBlood(const std::string &name, int hp, int maxHp) {
    targets->addBossLeftBlood(name, hp, maxHp);
}
void GameUILayer::updateBossBlood(int hp) { targets->updateBossBlood(hp); }
void GameUILayer::closeBossBlood() { targets->closeBossBlood(); }

void GameUILayer::updateNtips(int count, PanelKey key) { badges->updateNtips(count, key); }
void GameUILayer::ReloadAllNtips() { badges->ReloadAllNtips(); }
void GameUILayer::updateHeadNtips() { badges->updateHeadNtips(); }
void GameUILayer::checkYuanShenAndShenLiTips() { rewardTip->checkYuanShenAndShenLiTips(); }
void GameUILayer::updateFirstCharge() { topBar->updateFirstCharge(); }
void GameUILayer::addHuoDong() { topBar->addHuoDong(); }
void GameUILayer::addLeiJiXiaoFei() { topBar->addLeiJiXiaoFei(); }

void GameUILayer::updateChat(const std::string &channel) { chat->updateChat(channel); }
// clang-format on

void GameUILayer::showRelivePanel() {
    // Hands the panel the answer found at map entry, whether one may revive on the spot. When no
    // panel comes back there is nothing to give to TapSense.
    if (FeaturePanel *panel = openPanel(RELIVE_INFO, is_auto_relive)) engine::TapSense::get().letSleep(*panel);
}

// --- the list of failures

void GameUILayer::openErrorInfoPanel() {
    // Made at the first call and kept: a second call leaves the list and its lines as they are.
    // Nothing here sets the pointer back, so the list must not be removed by other means while
    // this HUD lives.
    if (!errorLog_) errorLog_ = msg_layer_->add(std::make_shared<ErrorInfoPanel>());
}
void GameUILayer::addErrorInfo(const std::string &text) {
    if (errorLog_) errorLog_->addInfo(text);
}
