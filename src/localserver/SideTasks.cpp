/*
 * Offers repeatable tasks from a table, counts kills for them and pays them out. Only the accepted
 * errands and a daily count of finished rounds are stored; a task's stage is worked out from these
 * two whenever it is needed. A townsman's button comes in through answerForSideTask and the
 * board's command through moveOnFromBoard, and both lead to moveOn, which accepts or rewards by
 * stage. Kills arrive as deeds.
 */
#include "localserver/SideTasks.h"

#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Growth.h"
#include "localserver/Kept.h"
#include "localserver/Rewards.h"
#include "localserver/TaskNews.h"
#include "localserver/Townsfolk.h"
#include "localserver/Wording.h"
#include "localserver/events/Activities.h"
#include "localserver/events/News.h"
#include "localserver/world/Map.h"
#include "native/net/Protocol.h"

namespace localserver {

using namespace NetProtocol;
using data::Activity;

namespace {

// The values index SideTaskRow::pages and words. There are four pages but three words, so USED_UP
// must not be used on words.
enum Stage { OFFERED, UNDER_WAY, DONE, USED_UP };  // the order of a row's pages and words

struct Errand {
    int task = 0, kills = 0;
    DATA_FIELDS(task, kills)
};
// Holds at most one errand for a task: moveOn adds one only in stage OFFERED, when there is none
// yet.
struct Errands {
    static constexpr const char *KEY = "errands";
    std::vector<Errand> accepted;
    DATA_FIELDS(accepted)
};

// Points into the kept vector, so the pointer must not outlive a push_back or an erase there.
// Null: not accepted.
Errand *errandOf(const Player &player, const SideTaskRow &task) {
    for (Errand &errand : kept<Errands>(player).accepted)
        if (errand.task == task.id) return &errand;
    return nullptr;
}

std::string counterOf(const SideTaskRow &task) {
    return "task " + std::to_string(task.id);
}

// A round counts when it is rewarded, not when it is accepted. With times 3 and one round finished
// today, 2 are left.
int timesLeft(const Player &player, const SideTaskRow &task) {
    return std::max(task.times - countToday(player, counterOf(task)), 0);
}

// An accepted errand goes before the day's count, so it can still be finished after midnight. With
// count 10, 9 kills are UNDER_WAY and 10 are DONE.
Stage stageOf(const Player &player, const SideTaskRow &task) {
    if (const Errand *errand = errandOf(player, task)) return errand->kills >= task.count ? DONE : UNDER_WAY;
    return timesLeft(player, task) > 0 ? OFFERED : USED_UP;
}

const Activity *eventOf(const SideTaskRow &task) {
    return data::propActivity.find(task.activity);
}

bool isOpen(const Player &player, const SideTaskRow &task) {
    const Activity *event = eventOf(task);
    return event ? event->isFor(player.level, rebirthsOf(player.me)) : player.level >= task.level;
}

// A finished errand keeps its mark outside the event's hours; only the offer waits for them.
int markOf(const Player &player, const SideTaskRow &task) {
    if (!isOpen(player, task)) return MARK_NONE;
    const Activity *event = eventOf(task);
    const bool mayBegin = !event || secondsUntil(player, *event) == 0;
    const Stage stage = stageOf(player, task);
    return stage == DONE ? MARK_DONE : stage == OFFERED && mayBegin ? MARK_OFFER : MARK_NONE;
}

TaskNews newsOf(const Player &player, const SideTaskRow &task) {
    World &world = player.map->world;
    bool onBoard = task.npc.empty();
    TaskNews news{.id = task.id, .kind = task.kind, .state = 0};
    news.title = task.title + "(" + std::to_string(timesLeft(player, task)) + ")";
    const std::string word = "sideTask_" + std::to_string(task.id);
    news.action = onBoard ? taskCommand(word, wayToMonster(world, task.monster)) : wayToTownsman(world, task.npc);
    news.goal = onBoard ? task.verb + task.monster + " ×" + std::to_string(task.count) : "拜访" + task.npc;

    Stage stage = stageOf(player, task);
    if (stage == UNDER_WAY) {
        news.stand = TaskStand::UnderWay;
        news.state = 2;
        news.goal = task.verb + task.monster + ": ##task_param_1##/" + std::to_string(task.count);
        news.action = wayToMonster(world, task.monster);
        news.parameters[0] = errandOf(player, task)->kills;
    } else if (stage == DONE) {
        news.stand = TaskStand::Done;
        news.state = 3;
        news.goal = onBoard ? "打开任务领取奖励" : "回复" + task.npc;
        if (onBoard) news.action = taskCommand(word);
    }
    return news;
}

void tell(const Player &player, const SideTaskRow &task) {
    tellTask(player, newsOf(player, task));
}

void tellAll(Player &player) {
    for (const SideTaskRow &task : sideTasks)
        if (isOpen(player, task)) tell(player, task);
}

void finish(Player &player, const SideTaskRow &task) {
    Rewards rewards = rewardsOf(task.rewards);
    // Pay grows with the level: gold 100 at level 30 gives 3000. The cast comes first so that the
    // product is reckoned in 64 bits.
    rewards.emplace_back("金币", int64_t(task.gold) * player.me.level);
    rewards.emplace_back("经验", int64_t(task.exp) * player.me.level * experienceFactor(player.me.level));
    // The errand is removed and the round counted only after give succeeds; otherwise it stays
    // DONE and can be rewarded later.
    if (!give(player, rewards)) return;
    std::erase_if(kept<Errands>(player).accepted, [&task](const Errand &errand) { return errand.task == task.id; });
    addToday(player, counterOf(task));
    did(player, deed::FINISHED_TASK, 1, task.kind);
    did(player, "finished side task", 1, task.title);
}

void moveOn(Player &player, const SideTaskRow &task) {
    switch (stageOf(player, task)) {
        case USED_UP:
            return player.alert("今日次数已用完");
        case UNDER_WAY:
            return player.alert("任务尚未完成");
        case OFFERED:
            if (const Activity *event = eventOf(task); event && !admits(player, *event)) return;
            kept<Errands>(player).accepted.push_back({task.id});
            break;
        case DONE:
            finish(player, task);
            break;
    }
    tell(player, task);
    player.tasks.tellMarks();
}

// Reads back the id that newsOf put into the command word. The row must have no npc, or a
// townsman's task could be moved on without visiting him.
void moveOnFromBoard(Player &player, uint32_t, const std::string &rest) {
    const SideTaskRow *task = sideTasks.find(numberIn(rest, 0));
    if (task && task->npc.empty() && isOpen(player, *task)) moveOn(player, *task);
}

void killed(Player &player, const Deed &deed) {
    for (const SideTaskRow &task : sideTasks) {
        // One kill can count for several tasks. An errand that is DONE is skipped, so its kills
        // stop at count.
        if (task.monster != deed.subject || stageOf(player, task) != UNDER_WAY) continue;
        ++errandOf(player, task)->kills;
        tell(player, task);
        if (stageOf(player, task) == DONE) player.tasks.tellMarks();
    }
}

// Hours change them, too.
News marksText(Player &player) {
    std::string marks;
    for (const SideTaskRow &task : sideTasks) appendTo(marks, ",", std::to_string(markOf(player, task)));
    return marks;
}

void describe(Player &player, Packet &in) {
    const SideTaskRow *task = sideTasks.find(in.read_int());
    if (!task || !isOpen(player, *task)) return;
    TaskNews news = newsOf(player, *task);
    player.send(cResTaskDesp, task->id, int16_t(news.state), news.description());
}

const Answers rows{{cReqTaskDesp, describe}};
const WordAnswers words{{cReqGiftHandle, "sideTask", moveOnFromBoard}};
const Greetings greetings{{tellAll}};
const Bulletins bulletins{
    {"side tasks", marksText, [](Player &player, const std::string &) { player.tasks.tellMarks(); }}};
// A new day gives the rounds back, so the numbers in the titles are told again.
const NewDays days{{tellAll}};
const DeedRows deeds{
    {deed::KILLED, killed},
    {deed::REACHED_LEVEL, [](Player &player, const Deed &) { tellAll(player); }},
};

}  // namespace

bool answerForSideTask(Player &player, const Npc &npc, std::string_view word) {
    for (const SideTaskRow &task : sideTasks) {
        if (task.npc != npc.name) continue;
        // An event says itself which level it asks for.
        Stage stage = isOpen(player, task) || eventOf(task) ? stageOf(player, task) : USED_UP;
        if (word == FIRST_PAGE) {
            say(player, npc, numberedPage(task.pages[stage], {std::to_string(timesLeft(player, task))}));
            return true;
        }
        // A word of another stage, as from a page left open, is still recognised and gets the
        // alert below.
        if (std::count(task.words.begin(), task.words.end(), word) == 0) continue;
        if (stage != USED_UP && word == task.words[stage]) {
            moveOn(player, task);
        } else {
            player.alert("现在无法这样做");
        }
        return true;
    }
    return false;
}

// The first mark in table order that is not 0 wins, so this relies on MARK_NONE being 0.
int sideTaskMark(const Player &player, const std::string &npc) {
    for (const SideTaskRow &task : sideTasks)
        if (const int mark = task.npc == npc ? markOf(player, task) : MARK_NONE) return mark;
    return MARK_NONE;
}

}  // namespace localserver
