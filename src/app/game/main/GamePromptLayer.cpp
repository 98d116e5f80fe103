/*
 * Shows passing messages in four ways: toasts low on the screen, a stack of news in the middle, a
 * single piece of news and a rolling strip. Toasts wait in toasts_ and step brings them on one
 * after another, calling itself again while there are more to show. The stack shows its labels at
 * once and moves the older ones up. StageDirector is asked for place and room, and beside an open
 * window stacked news joins the toasts. The strip is polled by a timer that takes the next text
 * when the last has rolled out.
 */
#include "app/game/main/GamePromptLayer.h"

#include "app/game/main/StageDirector.h"
#include "app/game/model/UserDataInfo.h"
#include "app/ui/Hud.h"
#include "app/ui/Later.h"
#include "engine/core/Engine.h"
#include "engine/scene/ScreenWatch.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"

using namespace engine;

namespace {

constexpr double FADE_IN = 0.3, TOAST_STAY = 0.8, MOVE = 0.2;
constexpr float TOAST_HEIGHT = 195, TOAST_RISE = 50, TOAST_STEP = 40;
constexpr Size SMALLEST_TOAST{280, 36}, TOAST_MARGIN{48, 8};

constexpr Size NEWS_MARGIN{120, 6};  // the plate fades towards its ends

constexpr double STACK_STAY = 2;
constexpr size_t STACK_SIZE = 5;
constexpr float STACK_FOOT = 100, STACK_STEP = 45;
constexpr int STACK_MOVE = 1;

constexpr double SINGLE_STAY = 2, SINGLE_FADE = 1;

constexpr float ROLL_HEIGHT = 32, ROLL_SPEED = 90;  // points a second

// Beside an open window there is room for one voice only.
bool isCrowded() {
    const auto *stage = hudPart<StageDirector>();
    return stage && stage->window();
}

}  // namespace

GamePromptLayer::GamePromptLayer() : toastPlace_(add(std::make_shared<Node>())) {
    toastPlace_->setSize(SMALLEST_TOAST);
    toastPlace_->setAnchor({0.5, 0.5});
    toastPlace_->setVisible(false);
    pinToScreen(*toastPlace_, {0.5, 0}, {0, TOAST_HEIGHT});
    run(every(0.1, [this] { showRollMsg(); }));
}

// --- toasts

void GamePromptLayer::addToast(const std::string &text) {
    // A text still waiting, or shown last and not yet pushed on, is not said twice. While
    // stepping_ is set, the step already due will pick the new toast up; a second chain would
    // hurry them.
    if (text.empty() || isSaid(text)) return;
    toastPlace_->setVisible(true);
    if (auto *stage = hudPart<StageDirector>()) stage->place(Speaker::Toasts, *toastPlace_);
    toasts_.push_back({text});
    if (!stepping_) step();
}

bool GamePromptLayer::isSaid(const std::string &text) const {
    return std::ranges::any_of(toasts_, [&](const Toast &toast) { return toast.age == 0 && toast.text == text; });
}

// Those on the screen move up, the oldest leaves and the next one comes. When none is left to come, all leave.
void GamePromptLayer::step() {
    const auto *stage = hudPart<StageDirector>();
    const bool crowded = isCrowded() || (stage && stage->isStanding(Speaker::Offer));  // the next would lie on the hero
    auto next = std::find_if(toasts_.begin(), toasts_.end(), [](const Toast &toast) { return !toast.shown; });
    stepping_ = next != toasts_.end();
    for (auto toast = toasts_.begin(); toast != next; ++toast) {
        if (!crowded) toast->shown->run(moveBy(MOVE, {0, TOAST_STEP}));
        // At age 2 a toast leaves. Normally A is at 1 when B comes and leaves at C, so two are
        // seen together; when crowded, or with nothing more to come, a toast gets 2 at once.
        toast->age += stepping_ && !crowded ? 1 : 2;
    }
    // Comes after the loop, so the new toast neither moves nor ages in the step that shows it.
    if (stepping_) next->shown = showToast(next->text);
    for (; !toasts_.empty() && toasts_.front().age >= 2; toasts_.pop_front()) {
        toasts_.front().shown->run(sequence({fadeOut(MOVE), removeSelf()}));
    }
    if (stepping_) return ui::later(*this, FADE_IN + TOAST_STAY, [this] { step(); });
    // Waits for the leaving toasts to fade, and keeps the place visible if another was added
    // meanwhile.
    ui::later(*this, MOVE, [this] { toastPlace_->setVisible(!toasts_.empty()); });
}

Node *GamePromptLayer::showToast(const std::string &text) {
    auto label = std::make_shared<Label>(text, 20, Color{252, 239, 209, 255});
    float widest = Engine::get().screen().width - 120;
    if (label->size().width > widest) label->setArea({widest, 0}, HAlign::Center);
    auto *plate = toastPlace_->add(std::make_shared<ImageView>("tip.png"));
    plate->setSliced(true);
    plate->setSize({std::max(SMALLEST_TOAST.width, label->size().width + TOAST_MARGIN.width),
                    label->size().height + TOAST_MARGIN.height});
    // Starts 50 points low, and the rise below brings it to the foot of the place while it fades
    // in.
    plate->align({0.5, 0}, {SMALLEST_TOAST.width / 2, -TOAST_RISE});
    plate->add(label)->align({0.5, 0.5}, {0, 0});
    plate->setOpacity(0);
    plate->run(parallel({fadeIn(FADE_IN), moveBy(FADE_IN, {0, TOAST_RISE})}));
    return plate;
}

// --- news in the middle

std::shared_ptr<Node> GamePromptLayer::newsPlate(const std::string &text) const {
    auto label = std::make_shared<Label>(text, 24, Color{0, 255, 0, 255});
    label->setStyle({.size = label->fontSize(), .bold = true});
    label->setOutline(1);
    auto plate = std::make_shared<ImageView>("#img_name_bg.png");  // green alone vanishes on grass
    plate->setSliced(true);
    plate->setSize({label->size().width + NEWS_MARGIN.width, label->size().height + NEWS_MARGIN.height});
    plate->add(label)->align({0.5, 0.5}, {0, 0});
    return plate;
}

void GamePromptLayer::addStacked(const std::string &text) {
    if (isCrowded()) return addToast(text);
    if (stack_.size() >= STACK_SIZE) {
        stack_.front()->remove();
        stack_.erase(stack_.begin());
    }
    Vec2 foot = Engine::get().center() + Vec2{0, STACK_FOOT};
    for (size_t i = 0; i < stack_.size(); ++i) {
        // With two labels already there, the older goes to 90 points above the foot and the other
        // to 45, which frees the foot for the new one.
        Vec2 place = foot + Vec2{0, STACK_STEP * float(stack_.size() - i)};
        // Stops only the move: fading in and the timed removal carry no STACK_MOVE tag and must go
        // on.
        stack_[i]->stopByTag(STACK_MOVE);
        stack_[i]->run(sequence({delay(MOVE), engine::moveTo(MOVE, place)}), STACK_MOVE);
    }
    Node *label = add(newsPlate(text));
    pinToScreen(*label, {0.5, 0.5}, {0, STACK_FOOT - STACK_STEP});
    stack_.push_back(label);
    label->setOpacity(0);
    label->run(fadeIn(FADE_IN));
    label->run(engine::moveTo(FADE_IN, foot), STACK_MOVE);
    label->run(sequence({delay(FADE_IN + STACK_STAY), call([this, label] {
                             // Out of the list before it is removed, so that stack_ holds no label
                             // that is gone.
                             std::erase(stack_, label);
                             label->remove();
                         })}));
}

void GamePromptLayer::showSingle(const std::string &text) {
    auto *stage = hudPart<StageDirector>();
    stage->withdraw(Speaker::News);
    stage->announce(Speaker::News, [this, text] {
        Node *plate = add(newsPlate(text));
        plate->run(sequence({delay(SINGLE_STAY), fadeOut(SINGLE_FADE), removeSelf()}));
        return plate;
    });
}

// --- announcements

bool GamePromptLayer::showRollMsg() {
    const auto *stage = hudPart<StageDirector>();
    const bool hasRoom = !stage || stage->hasRoomToRoll();
    // Without room the strip leaves the scene but rolling_ keeps it, and it is added again when
    // there is room.
    if (rolling_ && hasRoom != (rolling_->parent() != nullptr)) hasRoom ? addChild(rolling_) : rolling_->detach();
    if (rolling_ || !hasRoom) return false;
    // Asked for only when it can be shown at once, so no text is taken while there is no room for
    // it.
    std::string text = info().getRollMsg();
    if (text.empty()) return false;

    float width = Engine::get().screen().width;
    auto strip = std::make_shared<Panel>(Size{width, ROLL_HEIGHT});
    strip->setBackground("#new_announcement_bg.png");
    strip->setClipping(true);
    addChild(strip);
    rolling_ = strip;
    auto *label = strip->add(std::make_shared<Label>(text, 22, Color{255, 255, 0, 255}));
    label->align({0, 0.5}, {width, ROLL_HEIGHT / 2});
    // From beyond the right edge to beyond the left: a label of 340 on a screen of 1280 goes 1620
    // points in 18 seconds.
    float way = width + label->size().width;
    label->run(sequence({moveBy(way / ROLL_SPEED, {-way, 0}),  //
                         call([this] { std::exchange(rolling_, nullptr)->remove(); })}));
    return true;
}
