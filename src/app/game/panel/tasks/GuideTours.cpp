/*
 * Describes the tours as a table of steps whose targets are found only when they are asked for,
 * because the windows they lie in are mostly not open when the table is built. A target is looked
 * up by node name beneath an open window, by panel key on the HUD, or by item in the bag.
 * Readiness is judged by whether a window exists and has no action running. Some steps first close
 * windows or bring the tracker back. stepsOf hands out a view of the static table, not a copy.
 */
#include "app/game/panel/tasks/GuideTours.h"

#include <deque>
#include <map>

#include "app/game/panel/items/BagPanel.h"
#include "app/game/panel/items/ItemTipsPanel.h"
#include "app/game/panel/tasks/MainTaskPanel.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Hud.h"

using namespace resmng;
using engine::Node;

namespace guide {

namespace {

using Find = TourStep::Find;

constexpr int FIRST_WINGS = 120001;
constexpr float ITEM_OF_ROW = 80;

// The nearest one that can be seen.
Node *named(Node *root, std::string_view name) {
    // Searches breadth first, so that a node near the root wins over a deeper one of the same
    // name. A hidden node is passed over with its whole subtree, as its children never enter the
    // queue. A null root, as for a window that is not open, gives null.
    for (std::deque<Node *> waiting{root}; root && !waiting.empty(); waiting.pop_front()) {
        Node *node = waiting.front();
        if (!node->visible()) continue;
        if (node->name() == name) return node;
        for (const auto &child : node->children()) waiting.push_back(child.get());
    }
    return nullptr;
}

Find onHud(PanelKey key) {
    return [key]() -> Node * {
        ui::Hud *hud = ui::Hud::current();
        // A button counts as absent while the HUD's layer is hidden, so nobody is pointed at
        // something out of sight.
        return hud && hud->bg_layer_->visible() ? hud->buttonOf(key) : nullptr;
    };
}

Find in(PanelKey window, const char *name) {
    return [=] { return named(findPanel(window), name); };
}

Find firstRow(PanelKey window, const char *listName, const char *part = nullptr) {
    return [=]() -> Node * {
        auto *list = dynamic_cast<engine::ListView *>(named(findPanel(window), listName));
        Node *row = list ? list->row(0) : nullptr;
        // The part is searched from the first row down, so the buttons of the same name in other
        // rows cannot match.
        return part ? named(row, part) : row;
    };
}

Node *wingsInBag() {
    auto *bag = findPanel<BagPanel>();
    return bag ? bag->cellOf(FIRST_WINGS) : nullptr;
}

Node *firstActionOfTip() {
    auto *bag = findPanel<BagPanel>();
    return bag ? named(bag->tips(), "Button_ItemOp_1") : nullptr;
}

// The mount's tab stands in for an inlay tab that the window lacks.
Node *inlayTab() {
    // A hidden inlay tab counts as lacking too, because the search passes over what cannot be
    // seen.
    Node *tab = in(BOTTOM_ROLE_INFO, "Button_xiangqian")();
    return tab ? tab : in(BOTTOM_ROLE_INFO, "Button_zuoqi")();
}

bool isStill(PanelKey key) {
    FeaturePanel *panel = findPanel(key);
    // False while the window is not open yet, so a step that waits for it waits for its opening
    // and for the end of its actions.
    return panel && panel->runningActions() == 0;
}

auto still(PanelKey key) {
    return [key] { return isStill(key); };
}

auto closes(PanelKey key) {
    return [key] { closePanel(key); };
}

void bringTracker() {
    if (auto *tracker = hudPart<MainTaskPanel>()) {
        tracker->slide(false);
        tracker->showTaskBoard();
    }
    closeAllPanels();
}

bool trackerStands() {
    auto *tracker = hudPart<MainTaskPanel>();
    // Without a tracker there is no slide to wait for, so the step counts as ready.
    return !tracker || !tracker->isSliding();
}

// TOURS copies this step and FIRST_EQUIPMENT during static initialisation, so both must stay above
// it.
const TourStep PORTRAIT{onHud(MAIN_BUTTON_INFO), 1, still(MAIN_BUTTON_INFO), closeAllPanels};
const Find FIRST_EQUIPMENT = firstRow(BOTTOM_SMELTER_INFO, "scroll_item_list");

// In SMELTER_TOUR the tap on Button_furnace is followed by a delay of 1.2, and then by a wait
// until the smelter window is still and its first row is found; the next step marks that row
// without the 80 at its left. The last step of WING_TOUR finds no target on purpose: it is there
// to close the bag, and its null ends the tour.
const std::map<int, std::vector<TourStep>> TOURS{
    {SMELTER_TOUR,
     {PORTRAIT,
      {in(MAIN_BUTTON_INFO, "Button_furnace"), 1.2, [] { return isStill(BOTTOM_SMELTER_INFO) && FIRST_EQUIPMENT(); }},
      {.target = FIRST_EQUIPMENT, .delay = 0.4, .cutLeft = ITEM_OF_ROW},
      {in(BOTTOM_SMELTER_INFO, "Button_EquipStrenOpera"), 0.4}}},
    {SOUL_TOUR,
     {PORTRAIT,
      {in(MAIN_BUTTON_INFO, "Button_yuanshen"), 1.2, still(SOULPROTECT_INFO)},
      {in(SOULPROTECT_INFO, "Button_LevelUp"), 0.4},
      {in(SOULPROTECT_INFO, "Button_GetReward"), 0.4}}},
    {WING_TOUR,
     {PORTRAIT,
      {in(MAIN_BUTTON_INFO, "Button_wing"), 1.2},
      {in(WING_EQUIP_INFO, "Button_Upgrade"), 0.8},
      {.target = in(MAIN_BUTTON_INFO, "Button_pack"), .delay = 1, .before = closes(WING_EQUIP_INFO)},
      {wingsInBag, 0.8},
      {firstActionOfTip, 0.6},
      {.target = [] { return nullptr; }, .before = closes(BOTTOM_BAG_INFO)}}},
    {GOD_POWER_TOUR,
     {PORTRAIT, {in(MAIN_BUTTON_INFO, "Button_shenli"), 1.2}, {in(GODPOWER_INFO, "Button_LevelUp_0"), 0.8}}},
    {INLAY_TOUR,
     {PORTRAIT,
      {in(MAIN_BUTTON_INFO, "Button_self"), 1.2},
      {inlayTab, 0.8},
      {.target = firstRow(BOTTOM_ROLE_INFO, "ListView_10431"), .delay = 0.4, .cutLeft = ITEM_OF_ROW},
      {in(BOTTOM_ROLE_INFO, "Cell_gem1"), 0.4},
      {in(BOTTOM_ROLE_INFO, "Button_XQ"), 1}}},
    {TASK_TOUR,
     {{onHud(MIDDLE_TASK_LIST_INFO), 1, trackerStands, bringTracker},
      {in(MIDDLE_TASK_LIST_INFO, "Button_NotAcceptQuest"), 0.6},
      {firstRow(MIDDLE_TASK_LIST_INFO, "ListView_TaskContent", "Button_TaskOpera"), 0.6}}},
    {TREASURE_TOUR, {PORTRAIT, {in(MAIN_BUTTON_INFO, "Button_fabao"), 1.2}, {in(FA_BAO_INFO, "Button_jinjie"), 0.6}}},
};

}  // namespace

std::span<const TourStep> stepsOf(int tour) {
    auto found = TOURS.find(tour);
    return found == TOURS.end() ? std::span<const TourStep>() : found->second;
}

}  // namespace guide
