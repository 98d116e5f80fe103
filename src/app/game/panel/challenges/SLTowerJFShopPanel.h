// What the points of the trial tower buy, by level and job. A tab only asks; the server's answer brings the goods.
#pragma once

#include <string>
#include <vector>

#include "app/ui/FeaturePanel.h"
#include "app/ui/GoodsList.h"

class SLTowerJFShopPanel : public FeaturePanel {
public:
    explicit SLTowerJFShopPanel(CloseCallback close);

    engine::Widget *getActionBg() override { return nullptr; }

    void setData(int tab, const std::string &text);  // "id,name,count,price;...|points"
    void updateJifen(int points);

private:
    void selectBtn(int tab);  // a job from 1 to 3, or a level
    void makeTips(int typeId, const std::function<void()> &buy);

    ui::GoodsList goods_;
    std::vector<std::string> all_goods_;  // as the server wrote them
    int cur_tab_job_ = 1, cur_tab_level_ = 50;
};
