/*
 * Holds one panel a key and leads it through its life: `open` has it made, `add` closes its
 * rivals, puts it into a HUD layer and lets it grow, `remove` frees the key and fades it out. What
 * a panel sends while it is made, added and shown is recorded, so that `askAgain` can send it
 * anew. Lasting panels stay remembered with their arguments until `drop`, and `bringBack` opens
 * them when nothing conflicts. Whatever alters the picture calls `changed`, which forgets the
 * cached window area and tells the followers a moment later.
 */
#include "app/ui/OpenPanels.h"

#include <algorithm>
#include <climits>
#include <iterator>
#include <set>

#include "app/game/audio/GameAudio.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FeaturePanel.h"
#include "app/ui/Hud.h"
#include "app/ui/Later.h"
#include "app/ui/Popup.h"
#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/scene/TapSense.h"
#include "engine/ui/Panel.h"
#include "native/net/NetClient.h"
#include "native/net/SentBy.h"
#include "native/net/Traffic.h"

using engine::Engine;
using engine::Rect;
using namespace resmng;

namespace {
constexpr double GROWTH = 0.2, BEFORE_SHOW = 0.07, FADE = 0.15;
constexpr double BEFORE_COMING_BACK = 0.3;
constexpr float SEED = 75;  // points: a panel begins as small as a button
// Tags that share a node have to differ, as `laterOnce` skips a call whose tag is running:
// COMING_BACK and CHANGED both run on the HUD.
constexpr int REFRESH = 7250, GROWING = 7251, COMING_BACK = 7252, CHANGED = 7253;

// A static inside a function exists from its first use. The registering objects are globals of
// other source files, which may be built before those of this one.
std::set<PanelKey> &lastingKeys() {
    static std::set<PanelKey> keys;
    return keys;
}

std::map<PanelKey, void (*)()> &openingQuestions() {
    static std::map<PanelKey, void (*)()> questions;
    return questions;
}

// Behind each of these pings stands a question that the game has asked by itself, and then another ping. The server
// answers in order: what comes between the answers to both is not what the player has asked for.
struct AskedAgain {
    std::set<int> pings;
};

// If a question went out between pings 8 and 9, this holds while exactly 8 pings are answered.
bool answersGame() {
    return stateOf<AskedAgain>().pings.contains(traffic().answeredPings());
}

// Those that nobody has answered yet, with what they were opened with.
struct AwaitedPanels {
    std::map<PanelKey, PanelArgs> all;
};

Rect joined(const Rect &a, const Rect &b) {
    const float x = std::min(a.x, b.x), y = std::min(a.y, b.y);
    return {x, y, std::max(a.right(), b.right()) - x, std::max(a.top(), b.top()) - y};
}

}  // namespace

LastingPanel::LastingPanel(PanelKey key) {
    lastingKeys().insert(key);
}

OpenedByAnswer::OpenedByAnswer(PanelKey key, void (*ask)()) {
    openingQuestions()[key] = ask;
}

// The RELIVE_INFO panel itself can still open, since the second test looks only for one that is
// open already.
bool OpenPanels::mayOpen(PanelKey key) const {
    return !get(key) && !get(RELIVE_INFO);
}

FeaturePanel *OpenPanels::open(PanelKey key, const PanelArgs &args) {
    const PanelOpener &opener = openerOf(key);
    if (FeaturePanel *panel = get(key)) {
        if (opener.again) opener.again(*panel, args);
        return panel;
    }
    // An open panel has been served by `again` above. Getting here in answer to the game's own
    // question means that the player has closed it.
    if (openingQuestions().contains(key) && answersGame()) return nullptr;  // closed meanwhile
    // Noted before `mayOpen`, so a lasting panel that can't open now is remembered all the same
    // and comes later.
    if (lastingKeys().contains(key)) stateOf<AwaitedPanels>().all[key] = args;
    if (!mayOpen(key)) return nullptr;
    std::shared_ptr<FeaturePanel> panel;
    // Starts the record anew, so that only this panel's questions are repeated.
    questions_.erase(key);
    ask(key, [&] { panel = make(key, opener, args); });
    if (!panel || !add(key, panel, opener.layer)) return nullptr;
    if (opener.opened) opener.opened(*panel, args);
    // Looked up again because `opened` may have closed the panel; the caller then gets null.
    return get(key);
}

// Its close callback means this panel alone: one that still fades doesn't close its successor.
std::shared_ptr<FeaturePanel> OpenPanels::make(PanelKey key, const PanelOpener &opener, const PanelArgs &args) {
    // The callback has to exist before the panel does, so it holds a shared box that is filled
    // once the opener has returned.
    auto self = std::make_shared<FeaturePanel *>(nullptr);
    std::shared_ptr<FeaturePanel> panel = opener.make(
        [this, key, self] {
            if (get(key) == *self) drop(key);
        },
        args);
    if (!panel) return nullptr;
    *self = panel.get();
    panel->setPosition(placeOf(key));
    return panel;
}

bool OpenPanels::add(PanelKey key, std::shared_ptr<FeaturePanel> panel, int layer) {
    engine::Node *layers[]{nullptr, hud_.bottom_layer_, hud_.middle_layer_, hud_.top_layer_};
    if (layer < 1 || layer > 3) {
        engine::logError("GameUILayer addLayerTbl failed, target error,  target = %d ", layer);
        return false;
    }
    // Checked here too, since `add` can be called without `open`.
    if (!panel || !mayOpen(key)) return false;

    // Closes with `remove`, not `drop`: a lasting panel that has to give way stays awaited and
    // comes back. RELIVE_INFO clears away all but the main buttons.
    for (PanelKey open : keys())
        if (open != MAIN_BUTTON_INFO && (key == RELIVE_INFO || isPanelMutex(open, key))) remove(open);

    // Entered before `addChild`, so that whatever runs while it joins the tree finds it under its
    // key.
    ui_layer_tbl_[key] = panel;
    ask(key, [&] { layers[layer]->addChild(panel); });
    if (key != BOTTOM_SMELTER_INFO) GameAudio::playSound(GameSound::sound_switch_panel);
    playDefineAction(*panel, key, [this, key, panel = panel.get()] {
        // The panel may have been closed while it grew, and the key may belong to another by now.
        if (get(key) != panel) return;
        ask(key, [panel] { panel->show(); });
        changed();  // its texts have found their size
    });
    hud_.panelOpened();
    return true;
}

FeaturePanel *OpenPanels::get(PanelKey key) const {
    auto found = ui_layer_tbl_.find(key);
    return found == ui_layer_tbl_.end() ? nullptr : found->second.get();
}

bool OpenPanels::remove(PanelKey key) {
    auto found = ui_layer_tbl_.find(key);
    if (found == ui_layer_tbl_.end()) return false;
    // Taken out of the table first: from here `get` gives null and a successor may open, while
    // this pointer keeps the panel alive until the function ends.
    std::shared_ptr<FeaturePanel> panel = std::move(found->second);
    ui_layer_tbl_.erase(found);
    changed();
    questions_.erase(key);
    bringBack();
    ui::closePopupsOf(*panel);

    // Runs after the fade, or at once without a background on stage, so `exit_cb_` may come when
    // the key already has a new panel.
    auto finish = [panel = panel.get()] {
        if (panel->exit_cb_) panel->exit_cb_();
        panel->remove();
    };
    engine::Widget *background = panel->getActionBg();
    if (!background || !background->onStage()) {
        finish();
        return true;
    }
    // A second tap on the button that closed it does nothing, nor does it reach what lies behind.
    auto *cover = panel->add(std::make_shared<engine::Panel>(background->size()), INT_MAX);
    cover->align({0.5, 0.5}, {0, 0});
    cover->setTouchable(true);
    background->run(engine::sequence({engine::fadeOut(FADE), engine::call(finish)}));
    return true;
}

// `remove` alone would leave a lasting panel awaited, and `bringBack` would open it again.
void OpenPanels::drop(PanelKey key) {
    stateOf<AwaitedPanels>().all.erase(key);
    remove(key);
}

bool OpenPanels::isInTheWayOf(PanelKey key) const {
    return std::ranges::any_of(keys(),
                               [key](PanelKey open) { return open != MAIN_BUTTON_INFO && isPanelMutex(open, key); });
}

// Several panels closed within 0.3 s lead to one run. Unlike a panel that is opened directly, one
// that comes back never closes others: it waits until they are gone.
void OpenPanels::bringBack() {
    const auto openFree = [this] {
        // Goes through a copy, as `open` writes to the same map. The way is tested anew for each
        // key, so one that has just come back can hold up the next.
        for (const auto &[key, args] : std::map(stateOf<AwaitedPanels>().all))
            if (FeaturePanel *panel = isInTheWayOf(key) ? nullptr : open(key, args))
                engine::TapSense::get().letSleep(*panel);
    };
    ui::laterOnce(hud_, BEFORE_COMING_BACK, openFree, COMING_BACK);
}

void OpenPanels::removeAll() {
    // Lasting panels closed here stay awaited.
    for (PanelKey key : keys())
        if (key != RELIVE_INFO && key != NPC_TALK_INFO) remove(key);
}

// A copy, so that callers can remove panels while they go through it.
std::vector<PanelKey> OpenPanels::keys() const {
    std::vector<PanelKey> keys;
    for (const auto &[key, panel] : ui_layer_tbl_) keys.push_back(key);
    return keys;
}

void OpenPanels::place() {
    for (const auto &[key, panel] : ui_layer_tbl_) {
        // The growth aims at the old place and scale and would undo the new ones. The call to
        // `show` has no tag and still comes.
        panel->stopByTag(GROWING);
        panel->setPosition(placeOf(key));
        panel->setScale(scaleOf(*panel));
    }
    changed();
}

// --- where they lie

std::optional<Rect> OpenPanels::window() const {
    // Searches only on the first call after `changed`; "none" is remembered as well.
    if (!std::exchange(windowIsKnown_, true)) window_ = findWindow();
    return window_;
}

// The last child of a layer is the one in front.
bool OpenPanels::isInFront(PanelKey key) const {
    const FeaturePanel *panel = get(key);
    return panel && panel->parent() && panel->parent()->children().back().get() == panel;
}

// One that still grows counts as it will be, and the system menu not while it gives way.
std::optional<Rect> OpenPanels::findWindow() const {
    std::optional<Rect> window;
    auto add = [&window](FeaturePanel &panel, engine::Vec2 place, float scale) {
        engine::Widget *root = panel.view() ? panel.view().root() : panel.getActionBg();
        if (!root || !panel.visible()) return;
        root->settleSize();
        const engine::Size size = root->size();
        // The lower left corner on the screen. A root of 400x300 at (0, 0), anchored in its
        // middle, with place (480, 320) and scale 0.5, gives (380, 245) and an area of 200x150.
        const engine::Vec2 corner =
            place +
            (root->position() - engine::Vec2{size.width * root->anchor().x, size.height * root->anchor().y}) * scale;
        const Rect area{corner.x, corner.y, size.width * scale, size.height * scale};
        // What leaves the middle of the screen free doesn't count. Joining takes the box around
        // both, gaps included.
        if (area.contains(Engine::get().center())) window = window ? joined(*window, area) : area;
    };
    for (const auto &[key, panel] : ui_layer_tbl_)
        if (key != MAIN_BUTTON_INFO || isInFront(key)) add(*panel, placeOf(key), scaleOf(*panel));
    // Popups have no key and so no planned place; they count where they are now.
    for (const auto &child : hud_.msg_layer_->children())
        if (auto *popup = dynamic_cast<FeaturePanel *>(child.get())) add(*popup, popup->position(), popup->scaleX());
    return window;
}

void OpenPanels::changed() {
    // Forgotten at once, though the followers hear of it later: who asks in between gets the new
    // area. Many changes in a row make one call.
    windowIsKnown_ = false;
    ui::laterOnce(
        hud_, 0, [this] { tellFollowers(); }, CHANGED);
}

void OpenPanels::follow(engine::Node &node, std::function<void()> call) {
    followers_.push_back({node.shared(), std::move(call)});
}

void OpenPanels::tellFollowers() {
    std::erase_if(followers_, [](const Follower &one) { return one.node.expired(); });
    // Goes through a copy because a call may add followers. The lock keeps the node alive during
    // its call; one off the stage is passed over but stays registered.
    for (const Follower &one : std::vector(followers_))
        if (const auto node = one.node.lock(); node && node->onStage()) one.call();
}

engine::Vec2 OpenPanels::placeOf(PanelKey key) const {
    const PanelOpener &opener = openerOf(key);
    return opener.place ? opener.place(hud_) : Engine::get().center();
}

float OpenPanels::scaleOf(const engine::Node &node) const {
    auto *panel = dynamic_cast<const FeaturePanel *>(&node);
    // With a HUD scale of 1.2, a panel that fits at 0.9 gets 0.9, and a node of another kind gets
    // 1.
    return std::min(hud_.global_ui_scale_, panel ? panel->scaleToFit() : 1);
}

void OpenPanels::refresh(PanelKey key) {
    auto found = ui_layer_tbl_.find(key);
    if (found == ui_layer_tbl_.end()) return;
    // Once a frame at most: a packet may change a whole bag, item by item.
    FeaturePanel *panel = found->second.get();
    auto refresh = [this, key, panel] {
        // By then the key may have passed to another panel.
        if (get(key) == panel) panel->refresh();
    };
    ui::laterOnce(*panel, 0, refresh, REFRESH);
}

// Runs the question at once and adds the packets it sends to the key's record. What it sends
// later, from a callback, isn't caught.
void OpenPanels::ask(PanelKey key, const std::function<void()> &question) {
    const std::vector<Packet> sent = sentBy(question);
    std::ranges::copy(sent, std::back_inserter(questions_[key]));
}

void OpenPanels::askAgain() {
    for (PanelKey key : keys()) {
        // Sent directly and not through `ask`, or the record would double each time.
        for (const Packet &question : questions_[key]) c_send_ar(question);
        const auto opening = openingQuestions().find(key);
        if (opening == openingQuestions().end()) continue;
        NetSend::send_ping();
        // Read after the ping has gone, so this is the count that includes it. The second ping
        // ends the span in which answers count as the game's own.
        stateOf<AskedAgain>().pings.insert(traffic().pings);
        opening->second();
        NetSend::send_ping();
    }
}

void OpenPanels::playDefineAction(engine::Node &node, PanelKey key, std::function<void()> then) {
    engine::Size screen = Engine::get().screen();
    // Width and height shrink separately: on a screen of 960x640 the scales are about 0.078 and
    // 0.117, so a panel of that size starts as a square of 75.
    node.setScale(SEED / screen.width, SEED / screen.height);
    engine::Action growth = engine::scaleTo(GROWTH, scaleOf(node));
    if (engine::Widget *button = hud_.buttonOf(key)) {
        // The goal has to be kept before the node jumps to its button; callers set the final
        // position beforehand.
        engine::Vec2 place = node.position();
        node.setPosition(button->screenArea().center());
        growth = engine::parallel({growth, engine::moveTo(GROWTH, place)});
    }
    node.run(growth, GROWING);
    // Comes 0.27 s after the start, when the growth of 0.2 s is over.
    if (then) ui::later(node, GROWTH + BEFORE_SHOW, std::move(then));
}
