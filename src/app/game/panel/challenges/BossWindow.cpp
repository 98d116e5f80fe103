/*
 * Runs the tabs and the unfolding rows that boss windows share. changeTag chooses the tab and
 * calls the derived class's fillTab, where listBosses can pass each boss through fillRow.
 * staysOnTab_ must be set before that call, because listBosses and showListAction read it: on the
 * same tab the scroll place and the unfolded row are kept, on another one the list starts anew. At
 * most one row is unfolded, and unfolded_ holds its index or -1.
 */
#include "app/game/panel/challenges/BossWindow.h"

#include <utility>

#include "app/game/panel/challenges/ChallengeTexts.h"
#include "app/ui/BossFigure.h"
#include "app/ui/ItemCell.h"
#include "app/ui/Later.h"
#include "app/ui/SlideIn.h"

namespace {

constexpr int DROP_CELLS = 12;
constexpr double SCROLL_TIME = 0.25;

std::string tabButton(int tab) {
    return "Button_Boss" + std::to_string(tab);
}

}  // namespace

// The tab is only noted here, as a virtual call from this constructor wouldn't reach the derived
// fillTab. The first filling of a noted tab takes a forced changeTag, because an unforced one
// finds it already chosen and returns.
BossWindow::BossWindow(CloseCallback close, int tab)
    : FeaturePanel(std::move(close), "interface/UI_Main_Boss", "Button_CloseBoss"),
      rows_(view().get<engine::ListView>("ListView_BossList"), ui::LayoutView("interface/UI_Boss_BossList").root()),
      tag_(std::clamp(tab, 0, TABS)) {
    for (int one = 1; one <= TABS; ++one) view().onTap(tabButton(one), [this, one] { changeTag(one); });
}

void BossWindow::changeTag(int tab, bool force) {
    // With tab 2 chosen, a forced call for tab 4 fills tab 2 again. Only when none is chosen does
    // the argument count.
    if (force && tag_ > 0) tab = tag_;
    // This comes before the early return, so a tap on the current tab sets its focus again.
    for (int one = 1; one <= TABS; ++one) view().get(tabButton(one))->setFocused(one == tab);
    if (std::exchange(tag_, tab) == tab && !force) return;
    // filled_ is what the list shows, tag_ what was chosen. They differ before the first filling,
    // which therefore counts as a change of tab.
    staysOnTab_ = std::exchange(filled_, tab) == tab;
    fillTab(tab);
}

void BossWindow::showListAction() {
    if (!staysOnTab_) ui::slideIn(rows_, {0, -200}, 0.15);
}

// --- a row

void BossWindow::fillRow(int index, const Shown &boss) {
    ui::LayoutView row = rows_.row(index);
    row.root()->setName(boss.name);
    row.setText("Label_bossname", boss.name);
    row.setText("Label_zone", boss.map);
    row.setPicture("Image_boss", "boss/" + std::to_string(boss.look) + ".png");
    for (const char *state : {"Label_zonetitle_0_0_1", "Label_zonetitle_0_1_1", "ImageView_flag", "Label_370881"})
        row.setVisible(state, false);
    // A countdown left running would go on writing into the label. showReturn starts a new one
    // where it is needed.
    ui::stopCountdown(*row.get<engine::Label>("Label_370881"));
    showLair(row, boss.picture);
    showDrops(boss.drops, DROP_CELLS, ui::CountStyle::Plain, [&row](int number) {
        // Numbers have two digits in the layout: "ImageView_drop07", "ImageView_drop12".
        return row.get((number < 10 ? "ImageView_drop0" : "ImageView_drop") + std::to_string(number));
    });
    row.onQuietTap("Button_list", [this, index, look = boss.look] { toggle(index, look); });
}

void BossWindow::showLair(const ui::LayoutView &place, const std::string &picture) {
    if (picture.empty()) return;
    place.setPicture("ImageView_zonebg", "interface/big_pucture/" + picture);
    releaseAtEnd("interface/big_pucture/" + picture);
}

void BossWindow::showDrops(const std::vector<data::NamedPrize> &drops, int cells, ui::CountStyle style,
                           const std::function<engine::Widget *(int)> &cell) {
    for (size_t i = 0; i < size_t(cells); ++i) {
        // Cells beyond the last drop get an empty view, which replaces what they held; drops
        // beyond the last cell are left out.
        ui::ItemView item = i < drops.size() ? ui::itemNamed(drops[i].name, drops[i].count) : ui::ItemView{};
        item.count = style;
        ui::cellIn(*cell(int(i) + 1)).show(item);
    }
}

void BossWindow::showReturn(const ui::LayoutView &row, double seconds, const std::function<void()> &up) {
    row.setVisible("ImageView_flag", seconds <= 0);
    row.setVisible("Label_370881", seconds > 0);
    if (seconds > 0) {
        // The end calls this method once more with 0 seconds, which shows the mark and calls `up`.
        // Row and callback are copied because they must outlast this call.
        auto end = [row, up] { showReturn(row, 0, up); };
        ui::countdown(*row.get<engine::Label>("Label_370881"), seconds, end, challenge::hoursText);
    } else if (up) {
        up();
    }
}

// --- unfolding

void BossWindow::toggle(int index, int look) {
    // Read before foldUp, which resets the index to -1.
    bool wasUnfolded = unfolded_ == index;
    foldUp();
    if (wasUnfolded) return;
    unfolded_ = index;
    ui::LayoutView row = rows_.row(index);
    row.setVisible("Panel_cover", true);
    ui::BossFigure::showIn(*row.get("Panel_figure"), look);

    // All of it comes into sight.
    engine::ListView &list = *rows_.list();
    // The cover has just become visible, so the sizes read below need a new layout first.
    list.layOut();
    // The rows above are folded, so their button's height is enough. With rows of 90, a gap of 10
    // and a range of 600, index 3 lies at 300, which is 50 percent.
    float above = float(index) * (row.get("Button_list")->size().height + list.gap());
    float range = list.innerSize().height - list.size().height;
    if (range > 0) list.scrollToPercent(100 * above / range, SCROLL_TIME, true);
}

void BossWindow::foldUp() {
    // The index is cleared in the same step, so a second call finds no row and ends at the test.
    ui::LayoutView row = rows_.row(std::exchange(unfolded_, -1));
    if (!row) return;
    row.setVisible("Panel_cover", false);
    ui::BossFigure::showIn(*row.get("Panel_figure"), 0);
}
