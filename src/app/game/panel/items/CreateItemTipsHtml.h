// An item's tip as one markup text, whose spans carry class names for a renderer's styles. It reads the item's
// definition and says less than CreateItemTipsInfo.
#pragma once

#include <string>
#include <string_view>

struct NetItem;
struct TipContext;

namespace CreateItemTipsHtml {

// "" for an item whose type nobody knows.
std::string generate(NetItem &net_item);
std::string generate(const NetItem &item, const TipContext &context);

std::string makespan(std::string_view styleClass, std::string_view text);

}  // namespace CreateItemTipsHtml
