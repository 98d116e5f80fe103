// Puts gems into the four sockets of a worn position, and takes them out. The sockets belong to the position, whatever
// is worn there.
#pragma once

#include <array>
#include <vector>

#include "app/game/model/ItemRef.h"
#include "app/game/panel/character/RoleTab.h"
#include "app/ui/ItemGrid.h"
#include "app/ui/RowList.h"

class SocketPane : public RoleTab {
public:
    explicit SocketPane(engine::ListView *list);  // for the positions

    void refresh() override;

private:
    static constexpr int SOCKETS = 4, NO_SOCKET = -1;

    void showPositions();
    void showSockets();
    void showGems();
    void showChoice();

    void selectPosition(int position);
    void choose(int socket, ItemRef gem = {});
    void preselect();
    void inlayOrRemove();
    void showAttributes();

    ui::RowList positions_;
    std::array<ui::ItemCell *, SOCKETS> sockets_;
    ui::ItemGrid bao_shi_icon_list;
    std::vector<ItemRef> gems_;  // as the grid shows them

    int position_;
    // At most one of the two is chosen.
    int socket_ = NO_SOCKET;
    ItemRef gem_;
};
