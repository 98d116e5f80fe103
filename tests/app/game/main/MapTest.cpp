// The small map and the large one: marks, and taps that walk.
#include <gtest/gtest.h>

#include "app/InTheWorld.h"
#include "app/game/main/MiniMapPanel.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FeaturePanel.h"
#include "native/net/Protocol.h"
#include "native/world/PixesMap.h"

using namespace entrance;
using namespace resmng;
using engine::Tour;
using engine::Vec2;

namespace {

// A world that knows two creatures and a way out on this map, and one more creature on v105. The
// packets come before the panel is opened, so the large map finds them when it builds its list.
struct OnTheMap : InTheWorld {
    OnTheMap() {
        receive(Packet::make(NetProtocol::cNotifyMapMiniNpc, 3, "v103", "铁匠", 20, 21, "v103", "灰狼 Lv:8", 30, 31,
                             "v105", "船夫", 22, 23));
        receive(Packet::make(NetProtocol::cNotifyMapConn, "v103", "v105", "卧龙岭", 100, 60, 12, 13, 2));
        hud().openPanel(MINI_MAP_INFO);
        stage.advance(1);
        sent();
    }
    // "" on this map, else the other one's id before it.
    std::string target() {
        // An empty m_targetMap means the walk ends on this map, and another pair of fields then
        // holds the goal. The space is added in both cases, hence " 40,41" here and "v105 22,23"
        // elsewhere.
        bool here = role().m_targetMap.empty();
        Tile tile =
            here ? Tile{role().m_nTargetX, role().m_nTargetY} : Tile{role().m_nTargetMapX, role().m_nTargetMapY};
        return role().m_targetMap + " " + std::to_string(tile.x) + "," + std::to_string(tile.y);
    }
};

}  // namespace

TEST(WorldMap, ATapWalksThereAndADragDoesNot) {
    OnTheMap game;
    auto *map = dynamic_cast<MiniMapPanel *>(Tour::find("Panel_map")->children().back().get());
    ASSERT_TRUE(map);
    Vec2 role = map->screenPoint(*map->convert_to_newPoint());
    // Width of one tile on the screen: the map's scaled width shared among its logical columns.
    float tile = map->get_content_size().width * map->get_scale() / float(game.info().getPixesMap()->mLogicWidth);

    auto touch = [&](Vec2 from, Vec2 to) {
        // Sets a known goal first, so a touch that orders no walk is seen by " 1,1" remaining.
        game.role().startAutoMoveTo(1, 1);
        game.stage.press(from);
        game.stage.move(to);
        game.stage.release(to);
        return game.target();
    };
    EXPECT_EQ(touch(role, role), " 40,41");
    // The character stands on 40,41, so ten tiles to the right is 50,41.
    EXPECT_EQ(touch(role + Vec2{tile * 10, 0}, role + Vec2{tile * 10, 0}), " 50,41");
    EXPECT_EQ(touch(role, role + Vec2{60, 0}), " 1,1");
}

TEST(WorldMap, RowsWalkAndTeleport) {
    // From the last row up, as the tour counts them.
    struct {
        const char *row, *name, *target;
    } cases[]{{"[0]", "传送门：卧龙岭", " 100,60"},
              {"[1]", "船夫", "v105 22,23"},
              {"[2]", "灰狼 Lv:8", " 30,31"},
              {"[3]", "铁匠", " 20,21"}};
    OnTheMap game;
    for (const auto &one : cases) {
        // The tap of the row before has closed the map, so it is opened again for each row.
        game.hud().openPanel(MINI_MAP_INFO);
        game.stage.advance(1);
        std::string button = std::string("Button_NPClist") + one.row;
        EXPECT_EQ(Tour::textOf(*Tour::find(button)), one.name);
        EXPECT_EQ(Tour::tap(button), "");
        EXPECT_EQ(game.target(), one.target) << one.name;
        game.stage.advance(1);
        EXPECT_FALSE(game.hud().getLayerTbl(MINI_MAP_INFO)) << "the way is free";
    }
}

TEST(SmallMap, MarksComeAndGoWithTheirActors) {
    InTheWorld game;
    MiniMapPanel map(MiniMapPanel::Hud);
    auto marks = [&] {
        // The marks are counted only after 61 updates, and no stage time passes meanwhile.
        for (int i = 0; i < 61; ++i) map.update_npc_marks();
        return map.children()[1]->children().size();
    };
    // One mark is there before anyone is met. The wolf and the player make it 3, and the wolf's
    // leaving brings it back to 2.
    EXPECT_EQ(marks(), 1u);
    game.receive(meet(WOLF, GHOST_TYPE_MONSTER, "狼", 42, 41));
    game.receive(meet(LIBAI, GHOST_TYPE_PLAYER, "杜甫", 43, 41));
    EXPECT_EQ(marks(), 3u);
    game.receive(Packet::make(NetProtocol::cNotifyMapBye, WOLF));
    EXPECT_EQ(marks(), 2u);
}
