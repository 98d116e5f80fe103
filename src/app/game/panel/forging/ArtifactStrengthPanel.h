// A townsman's work on point gear: raising a piece to the next of its chain, and praying over it. Every request is a
// word to that townsman. The window has the smelter's frame, and no key: it neither closes others nor is closed by
// them.
#pragma once

#include "app/game/model/ItemRef.h"
#include "app/game/panel/forging/SmelterItemList.h"
#include "app/ui/Popup.h"
#include "app/ui/TabGroup.h"

namespace data {
struct PointGear;
}

class ArtifactStrengthPanel : public ui::Popup {
public:
    enum Tab : int { UPGRADE = 1, PRAYER };

    ArtifactStrengthPanel();
    static ArtifactStrengthPanel *current();  // null: not open

    void update(int npc, int tab);  // nothing, when that tab is shown already
    void refresh() override;
    void itemChanged();  // a refresh follows, once a frame

private:
    class UpgradePage;
    class PrayerPage;

    void borrowFrame();
    void showTab(int tab);
    void updateLeft();
    void updateRight(const ItemEntry &item);
    void redraw();

    const data::PointGear *gear() const;      // null: nothing is picked
    const data::PointGear *gearToSend();      // the same, and says so
    void say(const std::string &word) const;  // about the picked piece
    void showBrief(const std::string &markup);

    int seed_id_ = 0;
    ItemRef item_info_;
    bool marked_ = false;  // a second tap takes the mark off, and the piece stays picked
    ui::TabGroup tabs_;
    SmelterItemList list_;
    ForgePage *page_ = nullptr;
    ui::PopupSlot brief_;
};

// Opens the window, or tells the open one.
void showArtifactStrengthPanel(int npc, int tab);
