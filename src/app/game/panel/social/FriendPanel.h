// Friends, enemies and the blacklist. The lists are the server's; the window shows what UserDataInfo has of them.
#pragma once

#include "app/game/panel/social/PlayerMenu.h"
#include "app/ui/FeaturePanel.h"
#include "app/ui/RowList.h"
#include "app/ui/TabGroup.h"

struct Friend;

class FriendPanel : public FeaturePanel {
public:
    explicit FriendPanel(CloseCallback close);

    void show() override { showGuide(); }
    void refresh() override { update(ui::ScrollPlace::Keep); }

private:
    void update(ui::ScrollPlace place);
    void createItem(const Friend &entry, const ui::LayoutView &row);
    void showOperate(const std::string &name);
    void addByName();
    void showGuide() const;

    ui::TabGroup tabs_;
    ui::RowList rows_;
    PlayerMenu menu_;
    std::string chosen_;  // whose button is lit
};
