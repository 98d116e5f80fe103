#include "app/game/panel/events/ActivityNoticePanel.h"

#include "app/game/data/Activities.h"
#include "app/game/model/UserDataInfo.h"
#include "app/ui/GoTo.h"

namespace {

constexpr int DEMON_SQUARE = 1, DEMON_HALL = 2;  // their keeper names them last
constexpr int BATTLEFIELD_TAB = 5;

}  // namespace

ActivityNoticePanel::ActivityNoticePanel(int id, const std::string &message, CloseCallback close)
    : FeaturePanel(std::move(close),
                   id == WORLD_BOSS ? "interface/UI_ActivityNotice_BOSS" : "interface/UI_ActivityNotice_BG",
                   id == WORLD_BOSS ? "Button_closeWin" : "Button_Imbusy") {
    if (id == WORLD_BOSS) {
        showWorldBoss();
    } else {
        showActivity(id, message);
    }
}

void ActivityNoticePanel::showActivity(int id, const std::string &message) {
    const data::Activity &activity = *data::propActivity.find(id);
    view().setText("Label_ActivityName", activity.name);
    view().setText("Label_Begin", message);
    if (!activity.icon_img.empty()) view().setPicture("ImageView_ActivityIcon", "#" + activity.icon_img);
    view().onTap("Button_GoNow", [this, id] {
        goTo(id);
        close();
    });
}

void ActivityNoticePanel::showWorldBoss() {
    view().onTap("Button_Imbusy", [this] {
        openPanel(resmng::WORLD_BOSS_INFO);
        close();
    });
}

void ActivityNoticePanel::goTo(int id) {
    if (id == BATTLEFIELD) return ui::GoTo::panel(resmng::WORLD_BOSS_INFO, BATTLEFIELD_TAB).go();
    if (id == DEMON_SQUARE || id == DEMON_HALL) info().NPC_TALK_PERCERNT_POS = 100;
    const data::MapPoint &entrance = data::propActivity.find(id)->point;
    if (!entrance.map.empty()) ui::GoTo::walk({entrance.map, entrance.x, entrance.y}).go();
}
