// The limited sale: up to four cheap offers, each sold only so often, until the server's next noon.
#pragma once

#include <array>
#include <climits>
#include <optional>
#include <string>

#include "app/ui/FeaturePanel.h"
#include "engine/core/Clock.h"

class LimitBuyPanel : public FeaturePanel {
public:
    explicit LimitBuyPanel(CloseCallback close);

    engine::Widget *getActionBg() override { return nullptr; }
    void updateInfo(const std::string &offers);
    void onLimitBuy(int index, int sold);

    static int secondsToReset(const engine::LocalTime &now);
    static std::string timeText(int seconds);  // "0:1:5"
    static std::string goldText(int gold);     // "1.5万金币"

private:
    struct Offer {
        int buyindex = 0;
        std::string item;
        int itemnum = 0, limitnum = 0;
        int oldvcoin = 0, needvcoin = 0, oldmoney = 0, needmoney = 0;  // former and present price in ingots, in gold
        int isbind = 0, salednum = 0;

        bool hasPrice() const { return needvcoin > 0 || needmoney > 0; }
    };

    void watchTime();
    void drawSlot(size_t slot);
    void buy(size_t slot) const;

    std::array<std::optional<Offer>, 4> slots_;
    int secondsLeft_ = INT_MAX;
};
