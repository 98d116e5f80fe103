// The second page of the login screen: the areas, the servers of one of them, and the last two that were played on.
// What is touched is chosen at once; the login page shows it too.
#pragma once

#include <vector>

#include "app/game/login/LoginController.h"
#include "app/ui/LayoutView.h"
#include "app/ui/RowList.h"
#include "app/ui/TabGroup.h"
#include "engine/scene/Node.h"

class LoginBgView;

class ServerListView : public engine::Node {
public:
    explicit ServerListView(LoginBgView &screen);

    void showChosen();  // with the area of the server that is chosen now

private:
    void showAreas();
    void showServerList(int area);  // asks for it first when it isn't loaded
    void getServerList(int area);
    void refresh();
    void showLast();
    void fillCell(const ui::LayoutView &cell, const ServerEntry &server);
    void chooseUnasked();
    void choose(const ServerEntry &server);
    void showChoice();

    LoginBgView &screen_;
    ui::LayoutView view_;
    ui::TabGroup areas_;
    std::vector<int> areaNumbers_;
    ui::RowList cells_;
    std::vector<ServerEntry> servers_;  // as they stand in the list
    LastServer last_[2];                // the last login, and the one before
    int target_area_id = 0;             // the area that shows
    int awaited_ = 0;                   // a server that was touched before its area was there
};
