#include "localserver/Tasks.h"

#include "app/game/data/SimpleItem.h"
#include "localserver/Player.h"
#include "localserver/Talk.h"
#include "localserver/TaskNews.h"
#include "localserver/world/Npc.h"
#include "localserver/world/World.h"

namespace localserver {

using namespace NetProtocol;

namespace {

constexpr int MAIN_TASK = 150;
constexpr int MARK_NONE = 0, MARK_DONE = 1, MARK_OFFER = 10;

}  // namespace

const QuestRow *Tasks::step() const {
    return quests.find(player_.me.quest);
}

Tasks::State Tasks::state() const {
    const QuestRow *quest = step();
    bool done = quest && player_.me.questState == ACCEPTED && player_.me.questCount >= quest->count;
    return done ? DONE : State(player_.me.questState);
}

std::string Tasks::target() const {
    const QuestRow &quest = *step();
    World &world = player_.map->world;
    if (state() == ACCEPTED) return wayToMonster(world, quest.monster);
    return wayToTownsman(world, state() == OFFERED ? quest.from : quest.to);
}

void Tasks::tell() const {
    const QuestRow *quest = step();
    if (!quest) return dropTask(player_, MAIN_TASK);

    TaskNews news{.id = MAIN_TASK, .kind = "主线", .title = quest->title, .state = quest->id * 10 + state()};
    news.action = target();
    news.parameters[0] = player_.me.questCount;
    if (state() == DONE) {
        news.stand = TaskStand::Done;
        news.goal = "回复" + quest->to;
    } else if (state() == ACCEPTED) {
        news.stand = TaskStand::UnderWay;
        news.goal = "消灭" + quest->monster + ": ##task_param_1##/" + std::to_string(quest->count);
    } else if (player_.me.level < quest->level) {
        news.stand = TaskStand::Locked;
        news.goal = "需要等级" + std::to_string(quest->level) + "级";
    } else {
        news.goal = "拜访" + quest->from;
    }
    tellTask(player_, news);
}

void Tasks::tellMarks() const {
    const QuestRow *quest = step();
    for (const auto &[id, actor] : player_.map->actors()) {
        if (!dynamic_cast<Npc *>(actor.get())) continue;
        int mark = MARK_NONE;
        if (quest && state() == DONE && actor->name == quest->to) mark = MARK_DONE;
        if (quest && state() == OFFERED && actor->name == quest->from && player_.me.level >= quest->level)
            mark = MARK_OFFER;
        player_.send(cNotifyNpcShowFlags, id, mark);
    }
}

void Tasks::killed(const std::string &monster) {
    const QuestRow *quest = step();
    if (!quest || quest->monster != monster || state() != ACCEPTED) return;
    ++player_.me.questCount;
    tell();
    if (state() == DONE) tellMarks();
}

std::string Tasks::talk(const Npc &npc) const {
    const QuestRow *quest = step();
    if (!quest || player_.me.level < quest->level) return "";
    if (state() == OFFERED && npc.name == quest->from) return taskPage(quest->offer, 1, "accept", quest->rewards);
    if (state() == DONE && npc.name == quest->to) return taskPage(quest->thanks, 2, "finish", quest->rewards);
    return "";
}

void Tasks::accept(const Npc &npc) {
    const QuestRow *quest = step();
    if (quest && state() == OFFERED && npc.name == quest->from && player_.me.level >= quest->level)
        change(quest->id, ACCEPTED);
}

void Tasks::finish(const Npc &npc) {
    const QuestRow *quest = step();
    if (!quest || state() != DONE || npc.name != quest->to) return;
    if (player_.bag.freeCells() < int(quest->rewards.size())) return player_.alert("背包空间不足，请先整理");
    for (const data::NamedPrize &reward : quest->rewards)
        if (const resmng::SimpleItem *item = resmng::simpleItem(reward.name); item && item->type_id)
            player_.bag.add(item->type_id, reward.count, Bag::FOUND);
    player_.earn(BOUND_GOLD, quest->gold);
    change(quest->id + 1, OFFERED);
    player_.gainExperience(quest->exp);
}

void Tasks::change(int quest, State state) {
    player_.me.quest = quest;
    player_.me.questState = state;
    player_.me.questCount = 0;
    tell();
    tellMarks();
}

}  // namespace localserver
