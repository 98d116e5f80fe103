#include "localserver/PlainReplies.h"

#include "engine/core/Log.h"
#include "localserver/Days.h"
#include "localserver/Rewards.h"
#include "localserver/Townsfolk.h"
#include "localserver/Travel.h"
#include "localserver/events/Activities.h"
#include "localserver/world/World.h"

namespace localserver {

namespace {

constexpr const char *LAST_PAGE = "last page";
constexpr int DAYS_A_WEEK = 7, FIRST_MONDAY = 4;  // of the calendar's days

// --- limits. The same word is the same gift, whoever hands it out.

struct Tally {
    std::string key;
    int period;

    Tally(const Player &player, const Reply &reply) : key("reply " + reply.word + " " + std::to_string(reply.after)) {
        int today = calendarOf(player).today();
        const int week = (today - FIRST_MONDAY) / DAYS_A_WEEK;
        period = reply.limit == "day" ? today : reply.limit == "week" ? week : 0;
    }
    int count(const Player &player) const {
        return player.me.number(key + " period") == period ? player.me.number(key) : 0;
    }
    void add(Player &player) const {
        player.me.setNumber(key, count(player) + 1);
        player.me.setNumber(key + " period", period);
    }
};

int timesLeft(const Player &player, const Reply &reply) {
    return reply.limit.empty() ? 1 : reply.times - Tally(player, reply).count(player);
}

// "101b 110": how often that word can still be said after that page.
std::string timesLeftOf(const Player &player, const std::string &rest) {
    for (const TalkRow &npc : talks)
        for (const Reply &reply : npc.replies)
            if (reply.word + " " + std::to_string(reply.after) == rest) return std::to_string(timesLeft(player, reply));
    return "0";
}

const TalkValues values{{"left", timesLeftOf}};

// --- one reply

// "": nothing.
std::string whyNot(Player &player, const Reply &reply) {
    if (player.me.level < reply.level) return "需要等级" + std::to_string(reply.level) + "级";
    if (!reply.needs.value.empty() && numberIn(talkValue(player, reply.needs.value), 0) < reply.needs.least)
        return reply.needs.refusal;
    if (timesLeft(player, reply) <= 0)
        return reply.limit == "day" ? "今日次数已用完" : reply.limit == "week" ? "本周已经领取过了" : "你已经领取过了";
    for (const data::NamedPrize &item : reply.take)
        if (portionsOf(player, {item}).empty()) return Reward(item).name + "不足";
    return "";
}

bool trade(Player &player, const Reply &reply) {
    Rewards gifts;
    for (const Reply::Gift &gift : reply.give) gifts.emplace_back(gift.name, gift.count);
    return player.bag.trade(portionsOf(player, rewardsOf(reply.take)), [&] {
        if (!hasRoomFor(player, gifts)) return false;
        if ((reply.gold && !player.pay(GOLD, reply.gold)) || (reply.ingots && !player.pay(INGOTS, reply.ingots)))
            return false;
        if (!reply.limit.empty()) Tally(player, reply).add(player);
        return give(player, gifts);
    });
}

void showPage(Player &player, const Npc &npc, const Reply &reply) {
    std::vector<std::string> filled;
    for (const std::string &value : reply.values)
        filled.push_back(value.starts_with('$') ? talkValue(player, value.substr(1)) : value);
    player.me.setNumber(LAST_PAGE, reply.page);
    say(player, npc, numberedPage(reply.page, filled));
}

void letThrough(Player &player, const Journey &journey) {
    if (journey.at.place.empty()) return void(bring(player, journey.map));
    bring(player, journey.map, player.map->world.map(journey.map).ground.at(journey.at));
}

void answer(Player &player, const Npc &npc, const Reply &reply) {
    if (reply.activity && !admits(player, data::Activity::Id(reply.activity))) return;
    if (std::string refusal = whyNot(player, reply); !refusal.empty()) return player.alert(refusal);
    if (!trade(player, reply)) return;
    if (!reply.toast.empty()) player.alert(reply.toast);
    if (reply.page) showPage(player, npc, reply);
    if (!reply.go.map.empty()) letThrough(player, reply.go);
}

}  // namespace

std::string talkValue(const Player &player, const std::string &name) {
    const TalkValue *value = TalkValues::find([&name](const TalkValue &row) { return name.starts_with(row.name); });
    if (value) return value->of(player, name.substr(std::min(name.size(), value->name.size() + 1)));
    engine::logError("server: a talk asks for the unknown value \"%s\"", name.c_str());
    return "";
}

bool replyPlainly(Player &player, const Npc &npc, std::string_view word) {
    const TalkRow *row = talks.find(npc.name);
    if (!row) return false;
    for (const Reply &reply : row->replies) {
        if (reply.word != word || (reply.after && reply.after != player.me.number(LAST_PAGE))) continue;
        answer(player, npc, reply);
        return true;
    }
    return false;
}

}  // namespace localserver
