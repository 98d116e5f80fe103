#include "app/game/panel/system/AllSettingPanel.h"

#include "app/game/panel/system/SettingTabs.h"
#include "app/resmng/Guide.h"
#include "app/resmng/PanelKeys.h"

namespace {

constexpr int CONTENT = 55;

struct Tab {
    const char *name, *layout;
    void (*wire)(const ui::LayoutView &page, FeaturePanel &panel);
};
constexpr Tab TABS[]{
    {"fight", "interface/UI_Bot_Drop", settings::addFightTab},
    {"recover", "interface/UI_Bot_Recover", settings::addRecoverTab},
    {"system", "interface/UI_SettingBoard", settings::addSettingTab},
    {"skill", "interface/UI_Bot_Skill", settings::addSkillTab},
    {"notice", "interface/UI_Bot_Notice", settings::addNoticeTab},
};

const PanelRow row = panelRow<AllSettingPanel>(resmng::BOTTOM_SETTING_INFO);

}  // namespace

AllSettingPanel::AllSettingPanel(CloseCallback close, const PanelArgs &args)
    : FeaturePanel(std::move(close), "interface/UI_BotBoard", "Button_closebot") {
    for (const Tab &tab : TABS) tabs_.add(view().get("Button_" + std::string(tab.name)), tab.name);
    tabs_.onSelect([this](int tab) { showTab(tab); });
    tabs_.setGate([](int tab) {  // only a tap asks for the tab's guide
        resmng::showGuide(resmng::BOTTOM_SETTING_INFO, tab + 1);
        return true;
    });
    // The first tab is passed on the way to any other: it puts its own defaults into effect.
    changeTabByName("fight");
    changeTabByName(args.text(0));
}

void AllSettingPanel::changeTabByName(std::string_view name) {
    if (tabs_.indexOf(name) != tabs_.selected()) tabs_.select(name);
}

// Built anew each time, so that it shows what is stored.
void AllSettingPanel::showTab(int tab) {
    engine::Widget *board = view().get("ImageView_639");
    ui::LayoutView page(TABS[tab].layout);
    if (!board || !page) return;
    board->removeAllChildren();
    page.root()->align({0, 0}, {0, 0});
    board->add(page.take(), 0, CONTENT);  // from here on the view owns nothing, and the page's handlers may keep it
    TABS[tab].wire(page, *this);
}
