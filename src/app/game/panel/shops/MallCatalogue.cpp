/*
 * Sorts shop goods into tabs and categories by fixed lists of types. missingPage tells which page
 * a tab still needs, and getItemList filters the pages that are there. While filtering, it also
 * fills the store of fashion terms that variant() reads, so a term can be found only after a list
 * has met it.
 */
#include "app/game/panel/shops/MallCatalogue.h"

#include <algorithm>

namespace {

constexpr int FAMILIES[]{140003, 140006, 140009, 140012, 140018, 144003, 144006, 144009,
                         144012, 144018, 156013, 156016, 156019, 156022, 156028};
constexpr int FIRST_WEAPON_FASHION = 150000, LAST_WEAPON_FASHION = 159998;

constexpr int FOR_STRENGTHENING[]{10043, 10082, 10093, 10094, 10095, 10113, 10142, 10143, 10144, 10145,
                                  10146, 10147, 10148, 10149, 10160, 10161, 10172, 10173, 10463};
constexpr int FOR_GROWTH[]{10062, 10063, 10064, 10065, 10066, 10069, 10073, 10074, 10078, 10089, 10092, 10116,
                           10117, 10118, 10119, 10120, 10129, 10131, 10132, 10133, 10139, 10297, 19002};

template <size_t COUNT>
bool isIn(const int (&types)[COUNT], int typeId) {
    return std::find(types, types + COUNT, typeId) != types + COUNT;
}

}  // namespace

std::optional<Fashion> Fashion::of(int typeId) {
    // A family covers its own number and the two below: 140003 is term 0, 140002 term 1, 140001
    // term 2. The families must stay at least three apart, or their terms would overlap.
    for (int family : FAMILIES)
        if (typeId <= family && typeId > family - TERMS) return Fashion{family, family - typeId};
    return std::nullopt;
}

bool Fashion::isWeapon() const {
    return family >= FIRST_WEAPON_FASHION && family <= LAST_WEAPON_FASHION;
}

MallCatalogue::Category MallCatalogue::categoryOf(int typeId) {
    if (Fashion::of(typeId)) return FASHION;
    if (isIn(FOR_STRENGTHENING, typeId)) return STRENGTHENING;
    return isIn(FOR_GROWTH, typeId) ? GROWTH : OTHERS;
}

// Names one page at a time. The discount tab needs both, so it gets 0 first and 1 once that has
// come.
std::optional<int> MallCatalogue::missingPage(Tab tab) const {
    if (tab != BOUND_INGOTS && !state_.mall_item_list.contains(0)) return 0;
    if ((tab == BOUND_INGOTS || tab == DISCOUNT) && !state_.mall_item_list.contains(1)) return 1;
    return std::nullopt;
}

std::vector<ShopGoods> MallCatalogue::getItemList(Tab tab, Category category) {
    auto belongs = [&](const ShopGoods &goods) {
        switch (tab) {
            case HOT:
                return goods.page == 0 && goods.isHot();
            case INGOTS:
                // standsForFamily comes last because it also remembers the goods: those that fail
                // the earlier tests must not get into the store.
                return !goods.isHot() && goods.price_type == PRICE_INGOTS && categoryOf(goods.type_id) == category &&
                       standsForFamily(goods);
            case BOUND_INGOTS:
                return !goods.isHot() && goods.price_type == PRICE_BOUND_INGOTS;
            case DISCOUNT:
                return goods.discountprice > 0 && standsForFamily(goods);
        }
        return false;
    };
    std::vector<ShopGoods> list;
    for (const auto &[page, goods] : state_.mall_item_list)
        std::copy_if(goods.begin(), goods.end(), std::back_inserter(list), belongs);
    // Stable, so goods with equal slots keep the order of their pages.
    std::stable_sort(list.begin(), list.end(), [](const ShopGoods &a, const ShopGoods &b) { return a.pos < b.pos; });
    return list;
}

// Whatever is no fashion stands for itself.
bool MallCatalogue::standsForFamily(const ShopGoods &goods) {
    std::optional<Fashion> fashion = Fashion::of(goods.type_id);
    // emplace keeps the first goods met for a term; later ones don't replace them.
    if (fashion) shi_zhuang_info.emplace(*fashion, goods);
    return !fashion || fashion->term == 0;
}

// The pointer stays good as long as the catalogue, since nothing is erased from the map and
// inserting doesn't move its entries.
const ShopGoods *MallCatalogue::variant(Fashion fashion) const {
    auto found = shi_zhuang_info.find(fashion);
    return found == shi_zhuang_info.end() ? nullptr : &found->second;
}
