// What a character gets once: for playing over Wi-Fi, for the resource pack, from the operator, and for a review.
#include "app/game/data/RewardLists.h"
#include "localserver/Rewards.h"
#include "localserver/Wording.h"
#include "localserver/events/News.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"

using namespace AlertDataCode;
using NetProtocol::cReqGiftHandle;

namespace localserver {
namespace {

// Notes: 1 once it is taken.
constexpr const char *WIFI = "wifi gift", *DOWNLOAD = "download gift", *OFFICIAL = "official gift";
// Two notes, because the visit and the gift come as separate requests: REVIEWED opens the gift,
// REVIEW_GIFT closes it.
constexpr const char *REVIEW_GIFT = "review gift", *REVIEWED = "reviewed";

Rewards listedGift(int id) {
    // The id has to be in the list, as the row is used straight away.
    return rewardsOf(data::REWARD_DATA_LIST.find(id)->items);
}

Rewards officialGift() {
    return {{"双倍宝典"}, {"一品玄晶(绑)", 3}, {"进阶石", 5}, {"绑定元宝", 100}};
}

// The note is set only once give has succeeded, so whoever was refused can ask again. Everything
// is given as bound, so callers may name plain items. The news follow the note, since the states
// are read from it.
void giveOnce(Player &player, const char *note, const Rewards &gift) {
    if (player.me.number(note)) return player.alert("奖励已经领取过了");
    if (!give(player, asBound(gift))) return;
    player.me.setNumber(note, 1);
    tellNews(player);
}

News wifiState(Player &player) {
    return std::to_string(player.me.number(WIFI));
}

News downloadState(Player &player) {
    // The flag is the reverse of the note: 1 means that the gift still waits, 0 that it is taken.
    return std::to_string(data::DOWNLOAD_REWARD_ID) + (player.me.number(DOWNLOAD) ? ",0" : ",1");
}

News officialState(Player &player) {
    if (player.me.number(OFFICIAL)) return "{2,{}}";
    // Built on first use and then shared, which works because officialGift is the same for every
    // player. The text is 1 and a list of {type,count} pairs; 2 with an empty list means taken.
    static const std::string WAITING = [] {
        std::string items;
        for (const Reward &item : officialGift())
            appendTo(items, ",", "{" + joined(",", item.typeId, item.count) + "}");
        return "{1,{" + items + "}}";
    }();
    return WAITING;
}

News reviewState(Player &player) {
    // The sum gives three states: 0 before the visit, 1 while the gift waits, 2 once it is taken.
    // It relies on claimForReview, which never gives before the visit is noted.
    return std::to_string(player.me.number(REVIEWED) + player.me.number(REVIEW_GIFT));
}

void sendReviewState(Player &player, Text state) {
    // This state goes out as a script message that takes a number, so the text is read back into
    // one.
    player.sendScript(scriptmsg::s2c_pinglun_status, numberIn(state));
}

void noteReview(Player &player, int, int, Text) {
    // Setting it again changes nothing, so a repeated visit can't reopen a gift that is taken.
    player.me.setNumber(REVIEWED, 1);
    tellNews(player);
}

void claimForReview(Player &player, int, int, Text) {
    if (!player.me.number(REVIEWED)) return player.alert("请先前往评论");
    giveOnce(player, REVIEW_GIFT, {{"绑定元宝", 200}});
}

// Each row pairs a text with the way it is sent. giveOnce has the news told again after a gift, so
// these functions must only read the notes and change nothing.
const Bulletins bulletins{
    {"gifts", wifiState, asAlert<WIFI_REWARD>},
    {"gifts", downloadState, asAlert<REWARD>},
    {"gifts", [](Player &) -> News { return "新区开启，薄礼一份，祝少侠武运昌隆！"; }, asAlert<OFFICIAL_REWARD_TEXT>},
    {"gifts", officialState, asAlert<OFFICIAL_REWARD>},
    {"gifts", reviewState, sendReviewState},
};

const WordAnswers words{
    {cReqGiftHandle, "getwifireward",
     [](Player &player, uint32_t, Text) { giveOnce(player, WIFI, listedGift(data::WIFI_REWARD_ID)); }},
    {cReqGiftHandle, "getdownloadreward",
     [](Player &player, uint32_t, Text) { giveOnce(player, DOWNLOAD, listedGift(data::DOWNLOAD_REWARD_ID)); }},
    {cReqGiftHandle, "getPushReward_10262",
     [](Player &player, uint32_t, Text) { giveOnce(player, OFFICIAL, officialGift()); }},
    // A device says this once, whichever character plays; so it is no condition of the reward.
    {cReqGiftHandle, "noticedownfinish", [](Player &, uint32_t, Text) {}},
};

const ScriptAnswers scripts{
    {scriptmsg::c2s_pinglun_had_goneto, noteReview},
    {scriptmsg::c2s_pinglun_prize, claimForReview},
};

}  // namespace
}  // namespace localserver
