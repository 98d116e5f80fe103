/*
 * Draws random moves and writes each as one line of text, which play hands to the callback; an
 * empty answer means that it went well. The run alternates stretches of such moves with
 * findWayBack, which also leads from the first screen to the bare HUD. Every choice is drawn from
 * random_, so an added, dropped or reordered draw changes all the lines that follow for the same
 * seed. failure_ holds just the latest answer, so nothing may be played after a line has failed.
 */
#include "tour/Monkey.h"

#include <algorithm>
#include <vector>

#include "app/game/data/PropItem.h"
#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/tour/Tour.h"
#include "engine/ui/TextInputHost.h"
#include "engine/ui/Widget.h"
#include "localserver/Content.h"
#include "native/shared/SharedValues.h"
#include "tour/Reach.h"
#include "tour/WindowKeys.h"

using engine::Engine;
using engine::Node;
using engine::Vec2;

namespace {

constexpr int MOVES_BETWEEN_WAYS_BACK = 150, LONGEST_WAY_BACK = 300;
constexpr size_t WIDGETS_TO_CHOOSE_FROM = 6;

// What the server's console is told. Monkey::valueOf fills in what stands in braces.
struct Mischief {
    int weight;
    std::string_view command;
};
// The weights add up to 84, so "die" is drawn 4 times in 84. A new row makes all the others rarer.
constexpr Mischief MISCHIEFS[]{
    {4, "die"},
    {2, "revive"},
    {5, "go {map}"},
    {3, "go v103"},
    {12, "swap {cell} {cell}"},
    {4, "slow 700"},
    {1, "deaf"},
    {10, "fine"},
    {1, "lose"},
    {10, "item {item} {few}"},
    {3, "use {cell}"},
    {1, "drop {item}"},
    {3, "money 5000000 50000 50000 5000000"},
    {1, "broke"},
    {1, "topup 500"},
    {2, "level {level}"},
    {1, "nextday"},
    {2, "monster {monster} {few}"},
    {2, "slay"},
    {1, "timeleft 1"},
    {12, "talk {townsman}"},
    {1, "teamwith {stroller}"},
    {1, "tradewith {stroller}"},
    {1, "visitor"},
};

// type() puts these between double quotes, so none may hold a double quote itself.
constexpr const char *TEXTS[]{"1",
                              "7",
                              "0",
                              "-1",
                              "999",
                              "2147483647",
                              "99999999999999999999",
                              "monkey",
                              "猴子",
                              "霸刀",
                              "追风少年",
                              "%s%n",
                              "a,b|c_d;e",
                              "{[<\\'",
                              "##x## #1",
                              " ",
                              "🐒",
                              "很长的一句话很长的一句话很长的一句话很长的一句话很长的一句话"};
constexpr const char *SIZES[]{"960x640", "853x640", "1493x640"};
constexpr const char *PAUSES[]{"0.1", "0.3", "0.3", "1"};

// Nodes without a name add nothing: "Panel", a nameless node and "Button" give "/Panel/Button".
// Siblings with the same name thus share one path, and one count of taps.
std::string pathOf(const Node &node) {
    std::string above = node.parent() ? pathOf(*node.parent()) : "";
    return node.name().empty() ? above : above + "/" + node.name();
}

// Looks for the word anywhere in the name and minds the case, hence both "close" and "Close".
bool leadsOn(const Node &widget) {
    constexpr const char *WORDS[]{"close", "Close",    "IKnow",        "EnterGame",
                                  "start", "randname", "reconnection", "understood"};
    return std::ranges::any_of(WORDS, [&](const char *word) { return widget.name().find(word) != std::string::npos; });
}

}  // namespace

Monkey::Monkey(uint32_t seed, Play play)
    : random_(seed), play_(std::move(play)), account_(seed % 2 ? "newcomer" : "ready") {}

std::string Monkey::run(int moves) {
    bool well = play("wait 1") && findWayBack();  // the first screen comes
    for (int move = 1; well && move <= moves; ++move) {
        // With 400 moves it looks back after 150, 300 and 400.
        bool looksBack = move % MOVES_BETWEEN_WAYS_BACK == 0 || move == moves;
        well = play(anyMove()) && (!looksBack || findWayBack());
    }
    return well ? "" : failure_ + "\nThese lines repeat it:\n" + lines_;
}

bool Monkey::play(const std::string &line) {
    engine::logInfo("monkey: %s", line.c_str());  // all that is left of it after a crash
    // Noted before it is played, so that the failing line stands in the report too.
    lines_ += line + "\n";
    failure_ = play_(line);
    return failure_.empty();
}

// Mostly by what closes or leads on, as a player would; now and then by anything, for the ways that have other names.
bool Monkey::findWayBack() {
    constexpr int TAPS_BETWEEN_PAUSES = 4;
    if (!play("server fine")) return false;
    // Starts empty and apart from tapped_, so what the random moves tapped before doesn't steer
    // the search.
    Counts tried;
    for (int taps = 1; !isBareHud(); ++taps) {
        if (taps > LONGEST_WAY_BACK) {
            // Set by hand, as each line played so far went well and left failure_ empty.
            failure_ = "no tap leads away from this screen";
            return false;
        }
        Node *account = engine::Tour::find("TextField_AccountInput");
        if (account && isInReach(*account) && !play("try type TextField_AccountInput " + account_)) return false;
        if (!play(tap(tried, leadsOn))) return false;
        // After taps 4, 8, 12 and so on it waits, then adds one tap that need not lead on, on a
        // widget or on any point.
        if (taps % TAPS_BETWEEN_PAUSES != 0) continue;
        if (!play("wait 1")) return false;
        // Asked again because the wait may have brought the bare HUD, where a further tap could
        // open something.
        if (!isBareHud() && !play(random_.between(0, 1) ? tap(tried) : tapAnywhere())) return false;
    }
    if (!play("wait 1")) return false;  // for the last slow answers
    // A late answer may have covered the HUD during the wait; then the search starts over with new
    // counts.
    return isBareHud() ? play("expect accounted") : findWayBack();
}

// --- moves

template <class Range>
const auto &Monkey::byWeight(const Range &range) {
    int all = 0;
    for (const auto &row : range) all += row.weight;
    int left = random_.between(1, all);
    // Takes the weights off the draw until nothing is left. With the moves below, a draw of 135
    // leaves 5 after the first row (130) and -3 after the second (8), so the second is taken. The
    // draw is at most the sum, so with positive weights a row is always found.
    return *std::ranges::find_if(range, [&](const auto &row) { return (left -= row.weight) <= 0; });
}

std::string Monkey::anyMove() {
    struct Move {
        int weight;
        std::string (Monkey::*make)();
    };
    // byWeight needs a field called weight, and each move must take no arguments, which is why
    // tapWidget wraps tap. The sum is 197, so about two moves in three tap a widget.
    static constexpr Move MOVES[]{{130, &Monkey::tapWidget}, {8, &Monkey::tapAnywhere}, {8, &Monkey::drag},
                                  {14, &Monkey::open},       {16, &Monkey::wait},       {1, &Monkey::resize},
                                  {20, &Monkey::mischief}};
    // While a text field listens, two moves in three go to typing.
    if (Engine::get().textInput().active() && random_.between(0, 2) > 0) return type();
    return (this->*byWeight(MOVES).make)();
}

// Of a few widgets the one that was tapped least: so it gets deep into windows, and doesn't just close them.
std::string Monkey::tap(Counts &counts, Wanted wanted) {
    std::vector<const Node *> widgets = touchableWidgets(), choice;
    while (!widgets.empty() && choice.size() < WIDGETS_TO_CHOOSE_FROM) {
        // Draws without putting back: the drawn widget goes to the end, is tested there and then
        // removed. So none is chosen twice, and the costlier test of reach ends once six are
        // found.
        std::swap(widgets[random_.between(0, int(widgets.size()) - 1)], widgets.back());
        if ((!wanted || wanted(*widgets.back())) && isInReach(*widgets.back())) choice.push_back(widgets.back());
        widgets.pop_back();
    }
    // If nothing fits the wish, any widget in reach will do; if there is none either, any point.
    if (choice.empty()) return wanted ? tap(counts) : tapAnywhere();
    // A path not yet tapped counts as 0. Among equals the first wins, and as the choice is in
    // random order, so is the winner.
    const Node &widget = *std::ranges::min(choice, {}, [&](const Node *one) { return counts[pathOf(*one)]; });
    ++counts[pathOf(widget)];
    return "tap " + wordsOf(middleOf(widget)) + "  # " + widget.name();
}

std::string Monkey::tapAnywhere() {
    return "tap " + wordsOf(anyPoint());
}

std::string Monkey::drag() {
    // Drawn in a statement of its own: within one sum the two points could be drawn in either
    // order, and a seed would not fix the line.
    std::string from = wordsOf(anyPoint());
    return "drag " + from + " " + wordsOf(anyPoint()) + " 0.1";
}

std::string Monkey::type() {
    constexpr const char *KEYS[]{"enter", "enter", "escape", "backspace"};
    if (random_.between(0, 2) == 0) return std::string("key ") + oneOf(KEYS);
    return std::string("type \"") + oneOf(TEXTS) + "\"";
}

std::string Monkey::open() {
    // The map is a temporary and oneOf returns a reference into it, so the name must be used
    // within this statement.
    return "try open " + oneOf(windowKeys()).first;
}

std::string Monkey::wait() {
    return std::string("wait ") + oneOf(PAUSES);
}

std::string Monkey::resize() {
    return std::string("resize ") + oneOf(SIZES);
}

std::string Monkey::mischief() {
    std::string command(byWeight(MISCHIEFS).command);
    // Replaces the first placeholder until none is left. In "swap {cell} {cell}" the first begins
    // at 5 and ends at 10, so 6 characters go; the second gets a draw of its own. A value must not
    // contain a brace, or it would be taken for a placeholder.
    for (size_t begin; (begin = command.find('{')) != command.npos;) {
        size_t size = command.find('}') + 1 - begin;
        command.replace(begin, size, valueOf(command.substr(begin, size)));
    }
    return "try server " + command;
}

std::string Monkey::valueOf(std::string_view placeholder) {
    constexpr int FEW = 5, HIGH_LEVEL = 100;
    if (placeholder == "{map}") return oneOf(localserver::maps).id;
    if (placeholder == "{item}") return std::to_string(oneOf(data::propItem).id);
    if (placeholder == "{monster}") return oneOf(localserver::monsters).id;
    if (placeholder == "{stroller}") return oneOf(localserver::strollers).name;
    // The home map must be among the maps and have townsmen, as neither is checked here.
    if (placeholder == "{townsman}") return oneOf(localserver::maps.find(localserver::HOME_MAP)->npcs).name;
    if (placeholder == "{cell}") return std::to_string(random_.between(0, resmng::ITEM_BAG_SIZE / 2));
    // What remains is {level}, from 1 to 100, and {few}, from 1 to 5; a misspelt placeholder would
    // also end here as a small number.
    return std::to_string(random_.between(1, placeholder == "{level}" ? HIGH_LEVEL : FEW));
}

Vec2 Monkey::anyPoint() {
    engine::Size screen = Engine::get().screen();
    // The braces fix the order of the draws, x before y. A width of 960 gives 0 to 959.
    return {float(random_.between(0, int(screen.width) - 1)), float(random_.between(0, int(screen.height) - 1))};
}
