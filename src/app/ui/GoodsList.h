// What a shop sells, two goods a row: the item, its name, its price and a button. The list is WIDTH wide inside.
//
//     goods_ = ui::GoodsList(view().get<engine::ListView>("ListView_ShopList"));
//     goods_.show({{.item = {.typeId = 10415}, .priceTitle = "积分", .price = "15", .button = "兑换",
//                   .buy = [] { exchange(10415); }}});
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/ui/ItemCell.h"
#include "app/ui/RowList.h"

namespace ui {

struct Goods {
    ItemView item;                // its `tapped`, if it has one, serves the whole of the goods
    std::string name = {};        // the item's own unless given
    std::string priceTitle = {};  // before the price, such as the kind of money
    std::string price = {};
    bool affordable = true;  // otherwise the price is red
    std::string button = "购买";
    bool sound = true;                    // of the button
    std::function<void()> buy = nullptr;  // none: no button
    std::string remark = {};              // a small line below the name
};

class GoodsList {
public:
    static constexpr float WIDTH = 742;

    GoodsList() = default;
    explicit GoodsList(engine::ListView *list);

    void show(const std::vector<Goods> &goods, ScrollPlace place = ScrollPlace::Top);
    LayoutView cell(int index) const { return cells_.row(index); }  // for what a shop adds of its own
    RowList &rows() { return cells_; }

private:
    RowList cells_;
};

}  // namespace ui
