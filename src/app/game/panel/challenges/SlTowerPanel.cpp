/*
 * The lobby of the trial tower, where floors are entered, tokens bought, and the depot and shop
 * opened. The constructor builds the storeys once; setInfo then brings tokens, best wave and
 * ranking together and redraws what depends on them. max_level_, the best wave, decides which
 * floors enter() lets through, and ticket_num_ limits what addBuyDialog offers.
 */
#include "app/game/panel/challenges/SlTowerPanel.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/challenges/ChallengeChannel.h"
#include "app/game/panel/challenges/ChallengeTexts.h"
#include "app/game/panel/challenges/DepotPanel.h"
#include "app/game/panel/challenges/TowerFloors.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/CountDialog.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/OpenPanels.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"
#include "native/shared/SharedValues.h"

using namespace resmng;

namespace {

constexpr int MOST_TICKETS = 40, TICKET_PRICE = 20;

// The waves to be cleared before a floor opens: none for floor 1. For floor + 1 it gives the last
// wave of the floor itself.
int wavesBelow(int floor) {
    return (floor - 1) * WAVES_A_FLOOR;
}

void askForShop() {
    // Gives the job as 1, 2 or 3, with 1 for whatever is neither of the two named here; a level of
    // 55 with job 2 is sent as "2#55".
    int job = role().mJob == CARRER_FS ? 2 : role().mJob == CARRER_DS ? 3 : 1;
    challenge::send(challenge::TRIAL_TOWER, challenge::CHOICE,
                    std::to_string(job) + "#" + std::to_string(role().mLevel));
}

const PanelRow row = panelRow<SlTowerPanel>(SLZT_INFO);
const OpenedByAnswer question(SLZT_INFO, [] { challenge::send(challenge::TRIAL_TOWER, challenge::INFO); });

}  // namespace

SlTowerPanel::SlTowerPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_FB_Tower", "Button_CloseTower"),
      ranks_(view().get<engine::ListView>("ListView_rank"), ui::LayoutView("interface/UI_Tower_Ranklist").root()) {
    view().onQuietTap("Button_158309", [this] { addBuyDialog(); });
    view().onQuietTap("Button_slck", [] { openPanel(SLZT_BANK_INFO); });
    view().onQuietTap("Button_shop", askForShop);
    ranks_.setEmptyText("暂无排名");

    auto &tower = *view().get<engine::ListView>("ListView_wave");
    // The list runs downwards, so the top floor goes in first and the base last, while
    // stage_btn_list_ is ordered from floor 1 up. Scrolling to the bottom brings the lowest floors
    // into view.
    for (int floor = FLOORS; floor >= 1; --floor) {
        ui::LayoutView &storey = stage_btn_list_[size_t(floor - 1)];
        storey = appendTowerFloor(tower, floor, wavesBelow(floor) + 1);
        showTowerFloor(storey, true, 0);
        storey.onQuietTap("Button_enter", [this, floor] { enter(floor); });
    }
    tower.append(ui::LayoutView("interface/UI_Tower_Wave0").take());
    tower.scrollToBottom();
    setBankInfo();
}

void SlTowerPanel::setInfo(int tickets, int bestWave, const std::string &ranks) {
    // Keeps the number between 0 and 40, so the room worked out in addBuyDialog lies there too.
    ticket_num_ = std::clamp(tickets, 0, MOST_TICKETS);
    view().setText("Label_tickets_num", ticket_num_);
    view().setActive("Button_158309", ticket_num_ < MOST_TICKETS);
    view().setVisible("Label_158312", ticket_num_ == MOST_TICKETS);

    max_level_ = bestWave;
    // If a floor had 10 waves, a best wave of 15 would open floors 1 and 2, and only floor 1 would
    // get the 3 of a finished one.
    for (int floor = 1; floor <= FLOORS; ++floor)
        showTowerFloor(stage_btn_list_[size_t(floor - 1)], bestWave >= wavesBelow(floor),
                       bestWave >= wavesBelow(floor + 1) ? 3 : 0);
    showRanks(ranks);
    // The dialog stays open after a purchase and its maximum was fixed when it was made, so it has
    // to go once the number of tokens is new.
    add_dialog_.close();
}

// An empty entry keeps its place.
void SlTowerPanel::showRanks(const std::string &ranks) {
    std::vector<std::string> entries = challenge::namedRecords(ranks, ";", ',');
    // Holds the original positions of the entries that have text: "a,9;;b,7" gives two rows, with
    // ranks 1 and 3.
    std::vector<size_t> filled;
    for (size_t i = 0; i < entries.size(); ++i)
        if (!entries[i].empty()) filled.push_back(i);
    ranks_.fill(filled.size(), [&](int i, const ui::LayoutView &row) {
        challenge::NamedFields entry(entries[filled[size_t(i)]], ",", 2, 0);
        row.setText("Label_rank", int(filled[size_t(i)]) + 1);
        row.setText("Label_username", entry.text(0));
        row.setText("Label_wave", entry.text(1));
    });
}

void SlTowerPanel::setBankInfo() {
    view().setText("Label_158318", "( " + std::to_string(TRIAL_TOWER_DEPOT.items().stacks()) + " )");
}

void SlTowerPanel::enter(int floor) {
    // Before the first setInfo max_level_ is 0, which lets only floor 1 through.
    if (max_level_ < wavesBelow(floor)) return FadeMsgPanel::show_common_msg("您还不能进入这一层");
    NetSend::to_server(scriptmsg::c2s_slzt_enter, wavesBelow(floor));
}

void SlTowerPanel::addBuyDialog() {
    // With 37 tokens there is room for 3, so the dialog starts at 3, allows no more and asks 60.
    int room = MOST_TICKETS - ticket_num_;
    if (room <= 0) return FadeMsgPanel::show_simple_middle_msg("试练令牌已满，无需购买");
    add_dialog_.open(*this, [room] {
        return std::make_shared<ui::CountDialog>(ui::CountDialog::Question{
            .title = "请选择要购买的试练令牌数量",
            .start = room,
            .maximum = room,
            .price = [](int count) { return count * TICKET_PRICE; },
            .accept = [](int count) { NetSend::to_server(scriptmsg::c2s_slzt_addticket, count); },
            .staysOpen = true});
    });
}
