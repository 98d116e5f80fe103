/*
 * Gathers at each poll the keys of the open windows, and compares them on command with all the
 * keys there are. A window that opens and closes between two polls is not noticed.
 */
#include "tour/WindowsSeen.h"

#include "app/ui/Hud.h"
#include "app/ui/OpenPanels.h"
#include "tour/WindowKeys.h"

using Words = std::vector<std::string>;

namespace {

// The keys of mere buttons all share the opener of no key.
bool hasWindow(resmng::PanelKey key) {
    // Compares addresses, not what the openers do.
    return &openerOf(key) != &openerOf({});
}

}  // namespace

WindowsSeen::WindowsSeen(engine::Engine &engine, engine::Tour &tour) {
    engine.onPoll([this] {
        if (ui::Hud *hud = ui::Hud::current())
            for (resmng::PanelKey key : hud->panels->keys()) seen_.insert(key);
    });
    tour.addCommand("unopened", [this](const Words &names) -> std::string {
        for (const std::string &name : names) {
            if (!windowKeys().contains(name)) return "there is no " + name;
            unopened_.insert(name);
        }
        return {};
    });
    tour.addCommand("expect all", [this](const Words &) { return compare(); });
}

std::string WindowsSeen::compare() const {
    std::string missed, unexpected;
    for (const auto &[name, key] : windowKeys()) {
        // Fine are a window seen and not listed as unopened, and one listed and not seen; where
        // both answers agree, something is wrong.
        if (!hasWindow(key) || seen_.contains(key) != unopened_.contains(name)) continue;
        (seen_.contains(key) ? unexpected : missed) += " " + name;
    }
    if (!missed.empty()) return "never open:" + missed;
    return unexpected.empty() ? "" : "open after all:" + unexpected;
}
