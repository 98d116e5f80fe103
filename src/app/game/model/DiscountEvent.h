// An event that the server describes whole: a title, and up to six tabs as table literals.
#pragma once

#include <array>
#include <optional>
#include <string>

#include "app/resmng/Literal.h"

struct DiscountEvent {
    static constexpr int TABS = 6;

    // A tab's text while its parts come in.
    struct Transmission {
        std::string text;
        int nextPart = 0;  // 0: none is under way
    };

    std::optional<std::string> title;                              // nothing: there is no such event
    std::array<resmng::LiteralValue, TABS> te_hui_huo_dong_info;  // nil where there is no tab
    std::array<Transmission, TABS> transmissions;
};
