// Chooses the stacks of soul fragments with which an entry of the atlas is charged.
#pragma once

#include <vector>

#include "app/game/model/ItemRef.h"
#include "app/ui/Popup.h"
#include "app/ui/RowList.h"

class LianHunChongneng : public ui::Popup {
public:
    LianHunChongneng(int entry, int room);  // the charge that it can still take

private:
    struct Stack {
        ItemRef item;
        int count = 0;  // as the player saw it: what came since is not given
        bool ticked = false;

        int64_t value() const;
    };

    void redraw();
    int64_t total() const;
    void recharge();
    void send();

    int entry_, room_;
    std::vector<Stack> stacks_;
    ui::RowList rows_;
};
