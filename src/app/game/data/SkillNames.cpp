/*
 * Fills the gaps in a skill's description with the numbers for its level. numbersOfSkill computes
 * them in the order in which the text names them, so a formula and its description have to change
 * together.
 */
#include "app/game/data/SkillNames.h"

#include <cmath>

#include "engine/core/Decimal.h"
#include "native/shared/SharedValues.h"

namespace resmng {

std::vector<double> numbersOfSkill(int skillId, int atLevel) {
    // Taken as a double so that the divisions below keep their fractions: SKILL_TYPE_CiShaJianShu
    // at level 1 gives 3 / 5 * 100 = 60, where whole numbers would give 0.
    const double level = atLevel;
    switch (skillId) {
        case SKILL_TYPE_JiChuJianShu:
            return {3 * level};
        case SKILL_TYPE_GongShaJianShu:
            return {100 / (7 - level), 5 + level};
        case SKILL_TYPE_CiShaJianShu:
            return {(level + 2) / 5 * 100};
        case SKILL_TYPE_BanYueWanDao:
            return {(level + 5) / 8 * 100};
        case SKILL_TYPE_YeManChongZhuang:
            return {(level + 1) * 20};
        case SKILL_TYPE_LieHuoJianFa:
            return {(4 + 4 * level) * 10};
        case SKILL_TYPE_PoTianZhan:
            return {200, 1500};
        case SKILL_TYPE_ZhuRiJianFa:
            return {800, 3000};
        case SKILL_TYPE_HuoLongQiYan:
            return {50, 150};
        case SKILL_TYPE_LiuXingHuoYu:
            return {200, 300};
        case SKILL_TYPE_JinShenLiZhanFa:
            return {3 * level / 8};
        case SKILL_TYPE_QiGongBo:
            return {1, 3};
        default:
            return {};
    }
}

std::string getSkillDesc(int skillId, int level) {
    const data::SkillName *skill = data::SKILL_NAME_LIST.find(skillId);
    if (!skill) return "";

    std::string text = skill->desc;
    for (double number : numbersOfSkill(skillId, level)) {
        // Rounded to two decimals: 100 / 6 becomes 16.67.
        std::string digits = engine::decimalText(std::round(number * 100) / 100);
        // Each number takes the first gap still open; numbers beyond the last gap are dropped.
        if (size_t place = text.find("{}"); place != text.npos) text.replace(place, 2, digits);
    }
    return text;
}

}  // namespace resmng
