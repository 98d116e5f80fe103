#include "localserver/instances/Challenges.h"

#include <algorithm>
#include <charconv>

#include "localserver/Growth.h"

namespace localserver {

namespace {

void answerChallenge(Player &player, int type, int sub, Text text) {
    const ChallengeAnswer *row =
        ChallengeAnswers::find([=](const ChallengeAnswer &row) { return row.type == type && row.sub == sub; });
    row ? row->answer(player, text) : player.alert("没有这项挑战");
}

const ScriptAnswers scripts{{scriptmsg::c2s_challenge, answerChallenge}};

}  // namespace

void openChallengeWindow(const Player &player, int type) {
    constexpr int OPENS_CHALLENGE = 1000012;
    player.send(NetProtocol::cResNPCTalk, uint32_t(0), 0, 0, "", joined(",", OPENS_CHALLENGE, type));
}

bool hasLevel(const Player &player, int level) {
    if (player.level < level) player.alert("需要等级达到" + std::to_string(level) + "级");
    return player.level >= level;
}

bool hasTriesLeft(const Player &player, int left) {
    if (left <= 0) player.alert("今日次数已用完");
    return left > 0;
}

int shareOfLevel(int level, int percent) {
    return int(int64_t(experienceFor(level)) * percent / 100);
}

// --- prizes

bool giveInto(Store store, Player &player, const Rewards &rewards) {
    if (player.bag.freeCells(store) < std::ssize(rewards) - std::count_if(rewards.begin(), rewards.end(), isQuantity)) {
        player.alert("仓库空间不足，请先清理");
        return false;
    }
    for (const Reward &reward : rewards)
        isQuantity(reward) ? give(player, {reward}) : player.bag.addTo(store, reward.typeId, int(reward.count));
    return true;
}

void giveSurely(Player &player, const Rewards &rewards) {
    if (!give(player, rewards) && giveInto(Store::MopUp, player, rewards)) player.alert("奖励已放入扫荡仓库");
}

std::string mopUpText(const Rewards &rewards) {
    std::string text;
    for (const Reward &reward : rewards) appendTo(text, ",", joined("&", reward.name, reward.count, 0));
    return text;
}

// --- rivals

const StrollerRow &rival(int number) {
    return strollers.rows()[size_t(number) % strollers.size()];
}

Character rivalOf(const StrollerRow &who, int level) {
    Character character;
    character.name = who.name;
    character.job = who.job;
    character.gender = who.gender;
    character.level = level;
    equip(character);
    return character;
}

std::vector<Ranked> rankingWith(const Player &player, int score, const std::vector<int> &others) {
    std::vector<Ranked> ranking;
    for (int other : others) ranking.push_back({rival(int(ranking.size())).name, other});
    if (score > 0) ranking.push_back({player.name, score});
    std::stable_sort(ranking.begin(), ranking.end(), [](auto &a, auto &b) { return a.score > b.score; });
    return ranking;
}

// --- texts

void appendTo(std::string &list, std::string_view separator, std::string_view entry) {
    if (!list.empty()) list += separator;
    list += entry;
}

std::vector<int> numbersIn(std::string_view text) {
    std::vector<int> numbers;
    const char *end = text.data() + text.size();
    for (const char *at = text.data(); at < end;) {
        int number = 0;
        const char *behind = *at == '-' ? at : std::from_chars(at, end, number).ptr;
        if (behind != at) numbers.push_back(number);
        at = std::max(behind, at + 1);
    }
    return numbers;
}

int firstNumberIn(std::string_view text) {
    std::vector<int> numbers = numbersIn(text);
    return numbers.empty() ? 0 : numbers.front();
}

}  // namespace localserver
