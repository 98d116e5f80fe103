/*
 * Shows the titles that a character may hold and the details of the selected one. The constructor
 * asks the server for their states, and each answer rebuilds the list in onReceiveServerData. The
 * first answer selects a title, and later ones only redraw the selected one. titles_ and rows_ run
 * in parallel, so row i shows titles_[i].
 */
#include "app/game/panel/character/CoolNamePanel.h"

#include <algorithm>

#include "app/game/data/Titles.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Panels.h"
#include "app/ui/TryOnFigure.h"
#include "engine/ui/Layout.h"
#include "native/role/GameRole.h"

namespace {

// The order of the list, which isn't numeric: 134 stands before 130.
constexpr int LIST_ORDER[]{120, 121, 122, 123, 124, 125, 126, 127, 128, 129, 134, 130, 131, 132, 133, 135};
constexpr int FIRST_FOR_ALL = 123;  // those before it belong to one job each,
constexpr int JOB_TITLES = 20;      // so far above its number
constexpr int HELD = 1;

// Titles 120 to 122 go with jobs 100 to 102, for example 121 - 20 = 101. From 123 on, every job
// passes.
bool jobCheck(int title) {
    return title >= FIRST_FOR_ALL || title - JOB_TITLES == role().mJob;
}

const PanelRow row = panelRow<CoolNamePanel>(resmng::COOL_NAME_INFO);

}  // namespace

CoolNamePanel::CoolNamePanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_Title_BG", "Button_CloseTitle"),
      rows_(view().get<engine::ListView>("ListView_Titles"), ui::LayoutView("interface/UI_TitleBtn").root()) {
    view().setText("Label_RoleName", role().mName);
    ui::figureIn(*view().get("Panel_model"))->showPower(false);
    NetSend::getGiftReward("getcoolnameinfo");
}

void CoolNamePanel::onReceiveServerData(const std::string &text) {
    resmng::LiteralValue states = resmng::unserialize(text);
    if (!states.isTable()) return;
    auto isHeld = [&states](int title) { return states[title].integer() == HELD; };
    titles_.clear();
    std::ranges::copy_if(LIST_ORDER, std::back_inserter(titles_), jobCheck);
    // Held titles move to the front, and both groups keep the order of LIST_ORDER. With 125 and
    // 130 held, these two come first and the job's own title third.
    std::stable_partition(titles_.begin(), titles_.end(), isHeld);

    rows_.fill(titles_.size(), [&](int i, const ui::LayoutView &row) {
        int title = titles_[size_t(i)];
        row.setText("Label_TitleDesc", data::propCoolName.find(title)->name);
        row.setVisible("ImageView_TitleFlag", isHeld(title));
        row.onQuietTap("Button_TitleBtn", [this, title] { clickCoolNameBtn(title); });
    });
    int worn = states["using"].integer();
    // Without a known worn title, the first one is taken if it is held, else 123. The list can't
    // be empty here, as the titles from 123 on pass for every job.
    if (!data::propCoolName.find(worn)) worn = isHeld(titles_.front()) ? titles_.front() : FIRST_FOR_ALL;
    // Only the first answer selects by itself, which sends a request. Later answers just redraw,
    // so they don't cause further requests.
    if (selected_ == 0) return clickCoolNameBtn(worn);
    showTitle(selected_);
    setNameStatus(isHeld(selected_));
}

void CoolNamePanel::clickCoolNameBtn(int title) {
    selected_ = title;
    showTitle(title);
    NetSend::getGiftReward("coolname" + std::to_string(title));
}

// Needs an id that propCoolName contains. The focus goes to the row whose entry in titles_ equals
// it, and all other rows lose it.
void CoolNamePanel::showTitle(int id) {
    for (int i = 0; i < rows_.count(); ++i) rows_.row(i).get("Button_TitleBtn")->setFocused(titles_[size_t(i)] == id);
    const data::HonourTitle &title = *data::propCoolName.find(id);
    view().setText("Label_ConditionDesc", title.desc);
    view().setText("Label_TitleBuff", title.add_title);
    view().setText("Label_BuffDesc", title.add_desc);
    view().setVisible("Panel_bonus", !title.add_title.empty());
    view().setPicture("ImageView_TitleImg", "#coolName" + std::to_string(id) + ".png");
}

// A status outside 0 to 2 leaves the label as it was.
void CoolNamePanel::setNameStatus(int status) {
    if (status < 0 || status > 2) return;
    view().setText("Label_StatusDesc", status == HELD ? "已获得" : "条件未满足");
    view().setColor("Label_StatusDesc", engine::Layout::color(status == HELD ? "good" : "bad"));
}
