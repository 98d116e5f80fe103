/*
 * Shows the bosses that match a BossList, with the chosen one's figure, drop and time of return.
 * The list of bosses is fetched once in the constructor and then stays fixed, so a row's index is
 * also the index into bosses_. A timer redraws the up or away picture of each row every second,
 * while the chosen boss has a countdown of his own.
 */
#include "app/game/panel/rewards/BianQiangBossPage.h"

#include "app/game/data/Bosses.h"
#include "app/game/panel/rewards/GuidePages.h"
#include "app/resmng/NumberText.h"
#include "app/ui/BossFigure.h"
#include "app/ui/Later.h"

BianQiangBossPage::BianQiangBossPage(const guide::BossList &list)
    : list_(list), bosses_(list.bosses()), view_("interface/UI_BianQiang_wyzb") {
    add(view_.take())->align({0, 0}, {0, 0});
    // Takes the size of the layout, so that the list this page is appended to can make room for
    // it.
    setSize(view_.root()->size());

    const ui::LayoutView rowTemplate("interface/UI_BianQiang_wyzb_liebiao");
    rows_ = ui::RowList(view_.get<engine::ListView>("ListView_1"), rowTemplate.root());
    rows_.fill(bosses_.size(), [this](int index, const ui::LayoutView &row) {
        row.setText("Label_BossName", bosses_[size_t(index)]->name);
        row.onTap(
            "Button_select", [this, index] { select(index); }, guide::SILENT);
    });
    showStates();
    run(engine::every(1, [this] { showStates(); }));
    // select() indexes bosses_ without a check, so an empty list must not get there.
    if (!bosses_.empty()) select(0);
}

void BianQiangBossPage::select(int index) {
    const data::Boss &boss = *bosses_[size_t(index)];
    for (int i = 0; i < rows_.count(); ++i) rows_.row(i).get("Button_select")->setFocused(i == index);
    view_.setText("Label_Title", boss.name);
    view_.setText("Label_Drop_0", list_.dropOf(boss));
    ui::BossFigure::showIn(*view_.get<engine::Node>("Node_model"), boss.res_id);
    showReturn(boss);
    guide::leadTo(view_, "Button_go_to", guide::wayTo(boss), guide::SILENT);
}

void BianQiangBossPage::showStates() {
    for (int i = 0; i < rows_.count(); ++i) {
        // A boss the server hasn't told of gives 0 and so counts as up.
        const bool away = guide::secondsUntilBack(*bosses_[size_t(i)]) > 0;
        rows_.row(i).setPicture("ImageView_state", away ? "#bossflag2.png" : "#bossflag1.png");
    }
}

void BianQiangBossPage::showReturn(const data::Boss &boss) {
    auto showLabels = [this](bool shown) {
        view_.setVisible("Label_Activity_time", shown);
        view_.setVisible("Label_time", shown);
    };
    const double seconds = guide::secondsUntilBack(boss);
    // Sets both labels at once for the new choice, as the last boss may have left them in the
    // other state. They are hidden again when the countdown ends.
    showLabels(seconds > 0);
    ui::countdown(
        *view_.get<engine::Label>("Label_time"), seconds, [showLabels] { showLabels(false); },
        resmng::hoursMinutesSeconds);
}
