/*
 * Turns wishes such as "visit" or "fight" into taps and strokes on what is in reach on the screen.
 * Each command asks a question again and again through keepTrying, with a glance before each try
 * in which game time passes. A try makes one move at most in the usual case and counts as
 * unfinished after it, so that the next one sees what the move has changed. Guides, offers and
 * notices are cleared before the wish itself. The moves become lines of the tour, run under the
 * line that gave the command.
 */
#include "tour/Gamer.h"

#include <algorithm>
#include <climits>
#include <cmath>
#include <span>

#include "app/game/model/TaskDesc.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/events/ActivityNoticePanel.h"
#include "app/game/panel/items/BetterEquipPanel.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Hud.h"
#include "app/ui/OpenPanels.h"
#include "engine/core/Engine.h"
#include "engine/net/Http.h"
#include "engine/ui/ScrollView.h"
#include "native/role/GameRole.h"
#include "native/world/GhostManager.h"
#include "tour/Reach.h"

using engine::Engine;
using engine::Node;
using engine::Tour;
using engine::Vec2;

namespace {

// Seconds. Within a glance a window has grown to its size.
constexpr double GLANCE = 0.3, PATIENCE = 10, LONGEST_SILENCE = 30, LONGEST_WALK = 90, LONGEST_FIGHT = 600;
constexpr const char *NEVER = "it doesn't come to that";
constexpr const char *AUTO_COMBAT = "Button_276878", *REVIVE_HERE = "ImageView_reliveboard/Button_confirm",
                     *REVIVE_AT_HOME = "ImageView_reliveboard/Button_cancel", *WEAR_WITHOUT_FUSING = "Button_Ensure_0";

// In the world only its last frame is drawn, which makes a long tour much cheaper. But a guide's light follows what
// was drawn, and time has to stand still while the web answers.
void glance() {
    Engine &engine = Engine::get();
    const bool hurries = ui::Hud::current() && !engine.http().isBusy() && !Tour::find("NewGuidePanel");
    if (hurries) return engine.advance(GLANCE);
    // Rounded, since the glance need not be a whole number of frames. Each wait without time lets
    // one frame pass.
    for (int frame = 0; frame < std::lround(GLANCE / Engine::FRAME_INTERVAL); ++frame)
        Tour::waitFor([] { return false; }, 0);
}

// A glance comes before each try.
bool keepTrying(double seconds, const std::function<bool()> &succeeds) {
    // Counts glances only, not the time that the moves themselves take. Ten seconds make 34 tries,
    // at 0, 0.3 and so on to 9.9; with zero seconds there is none.
    for (double spent = 0; spent < seconds; spent += GLANCE) {
        glance();
        if (succeeds()) return true;
    }
    return false;
}

bool tap(std::string_view widget) {
    return Tour::tap(widget).empty();
}

// The nearest ancestor of this kind, or null. The widget itself doesn't count.
template <class Kind>
Kind *around(const Node &widget) {
    for (Node *node = widget.parent(); node; node = node->parent())
        if (auto *found = dynamic_cast<Kind *>(node)) return found;
    return nullptr;
}

const Node *inReach(const std::function<bool(const Node &)> &wanted) {
    for (const Node *widget : touchableWidgets())
        if (wanted(*widget) && isInReach(*widget)) return widget;
    return nullptr;
}

bool closes(const Node &widget) {
    constexpr const char *WORDS[]{"close", "Close", "GuanBi", "Button_GB", "Button_Cancel", "Button_cancel"};
    // A part of the name is enough, so "Button_closeWin" fits by "close". Upper and lower case
    // differ, which is why both spellings are listed.
    return std::ranges::any_of(WORDS, [&](const char *word) { return widget.name().find(word) != std::string::npos; });
}

// "until WIDGET", "until gone WIDGET" or "until WIDGET = TEXT", as a question to ask again and again. Null: none of
// them.
std::function<bool()> goalOf(std::span<const std::string> words) {
    // The questions copy the span but not the strings in it, so they must not outlive the words of
    // the command.
    if (words.size() < 2 || words[0] != "until") return nullptr;
    if (words.size() == 2) return [=] { return Tour::find(words[1]) != nullptr; };
    // Comes after the case of two words, so that words[2] exists here. "until gone" alone asks for
    // a widget with the name "gone".
    if (words[1] == "gone") return [=] { return Tour::find(words[2]) == nullptr; };
    if (words.size() != 4 || words[2] != "=") return nullptr;
    return [=] {
        const Node *widget = Tour::find(words[1]);
        return widget && Tour::textOf(*widget) == words[3];
    };
}

bool seesFoes() {
    // The fallen may still be in the list; they are no foes any more.
    return std::ranges::any_of(info().getGhostManager().getGhostMonsterList(), &AliveGhost::alive);
}

// Behind its end it has no state.
int mainStep() {
    constexpr int STATES_A_STEP = 10;
    std::shared_ptr<NetTask> task = role().getTask(MAIN_TASK);
    // State 52 is step 5. Without a task the step is greater than any that can be asked for, which
    // ends the loop in follow.
    return task && task->mState > 0 ? task->mState / STATES_A_STEP : INT_MAX;
}

}  // namespace

Gamer::Gamer(Tour &tour) : tour_(tour) {
    using Command = std::string (Gamer::*)(const Words &);
    const std::pair<const char *, Command> commands[]{
        {"press", &Gamer::press}, {"accept", &Gamer::accept}, {"leave", &Gamer::leave},  {"visit", &Gamer::visit},
        {"fight", &Gamer::fight}, {"follow", &Gamer::follow}, {"tap on", &Gamer::tapOn}, {"repeat", &Gamer::repeat}};
    for (const auto &[name, command] : commands) {
        tour.addCommand(name, [this, command = command](const Words &words) {
            // Noted before the command runs, because its moves are lines of the tour themselves
            // and change what line() says.
            origin_ = tour_.line();
            return (this->*command)(words);
        });
    }
}

// --- the commands

std::string Gamer::press(const Words &words) {
    if (words.empty()) return "names no widget";
    const auto reached = goalOf(std::span(words).subspan(1));
    // What follows the widget is either a goal or a number of seconds: "press X 25" tries for 25
    // seconds, "press X" for PATIENCE.
    if (!reached) return pressOnce(words[0], words.size() > 1 ? std::atof(words[1].c_str()) : PATIENCE);
    auto once = [&] {
        // Asked before each tap, so that there is no tap too many once the goal is reached.
        if (reached()) return true;
        if (!clearTheWay()) tap(words[0]);
        return false;
    };
    return keepTrying(LONGEST_SILENCE, once) ? "" : NEVER;
}

std::string Gamer::pressOnce(const std::string &widget, double seconds) {
    // Stands only if each try went into clearing or scrolling. Otherwise the reason of the last
    // tap is told.
    std::string hindrance = "something else keeps coming in between";
    auto once = [&] {
        // A widget that isn't there gives scrollTo nothing to do; the tap then fails and says why.
        if (clearTheWay() || scrollTo(Tour::find(widget))) return false;
        hindrance = Tour::tap(widget);
        return hindrance.empty();
    };
    return keepTrying(seconds, once) ? "" : hindrance;
}

std::string Gamer::repeat(const Words &words) {
    constexpr int MOST_ROUNDS = 30;
    const auto reached = words.empty() ? nullptr : goalOf(std::span(words).subspan(1));
    if (!reached) return "can't be understood";
    for (int round = 0; round < MOST_ROUNDS; ++round) {
        // A round that fails ends it all: only the luck may be bad, not the way. The goal is asked
        // after the round, so the file is played at least once.
        if (!tour_.runText("include " + words[0], "round " + std::to_string(round))) return tour_.failure();
        if (reached()) return {};
    }
    return NEVER;
}

std::string Gamer::accept(const Words &) {
    auto once = [this] {
        // One answer for each try, since the next offer may take the place of this one. Guides
        // come first because they can lie above the offers.
        if (followGuide() || tap(WEAR_WITHOUT_FUSING) || answerOffer("Button_offer") || answerOffer("Button_accept"))
            return false;
        const bool isCovered = Tour::find("Button_offer") != nullptr;  // by a window's backdrop
        return isCovered || info().better_equip_list_.empty();
    };
    return keepTrying(PATIENCE, once) ? "" : "the offers don't end";
}

std::string Gamer::leave(const Words &) {
    // Each window closed costs a try, and the look at the next one comes a glance later. Only a
    // bare Hud with nothing left to clear is the end.
    auto once = [this] { return !clearTheWay() && (isBareHud() || (!closeWindow() && isBareHud())); };
    return keepTrying(PATIENCE, once) ? "" : "no button leads away from this screen";
}

std::string Gamer::visit(const Words &words) {
    if (words.size() != 1) return "needs a name";
    const std::string &name = words[0];
    if (std::string failure = leave({}); !failure.empty()) return failure;
    // Auto-combat would lead him away again; taps on the ground end it.
    keepTrying(PATIENCE, [this] { return !Tour::find("Panel_fighting") || !tapAt(role().getSceenPosition()); });
    leave({});  // whoever stood there has spoken
    // The first tap leads to the large map, the second picks the name in its list of townsmen.
    for (const std::string &widget : {std::string("Panel_field"), "ListView_npclist/text:" + name})
        if (std::string failure = pressOnce(widget, PATIENCE); !failure.empty()) return failure;
    auto talks = [&] {
        // Neither the open map nor the walk is an answer yet.
        if (findPanel(resmng::MINI_MAP_INFO) || role().m_bAutoMove) return false;
        // Any open window counts as his answer, which is why the others had to be closed before
        // the walk.
        if (!ui::Hud::current()->panels->keys().empty()) return true;
        if (!clearTheWay()) tapActor(name);
        return false;
    };
    return keepTrying(LONGEST_WALK, talks) ? "" : "he doesn't answer";
}

std::string Gamer::tapOn(const Words &words) {
    if (words.size() != 1) return "needs a name";
    return keepTrying(PATIENCE, [&] { return !clearTheWay() && tapActor(words[0]); }) ? "" : "is not here";
}

std::string Gamer::fight(const Words &words) {
    // Without this wait, "no foe in sight" would be true at once where the foes are yet to come.
    if (words.empty() && !keepTrying(PATIENCE, seesFoes)) return "no foe comes";
    const auto reached = words.empty() ? std::function<bool()>(std::not_fn(seesFoes)) : goalOf(words);
    if (!reached) return "can't be understood";
    auto once = [&] {
        if (reached()) return true;
        // Coming back to life goes before all else. The button for auto-combat is left alone while
        // Panel_fighting shows.
        if (!tap(REVIVE_HERE) && !clearTheWay() && !Tour::find("Panel_fighting")) tap(AUTO_COMBAT);
        return false;
    };
    return keepTrying(LONGEST_FIGHT, once) ? "" : NEVER;
}

// He does the most urgent thing that he sees.
std::string Gamer::follow(const Words &words) {
    if (words.size() != 1) return "needs a step";
    // Each step gets the full LONGEST_FIGHT anew. "follow 5" ends when the state reaches 60 or the
    // task is gone.
    while (mainStep() <= std::atoi(words[0].c_str())) {
        const int step = mainStep();
        auto once = [&] {
            if (mainStep() != step) return true;
            // Windows are closed only after these, as some of them have a button that leads on.
            // The tracker comes last, when nothing else was there to do.
            if (followGuide() || tap("Button_StartLegend") || tap(REVIVE_AT_HOME) || tap("Button_accept")) return false;
            if (!tap("Button_1156") && !clearTheWay() && !closeWindow()) followTracker();
            return false;
        };
        if (!keepTrying(LONGEST_FIGHT, once)) return "step " + std::to_string(step) + " is a dead end";
    }
    return {};
}

// --- his moves; each says whether there was something to do

// An error in the log is still put down to the tour's own line.
bool Gamer::play(const std::string &lines) {
    return tour_.runText(lines, origin_);
}

bool Gamer::tapAt(Vec2 point) {
    return play("tap " + wordsOf(point));
}

// A stroller may stand before him: each time the finger tries another height.
bool Gamer::tapActor(const std::string &name) {
    // misses_ goes on counting from call to call, so tries take 30, 60, 10 and 30 again.
    constexpr float HEIGHTS[]{30, 60, 10};
    std::shared_ptr<AliveGhost> actor = info().getGhostManager().getGhostByName(name);
    if (!actor) return false;
    // On the map y grows downwards, on the screen upwards. With him at (480, 320) and the actor 64
    // to the right and 32 below, the first tap goes to (544, 318).
    const Vec2 way = actor->getSpritePosition() - role().getMapPosition();
    return tapAt(role().getSceenPosition() + Vec2{way.x, HEIGHTS[misses_++ % std::size(HEIGHTS)] - way.y});
}

// The finger rests before it is lifted, so that the list doesn't glide on.
bool Gamer::scrollTo(const Node *widget) {
    // Lists may lie in lists. Those that show the widget's middle already are passed over, up to
    // the first that hides it; if there is none, nothing needs scrolling.
    auto *list = widget ? around<engine::ScrollView>(*widget) : nullptr;
    while (list && list->screenArea().contains(middleOf(*widget))) list = around<engine::ScrollView>(*list);
    if (!list) return false;
    constexpr float STROKE = 0.9f;  // of the list, at most
    const engine::Rect view = list->screenArea();
    const Vec2 way = view.center() - middleOf(*widget);
    // In a list 400 high, a widget 1000 away gives a stroke of 400, of which the finger makes 360,
    // from 180 on one side of the centre to 180 on the other. The next try does the rest.
    const Vec2 stroke{std::clamp(way.x, -view.width, view.width), std::clamp(way.y, -view.height, view.height)};
    const Vec2 half = stroke * (STROKE / 2);
    return play("hold " + wordsOf(view.center() - half) + "\nmove " + wordsOf(view.center() + half) +
                " 0.1\nwait 0.15\nrelease");
}

bool Gamer::followGuide() {
    // These go on at a tap anywhere, so the centre will do.
    if (Tour::find("NewUserGuidePanel") || Tour::find("Label_bubble")) return tapAt(Engine::get().center());
    if (Node *spot = Tour::find("Node_spot")) {
        // The light glides to its place. If it has moved since the last look, that counts as
        // something to do and the tap waits; at the same place twice, it is tapped.
        const bool rests = std::exchange(spot_, spot->position()) == spot->position();
        return !rests || tapAt(spot_);
    }
    // With the last two there is nothing to tap, but the guide is still busy, so the callers have
    // to wait.
    return tap("Button_understood") || Tour::find("Button_skip") || Tour::find("Panel_dimmer");
}

bool Gamer::answerOffer(const char *button) {
    // Other windows have buttons of the same name. Hence the search by panel, and a tap at the
    // place instead of by the name.
    const Node *found = inReach([&](const Node &one) { return one.name() == button && around<BetterEquipPanel>(one); });
    return found && tapAt(middleOf(*found));
}

bool Gamer::clearTheWay() {
    // True means that this try is used up, and the callers look again after the next glance.
    if (followGuide() || tap(WEAR_WITHOUT_FUSING) || answerOffer("Button_closesys")) return true;
    const Node *busy = inReach([](const Node &one) {
        return (one.name() == "Button_closeWin" || one.name() == "Button_Imbusy") && around<ActivityNoticePanel>(one);
    });
    return busy && (tap("Button_closeWin") || tapAt(middleOf(*busy)));
}

// A menu of the top bar has no cross: the button that opened it closes it.
bool Gamer::closeWindow() {
    if (const Node *cross = inReach(closes)) return tapAt(middleOf(*cross));
    ui::Hud *hud = ui::Hud::current();
    // Outside the world there is no top bar whose buttons could help.
    if (!hud) return false;
    for (resmng::PanelKey key : hud->panels->keys())
        if (const Node *button = hud->buttonOf(key); button && isInReach(*button)) return tapAt(middleOf(*button));
    return false;
}

// A tap on the task; where that leads to monsters, auto-combat begins by itself.
void Gamer::followTracker() {
    constexpr std::string_view KILL = "消灭";
    std::shared_ptr<NetTask> task = role().getTask(MAIN_TASK);
    // follow comes here only after it has found the task at the step in question, so there is one
    // to read.
    const TaskDesc told = TaskDesc::of(*task);
    const std::pair news{task->mState, task->mParam_1};
    const bool fights = told.state == TaskDesc::UNDER_WAY;
    // News is a change of state or of count. A count going from 3 to 4 sets the silence back to 0
    // but causes no tap, since the fight is going well.
    idle_ = news == news_ ? idle_ + GLANCE : 0;
    if (news.first != news_.first || idle_ > LONGEST_SILENCE) {
        // For a fight the told target begins with KILL, which the tracker's text lacks; size() is
        // in bytes, as substr needs it. After a failed tap news_ stays old, so that a new state
        // still counts as new at the next try.
        if (!tap("text:" + told.target.substr(fights ? KILL.size() : 0))) return;
        idle_ = 0;
    }
    news_ = news;
}
