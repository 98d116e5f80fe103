// The five copies for one player, as cards. A tapped card unfolds to its boss, its prizes, and the ways to get them.
#pragma once

#include <array>
#include <string>

#include "app/ui/Popup.h"
#include "app/ui/RowList.h"

class PersonalCopy : public FeaturePanel {
public:
    explicit PersonalCopy(CloseCallback close);

    void show() override;
    void refresh() override;

    // "times@name@count@name@count#" for each copy.
    void initInfo(int sub, const std::string &text);
    void addMopupPrize(const std::string &prizes, int kind, int copyId);

private:
    static constexpr int COPIES = 5, NONE = -1;
    struct Times {
        int left = 0;
        bool leadsToDepot = false;  // its mop-up button, from then on
    };

    void fillCard(int index, const ui::LayoutView &card, const std::string &record);
    void updateWightTimes(int index);
    void toggle(int index);
    void setUnfolded(int index, bool unfolded);
    void mopUp(int index);

    ui::RowList cards_;
    std::array<Times, COPIES> copyTimes_;
    int unfolded_ = NONE;
    ui::PopupSlot mopupPanel;
};
