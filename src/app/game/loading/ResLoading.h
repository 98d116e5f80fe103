// Between the choice of a character and the world: what the world shows first is loaded while the bar tells how far it
// is. Then the character enters; the first map takes this screen's place.
#pragma once

#include "app/ui/LayoutView.h"
#include "engine/scene/Node.h"

class ResLoading : public engine::Node {
public:
    ResLoading();
    void onEnter() override;

    static void paintNext();  // its background, while the player still looks at the characters

    void enterWorld();  // as soon as everything is loaded and the server has accepted the session

private:
    void LoadTbl();
    void loaded();
    void LoadFinishCallback();

    ui::LayoutView view_;
    int total_num_ = 0, cur_num_ = 0;
    bool finished_ = false, entered_ = false;
};
