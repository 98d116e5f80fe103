/*
 * Leads a character along the main line, one step at a time. The position is three numbers on the
 * character: step, state and kill count. accept stores ACCEPTED, killed raises the count, state()
 * derives DONE from it, and finish pays and offers the step with the next id. Both accept and
 * finish go through change, which resets the count and tells the client the task and the marks
 * above townsmen.
 */
#include "localserver/Tasks.h"

#include <algorithm>
#include <functional>
#include <map>
#include <utility>

#include "app/game/data/PropItem.h"
#include "localserver/Deeds.h"
#include "localserver/Forge.h"
#include "localserver/Growth.h"
#include "localserver/Lessons.h"
#include "localserver/Player.h"
#include "localserver/SideTasks.h"
#include "localserver/Talk.h"
#include "localserver/TaskNews.h"
#include "localserver/Wording.h"
#include "localserver/world/Npc.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"

namespace localserver {

using namespace NetProtocol;

namespace {

constexpr int MAIN_TASK = 150;

constexpr int SPARE_CELLS = 2;        // for what the next guide brings
constexpr int LASTING_ROOM = 12;      // cells: once there is none, there will be enough for some levels
constexpr int KIND_OF_ITEM = 10'000;  // type ids
constexpr int RARE_QUALITY = 4;       // and above
constexpr int IN_CHAT = 10;           // a type of alert

// Null when its job has none of this kind yet.
const data::PropItem *bestGear(const Character &character, int kind, int level) {
    const data::PropItem *best = nullptr;
    for (const data::PropItem &item : data::propItem) {
        // The kind is the type id without its last four digits: 120034 is of kind 12.
        bool fits = item.id / KIND_OF_ITEM == kind && item.needlevel <= level && isOrdinaryGear(item);
        if (fits && whyNotWorn(character, item.id).empty() && (!best || item.fight > best->fight)) best = &item;
    }
    return best;
}

// Gear is chosen by the step's level, not the character's, so coming back later brings nothing
// stronger. A kind with no fitting piece is left out. The page and the payment both use this list.
Rewards itemsOf(const QuestRow &quest, const Character &character) {
    Rewards items = rewardsOf(quest.rewards);
    for (int kind : quest.gear)
        if (const data::PropItem *gear = bestGear(character, kind, quest.level)) items.emplace_back(gear->id);
    return items;
}

// Ordinary gear that he won't miss. Of what is better than what he wears, the best stays for each place: as many pieces
// as he can wear now, and as many for later.
std::vector<Item> spareGear(Player &player) {
    std::vector<Item> gear, spare;
    for (const Item &item : player.bag.itemsIn(Store::Bag)) {
        const data::PropItem *kind = data::propItem.find(item.type);
        if (kind && isOrdinaryGear(*kind) && kind->shape < RARE_QUALITY) gear.push_back(item);
    }
    // Strongest first, so that the counting below keeps the best pieces and gives up the weaker
    // ones.
    std::ranges::stable_sort(gear, std::greater(), powerOf);
    std::map<std::pair<int, bool>, int> kept;  // by place, for now and for later
    for (const Item &item : gear) {
        // A type that also fits the place before its own can be worn twice, so two such pieces are
        // kept.
        const int place = wornPosition(item.type), wearable = fitsSlot(item.type, place - 1) ? 2 : 1;
        const bool isForNow = whyNotWorn(player.me, item.type).empty();
        // Only pieces better than the worn ones use up the allowance, as the count is raised after
        // that test. Of three better ones for a single place, the first stays and the other two
        // are spare.
        if (!player.bag.isBetterThanWorn(item) || ++kept[{place, isForNow}] > wearable) spare.push_back(item);
    }
    return spare;
}

// A beginner's bag fills with loot before he knows what to do with it: the townsman puts some into the warehouse.
void makeRoom(Player &player, int cells) {
    if (player.bag.freeCells() >= cells) return;
    int stored = 0;
    std::map<std::string, int> pieces;  // by name
    for (const Item &item : spareGear(player)) {
        // Once it has begun, it clears up to LASTING_ROOM cells and not just the number asked for.
        // It stops early when the warehouse takes no more. The list holds copies, so moving a
        // piece does not disturb the loop.
        if (player.bag.freeCells() >= LASTING_ROOM || !player.bag.moveTo(Store::Warehouse, item.position)) break;
        ++stored;
        // The row exists: spareGear picks only types that have one.
        ++pieces[data::propItem.find(item.type)->name];
    }
    if (!stored) return;
    player.alert("背包已满，" + std::to_string(stored) + "件装备已存入仓库，旧装备可在背包一键回收");
    std::string list;
    for (const auto &[name, count] : pieces) appendTo(list, "、", joined("x", name, count));
    player.alert("已存入仓库：" + list, IN_CHAT);
}

std::string pageOf(const QuestRow &quest, const Character &character, bool finishes) {
    Rewards awards{{"经验", quest.exp}, {"金币(绑定)", quest.gold}};
    for (const Reward &item : itemsOf(quest, character)) awards.push_back(item);
    return finishes ? taskPage(quest.thanks, 2, "finish", awards) : taskPage(quest.offer, 1, "accept", awards);
}

// A step that waited for a level may be open now. The first one waits for none, and its news would only set a
// character walking who has never cared for the main line.
void reachedLevel(Player &player, const Deed &deed) {
    const QuestRow *quest = quests.find(player.me.quest);
    if (quest && quest->level > 1 && quest->level <= deed.amount) player.tasks.tell();
    player.tasks.tellMarks();
}

std::string skipTo(Player &player, const Words &words) {
    // The returned text is the complaint; an empty one means success.
    if (!quests.find(numberAt(words, 0))) return "there is no such step";
    player.me.quest = numberAt(words, 0);
    player.me.questState = 1;
    player.me.questCount = 0;
    player.tasks.tell();
    player.tasks.tellMarks();
    return "";
}

const Commands commands{{"quest", "STEP", "this step of the main line is offered", skipTo}};
const DeedRows deeds{{deed::REACHED_LEVEL, reachedLevel}};

}  // namespace

// Null when no step has this id, as after the last one. Since finish goes to id + 1, a gap in the
// ids ends the line there.
const QuestRow *Tasks::step() const {
    return quests.find(player_.me.quest);
}

// DONE is derived: with count 5, the fifth kill turns ACCEPTED into DONE. A step with count 0 is
// DONE as soon as it is accepted, and so only leads from one townsman to another.
Tasks::State Tasks::state() const {
    const QuestRow *quest = step();
    bool done = quest && player_.me.questState == ACCEPTED && player_.me.questCount >= quest->count;
    return done ? DONE : State(player_.me.questState);
}

// Needs an existing step, which tell checks before calling.
std::string Tasks::target() const {
    const QuestRow &quest = *step();
    World &world = player_.map->world;
    if (state() == ACCEPTED) return wayToMonster(world, quest.monster);
    return wayToTownsman(world, state() == OFFERED ? quest.from : quest.to);
}

void Tasks::tell() const {
    const QuestRow *quest = step();
    if (!quest) return dropTask(player_, MAIN_TASK);

    // Step 12 in state 1 gives 121, so the last digit is the state. sendTask narrows the number to
    // 16 bits, which step ids above 3276 would overflow.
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

// Side tasks set the mark first and the main line overrides it. MARK_NONE is sent as well, so that
// a sign that no longer holds goes out.
void Tasks::tellMarks() const {
    const QuestRow *quest = step();
    for (const auto &[id, actor] : player_.map->actors()) {
        if (!dynamic_cast<Npc *>(actor.get())) continue;
        int mark = sideTaskMark(player_, actor->name);
        if (quest && state() == DONE && actor->name == quest->to) mark = MARK_DONE;
        if (quest && state() == OFFERED && actor->name == quest->from && player_.me.level >= quest->level)
            mark = MARK_OFFER;
        player_.send(cNotifyNpcShowFlags, id, mark);
    }
}

void Tasks::killed(const std::string &monster) {
    const QuestRow *quest = step();
    // Kills beyond the count are ignored, because the state is DONE by then.
    if (!quest || quest->monster != monster || state() != ACCEPTED) return;
    ++player_.me.questCount;
    tell();
    if (state() == DONE) tellMarks();
}

// Empty when the main line has nothing for this townsman. Below the step's level promise speaks
// instead.
std::string Tasks::talk(const Npc &npc) const {
    const QuestRow *quest = step();
    if (!quest || player_.me.level < quest->level) return "";
    if (state() == OFFERED && npc.name == quest->from) return pageOf(*quest, player_.me, false);
    if (state() == DONE && npc.name == quest->to) return pageOf(*quest, player_.me, true);
    return "";
}

std::string Tasks::promise(const Npc &npc) const {
    const QuestRow *quest = step();
    const bool waits = quest && state() == OFFERED && player_.me.level < quest->level;
    return waits && npc.name == quest->from ? "等你到了" + std::to_string(quest->level) + "级，我有要事相托。" : "";
}

std::vector<std::string> Tasks::smallTalk(const Npc &npc) const {
    const std::string promised = promise(npc);
    if (promised.empty()) return npc.row.lines;
    return {promised, "先去历练吧：上方的“活跃”里，有今天能做的事。"};
}

// Checks again what talk checked before showing the page, since the character may have moved on in
// the meantime.
void Tasks::accept(const Npc &npc) {
    const QuestRow *quest = step();
    if (!quest || state() != OFFERED || npc.name != quest->from || player_.me.level < quest->level) return;
    change(quest->id, ACCEPTED);
    teach(player_, quest->guide);
}

void Tasks::finish(const Npc &npc) {
    const QuestRow *quest = step();
    if (!quest || state() != DONE || npc.name != quest->to) return;
    Rewards items = itemsOf(*quest, player_.me);
    // Three rewards ask for five free cells, the two spare ones included.
    makeRoom(player_, int(items.size()) + SPARE_CELLS);
    // Both checks come before anything is handed over, so a full bag or purse leaves the step DONE
    // and unpaid instead of half paid.
    if (!hasRoomFor(player_, items) || !player_.hasRoomFor(BOUND_GOLD, quest->gold)) return;
    for (const Reward &item : items) {
        if (wornPosition(item.typeId)) {
            player_.bag.add(item.typeId, int(item.count), Bag::FOUND);
        } else {
            give(player_, {item});  // also money
        }
    }
    player_.earn(BOUND_GOLD, quest->gold);
    // Experience comes before the change, so that the next step is shown as locked or open by the
    // level he has then.
    player_.gainExperience(quest->exp);
    change(quest->id + 1, OFFERED);
    did(player_, deed::FINISHED_TASK, 1, "main");
}

// The count starts anew, or kills for one step would carry over to the next. If the new id has no
// row, tell takes the task off the client's lists.
void Tasks::change(int quest, State state) {
    player_.me.quest = quest;
    player_.me.questState = state;
    player_.me.questCount = 0;
    tell();
    tellMarks();
}

}  // namespace localserver
