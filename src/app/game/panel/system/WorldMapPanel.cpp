/*
 * Shows the current map, scaled to fill a scrolling frame, and a list of its NPCs and portals. The
 * constructor builds both: showMap() sets the scale and the touch handling, places() gathers the
 * entries and fillRow() wires each one to walking and teleporting. The backgrounds of the rows
 * stay hidden until show() slides them in one after another.
 */
#include "app/game/panel/system/WorldMapPanel.h"

#include "app/game/model/UserDataInfo.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/GoTo.h"
#include "app/ui/Later.h"
#include "app/ui/Panels.h"
#include "app/ui/Paying.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "native/role/GameRole.h"
#include "native/world/GhostManager.h"
#include "native/world/NetMap.h"

using engine::Touch;
using engine::Vec2;
using namespace resmng;

namespace {

constexpr float TAP = 5;  // points that a finger may move meanwhile
constexpr int BESIDE_PORTAL = 2, CLOSING = 1;
constexpr double SLIDE = 0.1, NEXT_ROW = 0.05, BLINK = 0.3, THEN_CLOSE = 0.1;
constexpr float SLIDE_WAY = 200;

const PanelRow row = panelRow<WorldMapPanel>(MINI_MAP_INFO);

}  // namespace

WorldMapPanel::WorldMapPanel(CloseCallback close) : FeaturePanel(std::move(close), "interface/UI_MapBoard") {
    view().onTap("Button_closemap", [this] { this->close(); });
    view().setText("Label_mapname", info().getNetMap().mName);
    showMap();

    ui::LayoutView rowTemplate("interface/UI_Map_NpcList");
    rows_ = ui::RowList(view().get<engine::ListView>("ListView_npclist"), rowTemplate.root());
    std::vector<Place> all = places();
    rows_.fill(all.size(), [&](int i, const ui::LayoutView &row) { fillRow(all[size_t(i)], row); });
}

// --- the map

// It covers its frame in both directions.
void WorldMapPanel::showMap() {
    scroll_ = view().get<engine::ScrollView>("Panel_map");
    miniMap_ = scroll_->add(std::make_shared<MiniMapPanel>(MiniMapPanel::World));
    engine::Size frame = scroll_->size(), map = miniMap_->get_content_size();
    // The larger ratio wins. A frame of 600 x 400 and a map of 300 x 100 give 2 and 4; at 4 the
    // map measures 1200 x 400, while 2 would leave half the height empty.
    float scale = std::max(frame.width / map.width, frame.height / map.height);
    miniMap_->set_scale(scale);
    scroll_->setInnerSize({map.width * scale, map.height * scale});
    scroll_->onTouch([this](const Touch &touch) {
        if (touch.phase != engine::TouchPhase::Ended) return;
        ui::playClick();
        Vec2 way = touch.end - touch.start;
        if (std::abs(way.x) <= TAP && std::abs(way.y) <= TAP) miniMap_->convert_to_worldmap_point(touch.end);
    });
    // Comes last, since it reads the inner size set above.
    scrollToRole();
}

void WorldMapPanel::scrollToRole() {
    auto role = miniMap_->convert_to_newPoint();
    if (!role) return;
    engine::Size frame = scroll_->size(), map = scroll_->innerSize();
    // Puts the role in the middle without showing anything beyond the map's edges. With a frame of
    // 400 and a map of 1000, a role at 700 gives -500, and one at 100 would give 100 and is held
    // at 0. The lower bound relies on showMap() having made the map cover the frame.
    auto offset = [](float frame, float map, float role) { return std::clamp(frame / 2 - role, frame - map, 0.f); };
    scroll_->setOffset({offset(frame.width, map.width, role->x), offset(frame.height, map.height, role->y)});
}

// --- the list

std::vector<WorldMapPanel::Place> WorldMapPanel::places() {
    std::vector<Place> places;
    const NetMap &map = info().getNetMap();
    for (const NetMapMiniNPC &npc : map.getMMiniNpc()) places.push_back({npc.mNpcName, npc.mMapID, {npc.mX, npc.mY}});
    for (const auto &ghost : info().getGhostManager().getGhostNpcList())
        if (ghost->mType == GHOST_TYPE_TRANSFROM)
            places.push_back({"传送门：" + ghost->mDespStr, map.mMap_ID, ghost->tile(), true});
    return places;
}

void WorldMapPanel::fillRow(const Place &place, const ui::LayoutView &row) {
    bool monsters = MiniMapPanel::isArea(place.name);
    row.setVisible("ImageView_listbg", false);  // until show()
    row.setText("Label_25929", place.name);
    row.setColor("Label_25929", engine::Layout::color(monsters ? "bad" : "good"));
    // The place is captured by value, because the constructor's list is gone by the time of a tap.
    row.onTap("Button_NPClist", [this, place, node = row.root()] { walkTo(place, *node); });
    auto teleport = [place] {
        // A portal at (50, 30) is approached at (52, 30), so the role arrives beside it and not on
        // it.
        Tile at = place.tile + Tile{place.portal ? BESIDE_PORTAL : 0, 0};
        ui::GoTo::teleport({place.map, at.x, at.y, place.portal ? "" : place.name}).go();
    };
    ui::onQuietPay(row, "Button_Directfly", teleport);
}

void WorldMapPanel::walkTo(const Place &place, engine::Node &row) {
    ui::setOut({place.map, place.tile.x, place.tile.y, place.portal ? "" : place.name});
    row.run(engine::blink(BLINK, 1));
    auto leave = [this] { close(); };
    // The wait of 0.3 + 0.1 = 0.4 seconds lets the blink finish before the panel goes.
    ui::laterOnce(*this, BLINK + THEN_CLOSE, leave, CLOSING);
}

void WorldMapPanel::show() {
    for (int i = 0; i < rows_.count(); ++i) {
        engine::Node *board = rows_.row(i).get("ImageView_listbg");
        if (!board) continue;
        board->setVisible(true);
        // Shifted at once and not when its turn comes, or the row would stand in its final place
        // during the delay. Row 4 starts after 0.2 seconds and arrives at 0.3.
        board->setShift({SLIDE_WAY, 0});
        board->run(engine::sequence(
            {engine::delay(NEXT_ROW * i), engine::tween(SLIDE, SLIDE_WAY, 0, [](engine::Node &node, float x) {
                 node.setShift({x, 0});
             })}));
    }
}
