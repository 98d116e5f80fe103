// The views of the wings window. The first two serve wings and light wings alike.
#pragma once

#include "app/game/data/Wings.h"
#include "app/game/panel/character/RoleTab.h"
#include "app/ui/Popup.h"
#include "app/ui/RowList.h"

namespace ui {
class TryOnFigure;
}

// What the window knows of one line of wings.
struct WingProgress {
    data::WingLine line;
    int current = 0;  // 0: none
    int tried = 0;    // in the list; the next one unless the player has chosen another

    int next() const { return line.next(current); }
};

class WingUpgradeView : public RoleTab {
public:
    explicit WingUpgradeView(WingProgress &wings);

    void update() override;
    void refresh() override;

private:
    void updateNeedIcon();
    void updateUpgradeBtn();
    void upgradeWing();
    bool waitsForGift() const;  // the first light wing

    WingProgress &wings_;
    ui::TryOnFigure *left_, *right_;
};

class WingListView : public RoleTab {
public:
    explicit WingListView(WingProgress &wings);

    void refresh() override;

private:
    WingProgress &wings_;
    ui::RowList rows_;
    ui::TryOnFigure *figure_;
};

class FeatherExchangeView : public RoleTab {
public:
    FeatherExchangeView();

    void refresh() override;

private:
    void featherExchange(int feather);

    ui::RowList rows_;
    ui::PopupSlot count_;
};
