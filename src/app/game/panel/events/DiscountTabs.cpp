/*
 * Turns the loose tables of the discount event into pages for the shared event window. pageOf
 * reads the texts and the action, then lets the first row decide: a picture or the robber chief
 * becomes a showcase, otherwise each row goes through tierOf. captionOf and claimable read the
 * same tables without building a page. Fields count from 1, and row counts and times are limited
 * before use.
 */
#include "app/game/panel/events/DiscountTabs.h"

#include "app/game/panel/events/Showcases.h"
#include "app/resmng/PanelKeys.h"

using namespace resmng;
using ui::GoTo;

namespace discount {

namespace {

enum TabField : int { CAPTION = 1, ROWS, RULE_1, RULE_2, RULE_3, TAIL, STATUS, ACTION_CAPTION, ACTION_CODE };
enum RowField : int { KIND = 1, ROW_CAPTION, CONTENT, STATE, COMMAND, SECONDS_TO_WAIT, TIME_STAMP, SECONDS_ONLINE };
// An exchange has its goods where other rows have their caption, and its command third, so only
// KIND may be read before the two are told apart.
enum ExchangeField : int { GOODS = 2, EXCHANGE_COMMAND };
enum Kind : int { REWARD = 1, REBATE, PICTURE, TIMED, LARGE, ROBBER_CHIEF, EXCHANGE };

// LONGEST_TIME is 359,999 seconds, or 99:59:59. LATEST_STAMP is low enough that adding such a wait
// to it cannot overflow.
constexpr int MOST_ROWS = 100, SMALL_ROW = 5, LARGE_ROW = 10, COSTS = 4, DROPS = 12;
constexpr int64_t LONGEST_TIME = 100 * 3600 - 1, LATEST_STAMP = 100'000'000'000;

// By action code, from 1.
const GoTo TARGETS[]{
    GoTo::panel(BOTTOM_PAY_INFO),   GoTo::panel(BOTTOM_SMELTER_INFO, 1),
    GoTo::panel(SOULPROTECT_INFO),  GoTo::panel(GODPOWER_INFO),
    GoTo::panel(ACHIEVE_INFO),      GoTo::panel(BOTTOM_ARTIFACT_INFO),
    GoTo::panel(MALL_INFO),         GoTo::panel(QIBAO),
    GoTo::panel(XUN_BAO_MALL_INFO), GoTo::panel(BOTTOM_ROLE_INFO, 4),
};

int rowCount(const LiteralValue &tab) {
    return std::min(tab[ROWS].size(), MOST_ROWS);
}

// One for each cell.
std::vector<data::NamedPrize> itemsOf(const LiteralValue &entries, int cells) {
    std::vector<data::NamedPrize> items;
    // Makes exactly as many items as there are cells, however many entries the table has.
    for (int i = 1; i <= cells; ++i) items.push_back({entries[i][1].text().c_str(), entries[i][2].integer(1)});
    return items;
}

// Clamps while the value is still a double, because casting one beyond the range of int64_t is
// undefined. A value of -5 becomes 0.
int64_t seconds(const LiteralValue &value, int64_t most) {
    return int64_t(std::clamp(value.number(), 0.0, double(most)));
}

// Turns spans into points in time. With a stamp of 1000, 60 seconds to wait and 300 online, the
// wait ends at 1060 and onlineSince is 700; without a time online, onlineSince stays empty.
RewardTier::Wait waitOf(const LiteralValue &row) {
    const int64_t stamp = seconds(row[TIME_STAMP], LATEST_STAMP);
    RewardTier::Wait wait{stamp + seconds(row[SECONDS_TO_WAIT], LONGEST_TIME), std::nullopt};
    if (row[SECONDS_ONLINE].number(-1) >= 0) wait.onlineSince = stamp - seconds(row[SECONDS_ONLINE], LONGEST_TIME);
    return wait;
}

RewardTier exchangeOf(const LiteralValue &row) {
    RewardTier tier{.layout = &rowlayout::EXCHANGE,
                    .rewards = itemsOf(row[GOODS][1], COSTS),
                    .command = row[EXCHANGE_COMMAND].text()};
    // The costs always fill four places, so the result is always the fifth, also when fewer costs
    // are given.
    tier.rewards.push_back(itemsOf(row[GOODS][2], 1).front());
    return tier;
}

std::optional<RewardTier> tierOf(const LiteralValue &row) {
    const int kind = row[KIND].integer();
    if (kind == EXCHANGE) return exchangeOf(row);
    // Nothing comes of unknown kinds, nor of a picture or a robber chief that is not the first
    // row; pageOf then leaves the row out.
    if (kind != REWARD && kind != REBATE && kind != TIMED && kind != LARGE) return std::nullopt;

    RewardTier tier{.caption = row[ROW_CAPTION].text(),
                    .rewards = itemsOf(row[CONTENT], LARGE_ROW),
                    .state = sentState(row[STATE].integer()),
                    .command = row[COMMAND].text(),
                    .sparkles = true};
    // A timed row with six items gets ten cells; with five it keeps the default layout.
    if (kind == LARGE || (kind == TIMED && row[CONTENT].size() > SMALL_ROW)) tier.layout = &rowlayout::TEN_CELLS;
    if (kind == TIMED) tier.wait = waitOf(row);
    if (kind == REBATE) {
        tier.layout = &rowlayout::REBATE;
        tier.texts = {{"Label_RebatePercent", row[CONTENT].text()}};
    }
    return tier;
}

std::optional<EventAction> actionOf(const LiteralValue &tab) {
    const int code = tab[ACTION_CODE].integer();
    if (code == 0) return std::nullopt;
    EventAction action{tab[ACTION_CAPTION].text()};
    // Code 3 leads to TARGETS[2], the soul protection panel. A code outside the list still gives a
    // button with its caption, but the target stays the default one.
    if (code > 0 && size_t(code) <= std::size(TARGETS)) action.target = TARGETS[code - 1];
    return action;
}

}  // namespace

std::string captionOf(const LiteralValue &tab) {
    if (!tab.isTable()) return "";
    const std::string caption = tab[CAPTION].text();
    // A tab without a caption gets a blank, since setTabs hides a tab whose caption is empty.
    return caption.empty() ? " " : caption;
}

EventPage pageOf(const LiteralValue &tab, engine::Node &window) {
    EventPage page{.rules = {tab[RULE_1].text(), tab[RULE_2].text(), tab[RULE_3].text()},
                   .tail = {tab[TAIL].text()},
                   .status = tab[STATUS].text(),
                   .action = actionOf(tab)};
    const LiteralValue &first = tab[ROWS][1];
    if (first[KIND].integer() == PICTURE) {
        // The name is copied into the closure, so the showcase can be made without the table; the
        // window below is held by reference and must outlive the page.
        page.showcase = [name = first[CONTENT].text()] { return showcase::poster(name); };
    } else if (first[KIND].integer() == ROBBER_CHIEF) {
        std::vector<std::string> drops;
        for (int i = 1; i <= DROPS; ++i) drops.push_back(first[CONTENT][i].text());
        page.showcase = [&window, drops] { return showcase::robberChief(window, drops); };
    } else {
        for (int i = 1; i <= rowCount(tab); ++i)
            if (std::optional<RewardTier> tier = tierOf(tab[ROWS][i])) page.tiers.push_back(std::move(*tier));
    }
    return page;
}

int claimable(const LiteralValue &tab) {
    int count = 0;
    for (int i = 1; i <= rowCount(tab); ++i) count += tab[ROWS][i][STATE].integer() == 1;
    return count;
}

}  // namespace discount
