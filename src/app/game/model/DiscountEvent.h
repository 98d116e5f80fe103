// An event that the server describes whole: a title, and up to six tabs as table literals.
#pragma once

#include <array>
#include <optional>
#include <string>

#include "app/game/model/ChunkedPayload.h"
#include "app/resmng/Literal.h"

struct DiscountEvent {
    static constexpr int TABS = 6;

    std::optional<std::string> title;                             // nothing: there is no such event
    std::array<resmng::LiteralValue, TABS> te_hui_huo_dong_info;  // nil where there is no tab
    std::array<ChunkedPayload, TABS> transmissions;               // the tabs while their parts come in
};
