// The bag's shortcuts: for members the warehouse, their shop, their boss and their teleport; for everybody, tidying.
#pragma once

#include "app/ui/LayoutView.h"

class BagVipMenu : public engine::Node {
public:
    BagVipMenu();  // hidden; its lower right corner is its place

private:
    void forMembers(std::string_view button, bool timeIsEnough, std::function<void()> service);
    void tidy();

    ui::LayoutView view_{"interface/UI_Bag_VIP_Op"};
};
