/*
 * Shows one of two layouts by the notice's id, and on the go button tries to set out for the
 * event. When that succeeds the keeper's talk is prepared and the notice closes; otherwise
 * refused_ is called and it stays open.
 */
#include "app/game/panel/events/ActivityNoticePanel.h"

#include "app/game/data/Activities.h"
#include "app/game/panel/events/ActivityWays.h"

namespace {
constexpr int WORLD_BOSS = data::Activity::WORLD_BOSS_NOTICE;
}

ActivityNoticePanel::ActivityNoticePanel(int id, const std::string &message, CloseCallback close,
                                         std::function<void()> refused)
    : FeaturePanel(std::move(close),
                   id == WORLD_BOSS ? "interface/UI_ActivityNotice_BOSS" : "interface/UI_ActivityNotice_BG",
                   id == WORLD_BOSS ? "Button_closeWin" : "Button_Imbusy"),
      refused_(std::move(refused)) {
    if (id == WORLD_BOSS) {
        showWorldBoss();
    } else {
        showActivity(id, message);
    }
}

void ActivityNoticePanel::showActivity(int id, const std::string &message) {
    // The id must be in propActivity, as the result is used unchecked. The tap handler keeps a
    // reference into that table.
    const data::Activity &event = *data::propActivity.find(id);
    view().setText("Label_ActivityName", event.name);
    view().setText("Label_Begin", message);
    if (!event.icon_img.empty()) view().setPicture("ImageView_ActivityIcon", "#" + event.icon_img);
    view().onTap("Button_GoNow", [this, &event] { goNow(event); });
}

void ActivityNoticePanel::goNow(const data::Activity &event) {
    if (!activity::setOutFor(event)) return refused_();
    activity::prepareKeepersTalk(event);
    close();
}

// Button_Imbusy closes the ordinary layout but sets out in this one. The way is looked up under
// WORLD_BOSS, not under the notice's own id.
void ActivityNoticePanel::showWorldBoss() {
    view().onTap("Button_Imbusy", [this] { goNow(*data::propActivity.find(data::Activity::WORLD_BOSS)); });
}
