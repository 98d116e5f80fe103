/*
 * Turns counts, holdings and costs into label text, shortening large counts to whole units of 万
 * and colouring a label by whether the player has enough.
 */
#include "app/ui/Amounts.h"

#include "engine/ui/Layout.h"

namespace ui {

std::string countText(int64_t count, CountStyle style) {
    constexpr int64_t WAN = 10000;
    bool every = style == CountStyle::Every;
    if (!every && count < 2) return {};
    // The largest count still written out in full. The division below drops the remainder, so
    // 19999 becomes "1万" in the Stack style.
    int64_t longest = every ? WAN - 1 : style == CountStyle::Long ? 10 * WAN - 1 : WAN;
    bool short_ = style != CountStyle::Plain && count > longest;
    return short_ ? std::to_string(count / WAN) + "万" : std::to_string(count);
}

void needLabel(engine::Label *label, int64_t have, int64_t need) {
    if (!label) return;
    label->setText(std::to_string(have) + "/" + std::to_string(need));
    label->setColor(engine::Layout::color(have >= need ? "good" : "bad"));
}

void costLabel(engine::Label *label, int64_t cost, int64_t have) {
    if (!label) return;
    label->setText(std::to_string(cost));
    label->setColor(engine::Layout::color(have >= cost ? "text" : "bad"));
}

}  // namespace ui
