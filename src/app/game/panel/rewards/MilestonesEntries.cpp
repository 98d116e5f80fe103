/*
 * Holds the tables of entries for each tab of the guide and builds the rows and pages that they
 * lead to. An entry carries either a page with an optional fill function, a list of bosses or the
 * mark for single stages, and the panel picks its way of showing it by that kind. The fill
 * functions, showReturn() and createOffLineExp() write into a view that exists already, so they
 * serve both a new row and one whose numbers have changed. The figures come from the player's
 * record at the time of the call.
 */
#include "app/game/panel/rewards/MilestonesEntries.h"

#include <algorithm>
#include <cstdio>

#include "app/game/data/Bosses.h"
#include "app/game/data/Titles.h"
#include "app/game/model/ActivityRecord.h"
#include "app/game/panel/rewards/OfflineExperience.h"
#include "app/ui/Later.h"
#include "engine/ui/Layout.h"

using namespace guide;
using std::to_string;

namespace milestones {

namespace {

constexpr int BOTTLES_A_DAY = 6, TOWER_FLOORS = 4;
constexpr std::string_view NEVER_COUNTED_DOWN = "地狱炎魔";
constexpr engine::Color CLAIMABLE{0, 250, 0}, CLAIMED{250, 0, 0}, AWAY{255, 0, 0}, UP{244, 244, 49};

// Found by the number of shares less one: three shares use the last line, which needs VIP level 5.
constexpr struct {
    const char *tip;
    int vipLevel;
} OFFLINE_OPTIONS[OfflineExperience::MOST_SHARES]{{"免费领取", 0}, {"VIP可领取", 1}, {"VIP5可领取", 5}};

// --- pages

void showChallengesLeft(const ui::LayoutView &page) {
    page.setText("Label_LeftBottles", "今日还可以挑战：" + to_string(info().left_boss_times) + "次");
}

void showTokens(const ui::LayoutView &page) {
    // The floors count from 1 in the names of the labels, and all four get the same text.
    for (int floor = 1; floor <= TOWER_FLOORS; ++floor)
        page.setText("Label_RequireToken" + to_string(floor), tokensNeededText());
    page.setText("Label_TokenNum", info().new_activity_info.num(activity::DEMON_TOKENS));
}

void showBottlesLeft(const ui::LayoutView &page) {
    // Kept within 0 to 6, so that a count of 8 leaves 0 bottles and not -2, and a negative one
    // leaves no more than 6.
    const int drunk = std::clamp(info().new_activity_info.num(activity::BOTTLES_DRUNK), 0, BOTTLES_A_DAY);
    page.setText("Label_LeftBottles", "今日还可饮用：" + to_string(BOTTLES_A_DAY - drunk) + "瓶");
}

void showGatheringsLeft(const ui::LayoutView &page) {
    const int left = info().new_activity_info.num(activity::GATHERINGS_LEFT);
    page.setText("Label_LeftChallengeTimes", "您今天还可采集：" + to_string(left));
}

// Shared by the tabs for experience, gold and materials, where the last lists it under another
// label.
constexpr Page ISLAND{"interface/UI_Binghuodao_BG", "Button_GotoChallenge", Way::Island, showGatheringsLeft};

// The order is part of the interface, as entries are opened by their place: OFFLINE_ENTRY is 8 and
// must stay the place of the offline page. An entry put in before it moves that number.
constexpr Entry FOR_EXPERIENCE[]{
    {"单人副本", SingleStages{}},
    {"试炼之塔", Page{"interface/UI_DailyGuide_Level_Tower", "Button_GotoTower", Way::TrialTower}},
    {"BOSS挑战", Page{"interface/UI_DailyGuide_Level_Boss", "Button_GotoBoss", Way::PersonalBoss, showChallengesLeft}},
    {"锁妖塔", Page{"interface/UI_DailyGuide_Level_MonTower", "Button_GotoTower", Way::DemonTower, showTokens}},
    {"Ostmar烤火", Page{"interface/UI_DailyGuide_Level_OstmarFire", "Button_GotoFire", Way::Bonfire, showBottlesLeft}},
    {"怪物攻城", Page{"interface/UI_DailyGuide_Gwgc", "Button_GotoChallenge", Way::Siege}},
    {"行会争霸", Page{"interface/UI_DailyGuide_Hhzb", "Button_GotoChallenge", Way::GuildWar, showGuildWarExperience}},
    {"离线经验", Page{.layout = "interface/UI_DailyGuide_Offline_Exp", .fill = createOffLineExp}},
    {"冰火岛", ISLAND},
};

constexpr Entry FOR_EQUIPMENT[]{
    {"50级套装", BossList{Loot::Suit, 50}},      {"55级套装", BossList{Loot::Suit, 55}},
    {"60级套装", BossList{Loot::Suit, 60}},      {"70级套装", BossList{Loot::Suit, 70}},
    {"元神装备", BossList{Loot::SoulEquipment}}, {"转生装备", BossList{Loot::RebirthEquipment}},
};

constexpr Entry FOR_GOLD[]{
    {"矿区采矿", Page{"interface/UI_DailyGuide_Gold_Mineral", "Button_GotoMineral", Way::Mine, nullptr, SILENT}},
    {"百花仙子", Page{"interface/UI_DailyGuide_Flowers", "Button_GotoMineral", Way::Flowers, nullptr, SILENT}},
    {"冰火岛", ISLAND},
    {"祈宝阁", Page{"interface/UI_DailyGuide_qibaoge", "Button_GotoMineral_0_01", Way::DiceBoard, nullptr, SILENT}},
    {"活跃度", Page{"interface/UI_DailyGuide_huoyuedu", "Button_GotoMineral_0", Way::Vitality, nullptr, SILENT}},
};

constexpr Entry FOR_MATERIALS[]{
    {"神器积分", BossList{Loot::ArtifactPoints}},
    {"进阶石", ISLAND},
    {"技能书", BossList{Loot::SkillBooks}},
    {"转生石", BossList{Loot::RebirthStones}},
    {"坐骑", Page{"interface/UI_DailyGuide_zuoqi", "Button_GotoChallenge", Way::MountHall}},
};

// --- bosses

std::string minutesAndSeconds(int64_t seconds) {
    char text[48];
    // Minutes aren't split into hours: 3725 seconds give "62:05".
    std::snprintf(text, sizeof text, "%02ld:%02ld", long(seconds / 60), long(seconds % 60));
    return text;
}

void slideIn(engine::Widget &card) {
    constexpr float START = -50, PEAK = 20;
    auto lift = [](engine::Node &node, float height) { node.setShift({0, height}); };
    // Set at once, so that the card isn't seen at rest before the movement begins. It then goes
    // from -50 past its place to 20, and back to 0.
    lift(card, START);
    card.run(engine::sequence({engine::tween(0.15, START, PEAK, lift), engine::tween(0.07, PEAK, 0, lift)}));
}

}  // namespace

// Shows either the time until the boss is back or its status. The boss is held by reference for as
// long as the countdown runs, so it must come from the data table; the list is copied, because the
// caller's may be gone by then.
void showReturn(const ui::LayoutView &row, const data::Boss &boss, const BossList &list) {
    engine::Label &label = *row.get<engine::Label>("Label_Time");
    // Used twice: at once when there is nothing to count, and by the countdown when it reaches its
    // end.
    auto showStatus = [&label, &boss, list] {
        label.setText(list.statusOf(boss));
        label.setColor(UP);
    };
    const double seconds = secondsUntilBack(boss);
    // A refresh comes here again with the same label, whose earlier countdown would otherwise go
    // on writing over the new text.
    ui::stopCountdown(label);
    // The boss of that name shows its status even while seconds are left.
    if (seconds <= 0 || boss.name == NEVER_COUNTED_DOWN) return showStatus();
    label.setColor(AWAY);
    ui::countdown(label, seconds, showStatus, minutesAndSeconds);
}

// The spans point into constant tables and stay valid. An empty one tells the panel that the tab
// has no entries, and it also answers a number that is no tab.
std::span<const Entry> entriesOf(int tab) {
    switch (tab) {
        case EXPERIENCE:
            return FOR_EXPERIENCE;
        case EQUIPMENT:
            return FOR_EQUIPMENT;
        case GOLD:
            return FOR_GOLD;
        case MATERIALS:
            return FOR_MATERIALS;
        default:
            return {};
    }
}

void createOffLineExp(const ui::LayoutView &page) {
    const OfflineExperience offline = OfflineExperience::stored();
    page.setText("Label_times", offline.timeText());
    for (int shares = 1; shares <= OfflineExperience::MOST_SHARES; ++shares) {
        const auto &[tip, vipLevel] = OFFLINE_OPTIONS[shares - 1];
        // At VIP level 3 the first two options are green and the third is dim. The colour is only
        // a hint: the button is connected at each level.
        const engine::Color right = info().current_vip_level >= vipLevel ? CLAIMABLE : engine::Layout::color("dim");
        const ui::LayoutView option = page.part("ImageView_exp" + to_string(shares));
        // A share of 1000 shows 1000, 2000 and 3000. With a share of 0 all three options read as
        // claimed, in red, whatever the VIP level.
        option.setText("Label_exp", offline.share * shares);
        option.setText("Label_tips", offline.share > 0 ? tip : "已领取");
        option.setColor("Label_tips", offline.share > 0 ? right : CLAIMED);
        option.onQuietTap("Button_GetExp", [shares] { OfflineExperience::claim(shares); });
    }
}

std::shared_ptr<engine::Widget> makeStageItem(const data::Stage &stage) {
    ui::LayoutView row("interface/UI_DailyGuide_Level_SinStage_Nopic");
    // The same function fills the row again on a refresh; the level and the button are set only
    // here.
    showStage(row, stage);
    row.setText("Label_NeedLevel", to_string(stage.reslv) + "级");
    leadTo(row, "Button_EnterStage", ui::GoTo::talk(stage.callback));
    return row.take();
}

std::shared_ptr<engine::Widget> makeBossItem(const data::Boss &boss, const BossList &list) {
    ui::LayoutView row("interface/UI_DailyGuide_Equip_Boss_NoPic");
    row.setText("Label_BossName", boss.name);
    row.setText("Label_Place", boss.mapname);
    row.setText("Label_drops", list.dropOf(boss));
    showReturn(row, boss, list);
    leadTo(row, "Button_GotoChallenge", wayTo(boss));
    // Moves the card inside the row and not the row itself, whose place belongs to the list.
    slideIn(*row.get("ImageView_Activity_0_0_0"));
    return row.take();
}

}  // namespace milestones
