// The text of an item's tip: sections of styled lines (ui::readStyled with TIP_SEPARATOR), and a footer.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct NetItem;
struct TipContext;

constexpr const char *TIP_SEPARATOR = "@@";

struct TipText {
    using Lines = std::vector<std::string>;

    Lines header;                 // stands beside the icon
    std::vector<Lines> sections;  // none of them is empty
    std::string flag;             // whether it is bound
    std::optional<int64_t> gs;    // combat power, of equipment
};

namespace CreateItemTipsInfo {

// As things stand now. `srcid` is the id of who wears the item; 0 for the main character.
TipText generate(NetItem &net_item, unsigned srcid = 0);

// Depends on nothing but its arguments and the static tables.
TipText generate(const NetItem &item, const TipContext &context);

}  // namespace CreateItemTipsInfo
