/*
 * Turns JSON layouts into widget trees and plays the animations they contain. open() reads a file
 * once and keeps its blueprint, and each load() builds new widgets from it. build() goes down the
 * blueprint and addChild() hands each finished child to its parent in the way that parent takes
 * it. play() finds an animation by name and runs its steps on the nodes of a tree already built.
 * Mistakes from all of this gather in one list until takeMistakes() empties it.
 */
#include "engine/ui/Layout.h"

#include <nlohmann/json.hpp>

#include "engine/core/Engine.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/ui/Blueprint.h"
#include "engine/ui/LayoutReader.h"
#include "engine/ui/ListView.h"
#include "engine/ui/PageView.h"

namespace engine {

using nlohmann::json;

namespace {

// What is kept of a file. One without a usable root can't be loaded, yet its animations can still
// be played.
struct File {
    Blueprint root;
    json animations;
    bool usable = false;
};

// std::less<> lets a string_view be looked up without making a string.
std::map<std::string, std::shared_ptr<const File>, std::less<>> files;
std::vector<std::string> mistakes;

// ---- building

void addChild(Widget &parent, std::shared_ptr<Widget> child, const Blueprint &blueprint) {
    if (blueprint.item.place == BoxItem::Place::Own) child->setPosition(blueprint.position);
    if (auto *list = dynamic_cast<ListView *>(&parent)) {
        // append() takes no tag, so the child gets it beforehand.
        child->setTag(blueprint.tag);
        list->append(std::move(child));
        return;
    }
    if (auto *pages = dynamic_cast<PageView *>(&parent)) {
        pages->addPage(std::move(child));
        return;
    }
    if (auto *box = dynamic_cast<Box *>(&parent)) {
        BoxItem item = blueprint.item;
        if (box->boxStyle().flow == Flow::Free && item.place == BoxItem::Place::Flow) item.place = BoxItem::Place::Own;
        box->addItem(std::move(child), item, blueprint.z, blueprint.tag);
        return;
    }
    if (blueprint.item.place == BoxItem::Place::Edge) {
        // The anchor stands on the edge, so that a text that grows does so away from it.
        auto *scroll = dynamic_cast<ScrollView *>(&parent);
        Size area = scroll ? scroll->innerSize() : parent.size();
        // Places count from the centre in a plain widget and from the corner in a scroll view. The
        // edge {1, 1} of an area 200 x 100 is {100, 50} in the first and {200, 100} in the second.
        Vec2 at = blueprint.item.at, origin = scroll ? Vec2{} : Vec2{0.5, 0.5};
        child->align(at, Vec2{(at.x - origin.x) * area.width, (at.y - origin.y) * area.height} + blueprint.item.offset);
    }
    parent.add(std::move(child), blueprint.z, blueprint.tag);
}

std::shared_ptr<Widget> build(const Blueprint &blueprint) {
    std::shared_ptr<Widget> widget = blueprint.make();
    // The widget's own settings come before its children, because addChild() reads the parent's
    // size and box style.
    blueprint.common(*widget);
    for (const Blueprint &child : blueprint.children) addChild(*widget, build(child), child);
    return widget;
}

std::shared_ptr<const File> read(std::string_view text, const std::string &origin) {
    auto file = std::make_shared<File>();
    // The list may still hold mistakes of earlier files; only those added from here on are logged
    // below.
    size_t before = mistakes.size();
    // The last two arguments turn exceptions off and allow comments; a text that can't be parsed
    // comes back as a discarded value.
    json tree = json::parse(text, nullptr, false, true);
    if (tree.is_discarded()) {
        mistakes.push_back(origin + ": no JSON");
    } else {
        file->root = readBlueprint(tree, origin, mistakes);
        file->usable = file->root.make != nullptr;
        if (tree.is_object()) file->animations = tree.value("animations", json::object());
    }
    for (size_t i = before; i < mistakes.size(); ++i) logError("%s", mistakes[i].c_str());
    return file;
}

std::shared_ptr<const File> open(std::string_view name) {
    if (auto known = files.find(name); known != files.end()) return known->second;
    std::string path(name);
    if (!path.ends_with(".json")) path += ".json";
    std::optional<std::string> text = Engine::get().files().read(path);
    std::shared_ptr<const File> file;
    if (text) {
        file = read(*text, path);
    } else {
        logError("%s: no such layout", path.c_str());
    }
    // A file that wasn't found is kept as null, so it is neither searched nor logged again before
    // reload(). The key is the name as asked for: with and without ".json" are two entries.
    files.emplace(std::string(name), file);
    return file;
}

std::shared_ptr<Widget> buildRoot(const File &file) {
    std::shared_ptr<Widget> root = build(file.root);
    // Children get tag and z from addChild(); the root has no parent here, so it gets them
    // directly.
    root->setTag(file.root.tag);
    root->setZ(file.root.z);
    if (file.root.item.place == BoxItem::Place::Own) root->setPosition(file.root.position);
    // Places and sizes are right at once: code reads them back.
    if (auto *box = dynamic_cast<Box *>(root.get())) box->arrange();
    return root;
}

// Makes one action of a step: first the delay, then the event, then all movements side by side.
// With a delay of 0.5 and a move of 0.3 seconds it lasts 0.8, and the event comes at 0.5.
// "seconds" without a movement adds no time.
Action readMovement(const json &step, const Layout::EventHandler &event) {
    LayoutReader in(step, "animation", mistakes);
    double seconds = in.number("seconds", 0.3f);
    std::vector<Action> all;
    if (in.has("delay")) all.push_back(delay(in.number("delay")));
    if (in.has("event") && event) all.push_back(call([event, name = in.text("event")] { event(name); }));
    std::vector<Action> together;
    if (in.has("move")) together.push_back(moveBy(seconds, in.pair("move")));
    if (in.has("scale")) together.push_back(scaleTo(seconds, in.number("scale")));
    if (in.has("rotate")) together.push_back(rotateTo(seconds, in.number("rotate")));
    if (in.has("opacity")) together.push_back(fadeTo(seconds, in.integer("opacity")));
    if (!together.empty()) all.push_back(parallel(std::move(together)));
    return sequence(std::move(all));
}

}  // namespace

std::shared_ptr<Widget> Layout::load(std::string_view name) {
    std::shared_ptr<const File> file = open(name);
    return file && file->usable ? buildRoot(*file) : nullptr;
}

std::shared_ptr<Widget> Layout::parse(std::string_view text, std::string_view origin) {
    std::shared_ptr<const File> file = read(text, std::string(origin));
    return file->usable ? buildRoot(*file) : nullptr;
}

// Returns nullopt when there is no such animation, but 0 for one without steps. Names are looked
// up below `root`, which should therefore come from the same layout.
std::optional<double> Layout::play(Widget &root, std::string_view name, std::string_view animation,
                                   const EventHandler &event) {
    std::shared_ptr<const File> file = open(name);
    if (!file || !file->animations.is_object()) return std::nullopt;
    auto steps = file->animations.find(animation);
    if (steps == file->animations.end() || !steps->is_array()) return std::nullopt;
    double seconds = 0;
    for (const json &step : *steps) {
        // A step without "node" moves the root. One that names an unknown node is left out along
        // with its event and its time.
        Node *node = step.is_object() && step.contains("node") ? root.find(step.value("node", "")) : &root;
        if (!node) continue;
        Action movement = readMovement(step, event);
        // All steps start together and only their delays set them apart, so the animation lasts as
        // long as its longest step, not their sum.
        seconds = std::max(seconds, movement.duration());
        node->run(std::move(movement));
    }
    return seconds;
}

Color Layout::color(std::string_view name) {
    std::optional<Color> color = LayoutTheme::get().color(name);
    // An unknown name yields the default colour and is noted but not logged here.
    if (!color) mistakes.push_back("no colour: " + std::string(name));
    return color.value_or(Color{});
}

std::vector<std::string> Layout::takeMistakes() {
    // The list is left empty, so a mistake is handed out once.
    return std::exchange(mistakes, {});
}

void Layout::reload() {
    // Names kept as missing are forgotten too and will be searched again. A file still in use
    // lives on through its shared pointer.
    files.clear();
    LayoutTheme::reload();
}

}  // namespace engine
