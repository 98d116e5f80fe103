// What passes over the screen: gains, losses, level-ups, hits, fireworks, big messages.
#pragma once

#include <string>

#include "app/game/main/HudPart.h"

struct NetItem;

class HudEffects : public HudPart {
public:
    using HudPart::HudPart;

    void showExpAction(int amount) {}
    void playLevelUpEffect(int level) {}
    void challengeOpenLevel(int level) {}
    void changeRoleGS(int before) {}                           // combat power; rolls from what it was, unless 0
    void playFadeMsgRight(const std::string &text) {}          // list of gains and losses
    void onGetItem(const NetItem &item) {}                     // flies into the bag
    void showTaskState(int kind, const std::string &title) {}  // 1 taken, 2 done
    void baoJiEffect() {}                                      // the main character hit critically
    void playMissEffect(unsigned actor) {}
    void playYanHua(int effect) {}  // fireworks
    void showFadeMsg() {}           // takes what waits in fade_out_msg
};
