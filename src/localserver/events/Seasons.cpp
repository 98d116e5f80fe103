#include "localserver/events/Seasons.h"

#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/ForgingOffers.h"
#include "localserver/Mall.h"
#include "localserver/events/Ladder.h"
#include "localserver/events/News.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"

namespace localserver {

namespace {

using namespace NetProtocol;
using namespace AlertDataCode;

constexpr int HOLIDAY_FORGING_BONUS = 10;  // percent

// The event's name and the year in which it began.
std::string seasonOf(const Player &player, std::string_view event) {
    const engine::LocalTime today = calendarOf(player).local();
    const bool beganLastYear = today.month * 100 + today.day < data::eventDates.find(event)->first;
    return std::string(event) + " " + std::to_string(today.year - beganLastYear);
}

int64_t sumOf(const Player &player, std::string_view event) {
    return eventSum(player, seasonOf(player, event));
}

Ladder ladderOf(Player &player, std::string_view event, std::string_view id) {
    return {player, id, upTo(sumOf(player, event)), isInSeason(player, event), seasonOf(player, event)};
}

void countTopUp(Player &player, const Deed &deed) {
    if (isInSeason(player, "mystery.topUp")) addToEventSum(player, seasonOf(player, "mystery"), deed.amount);
    if (isInSeason(player, "offer")) addToEventSum(player, seasonOf(player, "offer"), deed.amount);
}

void countSpending(Player &player, const Deed &deed) {
    if (isInSeason(player, "holiday.spending")) addToEventSum(player, seasonOf(player, "holiday"), deed.amount);
}

// --- the mysterious gift and the holidays: a button, a sum, and what is claimed

constexpr std::string_view MYSTERY = "mystery", HOLIDAY = "holiday";

Ladder mysteryTopUps(Player &player) {
    return ladderOf(player, MYSTERY, "mystery.topUp");
}

Ladder holidaySpending(Player &player) {
    return ladderOf(player, HOLIDAY, "holiday.spending");
}

template <const std::string_view &event>
News button(Player &player) {
    return isInSeason(player, event) ? News("") : std::nullopt;
}

template <const std::string_view &event, Ladder (*ladder)(Player &)>
News sumAndClaims(Player &player) {
    if (!isInSeason(player, event)) return std::nullopt;
    return std::to_string(sumOf(player, event)) + "," + packed(ladder(player).claimedFlags());
}

template <const std::string_view &event>
void tellState(Player &player, uint32_t, const std::string &) {
    if (!isInSeason(player, event)) return player.alert("活动已结束");
    tellNews(player, event);
}

// What the holidays promise in other windows. Only a change is passed on, so that the console's offers last.
struct Offer {
    const char *dates;
    void (*set)(Player &player, bool on);
};
void setForgingBonus(Player &player, bool on) {
    setForgingEvent(player, on ? HOLIDAY_FORGING_BONUS : 0, on ? "(节日活动)" : "");
}
void setDiscounts(Player &player, bool on) {
    const std::string period = on ? "12月25日~12月27日" : "";
    setArtifactDiscount(player, period);
    setMallDiscount(player, period);
}
constexpr Offer OFFERS[]{
    {"holiday.christmas", setForgingBonus}, {"holiday.newYear", setForgingBonus}, {"holiday.discounts", setDiscounts}};

void switchOffers(Player &player) {
    for (const bool on : {false, true}) {
        for (const Offer &offer : OFFERS) {
            if (isInSeason(player, offer.dates) != on || player.me.number(offer.dates) == on) continue;
            player.me.setNumber(offer.dates, on);
            offer.set(player, on);
        }
    }
}

// --- the days of January

Ladder offerLogin(Player &player) {
    return ladderOf(player, "offer", "offer.login");
}

Ladder offerTopUps(Player &player) {
    return ladderOf(player, "offer", "offer.topUp");
}

News offerState(Player &player) {
    if (!isInSeason(player, "offer")) return std::nullopt;
    return listed({packed(offerLogin(player).states()), std::to_string(sumOf(player, "offer")),
                   packed(offerTopUps(player).states())});
}

void sendOfferState(Player &player, const std::string &state) {
    player.sendScript(scriptmsg::s2c_huo_dong_567, 0, 0, state);
}

const DeedRows deeds{{deed::TOPPED_UP, countTopUp}, {deed::SPENT_INGOTS, countSpending}};
const NewDays days{{switchOffers}};

const Bulletins bulletins{
    {"buttons", button<MYSTERY>, asAlert<MYSTERY_EVENT>},
    {"buttons", button<HOLIDAY>, asAlert<SPENDING_EVENT>},
    {MYSTERY, sumAndClaims<MYSTERY, mysteryTopUps>, asAlert<MYSTERY_EVENT_STATE>},
    {HOLIDAY, sumAndClaims<HOLIDAY, holidaySpending>, asAlert<SPENDING_EVENT_STATE>},
    {"offer", offerState, sendOfferState},
};

const WordAnswers words{
    {cReqGiftHandle, "gethuodonginfo", tellState<MYSTERY>},
    {cReqGiftHandle, "gethuodong", claimOn<mysteryTopUps>},
    {cReqGiftHandle, "getleijixiaofeiinfo", tellState<HOLIDAY>},
    {cReqGiftHandle, "getleijixiaofei", claimOn<holidaySpending>},
    {cReqGiftHandle, "onGetDengLuReward567", claimOn<offerLogin>},
    {cReqGiftHandle, "onGetLeiJiCongZi567", claimOn<offerTopUps>},
};

}  // namespace

bool isInSeason(const Player &player, std::string_view dates) {
    const engine::LocalTime today = calendarOf(player).local();
    return data::eventDates.find(dates)->holds(today.month, today.day);
}

}  // namespace localserver
