// Whatever a townsman's page or a table of the client offers to say, the local server knows it: a word without an
// answer is an error in the log.
#include <set>

#include "app/Play.h"
#include "app/game/data/Activities.h"
#include "app/game/data/Artifacts.h"
#include "app/game/data/RewardLists.h"
#include "app/game/data/Titles.h"
#include "app/game/panel/tasks/NpcTalkText.h"
#include "localserver/Content.h"
#include "native/net/Protocol.h"

namespace {

// A rich veteran, whose client takes nothing from the server but its pages.
struct EveryWord : testing::Test {
    void SetUp() override {
        play.enterAs(resmng::CARRER_ZS, resmng::SEX_MALE, 80);
        play.server.command("money 900000000 900000 900000 900000000");
        play.net.listen(
            {[this](Packet &in, int message) { hear(in, message); }, [](int, int) {}, [] { return false; }});
    }

    void hear(Packet &in, int message) {
        pinged |= message == NetProtocol::cResPing;
        if (message != NetProtocol::cResNPCTalk) return;
        for (int unused = 0; unused < 3; ++unused) in.read_int();
        in.read_string();
        page = in.read_string();
    }

    void awaitAnswers() {
        pinged = false;
        NetSend::send_ping();
        ASSERT_TRUE(play.until([this] { return pinged; }, 30));
    }

    // Says the words one after the other, then each new word of the page that they lead to.
    void explore(const std::string &map, const std::string &townsman, const Play::Lines &way) {
        play.server.command({"go", map});
        for (const std::string &word : way) {
            awaitAnswers();
            page.clear();
            play.server.command({"talk", townsman, word});
        }
        awaitAnswers();
        EXPECT_EQ(play.errors(), Play::Lines{}) << townsman << ": " << way.back();

        const NpcTalkText shown = NpcTalkText::read(page);
        for (const NpcTalkText::Button &button : shown.buttons) {
            const std::string &word = button.action.name();
            if (button.action.kind() != "talk" || !said.insert(townsman + " " + button.label + " " + word).second)
                continue;
            Play::Lines further = way;
            further.push_back(word);
            explore(map, townsman, further);
        }
    }

    Play play;
    std::string page;
    bool pinged = false;
    std::set<std::string> said;
};

}  // namespace

TEST_F(EveryWord, OfATownsmansPagesIsAnswered) {
    for (const localserver::MapRow &map : localserver::maps)
        for (const localserver::NpcRow &townsman : map.npcs) explore(map.id, townsman.name, {"100"});
    EXPECT_GT(said.size(), 100u);
}

TEST_F(EveryWord, OfTheTablesIsAnswered) {
    const std::set<std::string> unsaid{"", "sjboss", "szzc"};  // these walk, or open a window
    for (const data::Activity &event : data::propActivity)
        if (!unsaid.contains(event.callback)) NetSend::PlayerTalk(0, event.callback);
    for (const data::Stage &stage : data::propStage) NetSend::PlayerTalk(0, stage.callback);
    for (const data::RewardData &reward : data::REWARD_DATA_LIST) NetSend::getGiftReward(reward.word());
    for (const data::ArtifactChain &chain : data::artifactChains)
        for (const data::ArtifactTier &tier : chain.tiers) NetSend::getGiftReward(tier.word + "_0");
    awaitAnswers();
    EXPECT_EQ(play.errors(), Play::Lines{});
}
