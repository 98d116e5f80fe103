/*
 * Lists the achievements of one category beside the badges of all categories and the sums.
 * Choosing a category collects its achievements into shown_ and sorts them; refresh() then redraws
 * the same list in the same order from the current state. What the server has told is read from
 * info() at each drawing, and nothing of it is stored here. Claiming only sends a request, so a
 * row changes when refresh() is called after the new state has come.
 */
#include "app/game/panel/rewards/AchievementBoard.h"

#include <algorithm>

#include "app/game/data/Achievements.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Badge.h"
#include "app/ui/RedDots.h"
#include "native/net/Protocol.h"

namespace {

constexpr const char *CATEGORIES[]{"初入江湖", "刻苦修炼", "等级达人", "屠魔达人", "财富积累", "熔炼大师", "活跃达人"};

enum class Stand : uint8_t { Claimable, Short, Claimed };  // in the order of the rows

struct Progress {
    int done = 0, target = 0, claimed = 0;

    // A claimed reward wins over the count. With a target of 5 and nothing claimed, done 5 gives
    // Claimable and done 3 gives Short.
    Stand stand() const {
        if (claimed > 0) return Stand::Claimed;
        return done >= target ? Stand::Claimable : Stand::Short;
    }
};

// An achievement that achieve_data lacks counts as 0 done, with its target taken from the table.
Progress progressOf(const data::Achievement &achievement) {
    const auto found = info().achieve_data.find(achievement.id);
    if (found == info().achieve_data.end()) return {.target = achievement.param};
    const auto [done, target, claimed] = found->second;
    return {done, target, claimed};
}

void drawRow(const ui::LayoutView &row, const data::Achievement &achievement) {
    const Progress progress = progressOf(achievement);
    row.setText("Label_achievename", achievement.name);
    row.setText("Label_achieveprogress", achievement.mb);
    row.setText("Label_65807", "进度 " + std::to_string(progress.done) + "/" + std::to_string(progress.target));
    row.setPercent("Bar_progress", progress.done, progress.target);
    row.setText("Label_achievereward1", "成就点：" + std::to_string(achievement.achievepoint));
    row.setText("Label_achievereward2", "绑定元宝：" + std::to_string(achievement.bd));
    // The reference is to an entry of data::achieveData, not to a local or to shown_, so the
    // handler stays valid after shown_ is filled anew.
    row.onTap("Button_reward",
              [&achievement] { NetSend::to_server(scriptmsg::c2s_get_achieve_reward, achievement.h, achievement.id); });
    row.setActive("Button_reward", progress.stand() == Stand::Claimable);
    row.setVisible("Label_unreward", progress.stand() == Stand::Short);
    row.setVisible("Label_rewarded", progress.stand() == Stand::Claimed);
}

}  // namespace

// view_ is declared before the two lists and so is built first; their initializers already look
// widgets up in it.
AchievementBoard::AchievementBoard()
    : categories_(view_.get<engine::ListView>("ListView_fenlei"),
                  ui::LayoutView("interface/UI_Achieve_leixingBoard").root()),
      rows_(view_.get<engine::ListView>("ListView_neirong"), ui::LayoutView("interface/UI_Achieve_ListBoard").root()) {
    if (view_) add(view_.take())->align({0.5, 0.5}, {0, 0});
    categories_.fill(std::size(CATEGORIES), [this](int i, const ui::LayoutView &entry) {
        entry.setText("Label_65754", CATEGORIES[i]);
        // Tags count from 1 and rows from 0: row 0 stands for tag 1.
        entry.onTap("Button_leixingBoard", [this, i] { selectCategory(i + 1); });
    });
    // Comes after the categories are filled, because it sets the focus on their buttons.
    selectCategory(1);
}

void AchievementBoard::refresh() {
    // shown_ isn't sorted again here, so a row whose reward was just claimed changes its look but
    // doesn't jump away.
    drawRows(ui::ScrollPlace::Keep);
    drawBadges();
    drawSummary();
}

void AchievementBoard::selectCategory(int tag) {
    for (int i = 0; i < categories_.count(); ++i)
        if (engine::Widget *button = categories_.row(i).get("Button_leixingBoard")) button->setFocused(i + 1 == tag);
    shown_.clear();
    for (const data::Achievement &achievement : data::achieveData)
        if (achievement.tag == tag) shown_.push_back(&achievement);
    // Pairs compare by stand first and by id second: a claimable one with id 9 comes before an
    // unfinished one with id 2, and claimed ones go last.
    std::ranges::sort(shown_, {},
                      [](const data::Achievement *one) { return std::pair(progressOf(*one).stand(), one->id); });
    drawRows(ui::ScrollPlace::Top);
}

void AchievementBoard::drawRows(ui::ScrollPlace place) {
    rows_.fill(
        shown_.size(), [this](int i, const ui::LayoutView &row) { drawRow(row, *shown_[size_t(i)]); }, place);
}

void AchievementBoard::drawBadges() {
    for (int i = 0; i < categories_.count(); ++i) {
        const auto waits = [i](const data::Achievement &achievement) {
            return achievement.tag == i + 1 && progressOf(achievement).stand() == Stand::Claimable;
        };
        ui::setBadge(categories_.row(i).get("Button_leixingBoard"), std::ranges::any_of(data::achieveData, waits));
    }
}

void AchievementBoard::drawSummary() {
    const auto &states = info().achieve_data;
    // Counts claimed ones too, since only done and target matter. Both numbers cover just the
    // entries in achieve_data, not the whole table.
    const auto reached = std::ranges::count_if(states, [](const auto &entry) {
        const auto [done, target, claimed] = entry.second;
        return done >= target;
    });
    view_.setText("Label_achievenumber_0", std::to_string(reached) + "/" + std::to_string(states.size()));
    view_.setText("Label_rewardnumber_0", resmng::countNtips(resmng::ACHIEVE_INFO));
    view_.setText("Label_achievepoint_0", info().achieve_point);
}
