/*
 * Sells goods for soul stones: each tab fills the one shared shop list with its own goods, and the
 * stone count goes both to the label and to the shop as its balance.
 */
#include "app/game/panel/character/SoulStonePanel.h"

#include "app/resmng/PanelKeys.h"
#include "app/ui/Later.h"

namespace {

constexpr const char *TABS[]{"Horcrux", "Master", "Dao", "Warrior", "StonePacket"};
constexpr double FILL_DELAY = 0.5;
constexpr int FILL = 1;
constexpr int RECYCLING_TAB = 6;  // of the smelter

const PanelRow row = panelRow<SoulStonePanel>(resmng::SOULSTONE_INFO);

}  // namespace

SoulStonePanel::SoulStonePanel(CloseCallback close, const PanelArgs &args)
    : FeaturePanel(std::move(close), "interface/UI_Shop_SoulStone_BG", "Button_CloseStoneShop"),
      seed_id_(args.num(0)),
      shop_(*this, view().get<engine::ListView>("ListView_ShopList"), ExchangeShop::SOUL_STONE_SHOP, seed_id_) {
    view().onTap("Button_ExchangeStone", [] { openPanel(resmng::BOTTOM_SMELTER_INFO, RECYCLING_TAB); });
    for (const char *tab : TABS) tab_list_.add(view().get(std::string("Button_") + tab), tab);
    tab_list_.onSelect([this](int tab) { changeTab(tab); });
    tab_list_.select(0);
    setSoulStronCount(args.num(1));
}

void SoulStonePanel::setSoulStronCount(int stones) {
    view().setText("Label_StoneNum", stones);
    shop_.setBalance(stones);
}

// The old goods go at once and the new ones come FILL_DELAY seconds later. Goods are numbered from
// 1, so tab 0 shows soulStoneGoods(1); with seed_id_ 0 the list stays empty.
void SoulStonePanel::changeTab(int tab) {
    shop_.show({});
    if (seed_id_)
        ui::later(
            *this, FILL_DELAY, [this, tab] { shop_.show(ExchangeShop::soulStoneGoods(tab + 1)); }, FILL);
}
