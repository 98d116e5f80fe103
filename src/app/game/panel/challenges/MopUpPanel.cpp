/*
 * Collects the prize texts of successive mop-ups and shows each as a numbered row of item cells
 * with a line of currencies below or beside them. The constructor adds the first text through
 * addPrizeShow, and later ones may follow by the same way. Kind and copy stay fixed for the
 * window's life: they decide whether the mop-up can be repeated and which depot is opened.
 */
#include "app/game/panel/challenges/MopUpPanel.h"

#include <algorithm>

#include "app/game/panel/challenges/DepotPanel.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/ItemCell.h"
#include "app/ui/Panels.h"
#include "app/ui/Paying.h"
#include "native/net/Protocol.h"

using namespace resmng;

namespace {

// Matched by exact name: a prize found here goes into the text line, any other takes an item cell.
constexpr std::string_view CURRENCIES[]{"元宝", "经验", "绑定元宝", "绑定金币", "金币"};
constexpr int CELLS = 4;

// "金币&500&0" adds "金币x500" to the text. Entries with fewer than three fields are skipped, and so
// are items once four cells are taken.
void fillRow(const ui::LayoutView &row, int number, const std::string &prizes) {
    auto slot = [&row](int index) { return row.get("ImageView_item" + std::to_string(index + 1)); };
    std::string currencies;
    int cells = 0;
    for (const std::string &entry : split(prizes, ",")) {
        Fields prize(entry, "&");
        if (prize.count() < 3) continue;
        if (std::count(std::begin(CURRENCIES), std::end(CURRENCIES), prize.text(0))) {
            currencies += (currencies.empty() ? "" : ",") + prize.text(0) + "x" + prize.text(1);
        } else if (cells < CELLS) {
            ui::ItemView item = ui::itemNamed(prize.text(0), prize.big(1));
            item.bound = prize.num(2) > 0;
            // The count advances by what show returns, so an item that yields 0 leaves its cell to
            // the next one.
            cells += ui::cellIn(*slot(cells)).show(item);
        }
    }
    for (int i = 0; i < CELLS; ++i) slot(i)->setVisible(i < cells);
    row.setText("Label_SewwpListTime", "第" + std::to_string(number) + "次扫荡获得");
    row.setText("Label_list", currencies);
}

// The constructor wants the prizes, kind and copy singly, so the arguments are unpacked here.
const PanelRow row = panelRow<MopUpPanel>(MOPUP, {.make = [](FeaturePanel::CloseCallback close, const PanelArgs &args) {
                                              return std::make_shared<MopUpPanel>(std::move(close), args.text(0),
                                                                                  args.num(1), args.num(2));
                                          }});

}  // namespace

MopUpPanel::MopUpPanel(CloseCallback close, const std::string &prizes, int kind, int copyId)
    : Popup("interface/UI_UI_Sweep"),
      close_cb_(std::move(close)),
      rows_(view().get<engine::ListView>("ListView_listBox"), ui::LayoutView("interface/UI_UI_SweepList").root()) {
    bool ofRealm = kind == 0 && copyId == 0;
    view().onQuietTap("Button_CloseWin", [this] { leave(); });
    ui::onQuietPay(view(), "Button_1173453_0", [=] { NetSend::to_server(scriptmsg::c2s_mop_up, kind, copyId); });
    view().setActive("Button_1173453_0", !ofRealm);
    view().onQuietTap("Button_gotoWarehouse", [this, ofRealm] {
        openPanel(MOPUP_CANGKU, ofRealm ? MopUpCangkuPanel::SECRET_REALM : MopUpCangkuPanel::MOP_UP);
        if (ofRealm) leave();
    });
    addPrizeShow(prizes);
}

void MopUpPanel::addPrizeShow(const std::string &prizes) {
    // An empty text adds no row, so the window can open before there is a result and the numbering
    // stays unbroken.
    if (prizes.empty()) return;
    results_.push_back(prizes);
    rows_.fill(
        results_.size(), [this](int i, const ui::LayoutView &row) { fillRow(row, i + 1, results_[size_t(i)]); },
        ui::ScrollPlace::Bottom);
}

// The owner's callback, where there is one, takes the place of the popup's own close.
void MopUpPanel::leave() {
    close_cb_ ? close_cb_() : close();
}
