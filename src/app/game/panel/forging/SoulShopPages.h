// The two lists of goods in the soul's window.
#pragma once

#include "app/game/panel/forging/ForgePage.h"
#include "app/ui/Popup.h"
#include "app/ui/RowList.h"

struct ShopGoods;
struct SoulMall;

namespace data {
struct SoulVessel;
}

// The twelve soul vessels. Each takes soul stones and, but for the first, the vessel before it.
class SoulVesselPage : public ForgePage {
public:
    SoulVesselPage();

    void redraw() override;

private:
    void pressed(const data::SoulVessel &vessel);
    void showSelect(const data::SoulVessel &vessel);

    ui::RowList cells_;
    ui::PopupSlot dialog_;
};

// The mall's packets of soul stones. One that arrives right after its purchase is opened at once.
class SoulStonePage : public ForgePage {
public:
    explicit SoulStonePage(const SoulMall &mall);

    void redraw() override;

private:
    void buy(const ShopGoods &goods);

    const SoulMall &mall_;
    ui::RowList cells_;
};
