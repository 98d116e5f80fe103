/*
 * Joins two things: a registry of how panels are made, filled by PanelRow objects, and free
 * functions that reach the panels of the current HUD. The registry is looked up by key, or by C++
 * type through a second map that gives the key. Without a HUD the calls end quietly with null or
 * false.
 */
#include "app/ui/Panels.h"

#include <map>
#include <stdexcept>
#include <typeindex>

#include "app/ui/Hud.h"
#include "app/ui/OpenPanels.h"

using namespace resmng;

namespace {

std::map<PanelKey, PanelOpener> &openers() {
    // Built on first use, so a PanelRow that is a global of another source file can register
    // before main, whatever the order of initialization.
    static std::map<PanelKey, PanelOpener> openers;
    return openers;
}

std::map<std::type_index, PanelKey> &keys() {
    static std::map<std::type_index, PanelKey> keys;
    return keys;
}

OpenPanels *openPanels() {
    ui::Hud *hud = ui::Hud::current();
    return hud ? hud->panels.get() : nullptr;
}

}  // namespace

PanelRow::PanelRow(PanelKey key, PanelOpener opener, const std::type_info &type) {
    if (!opener.make) throw std::logic_error("no way to make the panel of the key " + std::to_string(key));
    // emplace leaves an existing entry alone: a type with several rows keeps the key registered
    // first, while a repeated key throws below.
    keys().emplace(type, key);
    if (!openers().emplace(key, std::move(opener)).second)
        throw std::logic_error("two panels under the key " + std::to_string(key));
}

const PanelOpener &openerOf(PanelKey key) {
    // Static because a reference to it is returned; its make gives null, so such a key opens
    // nothing.
    static const PanelOpener NOTHING{.make = [](auto, auto &) { return nullptr; }};  // some keys only name a button
    auto found = openers().find(key);
    return found == openers().end() ? NOTHING : found->second;
}

PanelKey keyOfPanel(const std::type_info &type) {
    auto found = keys().find(type);
    if (found == keys().end()) throw std::logic_error(std::string("no row for the panel ") + type.name());
    return found->second;
}

FeaturePanel *openPanel(PanelKey key, const PanelArgs &args) {
    ui::Hud *hud = ui::Hud::current();
    return hud ? hud->openPanel(key, args) : nullptr;
}

FeaturePanel *findPanel(PanelKey key) {
    return openPanels() ? openPanels()->get(key) : nullptr;
}

FeaturePanel *findPanel(bool (*fits)(const FeaturePanel &)) {
    if (!openPanels()) return nullptr;
    for (PanelKey key : openPanels()->keys())
        if (fits(*findPanel(key))) return findPanel(key);
    return nullptr;
}

bool closePanel(PanelKey key) {
    return openPanels() && openPanels()->remove(key);
}

void closeAllPanels() {
    if (openPanels()) openPanels()->removeAll();
}

void refreshPanel(PanelKey key) {
    if (openPanels()) openPanels()->refresh(key);
}

void refreshPanels() {
    if (!openPanels()) return;
    for (PanelKey key : openPanels()->keys()) refreshPanel(key);
}
