// Stages for one player. The first five are the personal copies, which can also be mopped up.

#include "app/game/data/Tasks.h"
#include "app/game/data/Titles.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Kept.h"
#include "localserver/TaskNews.h"
#include "localserver/events/ActivityRecord.h"
#include "localserver/instances/Challenges.h"
#include "localserver/instances/Entries.h"
#include "localserver/instances/Stages.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace NetProtocol;
using namespace scriptmsg;

constexpr int COPIES = 1;  // their type of challenge, and their kind of mop-up
constexpr int COPY_COUNT = 5, ENTRIES_A_DAY = 2;

const StageRow *copyNumber(int number) {
    return number >= 1 && number <= COPY_COUNT ? &stages.rows()[size_t(number - 1)] : nullptr;
}

std::string fightIn(const StageRow &stage) {
    return std::to_string(stage.id);
}

std::string entriesKey(const StageRow &stage) {
    return "stage " + std::to_string(stage.stage);
}

int entriesLeft(const Player &player, const StageRow &stage) {
    return ENTRIES_A_DAY - triesUsed(player, entriesKey(stage), {fightIn(stage)});
}

bool mayPlay(const Player &player, const StageRow &stage) {
    return hasLevel(player, data::propStage.find(stage.stage)->reslv) &&
           hasTriesLeft(player, entriesLeft(player, stage));
}

Rewards rewardsFor(const StageRow &stage) {
    return {{"绑定元宝", stage.boundIngots}, {"经验", stage.exp}, stage.prize};
}

// What a stage owes since its boss fell. It is given on the way out, or at the next login when there was none.
struct StageReward {
    static constexpr const char *KEY = "stage reward";
    int stage = 0;  // 0: nothing
    DATA_FIELDS(stage)
};

void giveReward(Player &player) {
    const StageRow *stage = stages.find(std::exchange(kept<StageReward>(player).stage, 0));
    if (stage) giveSurely(player, rewardsFor(*stage));
}

// Its last wave is the boss.
class Stage : public Instance {
public:
    Stage(Player &player, const StageRow &stage)
        : Instance(player, fightIn(stage)), stage_(stage), goals_(*data::TASK_LIST_PARAM.find(stage.id)) {
        seconds = goals_.seconds;
    }

private:
    enum State { UNDER_WAY = 1, FINISHED = 2 };

    void begin() override {
        nextWave();
        tellGoals();
    }
    void prepare(MonsterRow &monster) override {
        if (kills_ >= goals_.count1) carryOneOf(monster, promisedBy(data::propStage.find(stage_.stage)->drop));
    }
    void killed(Foe &) override {
        ++(kills_ < goals_.count1 ? kills_ : bossKills_);
        if (finished()) kept<StageReward>(player).stage = stage_.id;
        tellGoals();
    }
    void cleared() override {
        if (nextWave()) return;
        setWon();
        linger();
    }
    void showTimeAndExit() const override { tellGoals(); }
    void leaving() override {
        giveReward(player);
        dropTask(player, stage_.id);
    }

    bool finished() const { return bossKills_ >= goals_.count2; }
    void tellGoals() const {
        tellTask(player, {.id = stage_.id,
                          .kind = "副本",
                          .title = goals_.title,
                          .goal = goals_.goal2,
                          .stand = TaskStand::UnderWay,
                          .state = finished() ? FINISHED : UNDER_WAY,
                          .parameters = {kills_, bossKills_, secondsLeft()}});
    }

    const StageRow &stage_;
    const data::StageTask &goals_;
    int kills_ = 0, bossKills_ = 0;
};

void enterStage(Player &player, const StageRow *stage) {
    if (!stage) return player.alert("没有这个副本");
    const auto pay = [&] { return mayPlay(player, *stage) && addToday(player, entriesKey(*stage)); };
    if (Instance::mayEnter(player)) Instance::enter<Stage>(player, pay, *stage);
}

template <int TASK>
void enterByWord(Player &player, uint32_t, Text) {
    enterStage(player, stages.find(TASK));
}

// "times@name@count@name@count#" for each copy.
void tellCopies(Player &player, Text) {
    std::string list;
    for (int number = 1; number <= COPY_COUNT; ++number) {
        const StageRow &copy = *copyNumber(number);
        list += joined("@", entriesLeft(player, copy), copy.prize.name, copy.prize.count, "经验值", copy.exp) + "#";
    }
    player.sendScript(s2c_challenge, COPIES, 0, list);
}

void mopUp(Player &player, int kind, int number, Text) {
    const StageRow *copy = kind == COPIES ? copyNumber(number) : nullptr;
    if (!copy) return player.alert("没有这个副本");
    if (!mayPlay(player, *copy) || !give(player, rewardsFor(*copy), Store::MopUp)) return;
    if (hasEntry(player, fightIn(*copy))) {
        useUpEntry(player, fightIn(*copy));
    } else {
        addToday(player, entriesKey(*copy));
    }
    player.sendScript(s2c_mop_up, kind, number, mopUpText(rewardsFor(*copy)));
    const std::string &name = data::propStage.find(copy->stage)->name;
    did(player, deed::ENTERED_CHALLENGE, 1, name);
    did(player, deed::WON_CHALLENGE, 1, name);
}

const ChallengeAnswers challenges{
    {COPIES, 1, tellCopies},
    {COPIES, 2, [](Player &player, Text number) { enterStage(player, copyNumber(firstNumberIn(number))); }},
};

const ScriptAnswers scripts{{c2s_mop_up, mopUp}};
const Greetings greetings{{giveReward}};

const WordAnswers words{
    {cReqGiftHandle, "onGetSingleStageInfo",
     [](Player &player, uint32_t, Text task) {
         if (const StageRow *stage = stages.find(firstNumberIn(task)))
             player.data(AlertDataCode::INSTANCE_REWARD, joined(",", stage->boundIngots, stage->exp));
     }},
    {cReqGiftHandle, "getSingleStageReward",
     [](Player &player, uint32_t, Text) {
         if (Stage *stage = Instance::of<Stage>(player)) stage->leave();
     }},
    {cReqPlayerTalk, "jr35fb", enterByWord<111>},
    {cReqPlayerTalk, "jr40fb", enterByWord<112>},
    {cReqPlayerTalk, "jr45fb", enterByWord<113>},
    {cReqPlayerTalk, "jr50fb", enterByWord<114>},
    {cReqPlayerTalk, "jr55fb", enterByWord<115>},
    {cReqPlayerTalk, "jrwdhj", enterByWord<212>},
    {cReqPlayerTalk, "jrbghj", enterByWord<213>},
};

template <size_t index>
std::string entriesText(Player &player) {
    return std::to_string(entriesLeft(player, stages.rows()[index]));
}

const ActivityFields fields{
    {activity::STAGE_1, entriesText<0>},     {activity::STAGE_1 + 1, entriesText<1>},
    {activity::STAGE_1 + 2, entriesText<2>}, {activity::STAGE_1 + 3, entriesText<3>},
    {activity::STAGE_1 + 4, entriesText<4>}, {activity::STAGE_1 + 5, entriesText<5>},
    {activity::STAGE_1 + 6, entriesText<6>},
};

const Commands commands{
    {"stage", "TASK", "enters a stage for one player: 111 to 115, 212, 213",
     [](Player &player, const Words &words) -> std::string {
         enterStage(player, stages.find(numberAt(words, 0)));
         return Instance::of<Stage>(player) ? "" : "the character may not enter";
     }},
};

}  // namespace
}  // namespace localserver
