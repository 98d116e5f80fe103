/*
 * Builds items in code, turns them into tips for a fixed reader and compares the result with text
 * written out in the tests. An item starts as a copy from fresh, gets some fields changed and goes
 * through CreateItemTipsInfo::generate; whole then flattens the tip into one string, with its
 * colour markup or as bare text. The output of CreateItemTipsHtml is checked by fragments, and the
 * buttons by their labels in order.
 */
#include <gtest/gtest.h>

#include "app/Game.h"
#include "app/game/model/InlayState.h"
#include "app/game/panel/items/CreateItemTipsHtml.h"
#include "app/game/panel/items/CreateItemTipsInfo.h"
#include "app/game/panel/items/ItemFacts.h"
#include "app/game/panel/items/TipActions.h"
#include "app/ui/ItemManager.h"
#include "app/ui/StyledText.h"

using namespace resmng;

namespace {

// Level 50 is below the 70 that the sword asks for, so its tip shows that number in red. The time
// counts in seconds: a creation time 3600 lower means an hour ago.
const TipContext READER{.level = 50, .gender = SEX_FEMALE, .maxMagicAnti = 10, .now = 1'000'000};

std::string joined(const TipText::Lines &lines, bool styled) {
    std::string text;
    for (std::string line : lines) {
        // Swapped before the styles are read, so that both forms show "_"; a lone space would be
        // invisible in the expected text.
        if (line == " ") line = "_";  // a blank line
        // Bare text keeps just the runs' words, so "{color='#D2B48C'}等级: @@{color='#FF0000'}70"
        // becomes "等级: 70". In the styled form this adds nothing and the raw line is appended
        // below.
        for (const ui::StyledRun &run : ui::readStyled(line, TIP_SEPARATOR)) text += styled ? "" : run.text;
        text += (styled ? line : "") + "\n";
    }
    return text;
}

// The leading line break lets an expected raw string begin on its own line. "--" stands before
// each section and "==" before the flag; the score follows without a line break, so a tip that has
// none ends right after the flag's line.
std::string whole(const NetItem &item, const TipContext &context, bool styled) {
    const TipText tip = CreateItemTipsInfo::generate(item, context);
    std::string text = "\n" + joined(tip.header, styled);
    for (const TipText::Lines &section : tip.sections) text += "--\n" + joined(section, styled);
    return text + "==\n" + joined({tip.flag}, styled) + (tip.gs ? std::to_string(*tip.gs) : "");
}

// Returns a copy, so a test may change its item freely. The result of the lookup is dereferenced
// unchecked: typeId must be one that the manager knows, which is why the case of 29999 builds its
// NetItem directly.
NetItem fresh(int typeId) {
    return *ItemManager::getLocalNetItem(typeId);
}

NetItem veteranSword() {
    NetItem sword = fresh(20126);
    sword.mPosition = ITEM_WEAPON_POSITION;
    // With both flags set the tip says 已绑定; the loan below, which has only ITEM_FLAG_BIND_WORN,
    // says 装备后绑定.
    sword.mItemFlags = ITEM_FLAG_BIND | ITEM_FLAG_BIND_WORN;
    sword.mDuration = sword.mDuraMax / 2;
    // Level 10 fills one row of nine stars and starts a second. It also lights the bonuses for +3
    // to +9, while the one for +12 stays grey.
    sword.mLevel = 10;
    sword.mUpdDC = 5;
    sword.mUpdGS = 40;
    sword.mLuck = 1;
    sword.mAddDC = 20;
    sword.mShanbi = 2;
    return sword;
}

}  // namespace

TEST(ItemTips, AWornWeaponWithEverything) {
    Game game;
    // mMaxHpMul counts hundredths of a percent: 150 is shown as 1.5%.
    const InlayRecord gems{.mMaxHpMul = 150, .mDCAdd = 3, .mDCMaxAdd = 6};
    TipContext context = READER;
    context.inlay = &gems;
    EXPECT_EQ(whole(veteranSword(), context, true), R"(
{color='#D2B48C'}等级: @@{color='#FF0000'}70
{color='#D2B48C'}推荐: @@{color='#FFFF00'} 战士
{color='#FFFF00'}★★★★★★★★★
{color='#FFFF00'}★
--
{color='#CCBB77',size=20}基础属性
{color='#87BA55'}物理攻击: @@68-@@{color='#3386B9'}141(+75)
{color='#00FF00'}幸运: @@+1@@{color='#FFFFFF'}   提高最大伤害机率
{color='#ED6655'}准确: @@+7
--
{color='#CCBB77',size=20}可激活
{color='#FFFF00'}(强化+3)  @@{color='#FFFF00'}生命上限:@@{color='#FFFFFF'}1%
{color='#FFFF00'}(强化+5)  @@{color='#FFFF00'}魔法防御: @@{color='#FFFFFF'}9-15
{color='#FFFF00'}(强化+7)  @@{color='#FFFF00'}物理防御: @@{color='#FFFFFF'}18-30
{color='#FFFF00'}(强化+9)  @@{color='#FFFF00'}物理攻击: @@{color='#FFFFFF'}45-75
{color='#AAAAAA'}(强化+12) @@{color='#AAAAAA'}生命上限:@@{color='#AAAAAA'}5%
{color='#AAAAAA'}(祈灵全5星)@@{color='#AAAAAA'}幸运:@@{color='#AAAAAA'}1
--
{color='#CCBB77',size=20}极品属性
{color='#3386B9'}最大物理攻击+20(3星)
{color='#3386B9'}闪避+2
--
{color='#CCBB77',size=20}强化属性
{color='#87BA55'}最大物理攻击+5
--
{color='#CCBB77',size=20}宝石镶嵌属性
{color='#87BA55',size=20}最大生命值增加: @@1.5%
{color='#87BA55'}物理攻击: @@{color='#FFFFFF'}3-6
--
{color='#DC9855'}出售: 16666绑定金币
{color='#00FF00'}回收 经验: 240000 魂石: 8
{color='#00FF00'}行会贡献值: 14
==
{color='#CCBB77'}【已绑定】
300)");
}

TEST(ItemTips, OneOfEachOtherKind) {
    Game game;
    // runOut is copied from loan before loan is changed, so it has neither the flag nor the
    // creation time set below.
    NetItem loan = fresh(110001), runOut = loan, holy = fresh(180000), armour = fresh(30114), gem = fresh(10300);
    // The loan lasts three days, so one hour after its creation 2天23时0分 are left.
    loan.mCreateTime = int(READER.now) - 3600;
    loan.mItemFlags = ITEM_FLAG_BIND_WORN;
    runOut.mCreateTime = 1;
    // A life of 0 that began at second 1 ended long before READER.now; the time left must read as
    // zeros, not as a negative number.
    runOut.mDuraMax = 0;
    // The stars of this kind sit in the flags from bit 4 up: 3 << 4 gives 【3星】.
    holy.mItemFlags = 3 << 4;
    // Negative luck is shown as a curse with its sign turned: -2 becomes 诅咒: +2.
    armour.mLuck = -2;
    // A huge grade is printed in full, but the row of stars has to stop far short of it.
    gem.mDuraMax = 2'000'000'000;
    const std::pair<NetItem, const char *> cases[]{
        {fresh(10057), R"(
出售:400金币
--
恢复生命值: 500
恢复魔法值: 400
--
凝炼七日的太阳水。
_
==
_
)"},
        {fresh(10058), R"(
出售:2400金币
--
包裹: 强效太阳水
数量: 6
==
_
)"},
        {fresh(10063), R"(
出售:333金币
--
持续恢复:
每秒恢复HP: 30 点
每秒恢复MP: 15 点
持续时间: 30 分
--
使用后可自动恢复HP、MP。
_
==
_
)"},
        {gem, R"(
出售:333金币
--
品级: 2000000000 ★★★★★★★★★★★★★★★★★★★★
_
--
镶嵌后提升攻击。
_
==
_
)"},
        {armour, R"(
等级: 60
性别: 男
推荐:  战士
--
基础属性
物理防御: 39-78
魔法防御: 29-57
诅咒: +2
生命上限: +313
吸收魔法伤害:+3%
吸收物理伤害:+3%
--
可激活
(强化+3)  生命上限:100
(强化+6)  物理防御: 8-14
(强化+9)  魔法防御: 8-14
(强化+9)  闪避:1
(等级70) 生命上限:1%
--
出售: 26333金币
回收 经验: 93000 魂石: 6
行会贡献值: 12
==
_
320)"},
        {holy, R"(
等级: 80
--
基础属性
物理防御: 21-39
物理攻击: 28-49
魔法攻击: 28-49
道术攻击: 28-49
生命上限: +170
--
升星属性【3星】
最大生命值增加: 148
物理攻击: 360-617
魔法攻击: 360-617
道术攻击: 360-617
伤害减免: 256-482
--
出售: 1金币
_
圣魂卫士所守护的圣装，可升星。
==
_
299)"},
        {loan, R"(
等级: 40
--
基础属性
物理攻击: 20-40
魔法攻击: 20-40
道术攻击: 20-40
--
出售: 1金币
_
魂力随时日消散，到期前回收可得魂石。
剩余时间:2天23时0分
==
【装备后绑定】
180)"},
        {NetItem{.mTypeID = 29999}, R"(
--
基础属性
==
_
)"},
    };
    for (const auto &[item, text] : cases) EXPECT_EQ(whole(item, READER, false), text);
    EXPECT_NE(whole(runOut, READER, false).find("剩余时间:0天0时0分"), std::string::npos);
}

TEST(ItemTips, InMarkup) {
    Game game;
    // No gems are set here, and the maximum attack reads 161: the 141 of the other tip plus the 20
    // of mAddDC, which that tip lists apart.
    const std::string markup = CreateItemTipsHtml::generate(veteranSword(), READER);
    EXPECT_TRUE(
        markup.starts_with("<font color='#ff8a00'>九霄战刀</font><span class='i_name_upgrade_lv'> +10</span><br><br>"));
    for (const char *piece :
         {"<span class='i_value_base'>68-</span><span class='i_value_add'>161</span>",
          "<span class='i_domain_adv'>精确: </span>", "<span class='i_title_plus_succ'>(极品+5)</span>",
          "<span class='i_need_fail'>需要等级: 70</span><br>", "'i_value_jiping'>+20 最大物理攻击(3星)<",
          "<span class='i_flag'>已绑定</span><br><span class='i_sell_price'>卖给商店: "})
        EXPECT_NE(markup.find(piece), std::string::npos) << piece << "\n" << markup;
    EXPECT_EQ(CreateItemTipsHtml::generate(fresh(10057), READER).find("i_flag"), std::string::npos);
}

TEST(ItemTips, ButtonsFollowThePlaceAndTheItem) {
    const struct {
        int typeId, tag;
        StackChoices stack;
        // Each label is followed by a space, also the last one; an empty text means no buttons at
        // all.
        const char *labels;
    } cases[]{
        {10057, TipTag::BAG, {true, true}, "使用 展示 叠加 拆分 出售 "},
        {12001, TipTag::BAG, {}, "激活 展示 出售 摧毁 "},
        {50001, TipTag::BAG, {}, "穿上 展示 出售 回收 摧毁 "},
        {80001, TipTag::BAG, {}, "穿上 展示 出售 摧毁 "},
        {50301, TipTag::BAG, {}, "穿上 升级 展示 出售 摧毁 "},
        {50201, TipTag::WORN, {}, "传送 卸下 强化 展示 "},
        {50355, TipTag::WORN, {}, "卸下 强化 展示 召唤队友 "},
        {20126, TipTag::GUILD_OFFICERS, {}, "兑换 摧毁 "},
        {10057, TipTag::TREASURE_DEPOT, {true, true}, "取出 "},
        {20126, TipTag::VIEW, {}, ""},
        {20126, 99, {}, "穿上 展示 摧毁 "},
    };
    for (const auto &one : cases) {
        std::string labels;
        // The labels are joined in the order of the actions, so a changed order fails as much as a
        // missing button.
        for (TipAction action : tipActionsFor(one.typeId, one.tag, one.stack))
            labels += labelOf(action) + std::string(" ");
        EXPECT_EQ(labels, one.labels) << one.typeId << " under " << one.tag;
    }
}
