/*
 * Queues lessons and plays their guides one at a time. The list in the client state holds every
 * lesson not yet seen to its end, while waiting_ and playing_ hold the guide objects made for
 * them. watch runs every 0.1 seconds and after each new lesson: it strikes off a guide that has
 * ended, interrupts one if the character is dead, and otherwise starts the next. onEnter rebuilds
 * the queue from the list, so a lesson cut short by leaving is taught anew.
 */
#include "app/game/panel/tasks/Guides.h"

#include "app/game/main/Badges.h"
#include "app/game/main/BottomSkillLayer.h"
#include "app/game/main/ControlPanel.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/items/ItemOffers.h"
#include "app/game/panel/tasks/ControlIntro.h"
#include "app/game/panel/tasks/GuideState.h"
#include "app/game/panel/tasks/GuideTours.h"
#include "app/game/panel/tasks/ItemIntro.h"
#include "app/game/panel/tasks/NewGuidePanel.h"
#include "app/game/panel/tasks/SkillIntro.h"
#include "app/game/panel/tasks/UnlockPopup.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Hud.h"
#include "native/role/GameRole.h"

using namespace resmng;
using namespace guide;

namespace {

constexpr double WATCH_GAP = 0.1;
constexpr size_t MOST_WAITING = 12;
constexpr int NO_BEGINNER = 40;  // level

const HudPartRow row = hudPartRow<Guides>(corner::BOTTOM_LEFT);

}  // namespace

Guides::Guides(GameUILayer &hud) : HudPart(hud) {
    run(engine::every(WATCH_GAP, [this] { watch(); }));
}

void Guides::onEnter() {
    for (const Lesson &lesson : stateOf<Lessons>().all) waiting_.push_back({lesson, guideFor(lesson)});
}

void Guides::onExit() {
    // A guide that has ended since the last watch is struck off now, or it would be taught again
    // on the next entry.
    noteEnd();
}

void Guides::showNewGuide(int tour) {
    teach({TOUR, tour});
}

void Guides::playGuide(int kind, int argument) {
    if (!GUIDE_OPEN) return;
    setGuideInfo(kind, argument);
    if (kind == SYSTEM_AUTO_USE) layers().part<ItemOffers>()->showUseView(argument);
    if (kind == SYSTEM_OPEN_CONTROL || kind == SYSTEM_OPEN_SKILL || kind == SYSTEM_SHOW_ITEM) teach({kind, argument});
    layers().part<Badges>()->updateHeadNtips();
}

void Guides::playSystemOpen(int level) {
    layers().part<ItemOffers>()->removeQuickUses();
    if (openedAt(level)) teach({UNLOCKED, level});
}

void Guides::checkSystemBotton() {
    // The step 0 has no meaning here: for the controls getGuideInfo only asks whether the kind is
    // on the list.
    bool shown = !GUIDE_OPEN || getGuideInfo(SYSTEM_OPEN_CONTROL, 0) || role().mLevel >= NO_BEGINNER;
    layers().part<ControlPanel>()->setVisible(shown);
    layers().part<BottomSkillLayer>()->setVisible(shown);
}

bool Guides::isInGuide() const {
    return isPlaying() && dynamic_cast<UnlockPopup *>(playing_.guide.get());
}

bool Guides::isPlaying() const {
    // playing_ keeps the guide after it has left the scene, so a guide without a parent is one
    // that has ended but is not yet noted.
    return playing_.guide && playing_.guide->parent();
}

void Guides::teach(const Lesson &lesson) {
    // Comes first, so that a lesson which has just ended no longer counts as a duplicate and can
    // be taught again.
    noteEnd();
    std::vector<Lesson> &lessons = stateOf<Lessons>().all;
    // The list includes the lesson being taught. With 12 entries one more is accepted, with 13 it
    // is refused.
    if (lessons.size() > MOST_WAITING || std::ranges::count(lessons, lesson)) return;
    lessons.push_back(lesson);
    waiting_.push_back({lesson, guideFor(lesson)});
    watch();
}

std::shared_ptr<Guide> Guides::guideFor(const Lesson &lesson) {
    const int argument = lesson.argument;
    switch (lesson.kind) {
        case SYSTEM_OPEN_CONTROL:
            return std::make_shared<ControlIntro>(layers());
        case SYSTEM_OPEN_SKILL:
            return std::make_shared<SkillIntro>(layers(), argument);
        case SYSTEM_SHOW_ITEM:
            return std::make_shared<ItemIntro>(layers(), argument);
        case UNLOCKED:
            // The dereference relies on playSystemOpen, which queues this kind only for a level
            // that opens something.
            return std::make_shared<UnlockPopup>(layers(), *openedAt(argument), [this, argument] {
                if (openedAt(argument)->key == SOULPROTECT_INFO) showNewGuide(SOUL_TOUR);
            });
        default:
            // A tour without an entry in the map gets one here, at step 0.
            return std::make_shared<NewGuidePanel>(layers(), argument, play_guide_index[argument]);
    }
}

// By itself: it has been seen.
void Guides::noteEnd() {
    if (!playing_.guide || isPlaying()) return;
    std::erase(stateOf<Lessons>().all, playing_.lesson);
    playing_ = {};
}

void Guides::interrupt() {
    if (!isPlaying()) return;
    const Lesson lesson = playing_.lesson;
    playing_.guide->end();
    // Cleared at once, since noteEnd would otherwise take the interrupted guide for one that was
    // seen and strike its lesson off.
    playing_ = {};
    if (lesson.kind == TOUR) play_guide_index[lesson.argument] = 0;
    waiting_.push_front({lesson, guideFor(lesson)});
}

void Guides::watch() {
    noteEnd();
    if (!role().alive() || findPanel(RELIVE_INFO)) return interrupt();
    if (isPlaying()) return;
    // A guide that may not start yet does not hold up those behind it.
    auto next = std::ranges::find_if(waiting_, [](const Planned &planned) { return planned.guide->mayStart(); });
    if (next == waiting_.end()) return;
    // Copied before the erase, which makes next invalid.
    playing_ = *next;
    waiting_.erase(next);
    playing_.guide->start();
}
