// The goods of a shop that takes points or stones. Some are upgrades, which also take a piece that the player has. It
// fills a list of a window, asks what has to be asked, and sends the exchange.
#pragma once

#include <string>
#include <vector>

#include "app/ui/GoodsList.h"
#include "app/ui/Popup.h"

class ExchangeShop {
public:
    struct Variant {
        const char *currency, *command;
        bool takesWorn;  // otherwise only pieces in the bag
        bool warns;      // of what an exchange means for the god power
    };
    static constexpr Variant GOD_POWER_TAB{"伏魔值", "onEXchangeXunzhang_", true, true};
    static constexpr Variant MEDAL_SHOP{"伏魔值", "onEXchangeXunzhang_", false, false};
    static constexpr Variant SOUL_STONE_SHOP{"魂石", "onExchangeHunshi_", false, false};

    struct Good {
        int id = 0;  // in the command
        int typeId = 0, price = 0;
        int piece = 0;     // the type that is given for it; 0: none
        int godPower = 0;  // that it takes to wear it
        std::string remark = {};
        std::string word = {};  // is said to the NPC in place of the command
    };
    static std::vector<Good> medals();
    static std::vector<Good> soulStoneGoods(int page);

    // The window owns the shop and its popups.
    ExchangeShop(engine::Node &window, engine::ListView *list, const Variant &variant, int npc = 0);
    ExchangeShop(const ExchangeShop &) = delete;  // its buttons know it

    void show(std::vector<Good> goods);
    void setBalance(int balance);

private:
    void draw(ui::ScrollPlace place);
    // A purchase passes these in their order.
    void buy(const Good &good);
    void warnOfLevel(const Good &good);
    void choosePiece(const Good &good);
    void sendExchange(const Good &good, int position) const;

    std::string whyNoPiece(int piece) const;
    int godPowerAfter(const Good &good) const;
    std::string lossBy(const Good &good) const;  // of combat power, as a question's last line; "" for none

    engine::Node &window_;
    ui::GoodsList list_;
    Variant variant_;
    int npc_, balance_ = 0;
    std::vector<Good> goods_;
    ui::PopupSlot dialog_;
};
