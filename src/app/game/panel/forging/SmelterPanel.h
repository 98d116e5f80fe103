// The smelter: a frame with one SmelterTab for each kind of work, and what they share: the list of items with its
// buttons, the pause between two strokes, and the automatic purchase.
//
//     openPanel(resmng::BOTTOM_SMELTER_INFO, {SmelterPanel::STRENGTHEN, position});
#pragma once

#include "app/game/panel/forging/AutoBuyHandshake.h"
#include "app/game/panel/forging/SmelterItemList.h"
#include "app/ui/Panels.h"
#include "app/ui/TabGroup.h"

class SmelterTab;

class SmelterPanel : public FeaturePanel {
public:
    enum Tab : int { STRENGTHEN = 1, COMPOSE, FUSE, SEPARATE, PRAY, RECYCLE, STAR_UP };

    // Arguments: the tab; for strengthening also the position of the piece.
    SmelterPanel(CloseCallback close, const PanelArgs &args);

    void show() override;
    void refresh() override;

    // --- for the handlers
    void itemChanged(const NetItem &item);  // an empty one too, with its position
    void updateView();                      // the tab and its list anew, a second after the last call
    void onStrengthened(bool success);
    void onRecycled(bool taken);
    void updateUpStarBg(int stars);
    bool onPrayRes(int result);  // false: its tab is not shown

    // --- for the tabs
    void redrawTab();   // its page, and the marks in the list
    bool takeStroke();  // false within half a second of the last one
    AutoBuyHandshake &autoBuy() { return auto_buy_info; }

private:
    void addTabs();
    void tabChosen();
    void addItemTag();
    void listChosen(int list);
    void updateTab(ui::ScrollPlace place = ui::ScrollPlace::Keep);
    void showGuide() const;

    SmelterTab &tab() const;
    template <class Page>
    Page *page(Tab tab) const {  // null until it was shown
        return static_cast<Page *>(menu_title.page(tab - 1));
    }

    ui::TabGroup menu_title, menu_item_detail;
    SmelterItemList scroll_item_list;
    AutoBuyHandshake auto_buy_info;
    bool shown_ = false;
};
