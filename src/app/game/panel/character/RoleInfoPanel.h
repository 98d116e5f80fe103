// The character window. It is the frame and the tab bar; its five tabs are classes of their own.
#pragma once

#include "app/ui/Panels.h"
#include "app/ui/TabGroup.h"

class RoleTab;

class RoleInfoPanel : public FeaturePanel {
public:
    enum Tab { ATTRIBUTES = 1, INLAY, MOUNT, RING, REBIRTH };

    RoleInfoPanel(CloseCallback close, const PanelArgs &args);  // the tab, and a mount to begin with

    void show() override;
    void refresh() override;

    bool showsExperience() const { return top_tag == ATTRIBUTES; }
    void updateMerryInfo(int result);  // 0: the ring has risen
    void selectHorse(int mount);       // only while the mount tab shows
    // The mount that the mount tab begins with.
    void setZuoQiPanelTag(int mount) { zuoqi_panel_tag = mount; }
    int zuoQiPanelTag() const { return zuoqi_panel_tag; }

private:
    void updateTag(int tab);
    void updateXiangQianTips();
    RoleTab *page(int tab) const;  // null until it was shown

    ui::TabGroup tabs_;
    int top_tag;
    int zuoqi_panel_tag;
};
