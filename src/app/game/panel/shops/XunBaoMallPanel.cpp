/*
 * Lists goods priced in points, one category at a time, and sends the exchanges that the player
 * asks for. A choice of category or a change of points leads to list(), which turns the category
 * into row ids and the ids into cells for the goods list. A cell's button goes to buy(), which
 * checks the points and then either sends the exchange at once or passes to upgrade(), where the
 * player picks the piece to give. The points are read anew from UserDataInfo wherever they are
 * needed, so no copy here can go stale.
 */
#include "app/game/panel/shops/XunBaoMallPanel.h"

#include "app/game/data/PropItem.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/ExchangeDialog.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/ItemCell.h"
#include "app/ui/ItemManager.h"
#include "app/ui/ItemName.h"
#include "app/ui/Panels.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

// A category lists runs of the table's rows, which begin ten apart behind its base.
struct Category {
    const char *button;
    // The two bases differ for Button_Cloth alone: 600 for men, 700 for women.
    int base, womensBase, runs;
    int length;  // of a run; 0: of the table
};
// Button_Weapon, for one, covers the ids 501 to 503, 511 to 513, 521 to 523 and 531 to 533, as far
// as the table reaches.
constexpr Category CATEGORIES[]{
    {"Button_WarriorEquip", 0, 0, 4, 0}, {"Button_MasterEquip", 100, 100, 4, 6}, {"Button_DaoEquip", 200, 200, 4, 6},
    {"Button_Weapon", 500, 500, 4, 3},   {"Button_Cloth", 600, 700, 4, 3},       {"Button_Stone", 800, 800, 1, 4},
};
constexpr int RUN_STEP = 10;

// The points record: a flag, the points, the server's name.
constexpr int POINTS = 1, SERVER = 2;

int points() {
    return info().xun_bao_ji_fen_info.num(POINTS);
}

// An item without a row gives an empty text. A level is named only where need is 0 and needlevel
// is above 0: needlevel 40 gives "等级：40", and other rows give "等级：不限".
std::string levelText(int typeId) {
    const data::PropItem *item = data::propItem.find(typeId);
    if (!item) return "";
    return "等级：" + (item->need == 0 && item->needlevel > 0 ? std::to_string(item->needlevel) : "不限");
}

// The position tells which bag piece is given; a plain purchase passes ui::NO_PIECE.
void sendExchange(int id, int position) {
    NetSend::getGiftReward("onExchangeXunBao_" + ui::exchangeCode(id, position));
}

const PanelRow row = panelRow<XunBaoMallPanel>(XUN_BAO_MALL_INFO);

}  // namespace

XunBaoMallPanel::XunBaoMallPanel(CloseCallback close)
    : XunBaoMallPanel(std::move(close), data::pointsMallOf(info().xun_bao_ji_fen_info.text(SERVER))) {}

// The panel keeps a reference to the mall, so the table must outlive it.
XunBaoMallPanel::XunBaoMallPanel(CloseCallback close, const data::PointsMall &mall)
    : FeaturePanel(std::move(close), "interface/UI_Shop_TreasureHunt_BG", "Button_CloseStoneShop"),
      mall_(mall),
      goods_(view().get<engine::ListView>("ListView_ShopList")) {
    goods_.rows().setEmptyText("暂无可兑换的物品");
    for (const Category &category : CATEGORIES) categories_.add(view().get(category.button), category.button);
    categories_.onSelect([this](int) { list(ui::ScrollPlace::Top); });
    // A category must be selected before updateJiFen() below, since list() looks up the selected
    // one.
    categories_.select(0);
    view().onTap("Button_GotoTreasureHunt", [this] {
        openPanel(QIBAO);
        // The bare name would mean the constructor's parameter, which has been moved from.
        this->close();
    });
    updateJiFen();
}

// The cells are rebuilt along with the label because their affordable state depends on the points.
void XunBaoMallPanel::updateJiFen() {
    view().setText("Label_StoneNum", info().xun_bao_ji_fen_info.text(POINTS));
    list(ui::ScrollPlace::Keep);
}

std::vector<int> XunBaoMallPanel::rowsOfCategory() const {
    const Category &category = CATEGORIES[categories_.selected()];
    const int rows = int(mall_.goods.size()), length = category.length ? category.length : rows;
    std::vector<int> ids;
    for (int run = 0; run < category.runs; ++run) {
        const int base = (role().mGender == SEX_MALE ? category.base : category.womensBase) + run * RUN_STEP;
        // Ids start at 1, hence base + 1. The cap at the table's size keeps list() from reading
        // past its end: with 712 rows, the run behind 710 gives 711 and 712 and drops 713.
        for (int id = base + 1; id <= std::min(base + length, rows); ++id) ids.push_back(id);
    }
    return ids;
}

void XunBaoMallPanel::list(ui::ScrollPlace place) {
    std::vector<ui::Goods> cells;
    for (int id : rowsOfCategory()) {
        const data::PointsExchange &row = mall_.goods[size_t(id - 1)];
        ui::ItemView item = ui::itemNamed(row.name);
        // A name that no item bears gives type 0, and such a cell gets no tips.
        if (const int typeId = item.typeId)
            item.tapped = [this, typeId] { ItemManager::showItemTips(*this, ItemManager::getLocalNetItem(typeId)); };
        cells.push_back({.item = item,
                         .name = row.name,
                         .priceTitle = "积分",
                         .price = std::to_string(row.price),
                         .affordable = points() >= row.price,
                         .button = "兑换",
                         .buy = [this, id] { buy(id); },
                         .remark = row.job + "  " + levelText(item.typeId)});
    }
    goods_.show(cells, place);
}

void XunBaoMallPanel::buy(int id) {
    const data::PointsExchange &row = mall_.goods[size_t(id - 1)];
    // The points are checked again at the tap, whatever the cell showed when it was drawn.
    if (points() < row.price) return FadeMsgPanel::show_common_msg("寻宝积分不足！");
    row.source.empty() ? sendExchange(id, ui::NO_PIECE) : upgrade(id, row);
}

// Pieces are matched by name, since the row names its source and gives no type id. Worn pieces
// don't count: with none in the bag, they merely change the message to a request to take them off.
void XunBaoMallPanel::upgrade(int id, const data::PointsExchange &row) {
    auto isSource = [&row](const NetItem &item) { return ui::itemName(item.mTypeID) == row.source; };
    const ui::Pieces pieces = ItemQuery::bag().where(isSource).items();
    if (pieces.empty()) {
        return FadeMsgPanel::show_common_msg(ItemQuery::worn().where(isSource).any()
                                                 ? "请将身上的" + row.source + "卸下到背包中再进行升级."
                                                 : "背包中至少需要一件" + row.source + "才能进行升级.");
    }
    // The builder borrows this call's locals, so it has to run before open() returns. The send
    // callback runs later and therefore holds its own copy of the id.
    upgrade_.open(*this, [&] {
        return std::make_shared<ui::ExchangeDialog>(
            ui::ExchangeDialog::Offer{.pieces = pieces,
                                      .result = ui::itemNamed(row.name).typeId,
                                      .cost = std::to_string(row.price) + "寻宝积分",
                                      .send = [id](int position) { sendExchange(id, position); }});
    });
}
