// The older board of auto-combat. Its changes wait for "save" or "start", and last until the character leaves. Nothing
// opens it.
#pragma once

#include <map>

#include "app/ui/FeaturePanel.h"
#include "app/ui/TabGroup.h"

class AiderPanel : public FeaturePanel {
public:
    explicit AiderPanel(CloseCallback close);

private:
    void showTab(int tab);
    void wireRecover(const ui::LayoutView &page);
    void wireFight(const ui::LayoutView &page);
    void wireNumber(const ui::LayoutView &page, int index, const char *fieldName, const char *sliderName = nullptr);
    void chooseMonster(const ui::LayoutView &page, bool ofTask);
    void save();
    void start();

    ui::TabGroup tabs_;
    std::map<int, int> switches_, flags_, numbers_;  // that wait, by their places in the three groups
    std::string monster_;
};
