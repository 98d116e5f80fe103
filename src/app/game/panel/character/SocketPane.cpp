/*
 * Shows the gems inlaid at a worn position next to the gems in store, and asks the server to put
 * one in or take one out. The choice decides which: a chosen socket means removal, a chosen gem
 * means inlaying, and choose replaces both values together. refresh rebuilds the lists from the
 * user data, drops a gem that is gone and may preselect another, whereas a tap on a socket or a
 * gem just moves the marks. Sending a request clears the choice, and its outcome appears with a
 * later refresh.
 */
#include "app/game/panel/character/SocketPane.h"

#include <algorithm>

#include "app/game/data/Gems.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/model/WornSlots.h"
#include "app/game/panel/character/InlayTab.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/ItemManager.h"
#include "app/ui/ItemName.h"
#include "app/ui/Paying.h"
#include "app/ui/ShowRuleManager.h"
#include "engine/ui/Layout.h"

using namespace resmng;

namespace {

constexpr const char *SOCKET_CELLS[]{"KongWei_1_0", "KongWei_2", "KongWei_3", "KongWei_4"};
constexpr int GEM_COLUMNS = 5, FEWEST_CELLS = 10;
constexpr float GEM_PITCH = 90;

// The comparison is strict, so the headdress itself is left out. The order of WORN_SLOTS is kept
// and becomes the order of the rows.
std::vector<WornSlot> socketedSlots() {
    std::vector<WornSlot> slots;
    std::ranges::copy_if(WORN_SLOTS, std::back_inserter(slots),
                         [](const WornSlot &slot) { return slot.position > ITEM_HEADDRESS_POSITION; });
    return slots;
}

// Callers index the result by socket number, so it must have an entry for each of the four
// sockets. An entry of 0 or less is an empty socket.
std::vector<int> gemsAt(int position) {
    auto sockets = info().xiangqian_list_.find(position);
    return get_xqitemid(sockets == info().xiangqian_list_.end() ? "" : sockets->second);
}

int emptySockets(int position) {
    return int(std::ranges::count_if(gemsAt(position), [](int gem) { return gem <= 0; }));
}

// An id without a row in the gem table has no colour and matches nothing, not even another such
// id.
bool sameColour(int gem, int other) {
    const data::InlayGem *first = data::xj_data.find(gem), *second = data::xj_data.find(other);
    return first && second && first->xqtype == second->xqtype;
}

void showPosition(const ui::LayoutView &row, const WornSlot &slot) {
    std::shared_ptr<NetItem> worn = ItemRef::at(slot.position).get();
    ui::cellIn(*row.get("ImageView_1810")).show({.item = worn, .gems = gemsAt(slot.position)});
    row.setText("Label_buwei", worn ? "" : slot.label);
    row.setText("Label_StrenLevel", emptySockets(slot.position));
    ui::showItemName(row, "Label_ItemName", worn ? worn->mTypeID : 0, "未激活");
    if (!worn) row.setColor("Label_ItemName", engine::Layout::color("bad"));
}

// The meaning of the three numbers depends on the action: xjxq takes the worn position, the gem's
// place in the store and its type; xjzc takes the worn position, the inlaid gem's type and 0.
void request(const char *action, int first, int second, int third) {
    NetSend::GetPanelActionInfo("basalt", "panelbasalt", action,
                                {{std::to_string(first), std::to_string(second), std::to_string(third)}});
}

}  // namespace

SocketPane::SocketPane(engine::ListView *list)
    : RoleTab("interface/UI_XiangqQian_XQ"),
      positions_(list, ui::LayoutView("interface/UI_XiangQian_ItemElement").root()),
      bao_shi_icon_list(view().get("ScrollView_167639"), GEM_COLUMNS, GEM_PITCH),
      position_(ITEM_WEAPON_POSITION) {
    // The cells are looked up once and kept as plain pointers into the layout, which the base
    // class holds. SOCKET_CELLS needs a name for each of them.
    for (size_t i = 0; i < sockets_.size(); ++i) sockets_[i] = &ui::cellIn(*view().get(SOCKET_CELLS[i]));
    ui::onQuietPay(view(), "Button_XQ", [this] { inlayOrRemove(); });
    view().onQuietTap("Button_QC", [this] { showAttributes(); });
    view().onQuietTap("Button_XQBrief", [this] { ShowRuleManager::show(*this, "inlay"); });
}

void SocketPane::refresh() {
    showPositions();
    showSockets();
    // Has to come before preselect, which searches gems_ for an offer.
    showGems();
    // The chosen stack may have been used up since. It's dropped first, so that the next line sees
    // an empty choice and can make a new one.
    if (!gem_.exists()) gem_ = {};
    if (socket_ == NO_SOCKET && !gem_.typeId) preselect();
    showChoice();
}

void SocketPane::showPositions() {
    std::vector<WornSlot> slots = socketedSlots();
    positions_.fill(slots.size(), [&](int i, const ui::LayoutView &row) {
        showPosition(row, slots[size_t(i)]);
        // The position is copied into the handler because slots is gone when this method returns.
        ui::onQuietTap(row.root(), [this, position = slots[size_t(i)].position] { selectPosition(position); });
    });
    positions_.select(int(std::ranges::find(slots, position_, &WornSlot::position) - slots.begin()));
}

void SocketPane::showSockets() {
    std::vector<int> gems = gemsAt(position_);
    for (size_t i = 0; i < sockets_.size(); ++i) {
        sockets_[i]->show({.typeId = gems[i]});
        ui::showItemName(view(), "Label_socket" + std::to_string(i + 1), gems[i], "未镶嵌");
        if (gems[i] > 0) ui::onQuietTap(sockets_[i], [this, i] { choose(int(i)); });
    }
    view().setText("Label_position", wornSlotAt(position_)->label);
}

// The best first.
void SocketPane::showGems() {
    ItemQuery::Items stacks = gemStore().items();
    // Best means the highest type id. The stable sort leaves stacks of one type in the order of
    // the store.
    std::ranges::stable_sort(stacks, std::greater(), &NetItem::mTypeID);
    gems_.clear();
    // gems_ gets the same order as the cells, because showChoice uses an index in it as the number
    // of a cell.
    for (const auto &stack : stacks) gems_.emplace_back(*stack);
    // Short stocks are padded with blank cells: 3 stacks make 10 cells, 12 stacks make 12.
    bao_shi_icon_list.fill(std::max<size_t>(stacks.size(), FEWEST_CELLS), [&](int i, ui::ItemCell &cell) {
        bool held = size_t(i) < stacks.size();
        cell.setName(held ? "Cell_gem" + std::to_string(i + 1) : "");
        if (!held) return;
        cell.show({.item = stacks[size_t(i)]});
        ui::onQuietTap(&cell, [this, gem = gems_[size_t(i)]] { choose(NO_SOCKET, gem); });
    });
}

void SocketPane::showChoice() {
    for (int i = 0; i < SOCKETS; ++i) sockets_[size_t(i)]->setSelected(i == socket_);
    auto chosen = std::ranges::find(gems_, gem_);
    // -1 stands for no mark, as when a socket or nothing at all is chosen.
    bao_shi_icon_list.select(chosen == gems_.end() ? -1 : int(chosen - gems_.begin()));
    view().setText("Label_53937", socket_ == NO_SOCKET ? "镶  嵌" : "拆  除");
}

void SocketPane::selectPosition(int position) {
    bool other = std::exchange(position_, position) != position;
    showPositions();
    showSockets();
    // Tapping the position that is already selected keeps the choice; just a change of position
    // makes a new one.
    if (other) preselect();
    showChoice();
}

// The gem defaults to none, so choosing a socket drops the gem, and choose(NO_SOCKET) alone clears
// both.
void SocketPane::choose(int socket, ItemRef gem) {
    socket_ = socket;
    gem_ = gem;
    showChoice();
}

// On a position that has gems: who was taking them out goes on with the next one, anybody else is offered the best gem
// of a colour that it lacks.
void SocketPane::preselect() {
    // This test also guards the loop below, which would never end if all four sockets were empty.
    if (emptySockets(position_) == SOCKETS) return;
    std::vector<int> inlaid = gemsAt(position_);
    // A chosen socket that holds a gem stays chosen. From an empty one the search moves on and
    // wraps round: after socket 3 comes socket 0.
    if (socket_ != NO_SOCKET) {
        while (inlaid[size_t(socket_)] <= 0) socket_ = (socket_ + 1) % SOCKETS;
        return;
    }
    auto fits = [&](const ItemRef &gem) {
        return std::ranges::none_of(inlaid, [&](int other) { return sameColour(gem.typeId, other); });
    };
    // gems_ is sorted with the best first, so the first that fits is the best that fits. If none
    // does, gem_ stays as it was.
    if (auto gem = std::ranges::find_if(gems_, fits); gem != gems_.end()) gem_ = *gem;
}

void SocketPane::inlayOrRemove() {
    if (socket_ != NO_SOCKET) {
        // The socket is read again at the tap, as it may have been emptied since it was chosen;
        // then nothing is sent.
        if (int gem = gemsAt(position_)[size_t(socket_)]; gem > 0) request("xjzc", position_, gem, 0);
    } else if (gem_.exists()) {
        request("xjxq", position_, gem_.position, gem_.typeId);
    } else {
        return FadeMsgPanel::show_common_msg("请选择要镶嵌的宝石!");
    }
    // Clears the choice, so a second tap doesn't repeat the request.
    choose(NO_SOCKET);
}

void SocketPane::showAttributes() {
    int inlaid = socket_ == NO_SOCKET ? 0 : gemsAt(position_)[size_t(socket_)];
    // An inlaid gem is known by its type alone, so an item is made up locally for the tip. A gem
    // in the store has a real item.
    std::shared_ptr<NetItem> gem = inlaid > 0 ? ItemManager::getLocalNetItem(inlaid) : gem_.get();
    if (!gem) return FadeMsgPanel::show_common_msg("请选择要查看其属性的宝石");
    ItemManager::showItemTips(*this, gem, gem->mPosition);
}
