// A map with actors on it, without a server: what the game view does each frame, for pictures and benchmarks.
#pragma once

#include <string>

#include "engine/core/Engine.h"
#include "engine/scene/Node.h"
#include "native/role/GameRole.h"
#include "native/view/MapView.h"
#include "native/world/GameData.h"
#include "native/world/GhostManager.h"
#include "native/world/HeroAvatar.h"
#include "native/world/ItemGhost.h"
#include "native/world/NetMap.h"
#include "native/world/UserData.h"

// Ties a hero, a map and a ghost manager together through one shared UserData, which GameData gets
// as well. The constructor puts a ground node and an actor node into a new scene, and frame shifts
// what they show so that the view follows the hero. An engine has to exist before a stage is made,
// as the constructor already asks for it. Ghosts from add join the hero in one manager, which the
// destructor releases.
class WorldStage {
public:
    std::shared_ptr<UserData> user = std::make_shared<UserData>();
    std::shared_ptr<GameRole> role;

    WorldStage(const std::string &map, Tile start) {
        showWorld();
        GameData::setUserData(user);
        role = GameRole::create(UserData::millisecondNow());
        role->mID = 1, role->mName = "山中来客", role->mHp = role->mMaxHp = 100;
        role->insertDress(resmng::AVATAR_TYPE_CLOTH, 8), role->insertDress(resmng::AVATAR_TYPE_WEAPON, 18);
        user->m_pMainRole = role;
        user->m_pMap = std::make_shared<NetMap>();
        user->m_pMap->mMap_ID = map;
        user->m_pGhostManager = std::make_shared<GhostManager>();
        user->m_pGhostManager->m_pMap = user->m_pMap;
        user->m_pPixesMap = std::make_shared<PixesMap>(map, "interface/", 0, 0);

        auto scene = std::make_shared<engine::Scene>();
        ground_ = scene->add(std::make_shared<engine::Node>());
        actors_ = scene->add(std::make_shared<engine::Node>());
        engine::Engine::get().replaceScene(scene);
        role->mTx = start.x, role->mTy = start.y;
        role->setMapdata(user->m_pPixesMap);
        role->setState(0, 4);
        role->init();
        role->setSpritePosition(role->getSpritePosition());
        user->m_pGhostManager->addGhost(role);
        user->m_pPixesMap->attach(*ground_);
        user->m_pGhostManager->addParent(*actors_);
    }
    ~WorldStage() {
        user->m_pGhostManager->release();
        GroundView::factory() = nullptr, GhostView::factory() = nullptr;
    }

    // The ghost gets its dress, health and tile before the manager gets the ghost. The returned
    // pointer is to that same object, so callers can go on changing it.
    template <class Ghost = AliveGhost>
    std::shared_ptr<Ghost> add(int type, Tile tile, const std::string &name, int clothes, int weapon = 0, int cloak = 0,
                               int direction = 4) {
        auto ghost = std::make_shared<Ghost>();
        ghost->mType = type, ghost->mID = nextId_++, ghost->mName = name;
        ghost->mHp = ghost->mMaxHp = 100, ghost->m_direction = direction;
        ghost->insertDress(resmng::AVATAR_TYPE_CLOTH, clothes), ghost->insertDress(resmng::AVATAR_TYPE_WEAPON, weapon);
        ghost->insertDress(resmng::AVATRA_TYPE_CLOAK, cloak);
        ghost->forceMoveTo(direction, tile.x, tile.y);
        user->m_pGhostManager->addGhost(ghost);
        return ghost;
    }

    void frame(double seconds) {
        role->update();
        engine::Vec2 map = role->getMapPosition(), screen = role->getSceenPosition();
        // Screen y counts from the bottom here, map y from the top. With the hero at map (1000,
        // 800), screen (480, 320) and a height of 640, the corner is (520, 480), and the actors
        // move by (-520, 480).
        engine::Vec2 corner{map.x - screen.x, map.y + screen.y - engine::Engine::get().screen().height};
        user->m_pPixesMap->render(corner.x, corner.y);
        actors_->setPosition(-corner.x, corner.y);
        engine::Engine::get().step(seconds);
    }
    void run(double seconds) {
        // Time passes in fixed steps, whatever the real clock says. A remainder still costs a
        // whole frame: 0.02 seconds give two, zero gives none.
        for (; seconds > 0; seconds -= 1.0 / 60) frame(1.0 / 60);
    }

private:
    engine::Node *ground_, *actors_;
    // Starts well above the hero's 1, so the ids can't meet.
    uint32_t nextId_ = 100;
};
