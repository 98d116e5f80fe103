// A small world for tests: the main character on a free map, a server that allows every step, and a clock.
//
//     World world;                                   // stands on tile 20, 20 of map "field"
//     world.add(GHOST_TYPE_MONSTER, 7, {22, 20});
//     world.role->startAutoMoveTo(25, 20);
//     world.run(3);                                  // seconds, frame by frame
//     EXPECT_EQ(world.sent(), ...);                  // requests since the last call, as text
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/core/Files.h"
#include "engine/core/Random.h"
#include "native/items/NetItemDef.h"
#include "native/net/NetClient.h"
#include "native/net/Protocol.h"
#include "native/net/TestServer.h"
#include "native/role/GameRole.h"
#include "native/world/GameData.h"
#include "native/world/GhostManager.h"
#include "native/world/HeroAvatar.h"
#include "native/world/ItemGhost.h"
#include "native/world/NetMap.h"
#include "native/world/PixesMap.h"
#include "native/world/UserData.h"

// GameData gets the addresses of this object's own clock, random source and files, and the
// listener of the client captures this object, so a World has to stay where it was built. GameData
// is static: only one World should live at a time.
class World {
public:
    using Lines = std::vector<std::string>;
    static constexpr uint32_t ROLE_ID = 1;

    engine::ManualClock clock;
    engine::Random random{1};
    engine::Files files{""};
    TestServer server;
    // Declared after the clock and the server because its initialiser uses both, and members are
    // built in the order of their declaration.
    NetClient net{clock, server.dial()};
    std::shared_ptr<UserData> user = std::make_shared<UserData>();
    std::shared_ptr<GameRole> role;
    std::shared_ptr<PixesMap> map;

    // Asked only about steps of at most two tiles; answerStep() refuses a longer one before it
    // comes to this question.
    std::function<bool(Tile)> mayStandOn = [](Tile) { return true; };  // the server's opinion
    // serve() drops such requests before it writes them down, so sent() and count() don't show
    // them either.
    bool loses = false;                                                // requests never reach it
    std::function<void(int event)> onEvent = [](int) {};
    std::vector<int> events;

    explicit World(int width = 40, int height = 40) {
        GameData::setServices(&services_);
        GameData::setUserData(user);
        GameData::s_game_state = resmng::GAME_STATE_RUNNING;
        // Static state outlives a World, so whatever an earlier test has put here is cleared.
        GameData::makeItemDefByID = nullptr;
        net.listen({nullptr,
                    [this](int event, int) {
                        events.push_back(event);
                        onEvent(event);
                    },
                    nullptr});
        // The dialling makes the server's end of the line, which TestServer::take() uses without
        // asking, so it has to come before the first serve().
        net.connect("", 0);
        net.poll();

        role = GameRole::create(UserData::millisecondNow());
        role->mID = ROLE_ID;
        role->mHp = role->mMaxHp = role->mMp = role->mMaxMp = 100;
        role->mJob = resmng::CARRER_ZS;
        user->m_pMainRole = role;
        user->m_pMap = std::make_shared<NetMap>();
        user->m_pGhostManager = std::make_shared<GhostManager>();
        user->m_pGhostManager->m_pMap = user->m_pMap;
        user->pushMiniMap({"field", "hen Lv:1", 0, 0});  // who lives here makes it no fight of one's own
        enter("field", {20, 20}, width, height);
    }
    // The services are a member and end with this object; GameData must not keep their address.
    ~World() { GameData::setServices(nullptr); }

    // What the game does at a map entry.
    void enter(const std::string &mapId, Tile tile, int width = 40, int height = 40) {
        // The ghosts of the map before go first. The role joins the new ones as the last step,
        // when its tile, map and name are set.
        user->m_pGhostManager->release();
        user->m_pMap->clearMConn();
        user->m_pMap->mMap_ID = mapId;
        user->m_pPixesMap = map = std::make_shared<PixesMap>(mapId, width, height);
        role->mTx = tile.x, role->mTy = tile.y;
        // The server's view moves along. Otherwise answerStep() would measure the next step from
        // the old tile and refuse it as too long.
        standsOn_ = tile;
        role->setMapdata(map);
        role->setState(resmng::AVATAR_ACTION_IDLE, role->m_direction);
        role->init();
        role->updateName();
        role->setSpritePosition(role->getSpritePosition());
        user->m_pGhostManager->addGhost(role);
    }

    template <class Ghost = AliveGhost>
    std::shared_ptr<Ghost> add(int type, uint32_t id, Tile tile, const std::string &name = "") {
        auto ghost = std::make_shared<Ghost>();
        ghost->mType = type, ghost->mID = id, ghost->mName = name;
        ghost->mHp = ghost->mMaxHp = 10;
        ghost->forceMoveTo(0, tile.x, tile.y);
        user->m_pGhostManager->addGhost(ghost);
        return ghost;
    }
    void portal(const std::string &to, Tile from) {
        NetMapConn conn{user->m_pMap->mMap_ID, to, to, from.x, from.y, 0, 0, 1};
        user->m_pMap->insertMConn(to, conn);
        user->addMapConnGhost(conn);
    }
    std::shared_ptr<NetItem> give(int position, int typeId) {
        auto item = std::make_shared<NetItem>();
        item->mPosition = position, item->mTypeID = typeId;
        role->insertRoleItem(position, item);
        return item;
    }
    // Gives the stored definition itself, so a test sets fields after the insertion and the game
    // sees them, as in define(10100).HPChange = 50.
    NetItemDef &define(int typeId) {
        auto def = std::make_shared<NetItemDef>();
        def->mTypeID = typeId;
        user->insertNetItemDef(std::move(def));
        return *user->getItemDefByID(typeId);
    }

    void run(double seconds) {
        // Half a frame of tolerance keeps rounding from adding or losing a frame: 0.05 s are three
        // frames, 0.02 s are one.
        for (double frame = 1.0 / 60; seconds > frame / 2; seconds -= frame) {
            // The order within a frame matters: a step that role->update() asks for is answered by
            // serve() in the same frame, directly on the role and not through the client.
            clock.advance(frame);
            net.poll();
            role->update();
            serve();
        }
    }

    // "cReqWalk 2 21 20": the name and the fields, texts as their length.
    Lines sent() { return std::exchange(sent_, {}); }
    // Serves first, so that requests made since the last frame count too. Nothing is taken out:
    // counts add up until sent() is called.
    int count(const std::string &name) {
        serve();
        return int(std::count_if(sent_.begin(), sent_.end(),
                                 [&](const std::string &line) { return line.substr(0, line.find(' ')) == name; }));
    }

private:
    void serve() {
        for (Packet request = server.take(); request.id() != 0; request = server.take()) {
            if (loses) continue;
            std::string line = NetProtocol::name(request.id());
            std::vector<int> fields;
            while (request.byteAvailables() >= 4) fields.push_back(request.read_int());
            for (int field : fields) line += " " + std::to_string(field);
            sent_.push_back(line);
            if (request.id() == NetProtocol::cReqWalk || request.id() == NetProtocol::cReqRun) answerStep(fields);
        }
    }

    // A step holds a first field, then x and y, as in 2 21 20. A refusal sends the role back to
    // the tile where the server still sees it; a granted step moves the server's view before the
    // answer is given.
    void answerStep(const std::vector<int> &step) {
        Tile to{step[1], step[2]};
        if (distance(to, standsOn_) > 2 || !mayStandOn(to)) {
            role->handleMoveRes(-1, 0, standsOn_.x, standsOn_.y);
            role->handleWalkRes(standsOn_.x, standsOn_.y, 0);
        } else {
            standsOn_ = to;
            role->handleMoveRes(0, step[0], to.x, to.y);
        }
    }

    GameData::Services services_{&clock, &random, &files, {960, 640}};
    // Changes at a map entry and with a granted step, not with a refused one.
    Tile standsOn_;  // as the server sees it
    Lines sent_;
};
