/*
 * Keeps a list of calendar lines and shows the details of the one that is chosen. show() asks the
 * server for the activity record, builds the list and then looks at the calendar once a second,
 * rebuilding when it differs. Each rebuild of a calendar that isn't empty ends in select(), which
 * marks the row, remembers its activity and hands it to setData().
 */
#include "app/game/panel/rewards/MeiRiHuoDong.h"

#include "app/game/model/ActivityRecord.h"
#include "app/game/model/OpenTimes.h"
#include "app/game/panel/events/ActivityWays.h"
#include "app/game/panel/events/Showcases.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/BossFigure.h"
#include "app/ui/FadeMsgPanel.h"

namespace {

constexpr const char *FIGURES_STAGE = "calendar/stage.png";
constexpr const char *REWARD_FRAMES[]{"ImageView_IconBg_2", "ImageView_IconBg", "ImageView_IconBg_1"};

void join(const data::Activity &event) {
    // The status is looked up at the tap, so details that have stayed open past the event's time
    // lead to the message and not to the event.
    if (!resmng::getActivityStatus(event.id)) return FadeMsgPanel::show_common_msg("活动时间未到！");
    activity::prepareKeepersTalk(event);
    activity::wayTo(event).go(activity::seed());
}

const PanelRow row = panelRow<MeiRiHuoDong>(resmng::MEI_RI_HUO_DONG);

}  // namespace

MeiRiHuoDong::MeiRiHuoDong(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_MeiRi_HuoDong", "Button_GB"), details_(view().get("Panel_details")) {
    const ui::LayoutView rowTemplate("interface/UI_MeiRi_HuoDong_liebao");
    rows_ = ui::RowList(view().get<engine::ListView>("ListView_191164"), rowTemplate.root());
    for (const data::Activity &activity : data::propActivity)
        if (!activity.picture.empty()) releaseAtEnd(activity.picture);
}

void MeiRiHuoDong::show() {
    NetSend::ServerScript("activity");
    list();
    // Comparing first spares the rows a refill each second; they are built again only when a line
    // has come, gone or changed.
    run(engine::every(1, [this] {
        if (calendarLines() != lines_) list();
    }));
}

// From the one that runs; the one that was chosen stays.
void MeiRiHuoDong::list() {
    const data::Activity *chosen = chosen_;
    lines_ = calendarLines();
    rows_.setEmptyText("暂无可参加的活动");
    rows_.fill(lines_.size(), [this](int index, const ui::LayoutView &row) {
        const CalendarLine &line = lines_[size_t(index)];
        row.setText("Label_name", line.activity->name);
        row.setText("Label_time", line.timeText());
        row.setVisible("ImageView_state", line.running);
        row.onTap("Button_select", [this, index] { select(index); });
    });
    const auto same = std::ranges::find(lines_, chosen, &CalendarLine::activity);
    if (!lines_.empty()) select(same == lines_.end() ? 0 : int(same - lines_.begin()));
}

void MeiRiHuoDong::select(int index) {
    for (int i = 0; i < rows_.count(); ++i) rows_.row(i).get("Button_select")->setFocused(i == index);
    chosen_ = lines_[size_t(index)].activity;
    setData(*chosen_);
}

void MeiRiHuoDong::setData(const data::Activity &activity) {
    details_.root()->setVisible(true);
    details_.setText("Label_Title", activity.name);
    details_.setText("Label_time", activity.timetext);
    details_.setText("Label_explain", activity.info);
    details_.setText("Label_explain_2", activity.annex);
    details_.setText("Label_desc", activity.desc_txt);
    // The handler keeps a reference until the tap, so the activity must be the one in the data
    // table and not a local copy.
    details_.onTap("Button_go_to", [&activity] { join(activity); });
    showRewards(activity);

    ui::BossFigure::showIn(*details_.get<engine::Node>("Node_model"), activity.res);
    details_.setPicture("ImageView_picture", activity.picture.empty() ? FIGURES_STAGE : activity.picture);
}

void MeiRiHuoDong::showRewards(const data::Activity &activity) {
    for (size_t i = 0; i < std::size(REWARD_FRAMES); ++i) {
        // With two rewards the third frame gets an empty view and is hidden; rewards after the
        // third aren't shown.
        const bool promised = i < activity.reward.size();
        engine::Widget &frame = *details_.get(REWARD_FRAMES[i]);
        showcase::fillSlot(*this, frame, promised ? ui::itemNamed(activity.reward[i]) : ui::ItemView());
        frame.setVisible(promised);  // empty for a name that no item has
    }
}
