/*
 * Holds one table of skills by job, with the character level that each needs and the skills that
 * supersede it, and answers the questions of windows from it. Names come from the skill name table
 * instead, and icon names are put together from the id. What the player has learnt is not kept
 * here: the caller passes it in as a function.
 */
#include "app/game/data/SkillLists.h"

#include "app/game/data/SkillNames.h"
#include "native/shared/SharedValues.h"

namespace resmng {

namespace {

struct JobSkill {
    int job, skill, level;
    // Unused places stay 0, which skillsOfJob must skip.
    std::array<int, 2> replacedBy = {};
};
// skillsOfJob returns skills in the order of these rows, not by level. It doesn't follow
// replacements from row to row, so a row has to name every later skill of its chain:
// SKILL_TYPE_LieHuoJianFa lists both of its successors.
constexpr JobSkill JOB_SKILLS[]{
    {CARRER_ZS, SKILL_TYPE_YiBanGongJi, 0},
    {CARRER_ZS, SKILL_TYPE_JiChuJianShu, 1},
    {CARRER_ZS, SKILL_TYPE_GongShaJianShu, 5},
    {CARRER_ZS, SKILL_TYPE_CiShaJianShu, 7},
    {CARRER_ZS, SKILL_TYPE_BanYueWanDao, 24},
    {CARRER_ZS, SKILL_TYPE_YeManChongZhuang, 31},
    {CARRER_ZS, SKILL_TYPE_LieHuoJianFa, 32, {SKILL_TYPE_PoTianZhan, SKILL_TYPE_ZhuRiJianFa}},
    {CARRER_ZS, SKILL_TYPE_PoTianZhan, 70, {SKILL_TYPE_ZhuRiJianFa}},
    {CARRER_ZS, SKILL_TYPE_ZhuRiJianFa, 70},

    {CARRER_FS, SKILL_TYPE_YiBanGongJi, 0},
    {CARRER_FS, SKILL_TYPE_HuoQiuShu, 5},
    {CARRER_FS, SKILL_TYPE_KangJuHuoHuan, 17},
    {CARRER_FS, SKILL_TYPE_LeiDianShu, 7},
    {CARRER_FS, SKILL_TYPE_HuoQiang, 22},
    {CARRER_FS, SKILL_TYPE_DiYuLeiGuang, 24},
    {CARRER_FS, SKILL_TYPE_MoFaDun, 31},
    {CARRER_FS, SKILL_TYPE_BingPaoXiao, 32, {SKILL_TYPE_HuoLongQiYan, SKILL_TYPE_LiuXingHuoYu}},
    {CARRER_FS, SKILL_TYPE_HuoLongQiYan, 70, {SKILL_TYPE_LiuXingHuoYu}},
    {CARRER_FS, SKILL_TYPE_LiuXingHuoYu, 70},

    {CARRER_DS, SKILL_TYPE_YiBanGongJi, 0},
    {CARRER_DS, SKILL_TYPE_ZhiYuShu, 5},
    {CARRER_DS, SKILL_TYPE_JinShenLiZhanFa, 1},
    {CARRER_DS, SKILL_TYPE_ShiDuShu, 17},
    {CARRER_DS, SKILL_TYPE_LingHunHuoFu, 7},
    {CARRER_DS, SKILL_TYPE_YinShenShu, 22},
    {CARRER_DS, SKILL_TYPE_YouLingDun, 31},
    {CARRER_DS, SKILL_TYPE_ShenShengZhanJiaShu, 24},
    {CARRER_DS, SKILL_TYPE_ZhaoHuanKuLou, 19, {SKILL_TYPE_ZhaoHuanShenShou, SKILL_TYPE_ZhaoHuanYueLing}},
    {CARRER_DS, SKILL_TYPE_ZhaoHuanShenShou, 32, {SKILL_TYPE_ZhaoHuanYueLing}},
    {CARRER_DS, SKILL_TYPE_QiGongBo, 70},
    {CARRER_DS, SKILL_TYPE_ZhaoHuanYueLing, 70},
};

}  // namespace

std::vector<int> skillsOfJob(int job, const std::function<bool(int)> &isLearnt) {
    auto replaces = [&](int skill) { return skill != 0 && isLearnt(skill); };
    std::vector<int> skills;
    // A warrior who has learnt SKILL_TYPE_PoTianZhan no longer gets SKILL_TYPE_LieHuoJianFa; with
    // SKILL_TYPE_ZhuRiJianFa learnt, both are gone.
    for (const JobSkill &row : JOB_SKILLS)
        if (row.job == job && std::none_of(row.replacedBy.begin(), row.replacedBy.end(), replaces))
            skills.push_back(row.skill);
    return skills;
}

bool IsPassiveSkill(int skill) {
    return skill == SKILL_TYPE_JiChuJianShu || skill == SKILL_TYPE_GongShaJianShu ||
           skill == SKILL_TYPE_JinShenLiZhanFa;
}

int getNeedLevel(int skill) {
    // The first row with the skill decides, whatever the job. SKILL_TYPE_YiBanGongJi stands under
    // three jobs, with level 0 in each, so the job makes no difference.
    for (const JobSkill &row : JOB_SKILLS)
        if (row.skill == skill) return row.level;
    return 0;
}

std::string skillName(int skill) {
    const data::SkillName *row = data::SKILL_NAME_LIST.find(skill);
    return row ? row->name : "一般技能";
}

std::string getSkillIcon(int skill) {
    return "#skill" + std::to_string(skill) + ".png";
}

}  // namespace resmng
