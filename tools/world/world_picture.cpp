// Takes pictures of a map with actors on it: world_picture OUT.png MAP X Y [--size WxH]
// [--cast crowd|poses|fight|none] [--after SECONDS]
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <cstring>

#include "engine/graphics/Renderer.h"
#include "native/world/StateInfo.h"
#include "tools/world/WorldStage.h"

using namespace resmng;

namespace {

// Reads the options, builds a stage around the given tile, fills it with one of the casts and lets
// it run for a while before the picture is taken. The casts place their actors relative to the
// hero's tile and derive looks and directions from loop counters, without chance, so a cast asks
// for the same actors each time. Two timings are printed along the way: one for the run with the
// cast's first frames, one for frames in which no time passes.
struct Options {
    int width = 960, height = 640;
    std::string cast = "crowd";
    double after = 0.5;
};

const char *NAMES[] = {"林间清风", "小桥流水", "半夏", "云深处", "长安某",
                       "月下独酌", "一剑霜寒", "青衫", "晚来秋", "踏雪寻梅"};

void crowd(WorldStage &stage, Tile at) {
    const int clothes[] = {5, 9, 16, 20, 27, 31, 1006, 1011, 1018, 1029},
              weapons[] = {13, 20, 30, 38, 45, 52, 15, 24, 33, 50};
    for (int i = 0; i < 22; ++i) {
        // Steps of 7 in 17 columns and 5 in 12 rows scatter the players without putting two on one
        // tile: the pairs would repeat only after 204. For i = 3 the offsets are 21 % 17 - 8 = -4
        // and 15 % 12 - 6 = -3.
        Tile tile{at.x - 8 + i * 7 % 17, at.y - 6 + i * 5 % 12};
        // A skipped player isn't replaced, so there may be fewer than 22. The others keep their
        // looks, which depend on i alone.
        if (stage.user->m_pPixesMap->isBlocked(tile) || tile == at) continue;
        auto player = stage.add<HeroAvatar>(GHOST_TYPE_PLAYER, tile, NAMES[i % 10], clothes[i % 10], weapons[i % 10],
                                            i % 4 == 0 ? 1111 + i % 3 : 0, i % 8);
        if (i % 3 == 0) player->mGuildName = "听雨阁";
        if (i % 5 == 4) player->mHp = 40, player->mPKState = i % 3;
        // Comes last because the guild name and the PK state are set only after add.
        player->updateName();
    }
    for (int i = 0; i < 5; ++i) {
        // Riders stand in a zigzag below the hero, at x offsets -7 to 5, and turn from direction 2
        // to 6. Blocked tiles are not left out here.
        auto rider = stage.add<HeroAvatar>(GHOST_TYPE_PLAYER, {at.x - 7 + i * 3, at.y + 5 - i % 2}, NAMES[9 - i], 110,
                                           110, i % 2 ? 1112 : 0, 2 + i);
        rider->insertDress(AVATAR_TYPE_HORSE, 71 + i * 3), rider->insertDress(AVATAR_TYPE_DRIVER, 83 + i % 4);
        rider->setOnHorse(true, 1.5f);
    }
    auto npc = stage.add(GHOST_TYPE_NPC, {at.x + 3, at.y + 2}, "铁匠老王", 5003);
    npc->mNpcShowFlags = 10, npc->updateFlags();
    auto elder = stage.add(GHOST_TYPE_NPC, {at.x - 3, at.y + 3}, "药师", 5006);
    elder->mNpcShowFlags = 1, elder->updateFlags();
}

// Every action in every direction, one row an action.
void poses(WorldStage &stage, Tile at) {
    for (int action = 0; action < 8; ++action)
        for (int direction = 0; direction < 8; ++direction) {
            // Tiles are two apart both ways, so the grid spans offsets -8 to 6. Clothes change
            // with the row, and directions 0, 3 and 6 wear a cloak.
            auto one =
                stage.add<HeroAvatar>(GHOST_TYPE_PLAYER, {at.x - 8 + direction * 2, at.y - 8 + action * 2}, "",
                                      action % 2 ? 1017 : 8, 20 + action * 4, direction % 3 ? 0 : 1111, direction);
            one->setState(action, direction);
        }
}

void fight(WorldStage &stage, Tile at) {
    int ids[] = {4001, 4004, 4006, 4011, 4012, 4013, 4014, 9103, 9107};
    std::shared_ptr<AliveGhost> first;
    for (int i = 0; i < 9; ++i) {
        // Five monsters go in the upper row and four in the lower, six tiles further down. For i =
        // 7 the offsets are 2 * 3 - 7 = -1 and 6 - 4 = 2.
        Tile tile{at.x - 7 + i % 5 * 3, at.y - 4 + i / 5 * 6};
        auto monster = stage.add(GHOST_TYPE_MONSTER, tile, std::to_string(ids[i]), ids[i], 0, 0, i % 8);
        monster->handleHpmpChange(100 - i * 10, 0);
        if (!first) first = monster;
    }
    const int skills[] = {100, 401, 405, 409, 414, 504, 412, 104};
    for (int i = 0; i < 8; ++i) {
        auto caster = stage.add<HeroAvatar>(GHOST_TYPE_PLAYER, {at.x - 8 + i * 2, at.y + 1}, NAMES[i], 6 + i * 3,
                                            14 + i * 5, 0, 0);
        StateInfo cast;
        // Of these skills only 100 and 104 are below 400 and use the attack action. Each caster
        // aims four tiles up its own column.
        cast.skilltype = skills[i], cast.state = skills[i] < 400 ? AVATAR_ACTION_ATTACK : AVATAR_ACTION_MAGIC;
        cast.ptx = at.x - 8 + i * 2, cast.pty = at.y - 3;
        caster->setState(cast);
    }
    stage.role->changeTheAim(first);
    first->mBaoJiTag = 1, first->Add_Injury(-1286), first->setState(AVATAR_ACTION_INJURY, 4);
    stage.role->Add_Injury(-75);
    // The item and the portal are built without add, so they get no dress or health from it and
    // need ids of their own. 7000 and 7001 are far above the few that the stage has counted up
    // from 100.
    auto item = std::make_shared<ItemGhost>();
    item->mType = GHOST_TYPE_MAP_ITEM, item->mID = 7000, item->mName = "精铁大刀", item->m_iconID = 20020,
    item->mMapItemType = 20020;
    item->forceMoveTo(0, at.x + 2, at.y + 4);
    stage.user->m_pGhostManager->addGhost(item);
    auto portal = std::make_shared<AliveGhost>();
    portal->mType = GHOST_TYPE_TRANSFROM, portal->mID = 7001, portal->mDespStr = "北郊";
    portal->forceMoveTo(0, at.x - 4, at.y + 4);
    stage.user->m_pGhostManager->addGhost(portal);
}

}  // namespace

int main(int count, char **words) {
    if (count < 5) return 2;
    Options options;
    // Options come in pairs. A last word without a value is ignored, and so is an unknown option
    // together with its value.
    for (int i = 5; i + 1 < count; i += 2) {
        std::string option = words[i], value = words[i + 1];
        if (option == "--size")
            std::sscanf(value.c_str(), "%dx%d", &options.width, &options.height);
        else if (option == "--cast")
            options.cast = value;
        else if (option == "--after")
            options.after = std::atof(value.c_str());
    }
    engine::EngineOptions engineOptions;
    engineOptions.headless = true, engineOptions.width = options.width, engineOptions.height = options.height;
    engineOptions.resources = {"res"}, engineOptions.writable = "build/tour-data", engineOptions.sound = false;
    engine::Engine engine(engineOptions);
    {
        Tile at{std::atoi(words[3]), std::atoi(words[4])};
        WorldStage stage(words[2], at);
        stage.frame(0);
        // Any other name, such as none, leaves the hero alone on the map.
        if (options.cast == "crowd")
            crowd(stage, at);
        else if (options.cast == "poses")
            poses(stage, at);
        else if (options.cast == "fight")
            fight(stage, at);
        auto start = std::chrono::steady_clock::now();
        stage.run(options.after);
        double spent = std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
        start = std::chrono::steady_clock::now();
        // Frames of zero seconds repeat the drawing without moving time on, so their average
        // leaves out the first frames after the cast arrived, and the picture still shows the
        // moment that --after asked for.
        for (int i = 0; i < 30; ++i) stage.frame(0);
        double frame = std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count() / 30;
        std::printf("%.0f ms with painting, %.2f ms a frame, %d draw calls\n", spent, frame,
                    engine.renderer().drawCalls());
        engine.renderer().readPixels().savePng(words[1]);
    }
    return 0;
}
