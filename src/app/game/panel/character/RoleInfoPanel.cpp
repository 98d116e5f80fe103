/*
 * Holds the character window's five tabs and passes refreshes and news to their pages. The table
 * TABS gives each tab its button, factory and needed level. Tabs are numbered from 1 in top_tag
 * and the public calls but from 0 in tabs_ and TABS, and page() and updateTag() convert between
 * them. A page can be absent, so its pointer is tested before use.
 */
#include "app/game/panel/character/RoleInfoPanel.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/character/AttributesTab.h"
#include "app/game/panel/character/InlayTab.h"
#include "app/game/panel/character/RoleInfoMarryRingPanel.h"
#include "app/game/panel/character/RoleInfoZhuansheng.h"
#include "app/game/panel/character/RoleInfoZuoQiPanel.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Badge.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/RedDots.h"
#include "native/role/GameRole.h"

namespace {

using Page = std::shared_ptr<RoleTab>;

// Takes a window it doesn't use, so that it fits the same function pointer as makeMountTab().
template <class Tab>
Page make(const RoleInfoPanel &) {
    return std::make_shared<Tab>();
}

Page makeMountTab(const RoleInfoPanel &window) {
    return std::make_shared<RoleInfoZuoQiPanel>(window.zuoQiPanelTag());
}

struct TabRow {
    const char *button;
    Page (*make)(const RoleInfoPanel &window);
    int level = 0;  // that it needs
    const char *refusal = "";
};
// The order is binding: a row's index plus 1 is its tab number, and selectHorse() casts the page
// at MOUNT to the mount panel on the strength of it.
constexpr TabRow TABS[]{
    {"Button_shuxing", make<AttributesTab>},
    {"Button_xiangqian", make<InlayTab>},
    {"Button_zuoqi", makeMountTab},
    {"Button_marriage", make<RoleInfoMarryRingPanel>, 50, "结婚系统需要50级"},
    {"Button_ZhuanSheng", make<RoleInfoZhuansheng>, 70, "转生系统需要70级"},
};

bool isOpen(int index) {
    return role().mLevel >= TABS[index].level;
}

// Shows the refusal as a side effect, so it belongs where the player tries to enter. isOpen() is
// the silent test.
bool mayEnter(int index) {
    if (!isOpen(index)) FadeMsgPanel::show_common_msg(TABS[index].refusal);
    return isOpen(index);
}

const PanelRow row = panelRow<RoleInfoPanel>(resmng::BOTTOM_ROLE_INFO);

}  // namespace

RoleInfoPanel::RoleInfoPanel(CloseCallback close, const PanelArgs &args)
    : FeaturePanel(std::move(close), "interface/UI_RoleInterface_BG_New", "Button_CloseRole"),
      top_tag(std::clamp<int>(args.num(0, ATTRIBUTES), ATTRIBUTES, REBIRTH)),
      zuoqi_panel_tag(args.num(1)) {
    tabs_.setHost(view().get("ImageView_bg"));
    tabs_.setSound(false);
    tabs_.setGate(mayEnter);
    // The reference to the row may be kept by the factory, as TABS lives as long as the program.
    for (const TabRow &tab : TABS)
        tabs_.add(view().get(tab.button), tab.button, [this, &tab] { return tab.make(*this); });
    tabs_.onSelect([this](int index) {
        top_tag = index + 1;
        page(top_tag)->update();
    });
    updateXiangQianTips();
}

void RoleInfoPanel::show() {
    updateTag(top_tag);
}

void RoleInfoPanel::updateTag(int tab) {
    if (mayEnter(tab - 1)) tabs_.select(tab - 1);
}

void RoleInfoPanel::refresh() {
    updateXiangQianTips();
    if (RoleTab *shown = page(top_tag)) return shown->refresh();
    // Reached when the wanted tab has no page, as when the window was opened on the marriage tab
    // at level 49. At level 50 the next refresh enters it; until then isOpen() keeps the refusal
    // from popping up at each refresh.
    if (isOpen(top_tag - 1)) updateTag(top_tag);
}

void RoleInfoPanel::updateXiangQianTips() {
    ui::setBadge(tabs_.button(INLAY - 1), resmng::countNtips(resmng::BOTTOM_ROLE_INFO));
}

void RoleInfoPanel::updateMerryInfo(int result) {
    // Result 0 alone brings an update. A ring page not built yet needs none, since selecting it
    // calls update() anyway.
    if (RoleTab *ring = page(RING); ring && result == 0) ring->update();
}

void RoleInfoPanel::selectHorse(int mount) {
    // Passed on only while the mount tab is in front; otherwise the choice is dropped.
    if (RoleTab *mounts = page(MOUNT); mounts && top_tag == MOUNT)
        static_cast<RoleInfoZuoQiPanel *>(mounts)->selectHorse(mount);
}

RoleTab *RoleInfoPanel::page(int tab) const {
    return static_cast<RoleTab *>(tabs_.page(tab - 1));
}
