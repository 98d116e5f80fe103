#pragma once

struct LimitedSaleState {
    int LimitBuyIsOpen = 0;  // above 0: the top bar shows its button
};
