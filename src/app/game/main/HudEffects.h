// What passes over the screen: gains, losses, level-ups, hits, fireworks, big messages. Everything here leaves by
// itself; bursts are spread out.
#pragma once

#include <memory>
#include <string>

#include "app/game/main/HudPart.h"
#include "app/resmng/PanelKeyType.h"
#include "app/ui/TimedQueue.h"

class StageDirector;
enum class Speaker : uint8_t;
struct NetItem;

class HudEffects : public HudPart {
public:
    explicit HudEffects(GameUILayer &hud);

    void showExpAction(int amount);                  // floats up
    void playFadeMsgRight(const std::string &text);  // list of gains and losses
    void onGetItem(const NetItem &item);             // flies into the bag
    void showFadeMsg();                              // takes what waits in fade_out_msg
    void changeRoleGS(int before);                   // combat power; rolls from what it was, unless 0
    void playLevelUpEffect(int level);
    void challengeOpenLevel(int level);                      // a challenge that this level opens
    void showTaskState(int kind, const std::string &title);  // 1 taken, 2 done
    void showAchieve(const std::string &name, int points);
    void playMissEffect(unsigned actor);
    void playYanHua(int effect);  // fireworks

private:
    StageDirector &stage() const;
    engine::Node *floatUp(std::shared_ptr<engine::Node> node, Speaker speaker);
    void playExpAction(int amount);
    void doPlayFadeMsgRight(const std::string &text);
    void showGetItemEffect(const std::string &icon);
    void showOpenedChallenge(const std::string &name, const std::string &picture);
    engine::Node *enterFadeMsg();
    engine::Node *enterAchievement(const std::string &name, int points);
    engine::Node *enterTaskStamp(int kind, const std::string &title);
    void shave();  // shakes the screen
    void throwSparks(engine::Vec2 from);
    engine::Vec2 placeOf(resmng::PanelKey key, engine::Vec2 otherwise) const;

    ui::TimedQueue<int> experience_;
    ui::TimedQueue<std::string> gains_, icons_;
    std::weak_ptr<engine::Node> lastExperience_, lastGain_;  // one of each can be seen at a time
    bool is_in_play_msg = false;
};
