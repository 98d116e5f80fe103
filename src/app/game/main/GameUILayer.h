// The HUD: all controls of the running game, and every open panel. It is made anew at each map entry; others find it
// through LayerManager, message handlers through Hud.h.
//
// Each part of the screen is a class of its own beside this one. Here stand the operations that others call, handed on
// to their parts. Most of them say that something in the client state has changed, which the HUD then shows anew; those
// with arguments show something that passes. This list doesn't grow: a new part enters itself (HudPart.h), and is
// called through hudPart<Part>().
#pragma once

#include <memory>
#include <string>

#include "app/ui/Hud.h"

class AttackModes;
class AutoSigns;
class Badges;
class BottomSkillLayer;
class ChatLine;
class ControlPanel;
class ErrorInfoPanel;
class ExpBar;
class GamePromptLayer;
class HudEffects;
class MapFrame;
class PlayerHead;
class RewardTip;
class SafeAreaOutline;
class TargetHeads;
class TopBar;
struct NetItem;

class GameUILayer : public ui::Hud {
public:
    explicit GameUILayer(GamePromptLayer &promptLayer);
    ~GameUILayer() override;

    void onEnter() override;

    SafeAreaOutline *safe_area_;  // on the ground, behind all layers

    // --- the parts
    Badges *badges;
    ControlPanel *stick;
    ChatLine *chat;
    TopBar *topBar;
    PlayerHead *head;
    AttackModes *attackModes;
    MapFrame *mapFrame;
    RewardTip *rewardTip;
    BottomSkillLayer *wheel;
    ExpBar *expBar;
    AutoSigns *autoSigns;
    TargetHeads *targets;
    HudEffects *effects;

    // --- open panels, one a key
    FeaturePanel *openPanel(resmng::PanelKey key, const PanelArgs &args = {}) override;
    bool addLayerTbl(resmng::PanelKey key, std::shared_ptr<FeaturePanel> panel, int layer = 1);  // false: refused
    FeaturePanel *getLayerTbl(resmng::PanelKey key) const;                                       // null: not open
    bool removeLayerTbl(resmng::PanelKey key);                                                   // false: not open
    void refreshPanel(resmng::PanelKey key);  // shows the client state anew
    void reMoveAllPanel();                    // but those of the dead and of a talk
    void panelOpened() override;

    // --- the main character
    void updateHPMPInfo();
    void updateExpInfo();
    void showExpAction(int amount);  // floats up
    void updateLevelInfo();
    void playLevelUpEffect(int level);
    void challengeOpenLevel(int level);
    void changeRoleGS(int before);  // combat power; rolls from what it was, unless 0
    void showAchieve(const std::string &name, int points);
    void updateMode();  // attack mode
    void updateVipIcon();
    void showRelivePanel();
    bool is_auto_relive = true;  // one may revive on the spot

    // --- items
    void playFadeMsgRight(const std::string &text);  // list of gains and losses
    void onGetItem(const NetItem &item);             // flies into the bag

    // --- the skill wheel
    void openAutoFight();                    // from here on the character fights by itself
    void updateItemIcon();                   // its four items
    void updateSpSkill();                    // the special ring's skill
    void onSkillChange(int skill, int tag);  // places what is new
    void setUpdateSkill(int skill);          // a sword skill was used or switched

    // --- tasks
    void showTaskState(int kind, const std::string &title);  // 1 taken, 2 done
    void showTaskArrow();                                    // points at the way to be there at once

    // --- the map and its fights
    void update_mini_npc();  // marks of the small map
    // Health of an actor that was hit; shown when it is the target.
    void showAimHP(unsigned actor, int oldHp, int hp, int maxHp);
    // A world boss, at the upper edge. A maximum of 0 is not known yet.
    void addBossLeftBlood(const std::string &name, int hp, int maxHp);
    void updateBossBlood(int hp);
    void closeBossBlood();
    void playMissEffect(unsigned actor);
    void playYanHua(int effect);  // fireworks

    // --- buttons and red dots
    void updateNtips(int count, resmng::PanelKey key) override;
    void ReloadAllNtips();
    void updateHeadNtips();
    void checkYuanShenAndShenLiTips();  // something to raise or to claim
    void updateFirstCharge();           // first or daily top-up, or none
    void addHuoDong();
    void addLeiJiXiaoFei();
    void updateNetWorkdPing(int lamp);  // 1 green, 2 yellow, else red

    // --- notices
    void updateChat(const std::string &channel) override;
    void showMessage(Message kind, const std::string &text) override;
    void showFadeMsg();  // takes what waits in fade_out_msg

    // --- the list of failures, open until the next map
    void openErrorInfoPanel();
    void addErrorInfo(const std::string &text);  // lost while it is closed

private:
    template <class Part>
    Part *build(engine::Vec2 corner, int z = 0);
    void askServer();

    ErrorInfoPanel *errorLog_ = nullptr;
    GamePromptLayer &promptLayer_;
};
