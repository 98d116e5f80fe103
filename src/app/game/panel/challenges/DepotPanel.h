// A depot in which the prizes of a challenge wait: a range of the character's items, to be taken out or thrown away.
#pragma once

#include <utility>
#include <vector>

#include "app/game/model/ItemQuery.h"
#include "app/ui/ItemGrid.h"
#include "app/ui/Panels.h"
#include "native/net/ProtocolTypes.h"

struct Depot {
    struct Request {
        scriptmsg::ToServer id;
        int number = 0;
    };

    const char *title;
    int begin, end;
    Request takeAll, deleteAll;
    bool showsMarks = true;  // count and bound mark

    ItemQuery items() const { return ItemQuery::range(begin, end); }
};
extern const Depot MOP_UP_DEPOT, SECRET_REALM_DEPOT, TRIAL_TOWER_DEPOT;

class DepotPanel : public FeaturePanel {
public:
    DepotPanel(CloseCallback close, const Depot &depot);

    void refresh() override { updateAllItems(); }
    engine::Widget *getActionBg() override { return nullptr; }
    void updateAllItems();

private:
    const Depot &depot_;
    ui::ItemGrid grid_;
    std::vector<std::pair<int, int>> shown_;  // positions and types
};

class MopUpCangkuPanel : public DepotPanel {
public:
    enum Kind { MOP_UP = 1, SECRET_REALM = 2 };

    MopUpCangkuPanel(CloseCallback close, const PanelArgs &kind)
        : DepotPanel(std::move(close), kind.num(0) == SECRET_REALM ? SECRET_REALM_DEPOT : MOP_UP_DEPOT) {}
};

class SLTowerBankPanel : public DepotPanel {
public:
    explicit SLTowerBankPanel(CloseCallback close) : DepotPanel(std::move(close), TRIAL_TOWER_DEPOT) {}
};
