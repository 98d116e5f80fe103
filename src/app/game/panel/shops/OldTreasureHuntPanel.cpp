/*
 * Swaps one page in and out of a fixed frame: a prize board for treasures, another for rings, or
 * the depot. changTag() tears down the old page, builds the new one and ends with refresh(), so
 * every tab starts with current numbers. The prizes come from the shared TreasureHuntState; show()
 * asks the server for a list, and update_items() redraws the board from the state if its tab is
 * still chosen.
 */
#include "app/game/panel/shops/OldTreasureHuntPanel.h"

#include "app/game/model/ChanceState.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/shops/DrawLog.h"
#include "app/game/panel/shops/Showing.h"
#include "app/game/panel/shops/TreasureCangKU.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Guide.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FrameEffect.h"
#include "app/ui/Hud.h"
#include "app/ui/Paying.h"
#include "app/ui/UnlistedPanels.h"
#include "engine/ui/ListView.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

constexpr int CELLS = 19;
constexpr int RING_DRAW_PRICE = 500;
struct Draw {
    int times;
    const char *button, *price;
};
constexpr Draw DRAWS[]{
    {1, "Button_Hunt_1", "Label_66598"}, {5, "Button_Hunt_5", "Label_66599"}, {10, "Button_Hunt_10", "Label_66600"}};
constexpr ui::FrameEffect BLINK{"itemblink", "blink%d.png", 1, 5, 0.05};

// The layout counts its cells from 1: index 0 is ImageView_Item_1, index 18 is ImageView_Item_19.
engine::Widget &cellOf(const ui::LayoutView &board, int index) {
    return *board.get("ImageView_Item_" + std::to_string(index + 1));
}

const PanelRow row = unlistedPanelRow<OldTreasureHuntPanel>("OldTreasureHuntPanel");
const PanelRow frameRow = unlistedPanelRow<TreasureHunt>("TreasureHunt");

}  // namespace

OldTreasureHuntPanel::OldTreasureHuntPanel(CloseCallback close) : TreasureHunt(std::move(close)) {
    // The order must match enum Tab, because the handler casts the tab's index straight to it.
    for (const char *button : {"Button_hunt", "Button_ck", "Button_hunt_ring"}) tabs_.add(view().get(button), button);
    tabs_.onSelect([this](int tab) { changTag(Tab(tab)); });
    // Chosen after the handler is set, so that this first choice builds the treasure board; until
    // then page_ has no layout.
    tabs_.select(TREASURES);
    // Field 0 switches the display of points on, field 1 holds the points that refresh() writes.
    const bool showsPoints = info().xun_bao_ji_fen_info.num(0) == 1;
    for (const char *label : {"Label_HuntPoint", "Label_157024"}) view().setVisible(label, showsPoints);
    if (ui::Hud *hud = ui::Hud::current()) hud->updateNtips(0, TREASURE_INFO);
}

void OldTreasureHuntPanel::show() {
    NetSend::addGetLotteryList();
    showGuide(TREASURE_INFO);
}

void OldTreasureHuntPanel::refresh() {
    view().setText("Label_OwnedGold", role().mVCoin);
    view().setText("Label_HuntPoint", info().xun_bao_ji_fen_info.text(1));
    // Beyond this point page_ must be the depot's layout, which is so only while depot_ is set.
    if (!depot_) return;
    depot_->updateListView();
    page_.setText("Label_WareHouseHold", "(" + std::to_string(treasureDepot().stacks()) + "/" +
                                             std::to_string(ITEM_TREASURE_DEPOT_SIZE) + ")");
}

void OldTreasureHuntPanel::changTag(Tab tab) {
    engine::Widget *host = view().get("ImageView_rightbg");
    // The depot works on a widget of the old page, so it goes before that page is removed.
    depot_.reset();
    host->removeAllChildren();
    page_ = ui::LayoutView(tab == DEPOT ? "interface/UI_TreasureHunt_CK" : "interface/UI_TreasureHunt");
    page_.root()->align({0, 0}, {0, 0});
    // The host takes over the page's widgets, while page_ stays in use for finding them by name.
    host->add(page_.take());
    tab == DEPOT ? addDepot() : addBoard(tab);
    refresh();
}

void OldTreasureHuntPanel::addBoard(Tab board) {
    for (const Draw &draw : DRAWS) {
        // Only the ring board writes its prices, 500 a draw: 500, 2500 and 5000. The treasure
        // board keeps the texts of its layout.
        if (board == RINGS) page_.setText(draw.price, std::to_string(draw.times * RING_DRAW_PRICE) + "元宝");
        ui::onPay(page_, draw.button, [board, times = draw.times] {
            if (board == TREASURES) return NetSend::addLotteryTimes(times);
            NetSend::to_server(scriptmsg::c2s_specialring_lottery, times);
        });
    }
    update_items(board);
}

void OldTreasureHuntPanel::update_items(Tab board) {
    // A list that comes for a board not on view is skipped here. It is read from the state when
    // addBoard() builds that board, at which time the tab is already selected.
    if (tabs_.selected() != board) return;
    const TreasureHuntState &state = stateOf<TreasureHuntState>();
    const std::vector<Gift> &prizes = board == TREASURES ? state.lottery_list_ : state.sp_ring_lottery_list_;
    for (int i = 0; i < CELLS; ++i) {
        engine::Widget &slot = cellOf(page_, i);
        slot.removeAllChildren();
        // A list shorter than 19 leaves an empty Gift for the remaining cells. Where the cell
        // shows nothing, the sparkle and the blink are left out too.
        const Gift prize = size_t(i) < prizes.size() ? prizes[size_t(i)] : Gift{};
        if (!ui::cellIn(slot).show({.typeId = prize.type_id, .number = prize.num, .count = ui::CountStyle::Long}))
            continue;
        shops::addSparkle(slot);
        slot.add(BLINK.once());
    }
}

void OldTreasureHuntPanel::addDepot() {
    depot_.emplace(page_.get("ScrollView_TreasureWareHouse"));
    showDrawLog(*page_.get<engine::ListView>("ScrollView_Treasurerlist"), LogOrder::OldestFirst);
    page_.onTap("Button_PutIntoBag", [this] { depot_->moveToBagBat(1); });
}
