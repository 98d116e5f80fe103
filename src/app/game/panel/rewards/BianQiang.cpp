/*
 * Runs a guide with two tabs: groups that unfold into slots on the left with their content on the
 * right, or a list of growth tips. ALL_GROUPS describes the first tab as data, and each entry's
 * variant decides which addContent() overload builds the right side. A tap on a header goes to
 * unfold(), which opens the first entry through setRight(); a tap on a slot goes to setRight()
 * directly. group_ and entry_ remember what is shown, so that refresh() can update it in place.
 */
#include "app/game/panel/rewards/BianQiang.h"

#include <algorithm>
#include <variant>

#include "app/game/data/Titles.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/rewards/BianQiangBossPage.h"
#include "app/game/panel/rewards/OfflineExperience.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/UnlistedPanels.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

using namespace guide;
using std::to_string;

namespace {

enum Tab { GROUPS, TIPS };

constexpr int STAGES_SHOWN = 5;
constexpr float HEADER_HEIGHT = 70, SLOT_GAP = 5;
constexpr double GOOD_SCORE = 60, FAIR_SCORE = 30;
// One label for each slot of the row layout, in slot order: the label at index 0 belongs to
// ImageView_shengji_1. A group can't show more entries than there are labels here.
constexpr const char *SLOT_LABELS[]{"Label_ItemName_0_1_1",     "Label_ItemName_0_1_1_3", "Label_ItemName_0_1_1_4",
                                    "Label_ItemName_0_1_1_3_0", "Label_ItemName_0_1_1_5", "Label_ItemName_0_1_1_3_1"};

void showTokensNeeded(const ui::LayoutView &page) {
    page.setText("Label_RequireToken1_3", tokensNeededText());
}

void showOfflineExperience(const ui::LayoutView &page) {
    const OfflineExperience offline = OfflineExperience::stored();
    // Keeps the root and not `page`, because the handlers below outlive this call. Lighting one
    // button puts out the others.
    auto light = [root = page.root()](int chosen) {
        for (int shares = 1; shares <= OfflineExperience::MOST_SHARES; ++shares)
            ui::LayoutView(root).get("Button_select_" + to_string(shares))->setFocused(shares == chosen);
    };
    page.setText("Label_times_2", offline.timeText());
    for (int shares = 1; shares <= OfflineExperience::MOST_SHARES; ++shares) {
        // Each line offers a multiple of one share: with a share of 100, the third line shows 300
        // and its button claims 3 shares.
        page.setText("Label_exp_" + to_string(shares), offline.share * shares);
        page.onQuietTap("Button_GoTo_" + to_string(shares), [shares] { OfflineExperience::claim(shares); });
        page.onQuietTap("Button_select_" + to_string(shares), [light, shares] { light(shares); });
    }
}

struct Entry {
    const char *label;  // null: the group's only content, which has no slot
    // A new kind of content needs its own addContent() overload, or the std::visit in setRight()
    // won't compile.
    std::variant<Page, BossList, BianQiang::FirstStages, Growth> content;
};

const struct Group {
    std::string picture;
    std::vector<Entry> entries;

    // Only the first entry's label is tested, so a group either labels all its entries or has a
    // single one without a label. The suits give 5 slots, "fabao" gives 0. The list must not be
    // empty, as front() is read unchecked.
    int slots() const { return entries.front().label ? int(entries.size()) : 0; }
} ALL_GROUPS[]{
    {"I_zhuangbei",
     {{"50级套装", BossList{Loot::Suit, 50}},
      {"55级套装", BossList{Loot::Suit, 55}},
      {"60级套装", BossList{Loot::Suit, 60}},
      {"顶级神装", BossList{Loot::Suit, 70}},
      {"元神装备", BossList{Loot::SoulEquipment}}}},
    {"jinbi",
     {{"矿区采矿", Page{"interface/UI_BianQiang_Gold_Mineral", "Button_Buy_go_to", Way::Mine, nullptr, SILENT}},
      {"百花仙子", Page{"interface/UI_BianQiang_Flowers", "Button_go_to", Way::Flowers, nullptr, SILENT}}}},
    {"shenji",
     {{"单人副本", BianQiang::FirstStages{}},
      {"试炼之塔", Page{"interface/UI_BianQiang_Level_Tower", "Button_GotoTower", Way::TrialTower, nullptr, SILENT}},
      {"锁妖塔",
       Page{"interface/UI_BianQiang_Level_MonTower", "Button_GoTo", Way::DemonTower, showTokensNeeded, SILENT}},
      {"怪物攻城", Page{"interface/UI_BianQiang_Gwgc", "Button_GoTo", Way::Siege, nullptr, SILENT}},
      {"行会争霸", Page{"interface/UI_BianQiang_Hhzb", "Button_GoTo", Way::GuildWar, showGuildWarExperience, SILENT}},
      {"离线经验", Page{.layout = "interface/UI_BianQiang_Offline_Exp", .fill = showOfflineExperience}}}},
    {"fabao", {{nullptr, Growth::Treasure}}},
    {"shenli", {{nullptr, Growth::GodPower}}},
    {"shenqi", {{nullptr, Growth::Artifacts}}},
    {"yuanshen", {{nullptr, Growth::Soul}}},
    {"yuyi", {{nullptr, Growth::Wings}}},
    {"zhuangbei", {{nullptr, Growth::Equipment}}},
};

const PanelRow row = unlistedPanelRow<BianQiang>("BianQiang");

}  // namespace

BianQiang::BianQiang(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_BianQiang", "Button_CloseArtifact_0"),
      groups_(view().get<engine::ListView>("ListView_188168")),
      content_(view().get<engine::ListView>("ListView_186991")),
      tips_(view().get<engine::ListView>("ListView_188613")) {
    tabs_.add(view().get("Button_Exchange_0"), "groups");
    tabs_.add(view().get("Button_WeaponUp_0"), "tips");
    tabs_.setRepeat(true);
    tabs_.onSelect([this](int tab) { changeTab(tab); });
}

void BianQiang::show() {
    tabs_.select(GROUPS);
    // Both requests go out after the first group is already drawn; what their answers change can
    // reach the open content through refresh().
    NetSend::to_server(scriptmsg::c2s_worldboss_reftime);
    NetSend::ServerScript("activity");
}

void BianQiang::changeTab(int tab) {
    // All three lists are emptied on each change of tab. An empty content_ is also how refresh()
    // recognises the tips.
    for (engine::ListView *list : {groups_, content_, tips_}) {
        list->clear();
        list->scrollToTop();
        // Active when both comparisons agree: on the tips tab only tips_, on the groups tab the
        // other two.
        list->setActive((list == tips_) == (tab == TIPS));
    }
    view().setVisible("ImageView_101180_0_1", tab == GROUPS);
    tab == GROUPS ? addZhanLi() : addChengChang();
}

void BianQiang::addChengChang() {
    addGrowthTips(*tips_);
    showRating(false);
}

// --- the groups

void BianQiang::addZhanLi() {
    // All rows must be in the list before unfold(), which sizes them and reaches them by index.
    for (int group = 0; group < std::ssize(ALL_GROUPS); ++group) groups_->append(makeGroup(group));
    unfold(0);
}

std::shared_ptr<engine::Widget> BianQiang::makeGroup(int index) {
    const Group &group = ALL_GROUPS[index];
    ui::LayoutView row("interface/UI_BianQiang_main_btn1");
    row.root()->setName("Group" + to_string(index + 1));
    // The second picture has the suffix _01: "jinbi" gives "#jinbi.png" and "#jinbi_01.png".
    row.get<engine::Button>("Button_Upgrade")
        ->setPictures("#" + group.picture + ".png", "#" + group.picture + "_01.png");
    // unfolded_ is read at the time of the tap, so tapping the open group folds it and tapping
    // another one switches to that.
    row.onTap("Button_Upgrade", [this, index] { unfold(index == unfolded_ ? NO_GROUP : index); });
    // Goes over every slot of the layout and not just the group's own, so that those without an
    // entry are hidden.
    for (int entry = 0; entry < std::ssize(SLOT_LABELS); ++entry) {
        const std::string slot = "ImageView_shengji_" + to_string(entry + 1);
        row.setVisible(slot, entry < group.slots());
        if (entry >= group.slots()) continue;
        row.setText(SLOT_LABELS[entry], group.entries[size_t(entry)].label);
        row.onTap(slot, [this, index, entry] { setRight(index, entry); });
    }
    return row.take();
}

// A folded row is only its header, 70 high. An open one adds the slot height plus the gap for each
// slot: with slots 40 high, a group of two gets 70 + 2 * 45 = 160. A group without slots stays at
// 70 even when open, and only its content changes.
void BianQiang::unfold(int group) {
    unfolded_ = group;
    for (int i = 0; i < groups_->count(); ++i) {
        const ui::LayoutView row(groups_->row(i));
        const float slotHeight = row.get("ImageView_shengji_1")->size().height + SLOT_GAP;
        const int slots = i == group ? ALL_GROUPS[i].slots() : 0;
        row.root()->setSize({row.root()->size().width, HEADER_HEIGHT + slotHeight * float(slots)});
        row.get("Button_Upgrade")->setFocused(i == group);
    }
    // With NO_GROUP the right side is left alone, so the last content stays visible beside the
    // folded groups.
    if (group != NO_GROUP) setRight(group, 0);
}

// --- what they show

void BianQiang::setRight(int group, int entry) {
    // Stored for refresh(), which looks the content up again. unfolded_ wouldn't do, because it is
    // NO_GROUP once the group is folded.
    group_ = group;
    entry_ = entry;
    const ui::LayoutView row(groups_->row(group));
    for (int slot = 0; slot < ALL_GROUPS[group].slots(); ++slot)
        row.get("ImageView_shengji_" + to_string(slot + 1))->setFocused(slot == entry);

    const auto &content = ALL_GROUPS[group].entries[size_t(entry)].content;
    content_->clear();
    // A boss page brings a list view of its own, so the outer list doesn't bounce around it.
    content_->setBounce(!std::holds_alternative<BossList>(content));
    // Resets to the combat power before the content is added. The overload for Growth may turn the
    // rating on, so this must not come after the visit.
    showRating(false);
    std::visit([this](const auto &kind) { addContent(kind); }, content);
    content_->scrollToTop();
}

void BianQiang::addContent(const Page &page) {
    // The page is the only row, and refresh() counts on finding it at row 0.
    content_->append(page.make());
}

void BianQiang::addContent(const BossList &list) {
    content_->append(std::make_shared<BianQiangBossPage>(list));
}

void BianQiang::addContent(FirstStages) {
    // Takes the stages from the start of the table without skipping any, so row i always shows
    // stage i. refresh() pairs them by that index.
    for (const data::Stage &stage : data::propStage) {
        if (content_->count() == STAGES_SHOWN) break;
        ui::LayoutView row("interface/UI_BianQiang_Level_SinStage_Nopic");
        showStage(row, stage);
        row.setText("Label_NeedLevel", stage.reslv);
        leadTo(row, "Button_GoTo", ui::GoTo::talk(stage.callback), SILENT);
        content_->append(row.take());
    }
    lightOneRow(*content_);
}

void BianQiang::addContent(Growth growth) {
    addGrowthSteps(*content_, growth);
    const double score = scoreOf(growth);
    // Bar and text are set even for a growth that isn't rated; showRating() then hides them. A
    // score of 60 is already good, 59 is fair, and 29 falls into the lowest text.
    view().setPercent("LoadingBar_189728", score, 100);
    view().setText("Label_State", score >= GOOD_SCORE ? "表现不错" : score >= FAIR_SCORE ? "需要提升" : "急需提升");
    showRating(isRated(growth));
}

void BianQiang::showRating(bool rated) {
    // The two pictures exclude each other. The power is written either way, so it is current
    // whenever its picture returns.
    view().setVisible("ImageView_Progress", rated);
    view().setVisible("ImageView_187020_0", !rated);
    showPower();
}

void BianQiang::showPower() {
    // A negative power is shown as 0.
    view().setText("LabelAtlas_188201", std::max(role().mGS, 0));
}

// --- what has changed meanwhile

void BianQiang::refresh() {
    showPower();
    if (content_->count() == 0) return;  // the tips
    const auto &content = ALL_GROUPS[group_].entries[size_t(entry_)].content;
    const Page *page = std::get_if<Page>(&content);
    // Most pages have no fill function and need no update. For the others the same function that
    // filled the page writes over its labels.
    if (page && page->fill) page->fill(ui::LayoutView(content_->row(0)));
    if (!std::holds_alternative<FirstStages>(content)) return;
    // Updates the rows in place, which keeps the scroll position and the lit row.
    for (int i = 0; i < content_->count(); ++i) showStage(ui::LayoutView(content_->row(i)), data::propStage.rows()[i]);
}
