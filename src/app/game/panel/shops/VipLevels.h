// The VIP window's page of the levels: how far the next one is, the privileges and the gift of any of them, and the
// services for members.
#pragma once

#include <map>

#include "app/game/data/Vip.h"
#include "app/ui/FeaturePanel.h"

class VipLevels : public FeaturePanel {
public:
    VipLevels();

    void refresh() override;

private:
    void addServices();
    void showLevel(int level);
    void showPrivileges(const data::VipLevel &level);
    void showGift(const data::VipLevel &level);
    void updateVipContent();
    void updateGetRewardBtn();
    data::VipLevel rowOf(int level) const;

    std::map<int, data::VipLevel> sent_;  // the server's rows hold over the table's
    int shown_ = 0;                       // 0: the notice for who is no member
};
