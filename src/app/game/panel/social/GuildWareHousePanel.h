// The guild window's warehouse: its pieces or its log at the left, what the bag has to give at the right.
#pragma once

#include <string>

#include "app/game/panel/social/GuildPanel.h"
#include "app/game/panel/social/GuildStore.h"
#include "app/ui/ItemGrid.h"
#include "app/ui/TabGroup.h"

class GuildWareHousePanel : public GuildPage {
public:
    explicit GuildWareHousePanel(GuildPanel &window);

    void refresh() override;
    void updateData();           // the numbers
    void updateData2(int page);  // a page has come; 0: a move is done
    void updateData3();          // the log

private:
    void showTab(int tab);
    void turn(int step);
    void updateCangkuListView();
    void updateBagListView();
    ui::ItemView storedPiece(const std::shared_ptr<NetItem> &item);
    void askToDestroy(const ItemRef &piece);

    GuildStore store_;
    ui::TabGroup tabs_;
    ui::ItemGrid stored_, bag_;
    int page_ = 1;
};

// A record of the log, "name_points_type", as the player reads it; "" for one that says nothing.
std::string guildLogLine(const std::string &record);
