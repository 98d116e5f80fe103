/*
 * Lets the player choose job, gender and name, and asks the server for the character. Job buttons,
 * touches on a half of the screen and the random choice on entry all go through setRoleInfo, which
 * brings texts, figures, name line and voice into agreement. create checks the name, leaves the
 * wanted character with LoginController and sends the request. The timer tagged CREATING then
 * serves both as time limit and as the sign that an answer is pending.
 */
#include "app/game/login/CreateRole.h"

#include <algorithm>
#include <utility>

#include "app/game/audio/GameAudio.h"
#include "app/game/loading/ResLoading.h"
#include "app/game/login/CentreService.h"
#include "app/game/login/FloatingText.h"
#include "app/game/login/HeroFigure.h"
#include "app/game/login/JobPosters.h"
#include "app/game/login/Landscape.h"
#include "app/game/login/LoginController.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/scenes/LayerManager.h"
#include "app/ui/FrameEffect.h"
#include "app/ui/Later.h"
#include "app/ui/Question.h"
#include "engine/audio/Audio.h"
#include "engine/core/Engine.h"
#include "engine/core/Random.h"
#include "engine/scene/ScreenWatch.h"
#include "engine/ui/Panel.h"
#include "native/world/GameData.h"

using namespace engine;
using resmng::SEX_FEMALE, resmng::SEX_MALE;

namespace {

constexpr int CREATION_MUSIC = 7002;
// The first two are action tags, by which a running step or wait is found and stopped; ABOVE is
// the layer of the message box.
constexpr int STEPPING = 1, CREATING = 2, ABOVE = 10;
constexpr double ANSWER_TIME = 8;  // seconds until a creation counts as refused
constexpr Vec2 FLOOR{-30, 150};    // from the middle of the screen's lower edge: halfway between the two columns
constexpr float NAME_LINE = 170;   // below this height a touch is meant for the name or the start
constexpr ui::FrameEffect START{"start_game_001", "start_game_001%d.png", 1, 14, 0.1};

const Screen row{resmng::CREATE_ROLE_INDEX, [] { return std::make_shared<CreateRole>(); }};

struct JobButton {
    const char *name;
    int job;
};
constexpr JobButton JOB_BUTTONS[]{
    {"Button_zs", resmng::CARRER_ZS}, {"Button_fs", resmng::CARRER_FS}, {"Button_ds", resmng::CARRER_DS}};

int chance(int low, int high) {
    return Engine::get().random().between(low, high);
}

}  // namespace

CreateRole::CreateRole()
    : jobs_("interface/UI_Create_JobSelect"),
      line_("interface/UI_Create_NameRand"),
      start_("interface/UI_Create_Start1"),
      name_(line_, SEX_MALE) {
    coverScreen(*this);
    add(std::make_shared<Landscape>(Landscape::Hour::Dawn));
    add(fallingPetals());
    circle_ = add(circleOfSigns());
    moveWithScreen(*circle_);
    for (ui::LayoutView *part : {&jobs_, &line_, &start_})
        if (auto root = part->take()) centerOnScreen(*add(root, 2));

    // A job button also draws the gender anew, whereas a touch on a half keeps the job.
    for (const JobButton &button : JOB_BUTTONS)
        jobs_.onTap(button.name, [this, job = button.job] { setRoleInfo(job, chance(SEX_MALE, SEX_FEMALE)); });
    jobs_.onTap("Button_back", [] { LayerManager::getInstance().ShowSelectRoleView(true); });
    start_.onTap("Button_gamestart_cr", [this] { create(); });
    if (Widget *button = start_.get("Button_gamestart_cr")) button->add(START.looping(), -1);

    // A touch beside the controls chooses the figure of its half.
    for (int gender : {SEX_MALE, SEX_FEMALE}) {
        auto *area = add(std::make_shared<Panel>());
        followScreen(*area, [area, gender](Size screen) {
            // On a screen of 1136 by 640 each half is 568 by 470 and begins at height 170.
            area->setSize({screen.width / 2, screen.height - NAME_LINE});
            area->setPosition(gender == SEX_MALE ? 0 : screen.width / 2, NAME_LINE);
        });
        area->setName(gender == SEX_MALE ? "Panel_male" : "Panel_female");
        ui::onQuietTap(area, [this, gender] { setRoleInfo(job_, gender); });
    }
}

void CreateRole::onEnter() {
    GameAudio::playMusic(CREATION_MUSIC);
    ui::later(*this, 1, ResLoading::paintNext);  // after this screen's own art
    GameData::s_game_state = resmng::GAME_STATE_CREATE;
    // Every number between the two job constants can be drawn, so each has to be a job with a
    // poster.
    setRoleInfo(chance(resmng::CARRER_ZS, resmng::CARRER_DS), chance(SEX_MALE, SEX_FEMALE));
    centre::reportStep(13, "createrole");
}

void CreateRole::onExit() {
    // Otherwise the voice of the last chosen figure could go on over the next screen.
    Engine::get().audio().stopEffects();
}

void CreateRole::refuse(const char *reason) {
    // The wait ends first, so the player can try again while the reason is still on show.
    waitForAnswer(false);
    showFloatingText(*this, reason);
}

void CreateRole::setRoleInfo(int job, int gender) {
    // The first call has to count as a new job, because only then does showFigures create the
    // figures that it goes on to use.
    bool newJob = job != job_;
    // Both fields are set before showFigures, which reads them itself and through spotOf.
    job_ = job;
    gender_ = gender;
    const JobPoster &poster = posterOf(job);
    for (const JobButton &button : JOB_BUTTONS)
        if (Widget *widget = jobs_.get(button.name)) widget->setFocused(button.job == job);
    jobs_.setText("Label_jobname", poster.name);
    jobs_.setText("Label_motto", poster.motto);
    jobs_.setText("Label_story", poster.story);
    jobs_.setPercent("Bar_attack", poster.attack, 5);
    jobs_.setPercent("Bar_defence", poster.defence, 5);
    jobs_.setPercent("Bar_ease", poster.ease, 5);

    showFigures(newJob);
    name_.setGender(gender);
    // Silences the previous choice, so that quick changes don't let several voices overlap.
    Engine::get().audio().stopEffects();
    GameAudio::playSound(poster.voice(gender));
}

// Where the figure of this gender stands: the other one further aside, but never behind a column.
Vec2 CreateRole::spotOf(int gender) const {
    constexpr float CHOSEN = 80, OTHER = 140;
    constexpr float COLUMNS = 488, FIGURE = 160;  // the widths of both columns, and of who isn't chosen
    float middle = Engine::get().center().x;
    // With the middle at 568 the other figure stands 140 aside. At 400 only 400 - 324 = 76 are
    // left, and it moves in that far. The chosen one keeps its 80.
    float aside = gender == gender_ ? CHOSEN : std::min(OTHER, middle - (COLUMNS + FIGURE) / 2);
    return Vec2{middle + (gender == SEX_MALE ? -aside : aside), 0} + FLOOR;
}

// Both stand there; the chosen one steps forward into the light.
void CreateRole::showFigures(bool newJob) {
    constexpr double STEP = 0.15;
    const JobPoster &poster = posterOf(job_);
    // Works on the addresses of both members, so that a new figure can be stored in place.
    for (auto [figure, gender] : {std::pair{&male_, SEX_MALE}, {&female_, SEX_FEMALE}}) {
        // A change of gender alone keeps both figures and merely moves them; a new job replaces
        // them.
        if (newJob) {
            if (*figure) (*figure)->remove();
            HeroFigure *hero = *figure = add(std::make_shared<HeroFigure>(poster.figure(gender)));
            // Asks spotOf at each change of the screen, so the place suits whoever is chosen by
            // then, not at creation.
            followScreen(*hero, [this, hero, side = gender](Size) { hero->setPosition(spotOf(side)); });
        }
        bool chosen = gender == gender_;
        (*figure)->setZ(chosen ? 1 : 0);
        (*figure)->setLit(chosen);
        (*figure)->stopByTag(STEPPING);
        // Starts from wherever the figure is at the moment, so a choice made in the middle of a
        // step turns it around without a jump. The tag lets the next choice stop this one.
        Action step = parallel({moveTo(STEP, spotOf(gender)), scaleTo(STEP, chosen ? 0.95f : 0.72f)});
        (*figure)->run(ease(Easing::SineOut, step), STEPPING);
        // The circle changes places at once, while the figure takes its step to reach it.
        if (chosen) circle_->setPosition(spotOf(gender));
    }
}

// One character at a time, so that the answer is about this one.
void CreateRole::waitForAnswer(bool waits) {
    start_.setBright("Button_gamestart_cr", !waits);
    // Stops the old timer in either case: an answer in time must not be followed by a refusal, and
    // a new wait gets its full eight seconds.
    stopByTag(CREATING);
    if (waits)
        ui::later(
            *this, ANSWER_TIME, [this] { refuse(resmng::cMSCCharCreateFailSystem); }, CREATING);
}

void CreateRole::create() {
    // A running timer means that a request is still open, and further taps do nothing until it
    // ends.
    if (isRunning(CREATING)) return;
    std::string name = name_.text();
    // Only the first fault found is shown, and an empty name comes before one that is too long.
    const char *wrong = name.empty() ? "请输入用户名" : name_.isTooLong() ? "名字不能超过6个汉字" : nullptr;
    if (wrong) return ui::showPopupIn(*this, ui::messageBox(wrong), ABOVE);

    RoleEntry &role = LoginController::getInstance().newRole;
    // Clears whatever an earlier attempt left in the entry before the three known values go in.
    role = {};
    role.name = name;
    role.job = job_;
    role.gender = gender_;
    LoginController::getInstance().creations.ask();
    NetSend::creatRole(name, job_, gender_);
    // The wait starts only here, so a name turned down above leaves the button usable.
    waitForAnswer(true);
}
