#include "app/game/main/ActivityNotices.h"

#include "app/game/data/Activities.h"
#include "app/game/main/GameUILayer.h"
#include "app/game/main/MapFrame.h"
#include "app/game/main/TopBar.h"
#include "app/game/model/OpenTimes.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/events/ActivityNoticePanel.h"
#include "app/ui/Later.h"
#include "app/ui/StepAside.h"
#include "native/role/GameRole.h"

namespace {

constexpr int LOWEST_LEVEL = 31;
constexpr double LIFETIME = 300;
constexpr int NOTICE = 217, NOTICE_Z = 51;
constexpr ui::HudPlace AS_TOP_BAR{corner::TOP_RIGHT, {-414, -38}}, BELOW_TARGET{corner::TOP, {60, -188}};

// A window hides what has displaced the top bar anyway, and has only its title up there.
ui::HudPlace placeOn(const GameUILayer &hud) {
    return hud.topBar->displaced() && !ui::windowAt(hud, BELOW_TARGET.on(hud)) ? BELOW_TARGET : AS_TOP_BAR;
}

bool concernsRole(int id) {
    if (role().mLevel < LOWEST_LEVEL) return false;
    const data::Activity *activity = data::propActivity.find(id);
    return activity ? resmng::isShowItem(*activity) : id == data::Activity::WORLD_BOSS_NOTICE;
}

const HudPartRow row = hudPartRow<ActivityNotices>(corner::TOP_RIGHT);

}  // namespace

void ActivityNotices::onEnter() {
    HudPart::onEnter();
    if (const std::optional<ActivityNotice> pending = info().activity_notice_info)
        showActivityNotice(pending->id, pending->text);
}

void ActivityNotices::showActivityNotice(int id, const std::string &text) {
    if (!concernsRole(id)) return;
    info().activity_notice_info = {id, text};
    if (hud_.msg_layer_->childByTag(NOTICE)) return;

    hud_.mapFrame->fold(true);
    auto notice = std::make_shared<ActivityNoticePanel>(id, text, [this] { finish(); });
    ui::keepAt(hud_, *hud_.msg_layer_->add(notice, NOTICE_Z, NOTICE), [this] { return placeOn(hud_); });
    ui::later(
        *this, LIFETIME, [this] { finish(); }, NOTICE);
}

bool ActivityNotices::removeActivityNotice() {
    return hud_.msg_layer_->removeByTag(NOTICE);
}

void ActivityNotices::finish() {
    stopByTag(NOTICE);
    if (removeActivityNotice()) hud_.mapFrame->fold(false);
    info().activity_notice_info.reset();
}
