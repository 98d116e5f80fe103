// Who and what is around the main character: other players to aim at, and things on the ground to walk to.
#pragma once

#include <memory>

#include "app/ui/FeaturePanel.h"
#include "app/ui/RowList.h"
#include "app/ui/TabGroup.h"

class AliveGhost;

class AroundPanel : public FeaturePanel {
public:
    explicit AroundPanel(CloseCallback close);

    void show() override { refresh(); }
    void refresh() override;  // after a moment, so that a burst of changes is one

private:
    void listPlayers();
    void listItems();
    void choose(unsigned id);

    ui::TabGroup tabs_;
    ui::RowList players_, items_;
    bool first_in = true;
};
