// Skills as players use, practise and study them. What they do stands in world/SkillEffects.h.

#include <algorithm>

#include "localserver/Answers.h"
#include "localserver/Growth.h"
#include "localserver/RingPowers.h"
#include "localserver/instances/Instance.h"
#include "localserver/world/Monster.h"
#include "localserver/world/SkillEffects.h"
#include "localserver/world/Strikes.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {
namespace {

using namespace NetProtocol;
using namespace resmng;

// Tiles; one more than the client's, which may have seen the target elsewhere.
constexpr int NEAR = 2, LONG_SWORD = 3, FAR = 9;

int reachOf(const Cast &cast) {
    if (cast.player.job != CARRER_ZS || cast.row.effect == "charge") return FAR;
    const LearntSkill *thrust = cast.player.skill(SKILL_TYPE_CiShaJianShu);
    return thrust && thrust->parameter ? LONG_SWORD : NEAR;
}

// Why a skill does not reach its victim; "" without a word, null when it does.
const char *whyNotStruck(const Cast &cast) {
    if (!cast.victim) return cast.row.id == SKILL_TYPE_YiBanGongJi ? nullptr : "请先选择目标";
    if (!cast.victim->alive()) return "";  // since a moment ago
    if (!mayAttack(cast.player, *cast.victim)) return "不能攻击该目标";
    return distance(cast.player.tile, cast.victim->tile) > reachOf(cast) ? "距离太远" : nullptr;
}

void raiseTo(Player &player, LearntSkill &skill, int level) {
    skill.level = level;
    skill.exp = 0;
    player.recount();
    tellSkill(player, skill);
}

void practise(Player &player, LearntSkill &skill, int uses = 1) {
    constexpr int TOLD_EVERY = 10;
    skill.exp += uses;
    const SkillRow *row = skills.find(skill.id);
    const SkillStep next = row && skill.level < TOP_SKILL_LEVEL ? nextStep(*row, skill.level) : SkillStep();
    if (next.uses && skill.exp >= next.uses && player.level >= next.level)
        return raiseTo(player, skill, skill.level + 1);
    if (skill.exp % TOLD_EVERY < uses) tellSkill(player, skill);
}

// Those that only make the others better grow with every blow, and so do switches that are on.
void practiseHelpers(Player &player) {
    for (LearntSkill &skill : player.me.skills) {
        const SkillRow *row = skills.find(skill.id);
        if (row && (row->effect == "passive" || (row->effect == "switch" && skill.parameter))) practise(player, skill);
    }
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
    if (const Instance *watched = Instance::of(player); watched && !watched->admitsSkills())
        return refuse("观众不能施展技能");
    const SkillEffect *effect = skillEffect(row->effect);
    int64_t now = player.map->world.now();
    if (!effect) return refuse("被动技能无需施放");
    if (player.mp < row->mp) return refuse("魔法值不足");
    if (player.restingSkills[id] > now) return refuse("技能尚未冷却");
    Cast cast{player, *row, level, dynamic_cast<Fighter *>(victim ? player.map->find(victim) : nullptr)};
    if (const char *reason = effect->strikes ? whyNotStruck(cast) : nullptr) return refuse(reason);

    player.direction = directionTo(player.tile, target, player.direction);
    player.send(cResUseSkill, 0, id);
    player.show(id, target, victim);
    if (Monster *pet = effect->strikes && cast.victim ? player.pet() : nullptr) pet->attackNext(*cast.victim);
    effect->run(cast);
    player.restingSkills[id] = now + row->rest * 1000;
    player.mp -= row->mp;
    player.tellHealth();
    if (LearntSkill *learnt = player.skill(id); learnt && row->effect != "switch") practise(player, *learnt);
    if (effect->strikes) practiseHelpers(player);
}

// --- books

constexpr int SKILL_BOOK = 16;  // a kind of use
constexpr int NOTES = 10069, SECRET_NOTES = 10073;
constexpr int BOOKS = 10500;  // plus a skill's id; the first ones behind it are three grades each of the high skills
constexpr int HIGH_SKILLS[]{107, 109, 416, 417, 514, 518};
constexpr int USES_A_BOOK = 100;

// It has been used often enough, and more practice would be lost.
bool waitsForLevel(const Player &player, const LearntSkill &skill) {
    const SkillRow *row = skill.level < TOP_SKILL_LEVEL ? skills.find(skill.id) : nullptr;
    const SkillStep next = row ? nextStep(*row, skill.level) : SkillStep();
    return skill.exp >= next.uses && player.level < next.level;
}

// A book of a higher grade raises its skill to that level; any other is practice.
bool study(Player &player, const Item &book) {
    const int index = book.type - BOOKS - 1;
    const bool graded = index < TOP_SKILL_LEVEL * int(std::size(HIGH_SKILLS));
    const int grade = graded ? index % TOP_SKILL_LEVEL + 1 : 1;
    LearntSkill *skill = player.skill(graded ? HIGH_SKILLS[index / TOP_SKILL_LEVEL] : book.type - BOOKS);
    if (!skill || skill->level >= (grade > 1 ? grade : TOP_SKILL_LEVEL)) {
        player.alert(skill ? "这本书已经无法提升该技能" : "尚未学会该技能");
        return false;
    }
    if (grade == 1 && waitsForLevel(player, *skill)) {
        player.alert("等级不足，技能暂时无法提升");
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
        if (skill.level >= TOP_SKILL_LEVEL || skill.id == SKILL_TYPE_YiBanGongJi) continue;
        if (waitsForLevel(player, skill)) continue;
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
