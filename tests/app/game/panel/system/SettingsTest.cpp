// From a control of the settings to the core, whose own tests show what each option does to a fight.
#include <gtest/gtest.h>

#include "app/InTheWorld.h"
#include "app/game/model/StatusTexts.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Settings.h"
#include "engine/ui/ProgressBar.h"
#include "native/world/UserData.h"
#include "tour/GameTour.h"

using namespace AlertDataCode;
using engine::Tour;

namespace {

UserData &user() {
    return info().getUserData();
}
// The index is a template argument because the table below holds plain function pointers, which
// cannot carry a value of their own. Its lambdas capture nothing for the same reason.
template <int INDEX>
int switchAt() {
    return user().getBGroup(INDEX);
}
template <int INDEX>
int flagAt() {
    return user().getfGroup(INDEX);
}
// Takes a pointer to a member, so one template serves each int field of UserData that the table
// names.
template <int UserData::*FIELD>
int field() {
    return user().*FIELD;
}

}  // namespace

TEST(Settings, EveryControlReachesTheCoreAtOnceAndAfterTheNextLogin) {
    // Each row names the tab that holds the control, the script line that works it, the reader of
    // the setting and the value expected afterwards. The rows run in this order within one game,
    // so a row starts from whatever the earlier ones left behind.
    struct {
        const char *tab, *action;
        int (*read)();
        int after;
    } const CONTROLS[]{
        {"fight", "tap CheckBox_money", switchAt<PICK_GOLD>, 0},
        {"fight", "tap CheckBox_other", switchAt<PICK_OTHER>, 0},
        {"fight", "tap CheckBox_normal", switchAt<PICK_POTION>, 1},
        {"fight", "tap CheckBox_sun", switchAt<PICK_SUN_WATER>, 1},
        {"fight", "tap CheckBox_s_sun", switchAt<PICK_SUPER_SUN_WATER>, 1},
        {"fight", "tap CheckBox_white", switchAt<PICK_EQUIPMENT>, 0},
        {"fight", "tap CheckBox_green", switchAt<PICK_EQUIPMENT + 1>, 0},
        {"fight", "tap CheckBox_blue", switchAt<PICK_EQUIPMENT + 2>, 0},
        {"fight", "tap CheckBox_p_blue", switchAt<PICK_EQUIPMENT + 3>, 0},
        {"fight", "tap CheckBox_purple", switchAt<PICK_EQUIPMENT + 4>, 0},
        {"fight", "tap CheckBox_orange", switchAt<PICK_EQUIPMENT + 5>, 0},
        {"recover", "tap CheckBox_autorandom", flagAt<RANDOM_TELEPORT>, 1},
        {"recover", "tap CheckBox_autotp", flagAt<HOME_TELEPORT>, 1},
        {"recover", "tap CheckBox_autopk", switchAt<AUTO_PK>, 1},
        {"recover", "tap Button_332474", flagAt<DRINK_HP>, 0},
        {"recover", "tap Button_332475", flagAt<DRINK_MP>, 0},
        {"recover", "drag -90 330 -90 400", [] { return user().gettGroup(HP_THRESHOLD); }, 60},
        {"recover", "drag +250 400 +250 100", [] { return user().gettGroup(MP_THRESHOLD); }, 90},
        {"skill", "tap Button_skill1", switchAt<SINGLE_SKILL>, 0},
        {"skill", "tap Button_skill3", switchAt<SUPPORT_SKILL>, 0},
        {"skill", "tap Button_skill4", switchAt<GROUP_SKILL_B>, 0},
        {"skill", "tap Button_skill2", switchAt<GROUP_SKILL_A>, 1},
        {"system", "tap CheckBox_player", field<&UserData::m_bHidePlayer>, 1},
        {"system", "tap CheckBox_guild", field<&UserData::m_bHideGuildPlayer>, 1},
        {"system", "tap CheckBox_title", field<&UserData::m_bHideTitle>, 1},
        {"system", "tap CheckBox_effect", field<&UserData::m_bHideSkillEffect>, 1},
        {"system", "tap CheckBox_avatar_weapon", [] { return info().show_fashion_weapon; }, 0},
        {"system", "tap CheckBox_avatar_cloth", [] { return info().show_fashion_cloth; }, 0},
        {"system", "tap CheckBox_avatar_wing", [] { return info().show_fashion_cloak; }, 0},
    };
    GameTour game({});
    ASSERT_EQ(game.playText("enter 45 101\nopen BOTTOM_SETTING_INFO"), "");
    for (const auto &control : CONTROLS) {
        // The tab is tapped anew for each row, which lets rows be added or moved without regard to
        // the tab that is open. A script that fails stops the test here, since no later reading
        // would mean anything.
        ASSERT_EQ(game.playText("tap ImageView_botboard/Button_" + std::string(control.tab)), "");
        // The value must differ beforehand, or a control without any effect would pass when the
        // default already equals the expected value.
        EXPECT_NE(control.read(), control.after) << control.action;
        ASSERT_EQ(game.playText(control.action), "");
        EXPECT_EQ(control.read(), control.after) << control.action;
    }
    ASSERT_EQ(game.playText("reenter"), "");
    // Reading all rows again after the login finds settings that reached the core but were not
    // kept, and also a control that upset the setting of an earlier row.
    for (const auto &control : CONTROLS) EXPECT_EQ(control.read(), control.after) << control.action;
    // The table leaves these four hide settings at 1, so they are switched off again before the
    // test ends.
    for (auto show :
         {resmng::setHidePlayer, resmng::setHideGuildPlayer, resmng::setHideCoolName, resmng::setHideEffect})
        show(false);
}

TEST(Statuses, AreToldInWords) {
    // The value is packed differently for each status. For 6 the health gain lies above the low
    // eight bits and the mana gain within them, so 10 << 8 | 5 reads as 10 and 5. For 7 it counts
    // hundredths of a percent, so 150 reads as 1.5%. A status without a text gives an empty
    // string.
    struct {
        int id, value;
        const char *text;
    } const CASES[]{
        {6, 10 << 8 | 5, "生命魔法恢复加速\n每秒生命恢复增加 10  点\n每秒魔法恢复增加 5  点"},
        {7, 150, "经验加成1.5%"},
        {37, 2, "行会争霸霸主\n物理攻击:0-300\n魔法攻击:0-300\n道术攻击:0-300"},
        {38, 2, "万人敌(51-100)\n王城霸主状态减少20%"},
        {39, 6, "万人迷"},
        {41, INT32_MAX, ""},
        {32, 1, ""},
    };
    Stage stage;
    for (const auto &one : CASES) EXPECT_EQ(resmng::statusDescription(one.id, one.value), one.text);
    // No result is compared here: each id up to and including the last must merely survive the
    // largest value, which would lead far outside a table if it were used as an index unchecked.
    for (int id = 0; id <= resmng::STATUS_TYPE_TIMEHORSE; ++id) resmng::statusDescription(id, INT32_MAX);
}

TEST(ActionBars, GatheringEndsWithItsOwnConfirmationOrGivesUp) {
    // The confirmation arrives right after the start, yet the bar still runs its time. One that
    // names another thing does not count: the bar then stays until 3.7 seconds and goes without
    // the message of success. A negative duration ends almost at once and still succeeds.
    struct {
        const char *start, *confirmed;
        double lasts;
        bool succeeds;
    } const CASES[]{{"灵芝,3", "灵芝", 2.35, true}, {"灵芝,3", "雪参", 3.7, false}, {"灵芝,-9", "灵芝", 0.15, true}};
    for (const auto &one : CASES) {
        InTheWorld game;
        game.receive(entrance::push(GATHERING, one.start));
        game.receive(entrance::push(GATHERED, one.confirmed));
        // The end is pinned to a tenth of a second on either side: for 2.35 the bar must still be
        // there at 2.25 and be gone at 2.45.
        game.stage.advance(one.lasts - 0.1);
        EXPECT_TRUE(Tour::find("LoadingBar_Collect") && role().m_is_colleting) << one.start;
        game.stage.advance(0.2);
        // Both the bar and the role's flag must be gone, because a flag left behind would keep the
        // role gathering without a bar.
        EXPECT_FALSE(Tour::find("LoadingBar_Collect") || role().m_is_colleting) << one.start;
        EXPECT_EQ(Tour::find("text:成功采集灵芝") != nullptr, one.succeeds) << one.start;
    }
}

TEST(ActionBars, ASecondDrinkBeginsAnew) {
    InTheWorld game;
    game.receive(entrance::push(DRINKING, "42,1000"));
    game.stage.advance(0.9);
    game.receive(entrance::push(DRINKING, "41,1000"));
    // The second number is in milliseconds, so 0.51 seconds into the second drink the bar is at
    // 50. Had the first one run on, it would have ended 0.1 seconds after the second began.
    game.stage.advance(0.51);
    EXPECT_EQ(static_cast<engine::ProgressBar *>(Tour::find("LoadingBar_Collect"))->percent(), 50);
    game.stage.advance(0.7);
    EXPECT_FALSE(Tour::find("LoadingBar_Collect"));
}
