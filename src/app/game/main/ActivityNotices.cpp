#include "app/game/main/ActivityNotices.h"

#include "app/game/data/Activities.h"
#include "app/game/main/GameUILayer.h"
#include "app/game/main/MapFrame.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/events/ActivityNoticePanel.h"
#include "app/resmng/Constants.h"
#include "app/ui/Later.h"
#include "engine/scene/ScreenWatch.h"
#include "native/role/GameRole.h"

namespace {

constexpr int LOWEST_LEVEL = 31;
constexpr double LIFETIME = 300;
constexpr int NOTICE = 217, NOTICE_Z = 51;
constexpr engine::Vec2 MIDDLE{-350, -74};  // from the upper right corner

bool concernsRole(int id) {
    const int level = role().mLevel;
    if (level < LOWEST_LEVEL) return false;
    if (id == ActivityNoticePanel::WORLD_BOSS) return true;
    if (id == ActivityNoticePanel::BATTLEFIELD) return resmng::isShowSzzc(level, info().zhuan_sheng_level);
    const data::Activity *activity = data::propActivity.find(id);
    return activity && level >= activity->need_level;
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
    auto *notice = hud_.msg_layer_->add(std::make_shared<ActivityNoticePanel>(id, text, [this] { finish(); }), NOTICE_Z, NOTICE);
    engine::followScreen(*notice, [this, notice](engine::Size screen) {
        notice->setScale(hud_.global_ui_scale_);
        notice->setPosition(engine::Vec2{screen.width, screen.height} + MIDDLE * hud_.global_ui_scale_);
    });
    ui::later(*this, LIFETIME, [this] { finish(); }, NOTICE);
}

bool ActivityNotices::removeActivityNotice() {
    return hud_.msg_layer_->removeByTag(NOTICE);
}

void ActivityNotices::finish() {
    stopByTag(NOTICE);
    if (removeActivityNotice()) hud_.mapFrame->fold(false);
    info().activity_notice_info.reset();
}
