// The HUD: all controls of the running game, and every open panel. It is made anew at each map entry; others find it
// through LayerManager, message handlers through Hud.h.
//
// Most operations say that something in the client state has changed, which the HUD then shows anew; those with
// arguments show something that passes.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "app/resmng/PanelKeys.h"
#include "app/resmng/Texts.h"
#include "engine/scene/Node.h"

class ErrorInfoPanel;
class FeaturePanel;
struct NetItem;
struct NetTask;

class GameUILayer : public engine::Node {
public:
    GameUILayer();

    // What lies above what, from back to front.
    engine::Node *bg_layer_;      // the HUD's own controls
    engine::Node *bottom_layer_;  // panels
    engine::Node *middle_layer_;
    engine::Node *top_layer_;
    engine::Node *msg_layer_;  // questions, the error log, what passes by

    // --- open panels, one a key
    bool addLayerTbl(resmng::PanelKey key, std::shared_ptr<FeaturePanel> panel);  // false: one is open already
    FeaturePanel *getLayerTbl(resmng::PanelKey key) const;                        // null: not open
    bool removeLayerTbl(resmng::PanelKey key);                                    // false: not open
    void refreshPanel(resmng::PanelKey key);                                      // shows the client state anew
    void openPanel(resmng::PanelKey key, const std::string &tab = {}) { note("openPanel", key, tab); }

    // --- the main character
    void updateHPMPInfo() { note("updateHPMPInfo"); }
    void updateExpInfo() { note("updateExpInfo"); }
    void showExpAction(int amount) { note("showExpAction", amount); }  // floats up
    void updateLevelInfo() { note("updateLevelInfo"); }
    void playLevelUpEffect(int level) { note("playLevelUpEffect", level); }
    void playSystemOpen(int level) { note("playSystemOpen", level); }  // what this level unlocks
    void challengeOpenLevel(int level) { note("challengeOpenLevel", level); }
    void changeRoleGS(int before) { note("changeRoleGS", before); }  // combat power; rolls from what it was, unless 0
    void updateMode() { note("updateMode"); }                        // attack mode
    void updateVipIcon() { note("updateVipIcon"); }
    void showRelivePanel() { note("showRelivePanel"); }
    bool is_auto_relive = true;

    // --- items
    void playFadeMsgRight(const std::string &text) { note("playFadeMsgRight", text); }  // list of gains and losses
    void onGetItem(const NetItem &item);                                                // flies into the bag
    // Offers to use a new item; kind 0 only when its type is one for that, 1 in any case.
    void showQuickItemUse(int position, int typeId, int kind) { note("showQuickItemUse", position, typeId, kind); }
    void addBetterEquip(int position, int typeId) { note("addBetterEquip", position, typeId); }
    void updateMedal() { note("updateMedal"); }

    // --- the skill wheel
    void updateItemIcon() { note("updateItemIcon"); }                              // its four items
    void updateSpSkill() { note("updateSpSkill"); }                                // the special ring's skill
    void onSkillChange(int skill, int tag) { note("onSkillChange", skill, tag); }  // places what is new
    void setUpdateSkill(int skill) { note("setUpdateSkill", skill); }              // a sword skill was used or switched

    // --- tasks and team, at the left side
    void updateQuickTask(const NetTask &task);    // an ordinary one
    void updateQuickSingle(const NetTask &task);  // a stage for one player, with its time and its way out
    void freshYbBtn(const NetTask &task);         // the escort's
    void updateTaskTips() { note("updateTaskTips"); }
    void showTaskState(int kind, const std::string &title) { note("showTaskState", kind, title); }  // 1 taken, 2 done
    void followBranchTask() { note("followBranchTask"); }  // walks to the first one, as a tap on its row does
    void updateTeamBoard() { note("updateTeamBoard"); }
    void onHpChange(const std::string &member, int hp) { note("onHpChange", member, hp); }

    // --- the map and its fights
    void update_mini_npc() { note("update_mini_npc"); }  // marks of the small map
    // Health of an actor that was hit; shown when it is the target.
    void showAimHP(unsigned actor, int oldHp, int hp, int maxHp) { note("showAimHP", actor, oldHp, hp, maxHp); }
    void baoJiEffect() { note("baoJiEffect"); }  // the main character hit critically
    void playMissEffect(unsigned actor) { note("playMissEffect", actor); }
    void playYanHua(int effect) { note("playYanHua", effect); }  // fireworks
    void showCollectProcess(const std::string &name, int seconds) { note("showCollectProcess", name, seconds); }
    void breakCollect() { note("breakCollect"); }
    void collectSuccess(const std::string &name) { note("collectSuccess", name); }

    // --- buttons and red dots
    void updateNtips(int count, resmng::PanelKey key) { note("updateNtips", count, key); }  // on above 0
    void ReloadAllNtips() { note("ReloadAllNtips"); }
    void updateHeadNtips() { note("updateHeadNtips"); }
    void checkYuanShenAndShenLiTips() { note("checkYuanShenAndShenLiTips"); }  // something to raise or to claim
    void updateFirstCharge() { note("updateFirstCharge"); }                    // first or daily top-up, or none
    void addHuoDong() { note("addHuoDong"); }
    void addLeiJiXiaoFei() { note("addLeiJiXiaoFei"); }
    void updateNetWorkdPing(int lamp) { note("updateNetWorkdPing", lamp); }  // 1 green, 2 yellow, else red
    void startGiftTime() { note("startGiftTime"); }                          // counts down to the next online gift

    // --- notices
    void updateChat(const std::string &channel) { note("updateChat", channel); }  // a new line
    void showFadeMsg() { note("showFadeMsg"); }                                   // takes what waits in fade_out_msg
    void showActivityNotice(int id, const std::string &text) { note("showActivityNotice", id, text); }
    void marryBroadast(const std::string &name) { note("marryBroadast", name); }
    void showNewGuide(int kind) { note("showNewGuide", kind); }
    void checkSystemBotton() { note("checkSystemBotton"); }  // what the guides played so far let the player see

    // --- inside instances
    void addRewardList(const std::vector<std::pair<std::string, int>> &rewards);  // item names and amounts
    void updateZhanYaoLing() { note("updateZhanYaoLing"); }
    void onEnterSYT(const resmng::Fields &state) { note("onEnterSYT", state.text(0)); }  // demon tower
    void updateSYT(const resmng::Fields &state) { note("updateSYT", state.text(0)); }
    // Battlefield: 1 scores of both sides and the leader, 2 the own score and kills.
    void showSMZCJiFen(int kind, const resmng::Fields &scores) { note("showSMZCJiFen", kind, scores.text(0)); }
    void showHejiuProcess(const std::string &label, int milliseconds) { note("showHejiuProcess", label, milliseconds); }
    void breakHejiu() { note("breakHejiu"); }

    // --- the list of failures, open until the next map
    void openErrorInfoPanel();
    void addErrorInfo(const std::string &text);  // lost while it is closed

    // What the HUD was told and can't show yet, and the short messages, for tests: "playLevelUpEffect 12".
    std::vector<std::string> told;
    template <class... Values>
    void note(std::string what, const Values &...values) {
        ((what += ' ', what += word(values)), ...);
        if (told.size() >= 100) told.erase(told.begin());
        told.push_back(std::move(what));
    }

private:
    static const std::string &word(const std::string &text) { return text; }
    static std::string word(int64_t number) { return std::to_string(number); }

    std::map<resmng::PanelKey, std::shared_ptr<FeaturePanel>> ui_layer_tbl_;
    ErrorInfoPanel *errorLog_ = nullptr;
};
