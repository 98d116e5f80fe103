/*
 * Shows either the players nearby or the items on the ground, and acts on the one that is chosen.
 * Opening the panel, a refresh and a change of tab all go through refresh(), which schedules a
 * delayed rebuild of the selected list. The rows remember ghost ids, and choose() looks the ghost
 * up again, because it may have gone since the row was drawn. An item makes the main character
 * walk to it, while a player becomes his aim.
 */
#include "app/game/panel/social/AroundPanel.h"

#include "app/game/data/PropItem.h"
#include "app/game/data/SimpleItem.h"
#include "app/game/model/Portraits.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/ItemKinds.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/ItemManager.h"
#include "app/ui/Later.h"
#include "app/ui/Panels.h"
#include "engine/ui/Layout.h"
#include "native/role/GameRole.h"
#include "native/world/GhostManager.h"
#include "native/world/ItemGhost.h"

using namespace resmng;

namespace {

constexpr int PLAYERS = 0, ITEMS = 1;
// Tags that tell the panel's delayed rebuild from its tap lock.
constexpr int REBUILD = 520, LOCK = 521;
constexpr double REBUILD_DELAY = 0.2, LOCK_TIME = 0.3;

// Colours that aren't here come last. 0 is that of what the tables don't know.
constexpr std::pair<int, int> COLOR_RANKS[]{{0xFFFF00, 5}, {0, 5},        {0x00FFFF, 4}, {0x3300FF, 3},
                                            {0x00FF00, 2}, {0xFF00FF, 1}, {0xEE00EE, 1}};

// An item on the ground, joined with its row in the item table for sorting and colouring. It
// doesn't own the ghost, so it serves within one rebuild and must not be kept.
struct GroundItem {
    const ItemGhost *ghost;
    int typeId = 0, color = 0;

    // The ghost's name leads to the type id, and that to the table's row. If either step fails,
    // typeId and color stay 0, and listItems() falls back to a plain background and text colour.
    explicit GroundItem(const ItemGhost &ghost) : ghost(&ghost) {
        const SimpleItem *named = simpleItem(ghost.mName);
        const data::PropItem *row = named ? data::propItem.find(named->type_id) : nullptr;
        typeId = row ? row->id : 0;
        color = row ? Quality2color(row->shape) : 0;
    }

    // The sort key, compared from left to right: equipment before other things and those before
    // medicine, then the colour's rank, then the type id. Equipment of colour 0x00FF00 gives {2,
    // 2, typeId} and so beats a medicine of colour 0xFFFF00 with {0, 5, typeId}.
    std::tuple<int, int, int> worth() const {
        const int category = isEquipMent(typeId) ? 2 : isMedicine(typeId) ? 0 : 1;
        const auto *rank = std::ranges::find(COLOR_RANKS, color, &std::pair<int, int>::first);
        return {category, rank == std::end(COLOR_RANKS) ? 0 : rank->second, typeId};
    }
};

const PanelRow row = panelRow<AroundPanel>(BOTTOM_AROUND_INFO);

}  // namespace

AroundPanel::AroundPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_AroundBoard"),
      players_(view().get<engine::ListView>("ListView_players"),
               ui::LayoutView("interface/UI_Around_PlayerList").root()),
      items_(view().get<engine::ListView>("ListView_list"), ui::LayoutView("interface/UI_Around_ItemList").root()) {
    tabs_.add(view().get("Button_player"), "players");
    tabs_.add(view().get("Button_item"), "items");
    // Selected before the handler is set, so the constructor starts no rebuild; show() asks for
    // the first one.
    tabs_.select(ITEMS);
    tabs_.onSelect([this](int) { refresh(); });
    players_.setEmptyText("附近没有其他玩家");
    items_.setEmptyText("地上没有物品");
}

void AroundPanel::refresh() {
    // The tab is read when the rebuild runs, not when it is asked for, so the list fits the tab
    // that is selected by then.
    auto rebuild = [this] {
        players_.list()->setActive(tabs_.selected() == PLAYERS);
        items_.list()->setActive(tabs_.selected() == ITEMS);
        tabs_.selected() == PLAYERS ? listPlayers() : listItems();
    };
    ui::laterOnce(*this, REBUILD_DELAY, rebuild, REBUILD);
}

// The filter works on a local copy of the list and leaves the manager's own alone. It drops ghosts
// of other types and those whose job has no text to show.
void AroundPanel::listPlayers() {
    GhostManager::Ghosts players = info().getGhostManager().getGhostPlayerList();
    std::erase_if(players, [](const auto &player) {
        return player->mType != GHOST_TYPE_PLAYER || !*getJob(player->mGhostJob).text;
    });
    players_.fill(players.size(), [&](int i, const ui::LayoutView &row) {
        const AliveGhost &player = *players[size_t(i)];
        row.setPicture("ImageView_head", "#" + portraitOf(player.mGhostJob, player.mGhostGender));
        row.setText("Label_username", player.mName);
        row.setText("Label_job", getJob(player.mGhostJob).text);
        row.setText("Label_lv", player.mLevel);
        row.onTap("Button_choice", [this, id = player.mID] { choose(id); });
    });
}

void AroundPanel::listItems() {
    std::vector<GroundItem> items;
    // The cast skips null entries and ghosts that aren't items.
    for (const auto &ghost : info().getGhostManager().getGhostItemList())
        if (auto *item = dynamic_cast<const ItemGhost *>(ghost.get())) items.emplace_back(*item);
    // Greatest worth first; the sort is stable, so items of equal worth keep their order and don't
    // swap places between rebuilds.
    std::ranges::stable_sort(items, std::greater(), &GroundItem::worth);

    auto fill = [&](int i, const ui::LayoutView &row) {
        const GroundItem &item = items[size_t(i)];
        row.setPicture("ImageView_item", item.typeId ? getItemBgName(item.color) : ItemManager::getItemBgRes());
        row.setPicture("ImageView_icon", "#" + ItemManager::iconName(item.ghost->m_iconID));
        row.setText("Label_itemname", item.ghost->mName);
        row.setColor("Label_itemname", item.typeId ? ui::qualityColor(item.color) : engine::Layout::color("text"));
        row.onTap("Button_choice", [this, id = item.ghost->mID] { choose(id); });
    };
    // The first fill starts at the top; later ones keep the place, so that items coming and going
    // don't scroll the list away from the player.
    items_.fill(items.size(), fill, std::exchange(first_in, false) ? ui::ScrollPlace::Top : ui::ScrollPlace::Keep);
}

void AroundPanel::choose(unsigned id) {
    // Further taps within 0.3 seconds are dropped, so a double tap gives one order.
    if (!ui::lockFor(*this, LOCK_TIME, LOCK)) return;
    std::shared_ptr<AliveGhost> ghost = info().getGhostManager().getGhostById(id);
    // The cast also yields null for a ghost that has gone, which the next line then catches. After
    // an item the panel stays open, so that the next one can be chosen.
    if (auto *item = dynamic_cast<const ItemGhost *>(ghost.get())) return role().startAutoMoveTo(*item);
    if (!ghost) return;
    role().changeTheAim(ghost);
    close();  // it would lie over whom it has chosen
}
