/*
 * Draws the warehouse, its log and the part of the bag that can be donated, and hands the player's
 * taps to store_. Answers come back through updateData2, which redraws first and then lets the
 * store carry on with its next request. page_ is the page the player is on, and the lists are
 * built from the item map on each redraw. The log takes its own way, from showTab to updateData3.
 */
#include "app/game/panel/social/GuildWareHousePanel.h"

#include "app/game/data/PropItem.h"
#include "app/game/model/ChatMarkup.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/items/Worth.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/ItemManager.h"
#include "app/ui/Question.h"
#include "app/ui/ShowRuleManager.h"
#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ListView.h"
#include "native/items/NetItem.h"
#include "native/role/GameRole.h"

using namespace resmng;
using std::to_string;

namespace {

// These follow the order in which the constructor adds the tabs.
constexpr int PIECES = 0, LOG = 1;  // tabs
constexpr int COLUMNS = 5, LOG_PAGE = 0;
constexpr int TIP_DONATE = 15, TIP_TAKE = 16, TIP_TAKE_OR_DESTROY = 17;
constexpr int64_t MINUTE = 60, HOUR = 3600, DAY = 86'400, KEEPING_TIME = 3 * DAY;

// One question for all, so what is outstanding stays.
ItemQuery::Items givenAtOnce() {
    return GuildStore::getItem().where([](const NetItem &item) { return !Worth(item).isOutstanding(); }).items();
}

std::string donationText() {
    const size_t pieces = givenAtOnce().size();
    return pieces > 0 ? "确定把背包里的" + to_string(pieces) + "件装备全部捐献给行会吗？" : "";
}

}  // namespace

GuildWareHousePanel::GuildWareHousePanel(GuildPanel &window)
    : GuildPage(window, "interface/UI_Guild_CK"),
      stored_(view().get("Panel_CKlist"), COLUMNS),
      bag_(view().get("ScrollView_baglist"), COLUMNS) {
    tabs_.add(view().get("Button_donation_CK"), "pieces");
    tabs_.add(view().get("Button_donation_log"), "log");
    tabs_.onSelect([this](int tab) { showTab(tab); });
    view().get("Button_bag")->setFocused(true);
    view().onTap("Button_bag", [this] { updateBagListView(); });
    view().onTap("Button_left", [this] { turn(-1); });
    view().onTap("Button_right", [this] { turn(1); });
    view().onTap("Button_donation_all", [this] {
        // With eight pieces to give, three of them outstanding, the toast appears and the question
        // speaks of five. The three can still be given singly from the bag list.
        if (givenAtOnce().size() < GuildStore::getItem().items().size())
            FadeMsgPanel::show_common_msg("强化、培养过或比身上更好的装备已保留");
        // The pieces are gathered again when the player agrees, so what is given is what the bag
        // holds then.
        ui::confirmThen(*this, donationText, [this] { store_.donate(givenAtOnce()); });
    });
    view().onTap("Button_brief", [this] { ShowRuleManager::show(*this, "hanghuicangku"); });
    for (const char *filter : {"CheckBox_vocation", "CheckBox_exchange"})
        view().get<engine::CheckBox>(filter)->onChange([this](bool) { updateCangkuListView(); });

    // The page label is drawn from this shared value, which may still hold the page of an earlier
    // visit. It has to be set before the refresh below.
    info().guild_cur_page_ = page_;
    store_.askForPage(page_);
    tabs_.select(PIECES);
    refresh();
}

void GuildWareHousePanel::refresh() {
    updateData();
    updateCangkuListView();
    updateBagListView();
}

void GuildWareHousePanel::showTab(int tab) {
    for (const char *part : {"Panel_CKlist", "ImageView_fg1", "ImageView_page"}) view().setVisible(part, tab == PIECES);
    view().setActive("ListView_loglist", tab == LOG);
    view().setVisible("Label_noLog", false);
    // The log is asked for each time its tab is selected. The "no log" label stays hidden until
    // updateData3 knows whether there are lines.
    if (tab == LOG) NetSend::GetGuildCangku(LOG_PAGE);
}

// page_ moves at once, but the cells are redrawn only when something calls for it, such as the
// page's arrival in updateData2. A step from page 1 to 0 or from 15 to 16 sends nothing.
void GuildWareHousePanel::turn(int step) {
    if (page_ + step < 1 || page_ + step > GuildStore::PAGES) return;
    page_ += step;
    store_.askForPage(page_);
}

void GuildWareHousePanel::updateData() {
    view().setText("Label_donation_num", info().guild_gongxian_);
    view().setText("Label_page", to_string(info().guild_cur_page_) + "/" + to_string(GuildStore::PAGES));
    view().setText("Label_CKnum", to_string(info().guild_total_num_) + "/" + to_string(ITEM_GUILD_CANGKU_SIZE));
    view().setText("Label_build_num", ownGuild() ? ownGuild()->mBuild : 0);
    // The arrows follow page_, the page asked for, while the label shows guild_cur_page_. The two
    // can differ until the answer is in.
    view().setBright("Button_left", page_ > 1);
    view().setBright("Button_right", page_ < GuildStore::PAGES);
}

void GuildWareHousePanel::updateData2(int page) {
    // A 0 leaves the player on the same page. A page that the store fetched for a donation also
    // becomes the one on show.
    if (page > 0) page_ = std::min(page, GuildStore::PAGES);
    refresh();
    // This comes last because it may start the next pass of a donation, which relies on the map as
    // it now stands.
    store_.pageEnded(page);
}

void GuildWareHousePanel::updateData3() {
    auto *list = view().get<engine::ListView>("ListView_loglist");
    list->clear();
    for (const std::string &record : info().guild_log_tbl_) {
        const std::string line = guildLogLine(record);
        // Records that give no text are left out, which is why the label below goes by the lines
        // in the list and not by the size of the log.
        if (line.empty()) continue;
        list->append(std::make_shared<engine::Label>(line, 20, engine::Layout::color("text")))
            ->setArea({list->size().width, 0});
    }
    // The answer may come after the player has gone back to the pieces, so the tab is checked too.
    view().setVisible("Label_noLog", tabs_.selected() == LOG && list->count() == 0);
}

// A page is shown packed from its first cell.
void GuildWareHousePanel::updateCangkuListView() {
    const bool ownJob = view().get<engine::CheckBox>("CheckBox_vocation")->selected();
    const bool affordable = view().get<engine::CheckBox>("CheckBox_exchange")->selected();
    auto wanted = [ownJob, affordable](const NetItem &item) {
        const data::PropItem *row = data::propItem.find(item.mTypeID);
        if (!row || row->gongxian <= 0) return false;
        // needjob counts from 1 while the job constants start at CARRER_ZS: 1 stands for CARRER_ZS
        // itself, 2 for the value after it.
        return (!ownJob || row->needjob + CARRER_ZS - 1 == role().mJob) &&
               (!affordable || row->gongxian <= info().guild_gongxian_);
    };
    // The filters work within the current page only. If seven of its pieces pass, cells 0 to 6
    // show them and the other thirteen get none.
    const ItemQuery::Items items = GuildStore::page(page_).where(wanted).items();
    stored_.fill(GuildStore::PAGE_SIZE, [&](int i, ui::ItemCell &cell) {
        cell.setName("Cell_" + to_string(i));
        if (size_t(i) < items.size()) cell.show(storedPiece(items[size_t(i)]));
    });
}

ui::ItemView GuildWareHousePanel::storedPiece(const std::shared_ptr<NetItem> &item) {
    // The callbacks keep a reference by value and not the item, since the piece may be gone by the
    // time the player taps. The store checks that it still exists.
    const ItemRef piece(*item);
    auto takeOut = [this, piece] {
        store_.takeOut(piece);
        ItemManager::clearItemTips();
    };
    return {.item = item,
            .stars = true,
            .tip = isGuildOfficer() ? TIP_TAKE_OR_DESTROY : TIP_TAKE,
            .exchanged = takeOut,
            .destroyed = [this, piece] { askToDestroy(piece); }};
}

void GuildWareHousePanel::updateBagListView() {
    std::vector<ui::ItemView> cells;
    // Outstanding pieces are listed here as well, unlike in givenAtOnce; each goes singly through
    // partWith.
    for (const std::shared_ptr<NetItem> &item : GuildStore::getItem().items()) {
        auto donate = [this, piece = ItemRef(*item)] {
            partWith(*this, data::Parting::Donation, {&piece, 1},
                     [this](const ItemRef &piece) { store_.donate({piece.get()}); });
            ItemManager::clearItemTips();
        };
        cells.push_back({.item = item, .stars = true, .tip = TIP_DONATE, .exchanged = donate});
    }
    bag_.fill(cells);
    view().setVisible("Label_none", cells.empty());
}

void GuildWareHousePanel::askToDestroy(const ItemRef &piece) {
    // The title is checked again because it may have changed since the tip was built.
    if (!isGuildOfficer()) return FadeMsgPanel::show_common_msg("权限不足,只有会长或者长老可销毁该装备");
    const int64_t left = piece.created + KEEPING_TIME - engine::Engine::get().clock().epochSeconds();
    // A piece made 100,000 seconds ago has 159,200 of its 259,200 left, shown as 1 day, 20 hours
    // and 13 minutes. The upper bound leaves out a creation time that lies ahead of the clock.
    if (left > 0 && left <= KEEPING_TIME) {
        return FadeMsgPanel::show_common_msg(to_string(left / DAY) + "天" + to_string(left % DAY / HOUR) + "小时" +
                                             to_string(left % HOUR / MINUTE) + "分后才可摧毁该装备");
    }
    ItemManager::clearItemTips();
    ui::confirmThen(*this, "销毁后该装备无法进行恢复，是否确定？", [this, piece] { store_.destroy(piece); });
}

// The numbers are read from the right: a name may hold the separator.
std::string guildLogLine(const std::string &record) {
    const Fields fields(record, "_");
    const int64_t points = fields.num(-2);
    const data::PropItem *item = data::propItem.find(fields.num(-1));
    if (fields.count() < 3 || points == 0 || !item) return "";
    // The length of both numbers and their two separators. For "a_b_50_1234" that is 2 + 4 + 2 = 8
    // of 11 characters, which leaves the name "a_b". The check for three fields above keeps the
    // subtraction from going below zero.
    const size_t numbers = fields.text(-2).size() + fields.text(-1).size() + 2;
    const std::string name = ChatMarkup::oneLine(record.substr(0, record.size() - numbers));
    if (points > 0) return name + "捐献" + item->name + "获得" + to_string(points) + "点贡献值";
    // Negative points were spent on a piece, so the sign is turned for the text.
    return name + "消耗" + to_string(-points) + "点贡献值获得了" + item->name;
}
