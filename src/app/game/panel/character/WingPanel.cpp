/*
 * Keeps the player's progress in two lines of wings and shows it in five tabbed pages. The
 * constructor works out the present wing of each line, and four of the pages hold references to
 * these two records, so a change made here or in a page is seen by the others. Server replies
 * overwrite the matching record in place and then refresh the page on show.
 */
#include "app/game/panel/character/WingPanel.h"

#include "app/game/data/PropItem.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Badge.h"
#include "app/ui/RedDots.h"

using namespace resmng;

namespace {

// Counted from 0 in the order of the add() calls in the constructor; moving a tab there moves the
// badge.
constexpr int LIGHT_UPGRADE_TAB = 2;

// Light wings share their looks; a look stands for the last one that has it.
int getWingIDByResID(const data::WingLine &line, int look) {
    // Runs downwards so that the highest id with this look wins; ids without a row are passed
    // over.
    for (int wing = line.last; wing >= line.first; --wing)
        if (const data::PropItem *row = data::propItem.find(wing); row && row->res_id == look) return wing;
    return 0;
}

// `worn` is a type id, or at first only a look.
int currentWing(const data::WingLine &line, int worn) {
    // The surest source comes first: an id of this line, then the worn item, then the look, and
    // last the highest id in the bag. 0 means that none of them gave a wing.
    if (line.has(worn)) return worn;
    if (auto item = ItemQuery::worn().ofTypes(line.first, line.last).first()) return item->mTypeID;
    if (int wing = getWingIDByResID(line, worn)) return wing;
    int best = 0;
    for (const auto &item : ItemQuery::bag().ofTypes(line.first, line.last).items())
        best = std::max(best, item->mTypeID);
    return best;
}

WingProgress progressOf(const data::WingLine &line, int worn) {
    int current = currentWing(line, worn);
    return {line, current, line.next(current)};
}

const PanelRow row = panelRow<WingPanel>(WING_EQUIP_INFO);

}  // namespace

WingPanel::WingPanel(CloseCallback close, const PanelArgs &args)
    : FeaturePanel(std::move(close), "interface/UI_Wing_BG", "Button_CloseWing"),
      wings_(progressOf(data::WINGS, info().character_cloak_)),
      lightWings_(progressOf(data::LIGHT_WINGS, info().character_light_cloak_)) {
    auto add = [this](const char *button, ui::TabGroup::MakePage make) {
        child_panel_list.add(view().get(button), button, std::move(make));
    };
    add("Button_WingUpgrade", [this] { return std::make_shared<WingUpgradeView>(wings_); });
    add("Button_AllWings", [this] { return std::make_shared<WingListView>(wings_); });
    add("Button_FeatherExchange_light", [this] { return std::make_shared<WingUpgradeView>(lightWings_); });
    add("Button_AllWings_light", [this] { return std::make_shared<WingListView>(lightWings_); });
    add("Button_FeatherExchange", [] { return std::make_shared<FeatherExchangeView>(); });
    child_panel_list.setHost(view().get("Panel_content"));
    // The cast holds because each page made above is a RoleTab; a page of another kind would break
    // it here and in refresh().
    child_panel_list.onSelect([this](int) { static_cast<RoleTab *>(child_panel_list.page())->update(); });
    // The argument counts from 1 and the tabs from 0: 3 selects index 2, while 0 or less gives -1.
    child_panel_list.select(std::max(args.num(0, 1), 0) - 1);
    refresh();
}

void WingPanel::refresh() {
    ui::setBadge(child_panel_list.button(LIGHT_UPGRADE_TAB), countNtips(WING_EQUIP_INFO));
    if (auto *shown = static_cast<RoleTab *>(child_panel_list.page())) shown->refresh();
}

void WingPanel::onReceiveServerData(const std::string &text) {
    LiteralValue reply = unserialize(text);
    if (reply["ret"].integer() != 1 || reply["tag"].integer() != 1) return;
    int wing = reply["wingid"].integer();
    // The line that owns the id is the one replaced. `tried` moves on to the following wing, which
    // drops an earlier choice in the list.
    for (WingProgress *progress : {&wings_, &lightWings_})
        if (progress->line.has(wing)) *progress = {progress->line, wing, progress->line.next(wing)};
    refresh();
}
