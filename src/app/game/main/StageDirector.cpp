/*
 * Keeps two sorted lists: nodes that stand on the screen, and announcements that wait for their
 * turn. Twenty times a second, and whenever the open panels change, the standing nodes are laid
 * out anew from ROWS, earlier speakers first, so that later ones dodge them. An announcement gets
 * its node only when callNext picks it; from then on speaking_ holds that node and blocks the
 * others until it loses its parent or is withdrawn. With a window open, a toast may take the
 * speaking node off its layer for a while, which interruptedOn_ remembers.
 */
#include "app/game/main/StageDirector.h"

#include "app/game/main/GameUILayer.h"
#include "app/game/main/TargetHeads.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/tasks/Guides.h"
#include "app/ui/OpenPanels.h"
#include "engine/core/Engine.h"
#include "native/role/GameRole.h"

using namespace engine;

namespace {

constexpr double LOOK_AGAIN = 0.05, GLIDE = 0.1;  // seconds
constexpr int GLIDING = 7260;
constexpr float GAP = 2;
constexpr float STRIP = 40;                                          // so high is the edge that windows leave free
constexpr float HALF_TITLE = 138, TITLE_BAND = 48, OVER_TITLE = 26;  // of a window
constexpr float TOP_BAR = 66;
constexpr float SHADE = 8;  // below the bar of a target: who speaks there leaves the character's name free

// Where it goes while a window is open.
enum class Aside : uint8_t {
    Stays,    // a window hides it, if it is in a layer behind
    Below,    // below the window, or on its lower frame
    AtEdge,   // on the lower edge of the screen: behind a small window there are buttons
    AtTitle,  // above the window, or left of its title
};

// Offsets are multiplied by the HUD's scale, the corner by the size of the screen. `x` counts only
// for Below and AtEdge, and is measured from the window's middle instead of the corner.
struct Row {
    Speaker speaker;
    Vec2 corner, offset;  // of its middle, from a point of the free HUD (0 to 1)
    Aside aside;
    float x = 0;  // below the window: from its middle
};
constexpr Row ROWS[]{
    {Speaker::Event, corner::TOP_RIGHT, {-414, -38}, Aside::Stays},
    {Speaker::EventBelowTarget, corner::TOP, {60, -188}, Aside::Stays},
    {Speaker::Requests, corner::BOTTOM, {-217, 166}, Aside::AtEdge, 390},
    {Speaker::Horn, corner::BOTTOM, {24, 168}, Aside::Stays},
    {Speaker::FoldedOffer, corner::BOTTOM, {-217, 226}, Aside::Below, -375},
    {Speaker::Offer, corner::BOTTOM, {0, 212}, Aside::Stays},
    {Speaker::OfferBesideTalk, corner::BOTTOM_LEFT, {186, 58}, Aside::Stays},
    {Speaker::ActionBar, corner::BOTTOM, {0, 230}, Aside::Below, -300},
    {Speaker::PowerChange, corner::BOTTOM, {0, 150}, Aside::AtTitle},
    {Speaker::Toasts, corner::BOTTOM, {0, 195}, Aside::Below},
    {Speaker::Experience, corner::CENTER, {-265, -30}, Aside::Below, -300},  // between an offer and a fight's numbers
    {Speaker::Gains, corner::CENTER, {200, 130}, Aside::Below, 235},
    {Speaker::TaskStamp, corner::CENTER, {0, 172}, Aside::Below},
    {Speaker::LevelUp, corner::BOTTOM, {0, 260}, Aside::Below},
    {Speaker::Achievement, corner::BOTTOM, {0, 200}, Aside::Below},
    {Speaker::News, corner::CENTER, {0, 200}, Aside::Below},
    {Speaker::MapSign, corner::CENTER, {-200, 50}, Aside::Stays},
    {Speaker::BigNews, corner::CENTER, {0, 170}, Aside::Below},
};

// The result of the search is used unchecked, so a new Speaker needs a row in ROWS before anybody
// places or announces it.
const Row &rowOf(Speaker speaker) {
    return *std::ranges::find(ROWS, speaker, &Row::speaker);
}

Rect around(Vec2 middle, Size size) {
    return {middle.x - size.width / 2, middle.y - size.height / 2, size.width, size.height};
}

enum class Way : uint8_t { Up, Down, Right };

// That way until it lies on nobody.
Rect clearOf(const std::vector<Rect> &taken, Rect area, Way way) {
    auto under = [&] {
        return std::ranges::find_if(taken, [&](const Rect &other) { return !area.intersection(other).empty(); });
    };
    // Each step jumps past the area that was hit and then asks again, since the new place may lie
    // on another one. Going Up, an area at 195 with height 30 that meets one from 180 to 210 lands
    // on 212. As the direction stays the same, nothing is met twice and the loop ends.
    for (auto other = under(); other != taken.end(); other = under()) {
        if (way == Way::Right) area.x = other->right() + GAP;
        if (way == Way::Up) area.y = other->top() + GAP;
        if (way == Way::Down) area.y = other->y - GAP - area.height;
    }
    return area;
}

// Up, but not onto the character: then below him, where there is room.
Rect clearOfAll(std::vector<Rect> taken, const Rect &area) {
    constexpr Size BODY{50, 105};  // up to the name
    // The position is that of the feet: half the height is added so that the box reaches from
    // there 105 upwards.
    const Rect hero = around(role().getSceenPosition() + Vec2{0, BODY.height / 2}, BODY);
    const Rect above = clearOf(taken, area, Way::Up);
    if (above.intersection(hero).empty()) return above;
    taken.push_back(hero);
    // Starts again from the wished place, not from `above`, now with the character among the
    // obstacles. If that leads off the lower edge, covering him is the lesser evil.
    const Rect below = clearOf(taken, area, Way::Down);
    return below.y > 0 ? below : above;
}

// Shrinks what is too high for the gap under the window, but never plans with less than STRIP. For
// a window at y 30 and a node 60 high, the room is 40 and the scale 2/3; the node then covers 2 to
// 42 and laps over the window's lower frame.
Rect areaBelow(const Rect &window, float x, Size size) {
    const float room = std::max(STRIP, window.y - 2 * GAP);
    // A node without a height yet would divide by zero; at least 1 is taken.
    const float scale = std::min(1.f, room / std::max(size.height, 1.f));
    size = {size.width * scale, size.height * scale};
    return around({window.center().x + x, std::max(GAP, window.y - GAP - size.height) + size.height / 2}, size);
}

// Above the window only if the top bar stays free. At scale 1 on a screen 640 high, a node of
// height 40 fits while the window's top is at 508 or lower (508 + 26 + 40 = 574 = 640 - 66).
// Otherwise its right edge ends where the title begins.
Rect areaAtTitle(const Rect &window, float scale, Size size) {
    const float above = window.top() + OVER_TITLE * scale;
    if (above + size.height <= Engine::get().screen().height - TOP_BAR * scale)
        return around({window.center().x, above + size.height / 2}, size);
    return around({window.center().x - HALF_TITLE * scale - size.width / 2, window.top() - TITLE_BAND * scale / 2},
                  size);
}

// `size` on the free HUD.
Rect areaFor(const Row &row, const std::optional<Rect> &window, float scale, Size size) {
    if (window && row.aside == Aside::Below) return areaBelow(*window, row.x * scale, size);
    // A window of no height at y 0 makes areaBelow use STRIP as the room and GAP as the lower
    // edge, while x still follows the real window's middle.
    if (window && row.aside == Aside::AtEdge) return areaBelow({window->x, 0, window->width, 0}, row.x * scale, size);
    if (window && row.aside == Aside::AtTitle) return areaAtTitle(*window, scale, size);
    const Size screen = Engine::get().screen();
    return around(Vec2{row.corner.x * screen.width, row.corner.y * screen.height} + row.offset * scale, size);
}

void moveInto(Node &node, const Rect &area, float scale, bool atOnce) {
    // The area may have been shrunk below the window, so the scale is read back from its width. A
    // node that is still empty has no width to compare and gets the HUD's scale.
    node.setScale(node.size().width > 0 ? area.width / node.size().width : scale);
    const Vec2 place{area.x + area.width * node.anchor().x, area.y + area.height * node.anchor().y};
    // An older glide would go on pulling towards its own goal, also after a direct setPosition.
    node.stopByTag(GLIDING);
    atOnce ? node.setPosition(place) : void(node.run(moveTo(GLIDE, place), GLIDING));
}

const HudPartRow row = hudPartRow<StageDirector>(corner::BOTTOM_LEFT);

}  // namespace

StageDirector::StageDirector(GameUILayer &hud) : HudPart(hud) {
    // The order matters: a toast that has just come must push the speaking node out before places
    // are given, and an interrupted node must be back on its layer before callNext judges whether
    // it has left.
    run(every(LOOK_AGAIN, [this] {
        letAnswersCutIn();
        arrange();
        callNext();
    }));
}

void StageDirector::onEnter() {
    layers().panels->follow(*this, [this] { arrange(); });
}

// A node that changes its speaker keeps its old area, so it glides to the new place instead of
// jumping there. The same speaker again changes nothing, which makes repeated calls cheap.
void StageDirector::place(Speaker speaker, Node &node) {
    auto before = std::ranges::find_if(standing_, [&](const Standing &one) { return one.node.lock().get() == &node; });
    const bool known = before != standing_.end();
    if (known && before->speaker == speaker) return;
    const Rect area = known ? before->area : Rect{};
    if (known) standing_.erase(before);
    // Behind others of the same speaker: who came first keeps his place, and the newcomer makes
    // room.
    auto after = std::ranges::upper_bound(standing_, speaker, {}, &Standing::speaker);
    standing_.insert(after, {speaker, node.shared(), area});
    arrange();
}

// Several announcements of one speaker are heard in the order they came. If nobody speaks, `enter`
// may run before this returns, so whatever it uses must be ready by then.
void StageDirector::announce(Speaker speaker, std::function<Node *()> enter) {
    auto after = std::ranges::upper_bound(waiting_, speaker, {}, &Waiting::speaker);
    waiting_.insert(after, {speaker, std::move(enter)});
    callNext();
}

void StageDirector::withdraw(Speaker speaker) {
    std::erase_if(waiting_, [speaker](const Waiting &one) { return one.speaker == speaker; });
    // Walks a copy, so that changes to standing_ during a removal can't upset the loop.
    for (const Standing &one : std::vector(standing_)) {
        const std::shared_ptr<Node> node = one.node.lock();
        if (!node || one.speaker != speaker) continue;
        if (node == speaking_) dismiss();
        node->remove();
    }
}

// Both fields go together: a layer left in interruptedOn_ would later be given an empty speaking_
// as its child.
void StageDirector::dismiss() {
    speaking_.reset();
    interruptedOn_ = nullptr;
}

bool StageDirector::isAwaited(Speaker speaker) const {
    return std::ranges::find(waiting_, speaker, &Waiting::speaker) != waiting_.end();
}

// Being listed is not enough: a node that was hidden or taken off its layer is not standing,
// though its entry remains. The pointer leads into standing_ and holds only until that list
// changes.
const StageDirector::Standing *StageDirector::standing(Speaker speaker) const {
    auto found = std::ranges::find_if(standing_, [speaker](const Standing &one) {
        auto node = one.node.lock();
        return one.speaker == speaker && node && node->parent() && node->visible();
    });
    return found == standing_.end() ? nullptr : &*found;
}

Rect StageDirector::areaOf(Speaker speaker) const {
    const Standing *one = standing(speaker);
    return one ? one->area : Rect{};
}

std::optional<Rect> StageDirector::window() const {
    return layers().panels->window();
}

// Asked with an empty size and without the dodging of arrange(), so it is the row's own place,
// even if somebody is in the way.
Vec2 StageDirector::placeOf(Speaker speaker) const {
    return areaFor(rowOf(speaker), window(), layers().global_ui_scale_, {}).center();
}

// One pass in the order of speakers. Entries whose nodes are gone are dropped first, which is why
// lock() needs no check below.
void StageDirector::arrange() {
    std::erase_if(standing_, [](const Standing &one) { return one.node.expired(); });
    const std::optional<Rect> window = this->window();
    const float scale = layers().global_ui_scale_;
    const Rect target = hud_.targets->monsterArea();
    std::vector<Rect> taken;
    for (Standing &one : standing_) {
        const std::shared_ptr<Node> node = one.node.lock();
        const Row &row = rowOf(one.speaker);
        Rect area = areaFor(row, window, scale, {node->size().width * scale, node->size().height * scale});
        // Beside a window `taken` begins to fill with OfferBesideTalk. Only when that one is
        // visible do the Below rows after it step to the right; without it they keep their own x.
        const bool isBesideOffer = window && row.aside == Aside::Below && !taken.empty();
        if (isBesideOffer || one.speaker == Speaker::OfferBesideTalk || (!window && row.corner == corner::BOTTOM)) {
            const bool mayMove = !window && one.speaker > Speaker::OfferBesideTalk;  // nobody taps on it
            area = mayMove ? clearOfAll(taken, area) : clearOf(taken, area, window ? Way::Right : Way::Up);
            // A hidden node gets a place too, but nobody has to dodge it.
            if (node->visible()) taken.push_back(area);
        }
        if (!window && row.corner == corner::CENTER) {
            // The ceiling stays after the target has gone, so the node doesn't hop up and down
            // between fights. A target's bar at y 500 gives 508, and a node of height 60 then
            // stands at 448 at most. Placing it under another speaker lifts the limit.
            if (!area.intersection(target).empty()) one.ceiling = target.y + SHADE;
            area.y = std::min(area.y, one.ceiling - area.height);
        }
        // Else its edges would look out from behind the window.
        if (row.corner == corner::CENTER && row.aside == Aside::Stays) node->setVisible(!window);
        // Only a changed area moves the node; otherwise each pass would restart its glide. The
        // first placement and every one beside a window happen at once.
        if (area != one.area) moveInto(*node, area, scale, window || one.area == Rect{});
        one.area = area;
    }
}

// Beside a window there is room for one: an answer to the player cuts in, and who spoke goes on after it.
void StageDirector::letAnswersCutIn() {
    const bool answers = window() && isStanding(Speaker::Toasts);
    // The toast is over or the window closed: the node returns to the layer it was taken from. The
    // field is emptied in the same step, so this happens once.
    if (interruptedOn_ && !answers) std::exchange(interruptedOn_, nullptr)->addChild(speaking_);
    if (!answers || !speaking_ || !speaking_->parent()) return;
    // The layer must be noted before detach() clears the parent. Meanwhile speaking_ keeps the
    // node alive, and nobody else is called.
    interruptedOn_ = speaking_->parent();
    speaking_->detach();
}

void StageDirector::callNext() {
    if (speaking_ && !speaking_->parent() && !interruptedOn_) dismiss();  // he has left by himself
    if (speaking_) return;
    // Not simply the first in the queue: behind a window MapSign has no place and waits, while
    // BigNews, which comes later, may pass it.
    auto next = std::ranges::find_if(waiting_, [this](const Waiting &one) { return mayEnter(one.speaker); });
    if (next == waiting_.end()) return;
    // Taken out of the list before `enter` runs, since that call may itself announce something and
    // so invalidate `next`.
    const Waiting chosen = std::move(*next);
    waiting_.erase(next);
    Node *node = chosen.enter();
    // No node means that there is nothing to say after all: the announcement is used up, and the
    // next one gets its chance on a later pass.
    if (!node) return;
    speaking_ = node->shared();
    place(chosen.speaker, *node);
}

bool StageDirector::mayEnter(Speaker speaker) const {
    return hasPlace(speaker) && (!window() || !isAnswering());
}

// In a moment it is over.
bool StageDirector::isAnswering() const {
    constexpr Speaker BRIEF[]{Speaker::Toasts, Speaker::Experience, Speaker::Gains};
    return std::ranges::any_of(BRIEF, [this](Speaker one) { return isStanding(one); });
}

bool StageDirector::hasRoomToRoll() const {
    return !window() || !(speaking_ || isAnswering() || isStanding(Speaker::ActionBar));
}

bool StageDirector::hasPlace(Speaker speaker) const {
    return !hud_.part<Guides>()->isPlaying() && (!window() || rowOf(speaker).aside != Aside::Stays);
}

// Those who wait count as well, if they have a place there, so the room isn't given away between
// two announcements.
bool StageDirector::isTaken() const {
    if (!window()) return false;
    return speaking_ || std::ranges::any_of(waiting_, [this](const Waiting &one) { return hasPlace(one.speaker); });
}
