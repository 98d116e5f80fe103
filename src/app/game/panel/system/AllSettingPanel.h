// The settings: what auto-combat picks up, drinks and casts, the client's own switches, and the publisher's notice.
// Every change is stored and takes effect at once. Its argument is the name of the first tab.
#pragma once

#include "app/ui/Panels.h"
#include "app/ui/TabGroup.h"

class AllSettingPanel : public FeaturePanel {
public:
    AllSettingPanel(CloseCallback close, const PanelArgs &args);

    void changeTabByName(std::string_view name);  // "fight", "recover", "system", "skill" or "notice"

private:
    void showTab(int tab);

    ui::TabGroup tabs_;
};
