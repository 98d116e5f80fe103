// The demon tower: twelve floors in four groups, each floor for tokens by the character's level.

#include "localserver/Townsfolk.h"
#include "localserver/events/ActivityRecord.h"
#include "localserver/events/News.h"
#include "localserver/instances/Challenges.h"
#include "localserver/instances/Entries.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"
#include "native/shared/TowerHeights.h"

namespace localserver {
namespace {

using namespace NetProtocol;

// Lets a character into one tower floor at a time, each as an instance of its own paid for in
// tokens. The window's choice goes through enterGroup, and the button inside the tower through
// climb. Both end in enterFloor, which hands its level and token test to Instance::enter. A floor
// then sends its wave, reports foes and tokens to the client, and gives its experience when
// cleared. The floor last begun is kept with the character, for a later return.
constexpr int DEMON_TOWER = 5, FLOORS = resmng::DEMON_FLOORS, FLOORS_A_GROUP = 3;
constexpr int TOKEN = 10130, SMALL_PACK = 10135, LARGE_PACK = 10136;
constexpr int LEVELS_A_TOKEN = 5;
constexpr std::string_view ROW = "demon tower", LAST_FLOOR = "demon tower floor";

// Rounds up: floors 1 to 3 give group 1, floor 4 gives (4 + 2) / 3 = 2, and floor 12 gives 4.
int groupOf(int floor) {
    return (floor + FLOORS_A_GROUP - 1) / FLOORS_A_GROUP;
}

// Rounds up too: level 30 pays 6 tokens, level 31 pays 7.
int tokensAFloor(const Player &player) {
    return (player.level + LEVELS_A_TOKEN - 1) / LEVELS_A_TOKEN;
}

// The same for a whole group: 30 for floors 1 to 3, up to 60 for floors 10 to 12.
int levelFor(int floor) {
    return 20 + 10 * groupOf(floor);
}

// Most of a level to whoever has just been let in, and little to those far above him.
int experienceOn(int floor) {
    // The share grows from 40 on floor 1 to 95 on floor 12. Past the top it is 0, which begin
    // needs when it asks for the floor after the last.
    return floor <= FLOORS ? shareOfLevel(levelFor(floor), 35 + 5 * floor) : 0;
}

class TowerFloor : public Instance {
public:
    TowerFloor(Player &player, int floor) : Instance(player, ROW), floor(floor) {
        mapRow.name += std::to_string(floor) + "层";
        // Foes start at level 21 on floor 1 and reach 54 on floor 12.
        foeLevel = 18 + 3 * floor;
    }

    const int floor, tokensToClimb = tokensAFloor(player);  // as he was told, also when the floor brings a level

private:
    void begin() override {
        player.me.setNumber(LAST_FLOOR, floor);
        // Waves count from 0, floors from 1. The wave has to be out before the message below,
        // which reads the first foe's name.
        sendWave(floor - 1);
        // Has to run before the message too, as it puts the real count in place of the -1 in
        // tokens_.
        watchTokens();
        player.data(AlertDataCode::DEMON_TOWER_ENTERED,
                    joined(",", experienceOn(floor), tokens_, tokensToClimb, foes().front()->name, foes().size(),
                           experienceOn(floor + 1), secondsLeft()));
    }
    void killed(Foe &) override { player.data(AlertDataCode::DEMON_TOWER, std::to_string(foes().size())); }
    void cleared() override {
        player.gainExperience(experienceOn(floor));
        setWon(floor);
    }

    // They may be bought meanwhile.
    void watchTokens() {
        int held = player.bag.count(TOKEN);
        // Sends the count only when it has changed. The first call always sends, since no count
        // equals -1.
        if (std::exchange(tokens_, held) != held) player.data(AlertDataCode::DEMON_TOKENS, std::to_string(held));
        after(0.5, [this] { watchTokens(); });
    }

    int tokens_ = -1;
};

void enterFloor(Player &player, int floor, int tokens) {
    // Level before tokens, so a refusal for the level costs nothing. The locals are captured by
    // reference, so this must be called before enterFloor returns.
    const auto pay = [&] {
        if (!hasLevel(player, levelFor(floor))) return false;
        const bool hasPaid = player.bag.takeKind(TOKEN, tokens);
        if (!hasPaid) player.alert("斩妖令不足");
        return hasPaid;
    };
    Instance::enter<TowerFloor>(player, pay, floor);
}

void enterGroup(Player &player, Text text) {
    int group = firstNumberIn(text);
    if (group < 1 || group > groupOf(FLOORS)) return player.alert("没有这一层");
    // Group 1 starts at floor 1, group 2 at 4, group 4 at 10.
    const int first = (group - 1) * FLOORS_A_GROUP + 1;
    // With an entry still open the chosen group is overruled, and the character goes to the floor
    // he last began. The group number must be valid all the same.
    const int floor = hasEntry(player, ROW) ? player.me.number(LAST_FLOOR) : first;
    if (Instance::mayEnter(player)) enterFloor(player, floor, tokensAFloor(player));
}

void climb(Player &player, uint32_t, Text) {
    const TowerFloor *here = Instance::of<TowerFloor>(player);
    if (!here || !player.alive()) return;
    if (!here->foes().empty()) return player.alert("请先消灭本层的妖魔");
    if (here->floor == FLOORS) return player.alert("已是最高层");
    // Both numbers are passed by value, so nothing reads the old floor once the new one takes its
    // place.
    enterFloor(player, here->floor + 1, here->tokensToClimb);
}

void tellTokens(Player &player, Text) {
    // The price of a floor travels in the place where the hunts put their record number, and the
    // tokens held go as text.
    player.sendScript(scriptmsg::s2c_challenge, DEMON_TOWER, tokensAFloor(player),
                      std::to_string(player.bag.count(TOKEN)));
}

const ChallengeAnswers challenges{
    {DEMON_TOWER, 1, tellTokens},
    {DEMON_TOWER, 2, enterGroup},
};

const WordAnswers words{
    {cReqPlayerTalk, "gothrouthmonster",
     [](Player &player, uint32_t, Text) { openChallengeWindow(player, DEMON_TOWER); }},
    {cReqGiftHandle, "onGoToNextSYT", climb},
    {cReqGiftHandle, "onExitSYT",
     [](Player &player, uint32_t, Text) {
         if (TowerFloor *floor = Instance::of<TowerFloor>(player)) floor->leave();
     }},
};

const NpcAnswers talks{
    {"锁妖塔守卫", "suoyao", [](Player &player, const Npc &) { openChallengeWindow(player, DEMON_TOWER); }},
};

const Bulletins bulletins{
    {ROW, [](Player &player) -> News { return joined(",", tokensAFloor(player), player.bag.count(TOKEN)); },
     tellTokens},
};

const ActivityFields fields{
    {activity::DEMON_TOKENS, [](Player &player) { return std::to_string(player.bag.count(TOKEN)); }},
};

const ItemUses uses{
    {.type = SMALL_PACK, .use = [](Player &player, const Item &) { return player.bag.add(TOKEN, 10); }},
    {.type = LARGE_PACK, .use = [](Player &player, const Item &) { return player.bag.add(TOKEN, 50); }},
};

}  // namespace
}  // namespace localserver
