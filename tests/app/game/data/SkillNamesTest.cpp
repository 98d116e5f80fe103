/*
 * Checks that getSkillDesc() puts the right numbers into its texts, and returns an empty one for
 * 403 with 1.
 */
#include "app/game/data/SkillNames.h"

#include <gtest/gtest.h>

TEST(SkillNames, DescriptionsTellTheNumbersOfTheLevel) {
    EXPECT_EQ(resmng::getSkillDesc(102, 0), "14.29%的机率使出攻杀剑术，伤害增加5点");
    EXPECT_EQ(resmng::getSkillDesc(103, 0), "隔位刺杀敌人，造成40%的伤害，无视防御");
    EXPECT_EQ(resmng::getSkillDesc(402, 3), "以烈火之环推开身边的敌人");
    EXPECT_EQ(resmng::getSkillDesc(403, 1), "");
}
