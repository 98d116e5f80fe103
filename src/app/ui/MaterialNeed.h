// The material that a step takes: its cell, "have/need", and the offer to buy what lacks for ingots.
//
//     need_ = ui::MaterialNeed(view(), {"ImageView_stone", "Label_need", "CheckBox_autobuy", "Label_cost"});
//     need_.show({.typeId = stone, .have = 3, .need = 40, .price = 10});   // "3/40", "消耗370元宝"
//     send(need_.autoBuy());
#pragma once

#include <cstdint>
#include <string_view>

#include "app/ui/LayoutView.h"

namespace engine {
class CheckBox;
class Label;
}  // namespace engine

namespace ui {

class MaterialNeed {
public:
    struct Names {
        std::string_view slot, count, autoBuy, cost;
    };
    struct Need {
        int typeId = 0;
        int64_t have = 0, need = 0;
        int price = 0;  // ingots a piece
    };

    MaterialNeed() = default;
    MaterialNeed(const LayoutView &view, const Names &names);

    void show(const Need &need) const;
    bool autoBuy() const;

private:
    engine::Widget *slot_ = nullptr;
    engine::Label *count_ = nullptr, *cost_ = nullptr;
    engine::CheckBox *autoBuy_ = nullptr;
};

}  // namespace ui
