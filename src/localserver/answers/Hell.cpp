// Hell: waves that grow with the character, some times a day.

#include "localserver/Days.h"
#include "localserver/instances/Challenges.h"

namespace localserver {
namespace {

// Runs a challenge in which each cleared wave brings the next, until none is left and the reward
// is paid.
constexpr int HELL = 4, LEVEL = 35, ENTRIES_A_DAY = 3;
constexpr const char *ENTRIES = "hell";

class Hell : public Instance {
public:
    // Whole numbers round down: a character of level 35 meets foes of level 26.
    explicit Hell(Player &player) : Instance(player, "hell") { foeLevel = player.level * 3 / 4; }

private:
    void begin() override {
        showTimeAndExit();
        nextWave();
    }
    void cleared() override {
        if (nextWave()) return;
        player.alert("地狱之主已伏诛，挑战成功");
        giveSurely(player, {{"经验", shareOfLevel(player.level, 50)}, {"绑定金币", 2000 * player.level}});
        setWon();
        linger();
    }
};

void enterHell(Player &player, Text) {
    // The level comes first, so that a character too low for Hell loses no entry.
    const auto pay = [&] { return hasLevel(player, LEVEL) && takeTry(player, ENTRIES, ENTRIES_A_DAY); };
    if (Instance::mayEnter(player)) Instance::enter<Hell>(player, pay);
}

const ChallengeAnswers challenges{{HELL, 0, enterHell}};

}  // namespace
}  // namespace localserver
