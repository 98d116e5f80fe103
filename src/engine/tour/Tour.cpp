/*
 * Plays commands line by line against the running engine and stops at the first one that goes
 * wrong. A file is read by run and cut into lines by runText; split makes words of a line, and
 * execute looks for a command of the application, then for a built-in one, and leaves touches and
 * keys to act. Nearly every step answers with a string, where "" means success and anything else
 * is the reason that ends up in failure_. The game's time moves only by the frames that are
 * stepped here, so waiting means stepping.
 */
#include "engine/tour/Tour.h"

#include <chrono>
#include <cmath>
#include <cstdio>
#include <deque>
#include <fstream>
#include <sstream>
#include <thread>
#include <utility>

#include "engine/core/Engine.h"
#include "engine/graphics/Pictures.h"
#include "engine/graphics/Renderer.h"
#include "engine/net/Http.h"
#include "engine/scene/Node.h"
#include "engine/scene/ScreenWatch.h"
#include "engine/scene/TapSense.h"
#include "engine/scene/Touch.h"
#include "engine/tour/Misfits.h"
#include "engine/ui/Button.h"
#include "engine/ui/DigitLabel.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/RichText.h"
#include "engine/ui/TextField.h"
#include "engine/ui/TextInputHost.h"

namespace engine {

namespace {

// Every touch uses this one id, so a tap between "hold" and "release" is made with the finger that
// is already down.
constexpr int FINGER = 0;
constexpr int SETTLING = 3;  // frames, until all has followed the screen

struct Shape {
    const char *name;
    float ratio;
};
// Width to height. The names also serve as folders for the pictures.
constexpr Shape OTHER_SHAPES[] = {{"narrow", 4.0f / 3}, {"wide", 21.0f / 9}};

// `any` says that a word has begun, even an empty one: `type Name ""` gives three words, the last
// of them empty. Quotes may open inside a word, so `text:"two words"` is one word, and a "#"
// within a word, as in `a#b`, starts no comment.
std::vector<std::string> split(const std::string &line) {
    std::vector<std::string> words;
    std::string word;
    bool quoted = false, any = false;
    for (char c : line) {
        if (c == '"') {
            quoted = !quoted, any = true;
        } else if (!quoted && c == '#' && !any) {
            break;
        } else if (!quoted && (c == ' ' || c == '\t' || c == '\r')) {
            if (any) words.push_back(std::exchange(word, {}));
            any = false;
        } else {
            word += c, any = true;
        }
    }
    if (any) words.push_back(word);
    return words;
}

// The whole word must be a number: "12x" is none. The empty word needs its own test, since strtod
// stops at its end as well.
bool isNumber(const std::string &word) {
    char *end = nullptr;
    std::strtod(word.c_str(), &end);
    return !word.empty() && *end == 0;
}

// The fallback stands in for a missing word only; a word that is no number counts as 0.
double number(const std::vector<std::string> &words, size_t index, double fallback = 0) {
    return index < words.size() ? std::strtod(words[index].c_str(), nullptr) : fallback;
}

// With the middle at 480, "+96" becomes 576 and "-96" becomes 384. Y is taken as it stands.
// Missing words give 0, so act can call this before it knows the command.
Vec2 pointAt(const std::vector<std::string> &words, size_t index) {
    bool fromMiddle = index < words.size() && (words[index][0] == '+' || words[index][0] == '-');
    return {float(number(words, index)) + (fromMiddle ? Engine::get().center().x : 0), float(number(words, index + 1))};
}

std::string ownText(const Node &node) {
    if (auto *label = dynamic_cast<const Label *>(&node)) return label->text();
    if (auto *button = dynamic_cast<const Button *>(&node)) return button->title();
    if (auto *field = dynamic_cast<const TextField *>(&node)) return field->text();
    if (auto *digits = dynamic_cast<const DigitLabel *>(&node)) return digits->text();
    if (auto *rich = dynamic_cast<const RichText *>(&node)) return rich->text();
    return {};
}

// The visible nodes below `root` that `matches` takes, breadth first, those in front first.
std::vector<Node *> search(Node &root, const std::function<bool(const Node &)> &matches) {
    std::vector<Node *> found;
    std::deque<Node *> waiting{&root};
    while (!waiting.empty()) {
        Node *node = waiting.front();
        waiting.pop_front();
        // Its children are never queued, so a hidden node hides everything below it.
        if (!node->visible() || node->opacity() == 0) continue;
        // The root is left out, so a path like "A/A" means an A inside another A.
        if (node != &root && matches(*node)) found.push_back(node);
        for (auto child = node->children().rbegin(); child != node->children().rend(); ++child) {
            waiting.push_back(child->get());
        }
    }
    return found;
}

Vec2 middle(const Node &node) {
    Vec2 center{node.size().width / 2, node.size().height / 2};
    return node.screenPoint(center);
}

void step() {
    Engine::get().step(Engine::FRAME_INTERVAL);
}

// The frame between the two calls lets the game see the finger down before it is lifted. Nothing
// is checked here: the touch goes to whatever lies there.
void touchAt(Vec2 point) {
    TouchDispatcher &touches = Engine::get().touches();
    touches.began(FINGER, point);
    step();
    touches.ended(FINGER, point);
    step();
}

// isBusy is empty until an application sets it, and calling an empty std::function throws.
bool mustWait() {
    return Tour::isBusy && Tour::isBusy();
}

void awaitOutcome() {
    // After 3 seconds the tap goes ahead all the same.
    if (mustWait()) Tour::waitFor([] { return !mustWait(); }, 3);
}

// What has just come under the finger can't be tapped at once.
void awaitReach(const std::function<Vec2()> &point) {
    // The point is asked for anew at each check, because the widget may still be moving.
    const auto isInReach = [&] { return !TapSense::get().isMistaken(point()); };
    if (!isInReach()) Tour::waitFor(isInReach, 1);
}

// Two frames at least, so that even a move of 0 seconds passes a point on its way: from 0 to 100
// it reports 50, then 100. The start isn't reported, as the finger is already there.
void moveFinger(Vec2 from, Vec2 to, double seconds) {
    int frames = std::max(2, int(seconds / Engine::FRAME_INTERVAL));
    for (int i = 1; i <= frames; ++i) {
        Engine::get().touches().moved(FINGER, from + (to - from) * (float(i) / float(frames)));
        step();
    }
}

std::string showLayout(const std::string &file) {
    constexpr float OVERHANG = 40;  // of buttons on its corners
    std::shared_ptr<Widget> root = Layout::load(file);
    std::vector<std::string> mistakes = Layout::takeMistakes();
    if (!root) return "can't be loaded";
    auto scene = std::make_shared<Scene>();
    centerOnScreen(*root);
    followScreen(*root, [root = root.get()](Size screen) {
        // Shrinks but never enlarges: a root 760 points wide gets a scale of 0.5 on a screen of
        // 400, and stays at 1 from 800 upwards.
        root->setScale(std::min(1.f, screen.width / (root->size().width + OVERHANG)));
    });
    scene->add(root);
    Engine::get().replaceScene(scene);
    step();
    // The layout is on the screen even when a mistake is reported.
    return mistakes.empty() ? "" : mistakes.front();
}

std::string resize(const std::string &size) {
    constexpr double COMING_TO_REST = 0.5;  // seconds, until texts are made for the new size
    int width = 0, height = 0;
    // Both numbers must be read, and each has at most four characters, so neither can overflow an
    // int.
    if (std::sscanf(size.c_str(), "%4dx%4d", &width, &height) != 2 || width <= 0 || height <= 0) return "is no size";
    Engine::get().renderer().resize(width, height);
    // A condition that is never true lets the full time pass; other waits below use the same
    // means.
    Tour::waitFor([] { return false; }, COMING_TO_REST);
    return {};
}

// Gives the screen another width. Its height stays, so nothing is painted anew, and no time passes:
// what glides to its place, like a banner of the HUD, is still where it was.
void reshape(float ratio) {
    Renderer &renderer = Engine::get().renderer();
    const float height = renderer.size().height * renderer.scale();
    // At a height of 720 pixels this gives 960 x 720 for 4:3 and 1680 x 720 for 21:9.
    renderer.resize(int(std::lround(height * ratio)), int(std::lround(height)));
    for (int frame = 0; frame < SETTLING; ++frame) Engine::get().step(0);
}

// What doesn't fit on the screen. Its picture goes into `file`, if that has a name.
std::string inspect(const std::filesystem::path &file) {
    if (!file.empty()) {
        std::filesystem::create_directories(file.parent_path());
        // A picture that can't be written is the whole answer; misfits are then not looked for.
        if (!Engine::get().renderer().readPixels().savePng(file)) return "can't write " + file.string();
    }
    return misfitsBelow(*Engine::get().scene());
}

// Web answers come at the machine's pace, not at the tour's: its time stands still for them, unless none comes.
void awaitWeb() {
    constexpr auto PATIENCE = std::chrono::seconds(2);
    // Kept between calls, because waitFor comes here after each frame: without it, one request
    // that hangs would cost the full patience every time.
    static bool givenUp = false;
    Http &http = Engine::get().http();
    for (auto end = std::chrono::steady_clock::now() + PATIENCE; http.isBusy() && !givenUp;) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        // A frame of no length lets the engine run without moving the game's time.
        Engine::get().step(0);
        givenUp = std::chrono::steady_clock::now() > end;
    }
    // Waiting is allowed again as soon as a call finds no request open.
    givenUp = http.isBusy();
}

// Hidden nodes are left out with all below them. Nodes with an opacity of 0 are printed, although
// find passes them over.
void print(const Node &node, int depth) {
    if (!node.visible()) return;
    Rect area = node.screenRect();
    std::printf("%*s%s %s (%.0f, %.0f) %.0f x %.0f\n", depth * 2, "", node.name().empty() ? "-" : node.name().c_str(),
                ownText(node).c_str(), area.x, area.y, area.width, area.height);
    for (const auto &child : node.children()) print(*child, depth + 1);
}

// A node counts as shown only if all its ancestors are visible too.
bool isShown(const Node &node) {
    return node.visible() && (!node.parent() || isShown(*node.parent()));
}

// What lies under a finger there, if it is not `node` or a part of it.
std::string coveredBy(const Node &node, Vec2 point) {
    Widget *taker = Engine::get().touches().widgetAt(point);
    // Climbs from the widget that takes the touch: if it lies inside `node`, the touch is well
    // placed.
    for (Node *n = taker; n; n = n->parent()) {
        if (n == &node) return {};
    }
    // A caption or an icon gives its touch to the control that it stands on.
    for (const Node *n = &node; n; n = n->parent()) {
        if (n == taker) return {};
    }
    return taker ? "covered by " + (taker->name().empty() ? std::string("a widget without a name") : taker->name())
                 : std::string("not touchable");
}

// Unless something else has come to the place.
void touchAgain(Vec2 point, const Node &taker) {
    // Seconds of the game's time between the two touches.
    constexpr double BETWEEN = 0.1;
    Tour::waitFor([] { return false; }, BETWEEN);
    // Compares addresses, which holds because tap keeps the first taker alive until then.
    if (Engine::get().touches().widgetAt(point) == &taker) touchAt(point);
}

}  // namespace

// Each round takes one piece off the path and searches at any depth below the node found before.
// "BagPanel/Cell[2]" finds the first BagPanel, then the third Cell in it; other BagPanels are not
// tried. A piece without a match gives null, and an empty path gives the scene itself.
Node *Tour::find(std::string_view widget) {
    Node *from = Engine::get().scene();
    std::string path(widget);
    while (from && !path.empty()) {
        bool byText = path.starts_with("text:");
        // A text may hold slashes, so "text:" takes all the rest and can only be the last piece.
        size_t slash = byText ? std::string::npos : path.find('/');
        std::string name = path.substr(0, slash);
        path = slash == std::string::npos ? "" : path.substr(slash + 1);

        long index = 0;
        // Brackets at the end are always read as an index, behind a text as well.
        if (size_t bracket = name.rfind('['); bracket != std::string::npos && name.back() == ']') {
            index = std::strtol(name.c_str() + bracket + 1, nullptr, 10);
            name.resize(bracket);
        }
        std::string text = byText ? name.substr(5) : "";
        std::vector<Node *> found = search(*from, [&](const Node &node) {
            // A part of the text is enough. Nodes without a text are kept out, since a bare
            // "text:" would match them too.
            return byText ? ownText(node).find(text) != std::string::npos && !ownText(node).empty()
                          : node.name() == name;
        });
        // With five found, -1 becomes 4 and -2 becomes 3; -6 stays below 0 and finds nothing.
        if (index < 0) index += std::ssize(found);
        from = index >= 0 && index < std::ssize(found) ? found[size_t(index)] : nullptr;
    }
    return from;
}

std::string Tour::textOf(const Node &node) {
    std::string text = ownText(node);
    if (!text.empty()) return text;
    // The texts follow the order of search, the front child first: children "Level" and "5" give
    // "5 Level". The const_cast is there only because search hands out nodes that may be changed;
    // nothing is changed here.
    for (const Node *part : search(const_cast<Node &>(node), [](const Node &n) { return !ownText(n).empty(); })) {
        text += (text.empty() ? "" : " ") + ownText(*part);
    }
    return text;
}

// Waits first and looks afterwards, since the frames of a wait can move, cover or remove the
// widget. The checks then run from coarse to fine: it exists, its middle is on the screen, and a
// touch there would reach it.
std::string Tour::tap(std::string_view widget) {
    awaitOutcome();
    Node *node = nullptr;
    // Finds the widget anew at each check. No frame runs after the last one, so `node` is still
    // valid below.
    awaitReach([&] { return (node = find(widget)) ? middle(*node) : Vec2{}; });
    if (!node) return "there is no " + std::string(widget);
    Vec2 point = middle(*node);
    Size screen = Engine::get().screen();
    if (!Rect{0, 0, screen.width, screen.height}.contains(point)) return std::string(widget) + " is beside the screen";
    // An empty answer also means that some widget takes the touch, on which the call of shared()
    // below relies.
    if (std::string cover = coveredBy(*node, point); !cover.empty()) return std::string(widget) + " is " + cover;

    TouchDispatcher &touches = Engine::get().touches();
    // Held by a shared pointer because the tap may take the widget off the stage, and it is still
    // asked afterwards.
    std::shared_ptr<Node> taker = touches.widgetAt(point)->shared();
    touches.began(FINGER, point);
    step();
    // Asked while the finger is still down. A widget that has left the stage altogether doesn't
    // count as slipped.
    const bool slipped = taker->onStage() && !(isShown(*taker) && taker->hit(point));
    touches.ended(FINGER, point);
    step();
    // Still busy after the release means that this tap set something going, so it is repeated.
    if (mustWait()) touchAgain(point, *taker);
    return slipped ? std::string(widget) + " leaves the finger before its release" : "";
}

// The local server and HTTP answer from threads of their own: a frame is given a moment of real time.
bool Tour::waitFor(const std::function<bool()> &condition, double seconds) {
    // The condition is tested before the first frame, so what is true already costs no time, and
    // once more after the last frame.
    for (double waited = 0; waited <= seconds; waited += Engine::FRAME_INTERVAL) {
        if (condition()) return true;
        step();
        awaitWeb();
        std::this_thread::sleep_for(std::chrono::microseconds(Engine::get().http().isBusy() ? 2500 : 100));
    }
    return condition();
}

// Needs at least one word; runText skips empty lines. A known command with too few words falls
// through to the last line.
std::string Tour::act(const std::vector<std::string> &words) {
    const std::string &command = words[0];
    TouchDispatcher &touches = Engine::get().touches();
    // Tells the two forms apart: "tap 5 7" is a point, while "tap 5" is a widget named "5".
    bool point = words.size() > 2 && isNumber(words[1]) && isNumber(words[2]);
    Vec2 at = pointAt(words, 1);

    if (command == "tap" && point) {
        awaitOutcome();
        awaitReach([&] { return at; });
        touchAt(at);
        return {};
    }
    if (command == "tap" && words.size() > 1) return tap(words[1]);
    if (command == "hold" && words.size() > 1) {
        Node *node = point ? nullptr : find(words[1]);
        if (!point && !node) return "there is no " + words[1];
        // Remembered across lines: "move" starts from here and "release" lifts here. "tap" and
        // "drag" leave it alone.
        finger_ = point ? at : middle(*node);
        touches.began(FINGER, finger_);
        step();
        return {};
    }
    if (command == "move" && point) {
        moveFinger(finger_, at, number(words, 3, 0.2));
        finger_ = at;
        return {};
    }
    if (command == "release") {
        touches.ended(FINGER, finger_);
        step();
        return {};
    }
    if (command == "drag" && words.size() > 4) {
        Vec2 to = pointAt(words, 3);
        touches.began(FINGER, at);
        step();
        moveFinger(at, to, number(words, 5, 0.3));
        touches.ended(FINGER, to);
        step();
        return {};
    }
    if (command == "type" && words.size() > 1) {
        if (words.size() > 2) {
            if (std::string wrong = tap(words[1]); !wrong.empty()) return wrong;
        }
        // Asked for after the tap, since it is the tap that makes the field active.
        TextField *field = Engine::get().textInput().active();
        if (!field) return "no text field is active";
        if (words.size() > 2) field->setText("");
        Engine::get().textInput().text(words.back());
        step();
        return {};
    }
    static const std::map<std::string, TextKey> KEYS = {
        {"enter", TextKey::Enter}, {"escape", TextKey::Escape}, {"backspace", TextKey::Backspace}};
    if (command == "key" && words.size() > 1 && KEYS.contains(words[1])) {
        Engine::get().textInput().key(KEYS.at(words[1]));
        step();
        return {};
    }
    return "can't be understood";
}

// Serves "until" and "expect" alike: the same test is either repeated by waitFor or made once. A
// lone "expect gone" looks for a widget named "gone".
std::string Tour::look(const std::vector<std::string> &words) {
    bool waits = words[0] == "until", gone = words.size() > 2 && words[1] == "gone";
    size_t name = gone ? 2 : 1;
    if (words.size() <= name) return "names no widget";
    const std::string &widget = words[name];

    if (words.size() > name + 2 && (words[name + 1] == "=" || words[name + 1] == "~")) {
        std::string seen;
        auto fits = [&] {
            Node *node = find(widget);
            // Keeps the text of the last check, so the failure can tell what stood there.
            seen = node ? textOf(*node) : "";
            return node &&
                   (words[name + 1] == "=" ? seen == words[name + 2] : seen.find(words[name + 2]) != std::string::npos);
        };
        // In "until Name = text 5" the seconds are word 4, behind the sign and the text.
        bool ok = waits ? waitFor(fits, number(words, name + 3, 10)) : fits();
        return ok ? "" : widget + " says \"" + seen + "\"";
    }
    // Right when exactly one holds: the widget is there, or it should be gone.
    auto fits = [&] { return (find(widget) != nullptr) != gone; };
    bool ok = waits ? waitFor(fits, number(words, name + 1, 10)) : fits();
    return ok ? "" : (gone ? "still there: " : "not there: ") + widget;
}

std::string Tour::takePicture(const std::string &name) {
    step();
    const std::string file = name.ends_with(".png") ? name : name + ".png";
    // Without a folder no picture is written, but misfits are still looked for.
    std::string faults = inspect(pictures_.empty() ? "" : pictures_ / file);
    // Read before the first reshape, which changes it.
    const Size own = Engine::get().screen();
    for (const Shape &shape : OTHER_SHAPES) {
        reshape(shape.ratio);
        std::string found = inspect(allShapes_ && !pictures_.empty() ? pictures_ / shape.name / file : "");
        // Only the first screen with a fault is reported, this one before the others.
        if (faults.empty() && !found.empty()) faults = std::string("on a ") + shape.name + " screen" + found;
    }
    reshape(own.width / own.height);
    return faults;
}

std::string Tour::takeFilm(const std::string &name, double seconds) {
    constexpr double GAP = 0.1;
    // 0.35 seconds give four pictures, numbered 00 to 03.
    for (int picture = 0; picture < seconds / GAP; ++picture) {
        waitFor([] { return false; }, GAP);
        const std::string file = name + (picture < 10 ? "-0" : "-") + std::to_string(picture) + ".png";
        // The answer is dropped, since what moves may well stick out. Without a folder the time
        // passes just the same.
        if (!pictures_.empty()) inspect(pictures_ / file);
    }
    return {};
}

// The order decides who gets a line: two-word commands of the application, then "resize", then its
// one-word commands, then the built-in ones. So "expect sent" can be added without taking "expect"
// away, while adding "expect" itself would replace it.
std::string Tour::execute(const std::vector<std::string> &words) {
    const std::string &command = words[0];
    if (auto own = commands_.find(words.size() > 1 ? command + " " + words[1] : ""); own != commands_.end()) {
        // Both words of the name are cut off: "expect sent X" passes on only "X".
        return own->second({words.begin() + 2, words.end()});
    }
    if (command == "resize" && words.size() > 1) return resize(words[1]);
    if (auto own = commands_.find(command); own != commands_.end()) {
        return own->second({words.begin() + 1, words.end()});
    }
    if (command == "until" || command == "expect") return look(words);
    if (command == "wait") {
        waitFor([] { return false; }, number(words, 1));
        return {};
    }
    if (command == "shot" && words.size() > 1) return takePicture(words[1]);
    if (command == "film" && words.size() > 2) return takeFilm(words[1], number(words, 2));
    if (command == "list") {
        Node *node = words.size() > 1 ? find(words[1]) : Engine::get().scene();
        return node ? print(*node, 0), "" : "there is no " + words[1];
    }
    if (command == "layout" && words.size() > 1) return showLayout(words[1]);
    if (command == "background") return Engine::get().pictures().loadInBackground(true), "";
    // A failure inside comes back as the reason for this line, so the message names both places.
    if (command == "include" && words.size() > 1) return run(folder_ / words[1]) ? "" : failure_;
    return act(words);
}

bool Tour::run(const std::filesystem::path &file) {
    std::ifstream in(file);
    if (!in) {
        failure_ = "no such tour: " + file.string();
        return false;
    }
    std::stringstream text;
    text << in.rdbuf();
    // Includes are looked up beside the tour that holds them: if "a/b.tour" includes "c/d.tour",
    // the includes of the latter start from "a/c". The outer folder must come back afterwards, for
    // the lines that follow.
    std::filesystem::path outer = std::exchange(folder_, file.parent_path());
    bool ok = runText(text.str(), file.filename().string());
    folder_ = outer;
    return ok;
}

// Stops at the first failure. Blank lines and comments are skipped but counted, so the numbers
// match the file. A success doesn't clear failure_, so it tells something only after a false.
bool Tour::runText(std::string_view text, const std::string &origin) {
    std::istringstream lines{std::string(text)};
    std::string line;
    for (int number = 1; std::getline(lines, line); ++number) {
        std::vector<std::string> words = split(line);
        if (words.empty()) continue;
        // A copy, because an included tour overwrites line_ before the failure is put together.
        std::string place = line_ = origin + ":" + std::to_string(number) + ": " + line;
        std::string wrong = execute(words);
        if (wrong.empty()) continue;
        failure_ = place + ": " + wrong;
        return false;
    }
    return true;
}

}  // namespace engine
