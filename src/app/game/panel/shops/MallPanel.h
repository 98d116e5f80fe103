// The ingot mall: tabs of goods at the left, the chosen ones at the right, a fashion on the character's own figure.
// It checks no money and asks no question: the server decides.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/game/panel/shops/MallCatalogue.h"
#include "app/ui/Panels.h"
#include "app/ui/RowList.h"
#include "app/ui/TabGroup.h"

namespace ui {
class TryOnFigure;
}

class MallPanel : public FeaturePanel {
public:
    // The argument chooses the first goods to show: a goods id, or the name of an item.
    MallPanel(CloseCallback close, const PanelArgs &args);

    void show() override;
    void refresh() override;
    void updateShopData(const ShopPage &page);

private:
    void addTabs();
    void showDiscount();
    void followDiscount();
    void showMark(const ui::LayoutView &place, const ShopGoods &goods) const;
    void addDetailPages();

    void showPage();
    std::vector<ShopGoods> goodsOfTab();
    void updateData();
    int preselected() const;
    void setSelectItem(int index);  // of the list; beyond it: nothing
    void chooseTerm(int term);

    void showSelection();
    void updateAvatarTipsPage(Fashion fashion);
    void updateItemTipsPage();
    void setCount(int count);
    void updateMallPanelGold();

    MallCatalogue::Tab tab() const { return MallCatalogue::Tab(tabs_.selected() + 1); }

    bool discount_open_tag;
    const std::string ctor_select_item;
    MallCatalogue catalogue_;
    ui::TabGroup tabs_, categories_;
    ui::RowList grid_;
    ui::LayoutView fashionPage_, itemPage_;
    ui::TryOnFigure *figure_ = nullptr;

    std::vector<ShopGoods> listed_;
    std::optional<ShopGoods> select_item_info;
    int buy_num = 1;
};
