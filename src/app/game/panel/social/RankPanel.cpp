/*
 * Shows rank charts that come from the server page by page. Selecting a category selects the tab
 * of all jobs, whose handler changeTag() asks for the chart and draws it. Both selections together
 * give the kind, which is the key of charts_. Answers enter through update() and updateLike(),
 * which write to charts_ and put off the drawing; showRanks() then draws whichever chart is chosen
 * by that time.
 */
#include "app/game/panel/social/RankPanel.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/Guide.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Later.h"
#include "app/ui/Panels.h"
#include "engine/ui/Layout.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

// The kinds must not overlap: with three jobs behind them, 100 covers 100 to 103 and 106 covers
// 106 to 109, which leaves 104 and 105 to the charts without jobs.
struct Category {
    const char *button, *column;
    int kind;    // of all jobs
    bool byJob;  // the three kinds behind it are those of the jobs
};
constexpr Category CATEGORIES[]{
    {"Button_GearScore", "战力", 106, true},
    {"Button_Level", "等级", 100, true},
    {"Button_Rich", "金钱", 104, false},
    {"Button_Achieve", "成就", 105, false},
};
// kind() adds the place in this list: "Button_Mage" is 2, so its level chart is 100 + 2 = 102.
constexpr const char *JOB_BUTTONS[]{"Button_All", "Button_Warrior", "Button_Mage", "Button_DaoShi"};
constexpr int ALL_JOBS = 0;

constexpr int PAGE_SIZE = 10, PAGES_OF_ALL = 6, PAGES_OF_A_JOB = 2;
constexpr int LIKE_LEVEL = 30, REDRAW = 133;
constexpr double REDRAW_DELAY = 0.1;
constexpr engine::Color MEDALS[]{{255, 214, 74, 255}, {214, 224, 235, 255}, {226, 146, 84, 255}};

const PanelRow row = panelRow<RankPanel>(BOTTOM_RANK_INFO);

}  // namespace

RankPanel::RankPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_ChartBoard", "Button_closeachart "),
      rows_(view().get<engine::ListView>("ListView_chartlist"), ui::LayoutView("interface/UI_Chart_List").root()) {
    info().isEnterRank = 1;
    for (const Category &category : CATEGORIES) categories_.add(view().get(category.button), category.button);
    for (const char *button : JOB_BUTTONS) jobs_.add(view().get(button), button);
    categories_.setRepeat(true);
    categories_.onSelect([this](int) { jobs_.select(ALL_JOBS); });
    jobs_.onSelect([this](int) { changeTag(); });
    // Comes after both handlers are set, since this selection has to load and draw the first
    // chart.
    categories_.select(0);
}

void RankPanel::showGuide() const {
    resmng::showGuide(BOTTOM_RANK_INFO, categories_.selected() + 1);
}

int RankPanel::kind() const {
    return CATEGORIES[categories_.selected()].kind + jobs_.selected();
}

void RankPanel::changeTag() {
    const Category &category = CATEGORIES[categories_.selected()];
    view().setText("Label_lvtitle", category.column);
    for (int job = ALL_JOBS + 1; job < jobs_.count(); ++job) jobs_.button(job)->setActive(category.byJob);
    if (onStage()) showGuide();
    // The lookup also creates the chart's entry, without which update() would drop the answer.
    if (!charts_[kind()].answered) getInfo(kind());
    showRanks(ui::ScrollPlace::Top);
}

void RankPanel::getInfo(int kind) {
    const int pages = jobs_.selected() == ALL_JOBS ? PAGES_OF_ALL : PAGES_OF_A_JOB;
    for (int page = 0; page < pages; ++page) NetSend::getRankInfo(kind, page);
}

void RankPanel::update(int kind, int page, const std::vector<Row> &rows) {
    auto chart = charts_.find(kind);
    if (chart == charts_.end() || page < 0 || page >= PAGES_OF_ALL) return;
    // An empty page counts as an answer too, so that the list can say that nobody is ranked.
    chart->second.answered = true;
    // Ranks run from 1 across the pages: the fourth row of page 2 gets 2 * 10 + 3 + 1 = 24. Rows
    // beyond the tenth would overwrite ranks of the next page.
    for (size_t i = 0; i < rows.size() && i < PAGE_SIZE; ++i)
        chart->second.byRank[page * PAGE_SIZE + int(i) + 1] = rows[i];
    updateListView();
}

void RankPanel::updateLike(const std::string &name, int likes) {
    // A player can stand in several charts, so each one held here is searched.
    for (auto &[kind, chart] : charts_)
        for (auto &[rank, entry] : chart.byRank)
            if (entry.name == name) entry.likenum = likes;
    updateListView();
}

// Pages come in a burst, and are drawn together.
void RankPanel::updateListView() {
    ui::later(
        *this, REDRAW_DELAY, [this] { showRanks(ui::ScrollPlace::Keep); }, REDRAW);
}

// A rank that is missing ends the list.
void RankPanel::showRanks(ui::ScrollPlace place) {
    const Chart &chart = charts_[kind()];
    // With ranks 1 to 10 and 21 to 30 present, ten rows show until page 1 closes the gap.
    int ranks = 0;
    while (chart.byRank.contains(ranks + 1)) ++ranks;
    rows_.setEmptyText(chart.answered ? "暂时无人上榜" : "正在获取...");
    rows_.fill(
        size_t(ranks), [&](int i, const ui::LayoutView &row) { createItem(i + 1, chart.byRank.at(i + 1), row); },
        place);
}

void RankPanel::createItem(int rank, const Row &entry, const ui::LayoutView &row) const {
    row.setText("Label_rank", rank);
    row.setColor("Label_rank", rank <= int(std::size(MEDALS)) ? MEDALS[rank - 1] : engine::Layout::color("dim"));
    row.setText("Label_username", entry.name);
    row.setColor("Label_username", engine::Layout::color(entry.name == role().mName ? "good" : "text"));
    row.setText("Label_job", getJob(entry.job).text);
    row.setText("Label_lv", entry.param);
    // The name is copied, because a later page may overwrite the entry while the row still shows.
    row.onTap("Button_LookequipBt", [name = entry.name] { NetSend::addOtherPlayInfo(name); });
    row.onTap("Button_GoodBt", [name = entry.name] { NetSend::addRankLike(name); });

    const bool mayLike = jobs_.selected() == ALL_JOBS && info().getRankLikeStatus() > 0 && role().mLevel >= LIKE_LEVEL;
    row.setActive("Button_GoodBt", mayLike);
    row.setText("Label_Num", "人气:" + std::to_string(entry.likenum));
    // The count stands in for the button: it shows where liking is not possible, and from one like
    // upwards.
    row.setVisible("Label_Num", entry.likenum > 0 && !mayLike);
}
