#include "localserver/instances/Challenges.h"

#include <algorithm>

#include "localserver/Growth.h"
#include "native/net/Protocol.h"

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

int shareOfLevel(int level, int percent) {
    return int(int64_t(experienceFor(level)) * percent / 100);
}

// --- prizes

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

}  // namespace localserver
