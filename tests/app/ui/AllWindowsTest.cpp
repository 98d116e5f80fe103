// What holds for every window, whoever adds one.
#include <gtest/gtest.h>

#include "app/ui/Panels.h"
#include "engine/core/Census.h"
#include "tour/GameTour.h"
#include "tour/WindowKeys.h"

using engine::Engine;

namespace {

int64_t actionsBelow(const engine::Node &node) {
    auto actions = int64_t(node.runningActions());
    for (const auto &child : node.children()) actions += actionsBelow(*child);
    return actions;
}

// Nodes, on the stage or not; timers; actions.
std::array<int64_t, 3> alive() {
    return {engine::census.nodes, engine::census.timers, actionsBelow(*Engine::get().scene())};
}

// False: it doesn't open.
bool visit(resmng::PanelKey key, double seconds) {
    constexpr double CLOSING = 0.3;
    if (!openPanel(key)) return false;
    Engine::get().advance(seconds);
    closePanel(key);
    closeAllPanels();
    Engine::get().advance(CLOSING);
    return true;
}

TEST(AllWindows, LeaveNothingBehind) {
    constexpr double AT_ONCE = 0, WHILE_OPENING = 0.1, AT_REST = 0.4;
    GameTour game({});
    ASSERT_EQ(game.playText("enter 80\nserver go jiehun\nwait 10"), "");  // where nobody comes or goes
    int windows = 0;
    for (const auto &[name, key] : windowKeys()) {
        if (!visit(key, AT_REST)) continue;  // what is made once is there now
        ++windows;
        auto before = alive();
        for (double seconds : {AT_ONCE, WHILE_OPENING, AT_REST}) visit(key, seconds);
        auto nothingMore = [&] { return std::ranges::equal(alive(), before, std::less_equal()); };
        if (!nothingMore()) game.playText("wait 6");  // messages fade, answers of the web come
        EXPECT_TRUE(nothingMore()) << name << ": " << testing::PrintToString(before) << " became "
                                   << testing::PrintToString(alive());
    }
    EXPECT_GT(windows, 80);
    EXPECT_EQ(game.playText(""), "");  // nothing logged an error
}

}  // namespace
