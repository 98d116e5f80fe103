#include "app/game/panel/tasks/NewGuidePanel.h"

#include "app/game/main/AutoSigns.h"
#include "app/game/panel/items/BetterEquipment.h"
#include "app/game/panel/tasks/HighLightArea.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Hud.h"
#include "app/ui/Later.h"
#include "app/ui/Panels.h"
#include "engine/core/Engine.h"
#include "engine/scene/ScreenWatch.h"
#include "engine/ui/ScrollView.h"

using namespace engine;

namespace {

constexpr int DEPTH = 250, BEHIND_PANELS = -1;
constexpr float HIT_SHARE = 0.8f;  // of the area, from its lower left corner
constexpr double POLL_GAP = 0.3;
constexpr int MOST_POLLS = 10;
constexpr int WAITING = 1;

// By a window's own explanation, which takes all touches while it lasts.
bool isCovered(const ui::Hud &hud) {
    return hud.children().back()->z() > DEPTH;
}

// Nobody can scroll under a tour.
void scrollIntoView(const Node &target) {
    for (Node *around = target.parent(); around; around = around->parent()) {
        auto *view = dynamic_cast<ScrollView *>(around);
        if (!view) continue;
        Rect area = target.screenArea();
        float below = -view->ownPoint({area.x, area.y}).y;
        float above = view->ownPoint({area.x, area.top()}).y - view->size().height;
        if (below > 1 && above < 0) view->setOffset(view->offset() + Vec2{0, below});
        if (above > 1 && below < 0) view->setOffset(view->offset() - Vec2{0, above});
    }
}

}  // namespace

NewGuidePanel::NewGuidePanel(ui::Hud &hud, int tour, size_t &step)
    : Guide(hud), tour_(tour), steps_(guide::stepsOf(tour)), step_(step) {}

// Nobody is taught in the middle of a talk, nor should he improve what he is about to take off. Who walks on without an
// answer to the offer is taught at once.
bool NewGuidePanel::mayStart() const {
    if (findPanel(resmng::NPC_TALK_INFO)) return false;
    const bool improvesWorn = tour_ == guide::SMELTER_TOUR || tour_ == guide::INLAY_TOUR;
    return !improvesWorn || BetterEquipment::inBag().empty() || AutoSigns::checkAutoAction() != AutoSigns::None;
}

void NewGuidePanel::start() {
    setName("NewGuidePanel");
    light_ = add(std::make_shared<HighLightArea>());
    ui::LayoutView skip("interface/UI_Guide_Skip");
    ui::onTap(skip.root(), [this] { nextStep(); });
    pinToScreen(*add(skip.take()), {1, 1});

    listen([this](const Touch &touch) { return !passing_ && !isOnTarget(touch.start); });
    hud_.addChild(shared(), DEPTH);
    run(repeatForever(engine::call([this] { followTarget(); })));
    showStep();
}

// A touch that is let through is not heard of otherwise.
void NewGuidePanel::onEnter() {
    observer_ = Engine::get().touches().observe([this](const Touch &touch) { touchBegan(touch); });
}

void NewGuidePanel::onExit() {
    Engine::get().touches().stopObserving(observer_);
}

void NewGuidePanel::showStep() {
    stopByTag(WAITING);
    is_lock = false;
    if (step_ >= steps_.size()) return end();
    if (step().before) step().before();
    followTarget();
}

void NewGuidePanel::nextStep() {
    ++step_;
    showStep();
}

// A townsman may speak at any time, as when a walk ends: he is heard after the tour.
void NewGuidePanel::putOffTalk() {
    FeaturePanel *talk = findPanel(resmng::NPC_TALK_INFO);
    if (!talk || !talk->visible()) return;
    talk->setZ(BEHIND_PANELS);
    talk->setVisible(false);
    atEnd([talk = talk->weak_from_this()] {
        if (const auto waiting = talk.lock()) waiting->setVisible(true);
    });
}

void NewGuidePanel::followTarget() {
    putOffTalk();
    if (is_lock) return;
    Node *target = step().target();
    if (!target) return end();
    scrollIntoView(*target);
    area_ = target->screenArea();
    float cut = std::min(step().cutLeft * hud_.global_ui_scale_, area_.width / 2);
    area_.x += cut;
    area_.width -= cut;
    light_->lightUp(area_);
}

bool NewGuidePanel::isOnTarget(Vec2 point) const {
    return !is_lock && Rect{area_.x, area_.y, area_.width * HIT_SHARE, area_.height * HIT_SHARE}.contains(point);
}

void NewGuidePanel::touchBegan(const Touch &touch) {
    passing_ = isOnTarget(touch.start) && !isCovered(hud_);
    if (!passing_) return;
    is_lock = true;
    light_->putOut();
    ui::later(*this, 0, [this] { passing_ = false; });
    ui::later(
        *this, step().delay, [this] { awaitNextStep(MOST_POLLS); }, WAITING);
}

// What doesn't come is not waited for for ever: the next step will find nothing.
void NewGuidePanel::awaitNextStep(int triesLeft) {
    if (triesLeft == 0 || !step().ready || step().ready()) return nextStep();
    ui::later(
        *this, POLL_GAP, [this, triesLeft] { awaitNextStep(triesLeft - 1); }, WAITING);
}
