// The end of a stretch of the trial tower, over the whole screen: the items won as cards, of which the one in front can
// be drawn again, and the choice to go on or to leave. After a failure, the items that it has cost.
#pragma once

#include <string>
#include <vector>

#include "app/ui/Panels.h"

namespace engine {
class PageView;
}

class SLTowerGetItems : public FeaturePanel {
public:
    enum Tag { PASSED = 0, FAILED = 1 };

    SLTowerGetItems(CloseCallback close, const PanelArgs &args);  // the tag

    engine::Widget *getActionBg() override { return nullptr; }

    void setItems(const std::string &items);  // "type,...;type,...#type;type"
    void getReRandomItem(int slot, int typeId, const std::string &rerolls);

    const int tag;

private:
    struct Card {
        int slot, typeId;
    };

    void setFailUI();
    void updateItemZorder();
    void showPrice(const std::string &rerolls);
    void reRandomItem();
    void answer(bool goesOn);

    engine::PageView *page_view_;
    std::vector<Card> items_list_;  // by page
};
