// What the mall lists under which tab, out of the pages that have come.
#pragma once

#include <map>
#include <optional>
#include <utility>
#include <vector>

#include "app/game/model/ShopPage.h"

// The pages stay for the rest of the login.
struct MallState {
    std::map<int, std::vector<ShopGoods>> mall_item_list;  // by page
    ShopHeader vcoin_shop_npc_;                            // of the last one
};

// A fashion is sold for three terms, each a type of its own.
struct Fashion {
    static constexpr int TERMS = 3;

    int family = 0;  // the type that lasts for ever
    int term = 0;    // 0 for ever, 1 thirty days, 2 seven days

    static std::optional<Fashion> of(int typeId);
    bool isWeapon() const;
    auto operator<=>(const Fashion &) const = default;
};

class MallCatalogue {
public:
    enum Tab { HOT = 1, INGOTS, BOUND_INGOTS, DISCOUNT };
    enum Category { FASHION = 1, STRENGTHENING, GROWTH, OTHERS };  // of the ingot tab

    explicit MallCatalogue(const MallState &state) : state_(state) {}

    std::optional<int> missingPage(Tab tab) const;  // the first one that it needs and that has not come
    // By their slots. The ingot and the discount tab list a fashion once, and remember its other terms.
    std::vector<ShopGoods> getItemList(Tab tab, Category category);
    const ShopGoods *variant(Fashion fashion) const;  // null: no list has met it

    static Category categoryOf(int typeId);

private:
    bool standsForFamily(const ShopGoods &goods);

    const MallState &state_;
    std::map<Fashion, ShopGoods> shi_zhuang_info;
};
