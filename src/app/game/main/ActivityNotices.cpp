/*
 * The current notice is activity_notice_info in the shared info, and the panel under the tag
 * NOTICE shows it; later ones wait in NextNotices. showActivityNotice fills an empty place or
 * queues, show builds the panel and starts the timer of awaitEnd, and finish removes the panel and
 * shows the next. The info is kept apart from the panel, so onEnter can build the panel again from
 * it.
 */
#include "app/game/main/ActivityNotices.h"

#include "app/game/data/Activities.h"
#include "app/game/main/GameUILayer.h"
#include "app/game/main/MapFrame.h"
#include "app/game/main/StageDirector.h"
#include "app/game/main/TopBar.h"
#include "app/game/model/OpenTimes.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/events/ActivityNoticePanel.h"
#include "engine/scene/TapSense.h"
#include "native/role/GameRole.h"

namespace {

constexpr int LOWEST_LEVEL = 31;
constexpr double LIFETIME = 300;
constexpr int NOTICE = 217, NOTICE_Z = 51;

bool concernsRole(int id) {
    if (role().mLevel < LOWEST_LEVEL) return false;
    const data::Activity *activity = data::propActivity.find(id);
    return activity ? resmng::isShowItem(*activity) : id == data::Activity::WORLD_BOSS_NOTICE;
}

// Those that came while another one was on the screen.
struct NextNotices {
    std::vector<ActivityNotice> all;
};

// The one on the screen, once the player has tried to go there and could not.
struct WantedNotice {
    int id = 0;
};

bool isWanted() {
    const std::optional<ActivityNotice> &shown = info().activity_notice_info;
    return shown && stateOf<WantedNotice>().id == shown->id;
}

bool isOver(const ActivityNotice &notice) {
    const bool isWorldBoss = notice.id == data::Activity::WORLD_BOSS_NOTICE;
    // The world boss notice has a number of its own, so its status is asked for under that of the
    // activity.
    return !resmng::getActivityStatus(isWorldBoss ? data::Activity::WORLD_BOSS : notice.id);
}

std::optional<ActivityNotice> takeNext() {
    stateOf<WantedNotice>() = {};
    std::vector<ActivityNotice> &next = stateOf<NextNotices>().all;
    // Events can end while their notices wait, so those are dropped when a turn comes, not when
    // they are queued.
    std::erase_if(next, isOver);
    if (next.empty()) return std::nullopt;
    const ActivityNotice first = next.front();
    next.erase(next.begin());
    return first;
}

const HudPartRow row = hudPartRow<ActivityNotices>(corner::TOP_RIGHT);

}  // namespace

void ActivityNotices::onEnter() {
    hud_.topBar->follow([this] { takePlace(); });
    std::optional<ActivityNotice> &shown = info().activity_notice_info;
    if (shown && isOver(*shown)) shown = takeNext();
    if (shown) show();
}

void ActivityNotices::showActivityNotice(int id, const std::string &text) {
    if (!concernsRole(id)) return;
    std::optional<ActivityNotice> &shown = info().activity_notice_info;
    if (hud_.bg_layer_->childByTag(NOTICE)) {
        // A repeat of the notice on the screen is dropped. Reading shown is possible here because
        // the info is set before show adds the panel, and finish removes the panel before it
        // changes the info.
        if (shown->id != id) stateOf<NextNotices>().all.push_back({id, text});
        return;
    }
    shown = {id, text};
    show();
}

void ActivityNotices::show() {
    const ActivityNotice &shown = *info().activity_notice_info;
    hud_.mapFrame->fold(true);
    const auto keep = [this, id = shown.id] {
        stateOf<WantedNotice>().id = id;
        awaitEnd();
    };
    auto notice = std::make_shared<ActivityNoticePanel>(
        shown.id, shown.text, [this] { finish(); }, keep);
    engine::TapSense::get().letSleep(*hud_.bg_layer_->add(notice, NOTICE_Z, NOTICE));
    // This has to follow the adding, since takePlace finds the panel by its tag.
    takePlace();
    awaitEnd();
}

void ActivityNotices::awaitEnd() {
    const auto look = [this] {
        if (!isWanted() || isOver(*info().activity_notice_info)) finish();
    };
    stopByTag(NOTICE);
    // An unwanted notice ends at the first look, after LIFETIME. A wanted one is looked at each
    // second and ends with its event. Both use one tag, so keep can swap the long wait for the
    // short one.
    run(engine::every(isWanted() ? 1 : LIFETIME, look), NOTICE);
}

void ActivityNotices::takePlace() {
    const Speaker place = hud_.topBar->displaced() ? Speaker::EventBelowTarget : Speaker::Event;
    if (engine::Node *notice = hud_.bg_layer_->childByTag(NOTICE)) hud_.part<StageDirector>()->place(place, *notice);
}

bool ActivityNotices::removeActivityNotice() {
    return hud_.bg_layer_->removeByTag(NOTICE);
}

void ActivityNotices::finish() {
    stopByTag(NOTICE);
    const bool wasShown = removeActivityNotice();
    info().activity_notice_info = takeNext();
    if (info().activity_notice_info) return show();
    // The map unfolds when no notice follows, and is left as it is if there was none to remove.
    if (wasShown) hud_.mapFrame->fold(false);
}
