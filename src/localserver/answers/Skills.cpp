// Skills: their rows are in res/data/server/skills.json, what their effects do stands here.

#include <algorithm>

#include "localserver/Answers.h"
#include "localserver/Growth.h"
#include "localserver/RingPowers.h"
#include "localserver/social/Teams.h"
#include "localserver/world/Monster.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {
namespace {

using namespace NetProtocol;
using namespace resmng;

constexpr int NEAR = 2, FAR = 9;  // tiles; one more than the client's, which may have seen the target elsewhere
constexpr int TOP_LEVEL = 3, USES_FOR_LEVEL[TOP_LEVEL]{50, 200, 800};

struct Cast {
    Player &player;
    const SkillRow &row;
    int level;        // of the skill
    Fighter *victim;  // null: none

    int percent() const { return row.percent * (100 + 10 * level) / 100; }
};

bool mayAttack(const Player &player, const Fighter &victim) {
    if (!victim.alive() || &victim == &player) return false;
    if (auto *monster = dynamic_cast<const Monster *>(&victim)) return monster->master.lock().get() != &player;
    bool safe = player.map->isSafe(player.tile) || player.map->isSafe(victim.tile);
    const auto *person = dynamic_cast<const Person *>(&victim);
    const Team *team = teamOf(player.map->world, player.name);
    if (player.me.attackMode == TAG_GROUP_STATE && team && team == teamOf(player.map->world, victim.name)) return false;
    if (player.me.attackMode == TAG_GUILD_STATE && person && !player.guild.empty() && player.guild == person->guild)
        return false;
    if (player.me.attackMode == TAG_PK_STATE && person && pkStateOf(person->character()) == 0) return false;
    return player.me.attackMode != TAG_PEACE_STATE && !safe;
}

std::vector<Fighter *> victimsAround(const Player &player, Tile centre, int radius) {
    std::vector<Fighter *> victims;
    for (const auto &[id, actor] : player.map->actors()) {
        auto *fighter = dynamic_cast<Fighter *>(actor.get());
        if (fighter && distance(fighter->tile, centre) <= radius && mayAttack(player, *fighter))
            victims.push_back(fighter);
    }
    return victims;
}

// --- effects

void blow(Cast &cast) {
    if (!cast.victim) return;  // into the air
    if (Monster *pet = cast.player.pet()) pet->attackNext(*cast.victim);

    int radius = cast.row.radius;
    if (cast.row.id == SKILL_TYPE_YiBanGongJi) {
        LearntSkill *halfMoon = cast.player.skill(SKILL_TYPE_BanYueWanDao);
        radius = halfMoon && halfMoon->parameter ? 1 : 0;
    }
    Tile centre = cast.victim->tile;
    cast.player.strike(*cast.victim, cast.percent(), cast.row.delay);
    for (Fighter *other : victimsAround(cast.player, centre, radius > 0 ? radius : -1))
        if (other != cast.victim) cast.player.strike(*other, cast.percent() * 2 / 3, cast.row.delay);
}

void blowAround(Cast &cast) {
    for (Fighter *victim : victimsAround(cast.player, cast.player.tile, cast.row.radius))
        cast.player.strike(*victim, cast.percent(), cast.row.delay);
}

void push(Cast &cast) {
    for (Fighter *victim : victimsAround(cast.player, cast.player.tile, cast.row.radius)) {
        int away = directionTo(cast.player.tile, victim->tile, cast.player.direction);
        for (int i = 0; i < 3 && cast.player.map->ground.mayStep(victim->tile, away); ++i)
            victim->tile = victim->tile + stepTo(away);
        victim->jumpTo(victim->tile);
        cast.player.strike(*victim, cast.percent(), cast.row.delay);
    }
}

void charge(Cast &cast) {
    cast.player.jumpTo(cast.victim->tile + stepTo(cast.player.direction + 4));
    push(cast);
}

void heal(Cast &cast) {
    Range power = cast.player.powers.spirit;
    int health = (30 + cast.player.map->world.random.between(power.low, power.high) * 2) * cast.percent() / 100;
    auto *friendly = dynamic_cast<Person *>(cast.victim);
    (friendly ? *friendly : cast.player).heal(health);
}

void bless(Cast &cast) {
    cast.player.setStatus(Status(cast.row.status), cast.row.seconds * (1 + cast.level));
}

void poison(Cast &cast) {
    cast.victim->setStatus(WEAKNESS, cast.row.seconds);
    cast.victim->setStatus(POISON, cast.row.seconds);
    cast.victim->change(-std::max(cast.player.powers.spirit.high * cast.percent() / 500, 1), 0, cast.row.seconds);
    cast.player.strike(*cast.victim, 10, cast.row.delay);
}

void summon(Cast &cast) {
    cast.player.callPet(makeMonster(cast.row.pet, cast.player.tile, 1, cast.player.self<Fighter>()));
}

void tell(Player &player, const LearntSkill &skill) {
    player.send(cNotifySkillChange, skill.id, skill.level, skill.exp, skill.parameter, 0);
}

void flip(Cast &cast) {
    LearntSkill &skill = *cast.player.skill(cast.row.id);
    skill.parameter = !skill.parameter;
    tell(cast.player, skill);
}

struct Effect {
    std::string_view name;
    void (*run)(Cast &cast);
    bool strikes = false;  // an enemy within reach
};
constexpr Effect EFFECTS[]{
    {"blow", blow, true}, {"charge", charge, true}, {"poison", poison, true}, {"around", blowAround}, {"push", push},
    {"heal", heal},       {"bless", bless},         {"summon", summon},       {"switch", flip},
};

// Why a skill does not reach its victim; "" without a word, null when it does.
const char *whyNotStruck(const Cast &cast) {
    if (!cast.victim) return cast.row.id == SKILL_TYPE_YiBanGongJi ? nullptr : "请先选择目标";
    if (!cast.victim->alive()) return "";  // since a moment ago
    if (!mayAttack(cast.player, *cast.victim)) return "不能攻击该目标";
    int reach = cast.player.job == CARRER_ZS && cast.row.effect != "charge" ? NEAR : FAR;
    return distance(cast.player.tile, cast.victim->tile) > reach ? "距离太远" : nullptr;
}

void raiseTo(Player &player, LearntSkill &skill, int level) {
    skill.level = level;
    skill.exp = 0;
    player.recount();
    tell(player, skill);
}

void practise(Player &player, LearntSkill &skill, int uses = 1) {
    constexpr int TOLD_EVERY = 10;
    skill.exp += uses;
    if (skill.level < TOP_LEVEL && skill.exp >= USES_FOR_LEVEL[skill.level])
        return raiseTo(player, skill, skill.level + 1);
    if (skill.exp % TOLD_EVERY < uses) tell(player, skill);
}

// Those that only make the others better grow with every blow.
void practisePassives(Player &player) {
    for (LearntSkill &skill : player.me.skills)
        if (const SkillRow *row = skills.find(skill.id); row && row->effect == "passive") practise(player, skill);
}

// 0: the character doesn't have it. A ring's skill is as good as the ring.
int levelOfSkill(Player &player, int id) {
    if (id == SKILL_TYPE_BaoLieHuoYan) return levelOfWorn(player, Ring::Flame);
    const LearntSkill *skill = player.skill(id);
    return skill ? std::max(skill->level, 1) : 0;
}

void useSkill(Player &player, Packet &in) {
    int id = in.read_int();
    Tile target{in.read_int(), in.read_int()};
    uint32_t victim = in.read_uint();
    const SkillRow *row = skills.find(id);
    const int level = levelOfSkill(player, id);
    auto refuse = [&](const char *reason) {
        if (*reason) player.alert(reason);
        player.send(cResUseSkill, -1, id);
    };
    if (in.failed() || !row || level == 0 || !player.alive() || player.has(PARALYSIS)) return refuse("");
    auto effect = std::find_if(std::begin(EFFECTS), std::end(EFFECTS),
                               [row](auto &effect) { return effect.name == row->effect; });
    int64_t now = player.map->world.now();
    if (effect == std::end(EFFECTS)) return refuse("被动技能无需施放");
    if (player.mp < row->mp) return refuse("魔法值不足");
    if (player.restingSkills[id] > now) return refuse("技能尚未冷却");
    Cast cast{player, *row, level, dynamic_cast<Fighter *>(victim ? player.map->find(victim) : nullptr)};
    if (const char *reason = effect->strikes ? whyNotStruck(cast) : nullptr) return refuse(reason);

    player.direction = directionTo(player.tile, target, player.direction);
    player.send(cResUseSkill, 0, id);
    player.show(id, target, victim);
    effect->run(cast);
    player.restingSkills[id] = now + row->rest * 1000;
    player.mp -= row->mp;
    player.tellHealth();
    if (LearntSkill *learnt = player.skill(id)) practise(player, *learnt);
    if (effect->strikes) practisePassives(player);
}

// --- books

constexpr int SKILL_BOOK = 16;  // a kind of use
constexpr int NOTES = 10069, SECRET_NOTES = 10073;
constexpr int BOOKS = 10500;  // plus a skill's id; the first ones behind it are three grades each of the high skills
constexpr int HIGH_SKILLS[]{107, 109, 416, 417, 514, 518};
constexpr int USES_A_BOOK = 100;

// A book of a higher grade raises its skill to that level; any other is practice.
bool study(Player &player, const Item &book) {
    const int index = book.type - BOOKS - 1;
    const bool graded = index < TOP_LEVEL * int(std::size(HIGH_SKILLS));
    const int grade = graded ? index % TOP_LEVEL + 1 : 1;
    LearntSkill *skill = player.skill(graded ? HIGH_SKILLS[index / TOP_LEVEL] : book.type - BOOKS);
    if (!skill || skill->level >= (grade > 1 ? grade : TOP_LEVEL)) {
        player.alert(skill ? "这本书已经无法提升该技能" : "尚未学会该技能");
        return false;
    }
    grade > 1 ? raiseTo(player, *skill, grade) : practise(player, *skill, USES_A_BOOK);
    player.alert(grade > 1 ? "技能等级提升了" : "技能熟练度提升了");
    return true;
}

template <int USES>
bool readNotes(Player &player, const Item &) {
    bool helped = false;
    for (LearntSkill &skill : player.me.skills) {
        if (skill.level >= TOP_LEVEL || skill.id == SKILL_TYPE_YiBanGongJi) continue;
        practise(player, skill, USES);
        helped = true;
    }
    player.alert(helped ? "技能熟练度提升了" : "没有可以提升的技能");
    return helped;
}

const Answers rows{{cReqUseSkill, useSkill}};
const ItemUses uses{
    {.kind = SKILL_BOOK, .use = study},
    {.type = NOTES, .use = readNotes<20>},
    {.type = SECRET_NOTES, .use = readNotes<100>},
};

}  // namespace
}  // namespace localserver
