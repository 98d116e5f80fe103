/*
 * Shows the items last won from the list in the shared user data, and empties that list when the
 * window leaves. The constructor fills it at once, and refresh() builds it again from the same
 * list.
 */
#include "app/game/panel/rewards/RewardBaoxPanel.h"

#include "app/game/data/SimpleItem.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/rewards/RewardView.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Panels.h"

namespace {

constexpr int IN_A_LINE = 3;
constexpr float PITCH = 80;

const PanelRow row = panelRow<RewardBaoxPanel>(resmng::REWARD_BAOX_PANLE);

}  // namespace

RewardBaoxPanel::RewardBaoxPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_Baox_Reward"),
      item_list_(view().get("ScrollView_ItemList"), IN_A_LINE, PITCH) {
    view().onTap("Button_queren", [this] { this->close(); });
    refresh();
}

void RewardBaoxPanel::refresh() {
    std::vector<std::pair<std::string, ui::ItemView>> items;
    // Names that no item has, and items with type 0, are left out, so there may be fewer cells
    // than wins.
    for (const Won &won : info().xingybao_last_get_item)
        if (const resmng::SimpleItem *item = resmng::simpleItem(won.name); item && item->type_id != 0)
            items.emplace_back(won.name, rewardView(item->type_id, won.count));
    item_list_.fill(items.size(), [&items](int i, ui::ItemCell &cell) {
        const auto &[name, item] = items[size_t(i)];
        cell.show(item);
        cell.setName(name);
    });
}

// The time and the items are reset together, so that a later opening doesn't show the same wins
// again.
void RewardBaoxPanel::onExit() {
    info().xingybao_last_get_time = 0;
    info().xingybao_last_get_item.clear();
    FeaturePanel::onExit();
}
