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

void Guides::showNewGuide(int tour) {
    auto isThisTour = [tour](const std::shared_ptr<Guide> &guide) {
        auto *panel = dynamic_cast<NewGuidePanel *>(guide.get());
        return panel && panel->tour() == tour;
    };
    if ((isPlaying() && isThisTour(playing_)) || std::any_of(waiting_.begin(), waiting_.end(), isThisTour)) return;
    play(std::make_shared<NewGuidePanel>(layers(), tour, play_guide_index[tour]));
}

void Guides::playGuide(int kind, int argument) {
    if (!GUIDE_OPEN) return;
    setGuideInfo(kind, argument);
    if (kind == SYSTEM_OPEN_CONTROL) play(std::make_shared<ControlIntro>(layers()));
    if (kind == SYSTEM_OPEN_SKILL) play(std::make_shared<SkillIntro>(layers(), argument));
    if (kind == SYSTEM_AUTO_USE) layers().part<ItemOffers>()->showUseView(argument);
    if (kind == SYSTEM_SHOW_ITEM) play(std::make_shared<ItemIntro>(layers(), argument));
    layers().part<Badges>()->updateHeadNtips();
}

void Guides::playSystemOpen(int level) {
    layers().part<ItemOffers>()->removeQuickUses();
    const SystemLock *lock = openedAt(level);
    if (!lock) return;
    play(std::make_shared<UnlockPopup>(layers(), *lock, [this, lock] {
        if (lock->key == SOULPROTECT_INFO) showNewGuide(SOUL_TOUR);
    }));
}

void Guides::checkSystemBotton() {
    bool shown = !GUIDE_OPEN || getGuideInfo(SYSTEM_OPEN_CONTROL, 0) || role().mLevel >= NO_BEGINNER;
    layers().part<ControlPanel>()->setVisible(shown);
    layers().part<BottomSkillLayer>()->setVisible(shown);
}

bool Guides::isInGuide() const {
    return isPlaying() && dynamic_cast<UnlockPopup *>(playing_.get());
}

bool Guides::isPlaying() const {
    return playing_ && playing_->parent();
}

void Guides::play(std::shared_ptr<Guide> guide) {
    if (waiting_.size() < MOST_WAITING) waiting_.push_back(std::move(guide));
    watch();
}

void Guides::watch() {
    if (!role().alive() || findPanel(RELIVE_INFO)) {
        if (isPlaying()) playing_->end();
        return;
    }
    if (isPlaying()) return;
    auto next = std::find_if(waiting_.begin(), waiting_.end(), [](const auto &guide) { return guide->mayStart(); });
    if (next == waiting_.end()) return;
    playing_ = *next;
    waiting_.erase(next);
    playing_->start();
}
